#include "memories/keepsakes/TrophyDetailManager.h"

#include "engine/canvas/ScreenCapture.h"
#include "engine/net/Background.h"
#include "engine/storage/SaveStore.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "memories/keepsakes/Rewards.h"
#include "memories/keepsakes/SecretList.h"
#include "memories/keepsakes/TrophyList.h"
#include "shell/dialogs/Ask.h"
#include "shell/pictures/PhoneAlbum.h"

#include <QPainter>
#include <QQuickItemGrabResult>

using namespace Qt::StringLiterals;

namespace Drov {
TaskOf<bool> TrophyDetailManager::Load(int id)
{
    const auto *secrets = Screen()->Panel<SecretList>();
    isSecret = secrets;
    pages = secrets ? secrets->Pages() : Screen()->Panel<TrophyList>()->Pages();
    const auto wanted = std::ranges::find(pages, id, &KeepsakePage::Id);
    currentIndex = int(wanted - pages.begin());
    emit pageChanged();
    co_return wanted != pages.end();
}

void TrophyDetailManager::Turn(int by)
{
    const int next = currentIndex + by;
    if (next < 0 || next >= Count()) return;
    currentIndex = next;
    emit pageChanged();
}

QVariantMap TrophyDetailManager::Page() const
{
    const KeepsakePage page = currentIndex < Count() ? pages[size_t(currentIndex)] : KeepsakePage();
    // A bundle that the tables do not know costs its line only.
    const auto line = ItemRules::FirstLine(MasterDataDeserializer::Instance(), page.RewardId);
    const auto day = [&] { return QDateTime::fromSecsSinceEpoch(page.At, FrameLoop::Get().Zone()).toString(u"yyyy/MM/dd"_s); };
    return {{u"title"_s, page.Title},
            {u"content"_s, page.Content},
            {u"picture"_s, page.Picture},
            {u"secretText"_s, page.SecretText},
            {u"reward"_s, line ? ItemRules::GotText(*line) : QString()},
            {u"rewardIcon"_s, line ? MoneyIcon(line->item->type) : QString()},
            {u"date"_s, page.At ? day() : QString()}};
}

QString TrophyDetailManager::ScreenTitle() const
{
    return isSecret ? SecretList::Title() : TrophyList::TextHolder::TwoMemoryTrophyHeaderText;
}

void TrophyDetailManager::SaveToGallery(QQuickItem *sheet)
{
    if (IsSaving()) return;
    saving = Start([this, sheet]() -> Task {
        const QString outcome = co_await Save(sheet);
        saving = {};
        emit savingChanged();
        ShowMessage(Screen(), outcome);
    });
    emit savingChanged();
}

TaskOf<QString> TrophyDetailManager::Save(QQuickItem *sheet)
{
    static constexpr int Height = 1600;
    const auto picture = co_await ScreenCapture::TakeItem(sheet, QSize(int(Height * sheet->width() / sheet->height()), Height));
    if (!picture) co_return TextHolder::SaveFailedText;
    const auto file = std::make_shared<QByteArray>();
    co_await InBackground([file, image = picture->image()] {
        QImage flat(image.size(), QImage::Format_RGB888); // a photo has no clear corners
        flat.fill(Qt::white);
        QPainter(&flat).drawImage(0, 0, image);
        *file = ScreenCapture::Png(flat);
    });
    if (!PhoneAlbum::HasRoom(file->size())) co_return TextHolder::TwoMemoryNoSpaceMessageText;
    if (co_await PhoneAlbum::Save({*file}, u"Tavimore-%1.png"_s) == 0)
        co_return isSecret ? TextHolder::TwoMemorySecretsSaveToAlbumDoneText : TextHolder::TwoMemoryTrophySaveToAlbumDoneText;
    auto &store = SaveStore::Get();
    if (store.Load<int>(TwoMemoryPhotoAccessDeniedCount) > 0) co_return TextHolder::TwoMemoryAccessMessageSecondText;
    store.Save(TwoMemoryPhotoAccessDeniedCount, 1);
    co_return TextHolder::TwoMemoryAccessMessageText;
}
} // namespace Drov

#include "moc_TrophyDetailManager.cpp"
