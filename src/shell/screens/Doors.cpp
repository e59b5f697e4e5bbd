#include "shell/screens/Doors.h"

#include "engine/core/Templates.h"
#include "shell/dialogs/Ask.h"
#include "shell/exchange/PointExchangeDialog.h"

using namespace Qt::StringLiterals;

namespace Drov::Doors {
static QString WordsAt(const QString &place)
{
    static const QHash<QString, QString> words{
        {ScreenAddress::StoryAddress,
         u"ふたりの物語は、いま綴じているところ。\n最初のページが開くまで、\nもう少しだけ待っていてくださいね。"_s},
        {ScreenAddress::ChatScreenAddress, u"彼はまだ、スマホを充電中みたい。\nもうすぐメッセージを送れるようになります。"_s},
        {ScreenAddress::PetCameraScreenAddress,
         u"ペットカメラは、ただいま設置中。\nあの子がコードで遊んでしまって、\nもう少しかかりそうです。"_s},
        {ScreenAddress::StoreBoxScreenAddress, u"ストアは、ただいま開店準備中。\n棚にすてきなものを並べています。"_s},
        {ScreenAddress::PresentBoxScreenAddress, u"プレゼントBOXは、リボンを結んでいる途中。\n届いたものは、ちゃんと取ってあります。"_s},
        {ScreenAddress::MissionScreenAddress, u"ミッションは、いま書き出しているところ。\n今日のがんばりは、きちんと数えています。"_s},
        {ScreenAddress::TwoMemoryScreenAddress,
         u"ふたりの思い出は、アルバムに貼っている途中。\nひとつも失くさないので、安心してください。"_s},
        {ScreenAddress::ARCameraScreenAddress, u"彼が鏡の前から動きません。\n撮影の準備ができるまで、もう少しだけ。"_s},
        {ScreenAddress::AlbumScreenAddress, u"アルバムは、いま表紙を選んでいるところ。\nもう少しだけ待っていてくださいね。"_s},
        {ScreenAddress::MyInfoScreenAddress, u"あなたのプロフィール帳は、ただいま準備中。\n好きなもの、考えておいてくださいね。"_s},
        {ScreenAddress::BoyInfoScreenAddress, u"彼が自己紹介を書き直しています。\nこれで三回目。もう少しだけ待ってあげて。"_s},
    };
    return words.value(place, u"ここは、ただいま準備中です。\nもう少しだけ待っていてくださいね。"_s);
}

bool IsOpen(const QString &address) { return ScreenManager::Instance()->AllTemplates().Has(ScreenAddress::TemplateName(address)); }

void ShowClosed(const QString &address) { ShowMessage(nullptr, {.Text = WordsAt(address), .Figure = u"box"_s}); }

bool Go(const QString &address, DisplayOption option, ScreenManager::CallBack shown, ScreenManager::OnFailed failed)
{
    if (!IsOpen(address)) {
        ShowClosed(address);
        return false;
    }
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    return screens->ShowScreen(address, std::move(option), std::move(shown), std::move(failed));
}

void OpenExchange(const ScreenBase *from, Enums::InGameMoney money)
{
    auto option = NewOption<PointExchangeDialog::NormalExchangeDialog>(from);
    option->exchangingInGameMoney = money;
    ScreenManager::Instance()->CreateDialogFromPrefabObj(PointExchangeDialog::Template, option, from->CommonDialogParent);
}
} // namespace Drov::Doors
