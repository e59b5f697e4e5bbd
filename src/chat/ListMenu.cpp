#include "chat/ListMenu.h"

#include "chat/ChatScreenMain.h"
#include "chat/ChatStampShop.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ChatRules.h"
#include "masterdata/rules/ItemRules.h"
#include "net/Endpoint.h"
#include "records/endpoints/Boyfriend.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Deal.h"
#include "shell/sound/SoundUtil.h"

namespace Drov {
using namespace Qt::StringLiterals;

static QString PictureOf(const QString &stamp) { return u"2DStamps/"_s + stamp; }
static QString IconOf(int item) { return u"2DStoreMerchandiseIcons/"_s + ItemRules::OwnIcon(item); }

ChatRoom *ListMenu::Room() { return ChatRoom::Instance(); }

void ListMenu::InitStamps(const std::vector<int32_t> &owned, int group)
{
    view = MenuViews::Stamp;
    emit viewChanged();
    const auto &master = MasterDataDeserializer::Instance();
    const int him = Him::Selected().Id;
    QList<RowModel::Row> rows;
    int firstOwned = 0;
    for (const auto *one : ChatRules::StampGroups(master, him)) {
        const bool owns = std::ranges::count(owned, one->id) > 0;
        if (owns && !firstOwned) firstOwned = one->id;
        rows << RowModel::Row{QString::number(one->id),
                              {{u"id"_s, one->id},
                               {u"picture"_s, PictureOf(ChatRules::StampCover(him, one->id))},
                               {u"owned"_s, owns},
                               {u"selected"_s, false}},
                              {}};
    }
    groups.Assign(rows);
    // Whoever comes back from the shop is not led into it again.
    const auto *open = ChatRules::GroupToOpen(master, him, group, owned);
    if (const int id = open ? open->id : firstOwned) afterClickingStampGroup(id);
}

void ListMenu::afterClickingStampGroup(int id)
{
    const int at = groups.IndexOf(QString::number(id));
    if (at < 0) return;
    ClosePreview();
    if (!groups.Rows()[at].Data[u"owned"_s].toBool()) {
        Hide();
        if (auto *shop = ChatDialog::Open<ChatStampShop>(ChatScreenMain::Instance())) shop->InitShop(id);
        return;
    }
    pictures.clear();
    for (const auto *stamp : ChatRules::Stamps(MasterDataDeserializer::Instance(), id)) pictures << stamp->title;
    const auto rows = groups.Rows();
    for (const auto &row : rows) groups.Update(row.Key, {{u"selected"_s, row.Data[u"id"_s] == id}});
    emit changed();
}

void ListMenu::showItemPreview(const QString &picture)
{
    preview = picture;
    emit changed();
}

void ListMenu::SendStamp()
{
    auto *screen = ChatScreenMain::Instance();
    if (preview.isEmpty() || !screen || screen->Room()->Sending() || dialogUiView == nullptr || !dialogUiView->Showing()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Send);
    screen->SendStamp(preview, [self = Ref(this)] { // without a connection she still holds it
        if (self) self->Hide();
    });
}

void ListMenu::InitPresents(const Array<Api::DefinitionItem> &held)
{
    view = MenuViews::Present;
    emit viewChanged();
    const auto &master = MasterDataDeserializer::Instance();
    QList<RowModel::Row> rows;
    for (const auto &item : held) {
        const QString key = QString::number(item.mst_item_id);
        rows.removeIf([&](const auto &row) { return row.Key == key; });
        if (item.number < 1 || !master.mst_items.Find(item.mst_item_id)) continue;
        rows << RowModel::Row{key, {{u"id"_s, item.mst_item_id}, {u"picture"_s, IconOf(item.mst_item_id)}, {u"number"_s, item.number}}, {}};
    }
    presents.Assign(rows);
}

void ListMenu::onClickItem(int id)
{
    const int at = presents.IndexOf(QString::number(id));
    const auto *item = MasterDataDeserializer::Instance().mst_items.Find(id);
    if (at < 0 || !item) return;
    const auto words = [name = item->item_name, him = Him::Selected().FullName()](QString text) {
        return text.replace(u"{0}"_s, him).replace(u"{1}"_s, name);
    };
    Deal::Begin([=, self = Ref(this), screen = Ref(ChatScreenMain::Instance()), him = Him::Selected().Id,
                 picture = CommonDialogUIType1::IconSprite{IconOf(id), u"UI/"_s + ItemRules::Plate(*item)},
                 number = presents.Rows()[at].Data[u"number"_s].toInt()]() -> Task {
        Words question{.Text = words(TextHolder::ChatSendPresentConfirmDialogText), .Yes = TextHolder::GiveText, .Pictures = {picture}};
        question.Amount = {.Icon = picture.Icon, .Before = number, .After = number - 1};
        const auto option = QuestionOption(screen.Get(), question);
        option->OkButtonSe = u"15_se_send"_s;
        if (co_await Drov::Open(screen.Get(), option) != Answer::OKButton) co_return;
        Api::Endpoint<Api::BoyfriendPresentSendRequest> call;
        call.Request.mst_boyfriend_id = him;
        call.Request.mst_item_id = id;
        co_await call.Connect();
        if (!call.Ok()) co_return;
        SoundUtil::PlaySe(SoundUtil::SeType::LoginBonus);
        if (self) self->Hide();
        ShowMessage(screen.Get(), {.Text = words(TextHolder::ChatSendPresentDialogText), .Pictures = {picture}, .Figure = u"him"_s});
    });
}

void ListMenu::GoToShopScreen()
{
    if (auto *screen = ChatScreenMain::Instance()) screen->GoToShopScreen(StoreMenuSelection::PresentForBf, u"Present"_s);
}

void ListMenu::OnAndroidBackButtonPressed()
{
    if (preview.isEmpty()) return ChatDialog::OnAndroidBackButtonPressed();
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    ClosePreview();
}

void ListMenu::SetCover(qreal height)
{
    cover = height;
    if (auto *screen = ChatScreenMain::Instance(); screen && !Destroyed()) screen->setProperty("drawer", height);
}

void ListMenu::OnDestroy()
{
    if (auto *screen = ChatScreenMain::Instance(); screen && cover > 0) screen->setProperty("drawer", 0);
    ChatDialog::OnDestroy();
}
} // namespace Drov

#include "moc_ListMenu.cpp"
