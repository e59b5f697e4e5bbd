#include "Showcase.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "engine/services/Device.h"
#include "shell/dialogs/CheckBoxDialog.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/loading/LoadingScreenMain.h"
#include "shell/screens/ScreenManager.h"
#include "shell/toasts/AppToastManager.h"

using namespace Qt::StringLiterals;
using namespace Drov;
using Dialog = CommonDialogUIType1;

void Showcase::dialog(const QString &kind)
{
    if (kind == "days"_L1) return Etc::ShowCustomMonthAndDayPicker(u"誕生日"_s, u"決定"_s, u"やめる"_s, 7, 7, {}, nullptr);
    if (kind == "date"_L1) return Etc::ShowDatePicker({});
    if (kind == "time"_L1) return Etc::ShowTimePicker({});
    if (kind == "line"_L1) return Device::Get().System->ShowToast(u"コピーしました。"_s);
    if (kind == "picture"_L1)
        return Etc::PickImage([](const QImage &image, Enums::ImagePickerStatus) {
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
    std::shared_ptr<Dialog::CommonDialogUIDisplayOptionBase> option;
    if (kind == "message"_L1 || kind == "loading"_L1 || kind == "long"_L1 || kind == "synopsis"_L1)
        option = NewOption<Dialog::MessageDialogDisplayOption>();
    else
        option = NewOption<Dialog::ConfirmationDialogOption>();
    option->DestroyAfterClosed = option->AllowAndroidBackButton = true;
    option->AutoPlaySe = false;

    if (kind == "message"_L1) {
        option->TitleTextStr = u"おかえりなさい"_s;
        option->MessageTextStr = u"今日もたくさん話そうね。\nお知らせが2件届いています📮"_s;
    } else if (kind == "confirm"_L1) {
        option->TitleTextStr = u"ダウンロード"_s;
        option->MessageTextStr = u"新しいデータ（38.4MB）を\nダウンロードします。"_s;
        option->RemarkTextStr = u"Wi-Fi環境でのダウンロードをおすすめします"_s;
    } else if (kind == "amount"_L1) {
        auto *confirm = static_cast<Dialog::ConfirmationDialogOption *>(option.get());
        option->TitleTextStr = u"季節の花束"_s;
        option->MessageTextStr = u"オルの部屋にかざってもらえます"_s;
        option->ItemIcons = {{u"2DStoreMerchandiseIcons/gift_003"_s, u"UI/gift_item_plate_001"_s}};
        confirm->AmountItemIcon = u"UI/currency_paid_love"_s;
        confirm->AmountLabelText = u"残高"_s;
        confirm->AmountBeforeValue = 50;
        confirm->AmountAfterValue = 20;
        option->RightButtonTextStr = u"贈る"_s;
        option->LeftButtonTextStr = u"やめる"_s;
    } else if (kind == "items"_L1) {
        option->TitleTextStr = u"プレゼントを受け取る"_s;
        option->MessageTextStr = u"7個まとめて受け取りますか？"_s;
        for (const char *icon : {"item_001", "item_003", "item_005", "item_006", "item_013", "item_014", "item_016"})
            option->ItemIcons.push_back({u"2DStoreMerchandiseIcons/"_s + QLatin1StringView(icon), u"UI/common_item_plate"_s});
    } else if (kind == "toggle"_L1) {
        option->TitleTextStr = u"ひとことをやめますか？"_s;
        option->MessageTextStr = u"明日からホームに表示されなくなります。"_s;
        option->ToggleTextStr = u"次回から表示しない"_s;
    } else if (kind == "synopsis"_L1) {
        option->TitleTextStr = u"夏祭りの約束"_s;
        option->SubTitleTextStr = u"第3話"_s;
        option->SynopsisTextStr = u"神社の階段で待ち合わせ。\n浴衣すがたのオルは、なんだかいつもとちがって見えて……。"_s;
        option->MessageTextStr = u"ストーリーを読みますか？"_s;
    } else if (kind == "loading"_L1) {
        option->MessageTextStr = u"写真を保存しています"_s;
        option->ShowLoadingIcon = true;
    } else {
        option->TitleTextStr = u"お知らせ"_s;
        option->MessageTextStr = u"いつもヴェルミナをご利用いただき、ありがとうございます。\n\n"_s.repeated(24);
    }
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option);
}

void Showcase::toasts()
{
    using Kind = MissionRules::ToastKind;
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
    screens->IsOnIllBoy = [ill = kind == "IllBoy"_L1] { return ill; };
    ScreenBase *added = screens->AddLoadingIndicator(kind == "Icon"_L1 ? Type::Icon : Type::FullScreen);
    if (kind == "Tips"_L1) screens->AddLoadingIndicator(Type::Tips);
    const bool progress = kind == "Progress"_L1 || kind == "Tips"_L1;
    Start([added = Ref<ScreenBase>(added), progress]() -> Task {
        for (int step = 0; step <= 80 && added; ++step) {
            if (auto *loading = dynamic_cast<LoadingScreenMain *>(added.Get()); loading && progress)
                loading->ShowLoadingProgress(float(step), 80);
            co_await RealSeconds(.1);
        }
        if (added) ScreenManager::Instance()->DestroyAllLoadingScreen();
    });
}
