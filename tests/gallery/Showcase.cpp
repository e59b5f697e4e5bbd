/*
 * Opens sample dialogs, toasts and loading screens with fixed contents, picked by name. A dialog
 * kind either goes straight to its own picker, toast or page, or ends as one common dialog: its
 * words come from one of two tables, and some kinds then overwrite single fields before it is
 * shown. Loading screens are followed by a task that can feed them progress and takes them away
 * again. Screens and toasts go through the managers' shared instances, so the screen manager has
 * to exist before a call.
 */
#include "Showcase.h"

#include "common/Coloured.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "engine/services/Device.h"
#include "shell/dialogs/Ask.h"
#include "shell/dialogs/CheckBoxDialog.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/loading/LoadingScreenMain.h"
#include "shell/screens/ScreenManager.h"
#include "shell/toasts/AppToastManager.h"

using namespace Qt::StringLiterals;
using namespace Drov;
using Dialog = CommonDialogUIType1;

static std::vector<Dialog::IconSprite> SevenItems()
{
    std::vector<Dialog::IconSprite> items;
    for (const char *icon : {"item_001", "item_003", "item_005", "item_006", "item_013", "item_014", "item_016"})
        items.push_back({u"2DStoreMerchandiseIcons/"_s + QLatin1StringView(icon), u"UI/common_item_plate"_s});
    return items;
}

void Showcase::dialog(const QString &kind)
{
    if (kind == "days"_L1) return Etc::ShowCustomMonthAndDayPicker(u"誕生日"_s, u"決定"_s, u"やめる"_s, 7, 7, {}, nullptr);
    if (kind == "date"_L1) return Etc::ShowDatePicker({});
    if (kind == "time"_L1) return Etc::ShowTimePicker({});
    if (kind == "line"_L1) return Device::Get().System->ShowToast(u"コピーしました。"_s);
    if (kind == "picture"_L1)
        return Etc::PickImage([](const QImage &image, Enums::ImagePickerStatus) {
            // A null image stands for nothing picked; otherwise the toast tells the size, as
            // 640×480.
            Device::Get().System->ShowToast(image.isNull() ? u"えらばなかった"_s : u"%1×%2"_s.arg(image.width()).arg(image.height()));
        });
    if (kind == "ticks"_L1) {
        auto ticks = NewOption<CheckBoxDialog::CheckBoxDialogIDisplayOptionBase>();
        ticks->ElementText = {u"カフェめぐり"_s, u"ゲーム"_s, u"読書"_s, u"料理"_s, u"映画や配信のドラマを、夜おそくまで続けて見ること"_s};
        ScreenManager::Instance()->CreateDialogFromPrefabObj(u"CheckBoxDialog"_s, ticks);
        return;
    }
    if (kind == "web"_L1) {
        auto page = NewOption<CommonWebViewDialogUI::NoticeWebViewDialogDisplayOption>();
        page->WebViewURL = GlobalVariables::NoticeWebUrl;
        page->CloseButtonTextStr = u"閉じる"_s;
        page->DestroyAfterClosed = page->AllowAndroidBackButton = true;
        ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonWebViewDialogName, page);
        return;
    }
    // Both tables are static, so they are built once, on the first call that gets past the kinds
    // above.
    static const QHash<QString, Words> questions{
        {u"confirm"_s,
         {.Text = u"新しいデータ（38.4MB）をダウンロードします。"_s,
          .Title = u"ダウンロード"_s,
          .Remark = u"Wi-Fi環境でのダウンロードをおすすめします"_s}},
        {u"great"_s, {.Text = u"オルと\n新しい毎日を始めますか？"_s, .Low = true}},
        {u"amount"_s,
         {.Text = u"オルの部屋にかざってもらえます"_s,
          .Title = u"季節の花束"_s,
          .Yes = u"贈る"_s,
          .No = u"やめる"_s,
          .Pictures = {{u"2DStoreMerchandiseIcons/gift_003"_s, u"UI/gift_item_plate_001"_s}},
          .Amount = Words::Balance{u"UI/currency_paid_love"_s, u"残高"_s, 50, 20}}},
        {u"him"_s,
         {.Text = u"彼へ季節の花束を贈りました。トークで彼の反応を見てみませんか？"_s,
          .Yes = u"トークを開く"_s,
          .No = u"閉じる"_s,
          .Pictures = {{u"2DStoreMerchandiseIcons/gift_003"_s}},
          .Figure = u"him"_s}},
        {u"items"_s, {.Text = u"7個まとめて受け取りますか？"_s, .Title = u"プレゼントを受け取る"_s, .Pictures = SevenItems()}}};
    static const QHash<QString, Words> messages{
        {u"message"_s, {.Text = u"接続が切断されました。\n通信環境をご確認ください。"_s}},
        {u"short"_s, {.Text = u"コピーしました。"_s}},
        {u"box"_s, {.Text = u"ミッションは、いま書き出しているところ。\n今日のがんばりは、きちんと数えています。"_s, .Figure = u"box"_s}},
        {u"long"_s, {.Text = u"いつもヴェルミナをご利用いただき、ありがとうございます。\n\n"_s.repeated(24), .Title = u"お知らせ"_s}}};
    std::shared_ptr<Dialog::CommonDialogUIDisplayOptionBase> option;
    // toggle, synopsis, loading and colours stand in neither table. On a const QHash, operator[]
    // gives a default value for them and inserts nothing, so they start without words and get them
    // below.
    if (questions.contains(kind))
        option = QuestionOption(nullptr, questions[kind]);
    else
        option = MessageOption(nullptr, messages[kind]);

    if (kind == "toggle"_L1) {
        option->MessageTextStr = u"ひとことをやめますか？\n明日からホームに表示されなくなります。"_s;
        option->ToggleTextStr = u"次回から表示しない"_s;
    } else if (kind == "synopsis"_L1) {
        option->TitleTextStr = u"夏祭りの約束"_s;
        option->SubTitleTextStr = u"第3話"_s;
        option->SynopsisTextStr = u"神社の階段で待ち合わせ。\n浴衣すがたのオルは、なんだかいつもとちがって見えて……。"_s;
        option->MessageTextStr = u"ストーリーを読みますか？"_s;
    } else if (kind == "loading"_L1) {
        option->MessageTextStr = u"写真を保存しています"_s;
        option->ShowLoadingIcon = true;
    } else if (kind == "colours"_L1) {
        // The name goes in after Marked has run, so the tags inside it never pass through Marked.
        // This rests on Marked leaving the placeholder as it is.
        option->MessageTextStr = Coloured::Marked(u"現在地、<color=#F02B5C><city></color>を\n自宅エリアに設定しますか？"_s);
        option->MessageTextStr.replace(u"<city>"_s, u"<b>渋谷</b><color=blue>区"_s);
    }
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option);
}

