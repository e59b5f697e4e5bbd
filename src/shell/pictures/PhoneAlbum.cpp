#include "shell/pictures/PhoneAlbum.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "engine/services/Device.h"

#include <cmath>

namespace Drov::PhoneAlbum {
bool HasRoom(qint64 bytes)
{
    const double needed = std::ceil(double(bytes) / (1024 * 1024)) + GlobalVariables::AdditionalSizeForDLSpaceInMb;
    return needed < std::floor(Device::Get().System->FreeMegabytes());
}

TaskOf<int> Save(QList<QByteArray> pictures, QString name)
{
    static constexpr double Longest = 30; // seconds for the phone to answer
    struct Answers {
        qsizetype all = 0;
        int failed = 0;
    };
    const auto answers = std::make_shared<Answers>();
    for (const QByteArray &picture : pictures) {
        const auto now = FrameLoop::Get().WallClock().toTimeZone(FrameLoop::Get().Zone());
        Device::Get().Gallery->Save(picture, name.arg(now.toString(QStringLiteral("yyyyMMddHHmmsszzz"))), [=](Outcome outcome) {
            ++answers->all;
            answers->failed += outcome != Outcome::Done;
        });
    }
    const double end = FrameLoop::Get().RealTime() + Longest;
    co_await Until([=] { return answers->all == pictures.size() || FrameLoop::Get().RealTime() > end; });
    co_return answers->failed + int(pictures.size() - answers->all);
}
} // namespace Drov::PhoneAlbum
