#include "engine/services/AdFilm.h"

#include "engine/services/DesktopWindows.h"

#include <QKeyEvent>

AdFilm *AdFilm::Open(const AdService::Warning &warning)
{
    const QStringList words{warning.Title, warning.Text, warning.Leave, warning.Stay};
    return static_cast<AdFilm *>(DesktopWindows::Make(QStringLiteral("AdFilm"), {{QStringLiteral("warning"), words}}));
}

void AdFilm::SetSeconds(int left)
{
    if (left == seconds) return;
    seconds = left;
    emit changed();
}

void AdFilm::Ask(bool on)
{
    asking = on;
    emit changed();
}

bool AdFilm::eventFilter(QObject *watched, QEvent *event)
{
    const int key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent *>(event)->key() : 0;
    if (key != Qt::Key_Escape && key != Qt::Key_Back) return SystemPage::eventFilter(watched, event);
    if (!ended) Ask(!asking);
    return true;
}

#include "moc_AdFilm.cpp"