void Showcase::toasts()
{
    using Kind = MissionRules::ToastKind;
    // Nothing is shown while there is no manager. The four go in with one call, so they arrive as
    // a batch.
    if (auto *manager = AppToastManager::Instance())
        manager->Show({ToastContext({Kind::Mission, 2, u"チャットで10回話そう"_s, 1}),
                       ToastContext({Kind::Trophy, 1, u"はじめての\n贈りもの"_s}),
                       ToastContext({Kind::Secret, 1, u"オルはコーヒーが飲めない"_s}),
                       ToastContext({Kind::Anniversary, 1, u"付き合って半年になりました"_s})});
}

void Showcase::indicator(const QString &kind)
{
    using Type = Enums::LoadingScreenType;
    auto *screens = ScreenManager::Instance();
    // Set before the screen is added, so the answer already holds while it is built. It stays in
    // place after this method ends. ill is copied because kind may be gone by the time it is
    // asked.
    screens->IsOnIllBoy = [ill = kind == "IllBoy"_L1] { return ill; };
    ScreenBase *added = screens->AddLoadingIndicator(kind == "Icon"_L1 ? Type::Icon : Type::FullScreen);
    // Tips comes in addition to a full screen, and added stays the first of the two, the one that
    // gets the progress.
    if (kind == "Tips"_L1) screens->AddLoadingIndicator(Type::Tips);
    const bool progress = kind == "Progress"_L1 || kind == "Tips"_L1;
    // The Ref turns false once the screen is destroyed, which ends the loop early. Otherwise it
    // runs 81 steps of .1, about 8 seconds, with progress going from 0 to 80 of 80.
    Start([added = Ref<ScreenBase>(added), progress]() -> Task {
        for (int step = 0; step <= 80 && added; ++step) {
            if (auto *loading = dynamic_cast<LoadingScreenMain *>(added.Get()); loading && progress)
                loading->ShowLoadingProgress(float(step), 80);
            co_await RealSeconds(.1);
        }
        // Takes away the tips as well. If the first screen has already gone, others that came
        // since are left alone.
        if (added) ScreenManager::Instance()->DestroyAllLoadingScreen();
    });
}
