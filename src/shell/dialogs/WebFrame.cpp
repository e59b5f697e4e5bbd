#include "shell/dialogs/WebFrame.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"

#include <QUrlQuery>

namespace Drov {
static std::vector<WebFrame *> Frames;

WebFrame::WebFrame(QQuickItem *parent) : GameItem(parent) { Frames.push_back(this); }
WebFrame::~WebFrame() { std::erase(Frames, this); }

void WebFrame::Load(const QString &newAddress)
{
    if (!Etc::IsWebAddress(newAddress)) {
        emit failed(0, QStringLiteral("not a web address"));
        return;
    }
    address = newAddress;
    emit addressChanged();
    SetOpen(true);
    emit loadAsked(address);
}

QString WebFrame::Dressed(const QString &address, const QString &look)
{
    QUrl url(address);
    const QUrl own(GlobalVariables::NoticeWebUrl);
    if (url.host() != own.host() || url.port() != own.port()) return address;
    QUrlQuery query(url);
    query.removeAllQueryItems(QStringLiteral("look"));
    query.addQueryItem(QStringLiteral("look"), look);
    url.setQuery(query);
    return url.toString(QUrl::FullyEncoded);
}

void WebFrame::SetOpen(bool on)
{
    if (open == on) return;
    open = on;
    emit openChanged();
}

void WebFrame::HideAll()
{
    for (WebFrame *frame : Frames) frame->SetOpen(false);
}
} // namespace Drov

#include "moc_WebFrame.cpp"
