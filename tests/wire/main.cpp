// Shows what the game makes of a reply, and what it sends.
#include "support/Calls.h"

#include <QFile>

#include <cstdio>

namespace {

int Usage()
{
    std::fputs("wire reply PATH [FILE]      the reply's records, secrets masked, or what is wrong with it\n"
               "wire request PATH [JSON]    the request as it is sent, with the fields that the JSON gives\n"
               "wire paths                  every path\n"
               "Without FILE the reply is read from standard input.\n",
               stderr);
    return 2;
}

int Print(const QByteArray &text, const QString &error)
{
    if (!text.isEmpty()) return std::fwrite(text.constData(), 1, std::size_t(text.size()), stdout) ? 0 : 1;
    std::fprintf(stderr, "%s\n", qUtf8Printable(error));
    return 1;
}

} // namespace

int main(int argc, char **argv)
{
    const QByteArray what = argc > 1 ? argv[1] : "";
    if (what == "paths") {
        for (const Api::Call &call : Api::AllCalls()) std::printf("%s\n", call.path.data());
        return 0;
    }
    if (argc < 3 || argc > 4 || (what != "reply" && what != "request")) return Usage();
    const Api::Call *call = Api::FindCall(argv[2]);
    if (!call) return Print({}, QStringLiteral("No such path: ") + QString::fromLocal8Bit(argv[2]));
    QString error;
    if (what == "request") {
        QByteArray json = call->request.Complete(argc > 3 ? argv[3] : "{}", &error);
        return Print(json.isEmpty() ? json : json + '\n', error);
    }
    QFile file;
    if (argc > 3) file.setFileName(QString::fromLocal8Bit(argv[3]));
    if (!(argc > 3 ? file.open(QFile::ReadOnly) : file.open(stdin, QFile::ReadOnly))) return Print({}, file.errorString());
    return Print(call->response.Text(file.readAll(), &error).toUtf8(), error);
}
