#include "home/MainScreenController.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/canvas/GameCanvas.h"
#include "engine/core/FrameLoop.h"
#include "engine/net/Background.h"
#include "engine/storage/SaveStore.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "shell/status/Daylight.h"

#include <QDir>

using namespace Qt::StringLiterals;

namespace Drov {
static const QString DefaultImageName = u"default"_s;

static QString HourNow()
{
    const auto time = Daylight();
    return time == RoomRules::TimeOfDay::Night ? u"night"_s : time == RoomRules::TimeOfDay::Evening ? u"evening"_s : u"day"_s;
}

void MainScreenController::OnUpdate()
{
    static constexpr double Breath = 4.4; // seconds
    if (!isDefault || mainScreenImage.isEmpty()) return;
    FollowTheHour();
    breath = .5 - .5 * std::cos(FrameLoop::Get().GameTime() * 2 * M_PI / Breath);
    emit breathed();
}

void MainScreenController::FollowTheHour()
{
    static constexpr double Pause = 20; // seconds
    const double now = FrameLoop::Get().RealTime();
    if (hour.isEmpty() || now < lastLook + Pause) return;
    lastLook = now;
    if (HourNow() != hour) ImageLoader();
}

void MainScreenController::Drawn()
{
    if (auto *canvas = GameCanvas::Instance()) canvas->Uncover();
}

void MainScreenController::ImageLoader()
{
    load.Stop();
    load = Start([this] { return Load(); });
}

Task MainScreenController::Load()
{
    const QString name = SaveStore::Get().Load<QString>(GlobalVariables::HomeImageNameBoyIdVarnKey(), DefaultImageName);
    const QDir folder(GlobalVariables::savedImagesEachBoyfriendPath());
    hour.clear();
    isNight = false;
    if (name != DefaultImageName && !name.isEmpty() && folder.exists(name)) {
        const QString path = folder.absoluteFilePath(name);
        Show(QUrl::fromLocalFile(path), name.startsWith(u"oru_"_s) || name.startsWith(u"ibe_"_s));
        const auto whole = std::make_shared<bool>(false);
        co_await InBackground([=] { *whole = SavePngFilesFromAssetBundle::CanBeSeen(path); });
        if (*whole) co_return; // else he himself stands there
    }
    const Him &him = Him::Selected();
    if (!him) co_return;

    const bool yami = PlayerDataManager::Instance()->IsOnIllBoy.Get();
    const QString group = yami ? u"2DStillImages"_s : u"2DMainVisualImages"_s;
    QString file = yami ? u"still_yami_%1_01.png"_s.arg(him.Number) : him.Pictures.first() + u".bytes"_s;
    auto *assets = AtlasManagement::AASManager::Instance();
    if (!yami) {
        hour = HourNow();
        isNight = hour == "night"_L1;
        const QString ofTheHour = QString(file).replace(u".png"_s, u'_' + hour + u".png"_s);
        if (assets->IsContainsAssetDb(group, ofTheHour)) file = ofTheHour; // one of them is his picture itself
    }
    const TextAsset picture = co_await assets->LoadAssetCoroutine<TextAsset>(group, file);
    if (picture) Show(Sprite(group + u'/' + file).Url(), true);
}

void MainScreenController::Show(const QUrl &picture, bool ofTheGame)
{
    mainScreenImage = picture;
    isDefault = ofTheGame;
    emit pictureChanged();
}
} // namespace Drov

#include "moc_MainScreenController.cpp"
