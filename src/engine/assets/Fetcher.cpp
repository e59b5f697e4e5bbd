#include "engine/assets/Fetcher.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFileInfo>
#include <QThreadPool>

static constexpr size_t SideBySide = 12;
static constexpr double StallLimit = 5;

struct Fetcher::Check {
    std::atomic<bool> done = false;
    bool placed = false;
    QString error;

    void Run(const QString &from, const FetchFile &file)
    {
        QFile arrived(from);
        QCryptographicHash hash(QCryptographicHash::Sha256);
        const bool whole = arrived.open(QIODevice::ReadOnly) && arrived.size() == file.Size && hash.addData(&arrived);
        arrived.close();
        if (!whole || QString::fromLatin1(hash.result().toHex()) != file.Hash) {
            QFile::remove(from);
            error = QStringLiteral("%1 is not what the catalog names").arg(file.Url);
        } else {
            QFile::remove(file.Path);
            placed = QFile::rename(from, file.Path);
            if (!placed) error = QStringLiteral("%1 could not be written").arg(file.Path);
        }
        done.store(true, std::memory_order_release);
    }
};

// Two fetchers that wrote to the same file would spoil it for both: a picture may be wanted on a screen while its whole
// group is being downloaded.
struct Fetcher::Claim {
    static inline QSet<QString> hashes;
    QString hash;
    explicit Claim(const QString &h) : hash(h) { hashes.insert(h); }
    ~Claim() { hashes.remove(hash); }
};

Fetcher::Fetcher(QString incomingFolder) : folder(std::move(incomingFolder)) { QDir().mkpath(folder); }

Fetcher::~Fetcher()
{
    for (Running &one : running)
        if (one.call) one.call->Abort();
}

void Fetcher::Begin(Running &one)
{
    HttpRequest request;
    request.Url = one.file.Url;
    request.File = folder + '/' + one.file.Hash;
    request.StallLimit = StallLimit;
    request.Most = one.file.Size;
    one.call = HttpCall::Send(std::move(request));
    one.check.reset();
}

bool Fetcher::Advance(Running &one)
{
    if (!one.claim) {
        if (Claim::hashes.contains(one.file.Hash)) return true;
        if (const QFileInfo there(one.file.Path); there.exists() && there.size() == one.file.Size) {
            arrived += one.file.Size;
            return false;
        }
        one.claim = std::make_shared<Claim>(one.file.Hash);
        Begin(one);
    }
    if (!one.call->IsDone()) return true;
    if (one.call->State() != HttpCall::Done) {
        error = QStringLiteral("%1: %2 %3").arg(one.file.Url).arg(one.call->Code()).arg(one.call->Error());
        return false;
    }
    if (!one.check) {
        one.check = std::make_shared<Check>();
        QThreadPool::globalInstance()->start(
            [check = one.check, from = folder + '/' + one.file.Hash, file = one.file] { check->Run(from, file); });
        return true;
    }
    if (!one.check->done.load(std::memory_order_acquire)) return true;
    if (!one.check->placed) {
        // A file that was continued may have changed on the server in between.
        if (!one.again) {
            one.again = true;
            Begin(one);
            return true;
        }
        error = one.check->error;
        return false;
    }
    arrived += one.file.Size;
    return false;
}

bool Fetcher::Step()
{
    std::erase_if(running, [this](Running &one) { return error.isEmpty() && !Advance(one); });
    if (!error.isEmpty()) return false;
    while (running.size() < SideBySide && next < waiting.size()) {
        running.push_back({waiting[next++]});
        if (!Advance(running.back())) running.pop_back();
    }
    return !running.empty();
}

qint64 Fetcher::Received()
{
    qint64 bytes = arrived;
    for (const Running &one : running)
        if (one.call) bytes += std::min<qint64>(one.call->Received(), one.file.Size);
    received = std::max(received, bytes); // a bar does not go back when a file is asked for again
    return received;
}
