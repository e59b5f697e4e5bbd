/*
 * Turns the items of a gift reply into maps that QML draws, and reports, once the dialog has gone,
 * whether she chose the present box. Init fills the rows and sets the hide callback, so it has to
 * run before the dialog closes. ShowDetail later reads name, icon and rarity back from the same
 * maps instead of going to the master data again.
 */
#include "chat/ChatGiftDialog.h"

#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "shell/dialogs/Ask.h"

namespace Drov {
using namespace Qt::StringLiterals;

static constexpr int Rarest = 3; // of the frames and icons that are drawn

QString ChatGiftDialog::Title() { return QString(TextHolder::TitleText).replace(u"{0}"_s, Him::Selected().Name()); }

void ChatGiftDialog::Init(const Array<Api::ChatGiftResponseDataItems> &list, std::function<void(bool)> onFinish)
{
    const auto &rewards = MasterDataDeserializer::Instance().mst_rewards;
    items.clear();
    for (const auto &item : list) {
        const auto *row = rewards.Find(item.mst_item_id);
        const QString called = row ? row->title : QString();
        // The list is still empty for the first entry alone, so a gift of ten keeps the first
        // title here.
        if (items.isEmpty()) name = called;
        doubled |= item.substitute_item.has_value();
        const auto inside = ItemRules::FirstLine(MasterDataDeserializer::Instance(), item.mst_item_id);
        // Keeps the picture name among the drawn ones: a rarity of 5 gives gift_rarity_icon_003,
        // and -1 gives gift_rarity_icon_000.
        const QString rank = u"UI/gift_rarity_icon_00%1"_s.arg(std::clamp(item.rarity, 0, Rarest));
        items << QVariantMap{{u"name"_s, called},
                             {u"icon"_s, inside ? u"2DStoreMerchandiseIcons/"_s + ItemRules::Icon(*inside->item) : rank},
                             {u"rarity"_s, std::clamp(item.rarity, 0, Rarest)},
                             {u"exchanged"_s, item.substitute_item ? item.substitute_item->number : 0},
                             {u"substitute"_s, item.substitute_item
                                                   ? u"2DStoreMerchandiseIcons/"_s + ItemRules::OwnIcon(item.substitute_item->mst_item_id)
                                                   : QString()}};
    }
    OnFinishedHide = [this, onFinish = std::move(onFinish)] { onFinish(isPresentBox); };
    emit itemsChanged();
}

void ChatGiftDialog::GoToPresentBox()
{
    // Set before Hide, because the callback from Init reads the flag when the hiding ends.
    isPresentBox = true;
    Hide();
}

void ChatGiftDialog::ShowDetail(int index)
{
    const QVariantMap item = items.value(index).toMap();
    const int rarity = item[u"rarity"_s].toInt();
    ShowMessage(nullptr,
                {.Text = item[u"name"_s].toString(), .Pictures = {{item[u"icon"_s].toString(), u"UI/gift_rarity_00%1"_s.arg(rarity)}}});
}
} // namespace Drov

#include "moc_ChatGiftDialog.cpp"
