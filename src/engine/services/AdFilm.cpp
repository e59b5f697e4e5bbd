#include "engine/services/AdFilm.h"

#include "engine/services/DesktopWindows.h"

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

#include "moc_AdFilm.cpp"
