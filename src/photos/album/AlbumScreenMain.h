#pragma once
// Their photo book. She comes from a menu, the chat or a camera, and goes back there.
#include "common/TextByKey.h"
#include "photos/album/AppGalleryManager.h"
#include "shell/Destinations.h"

namespace Drov {
class AlbumScreenMain : public Drov::ScreenBase, public Instanced<AlbumScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::AppGalleryManager *gallery MEMBER gallery)
public:
    using CustomDisplayOption = AlbumDisplayOption;

    struct TextHolder {
        static inline const TextByKey HeaderText{u"8-1-1Title-text", u"アルバム"};
        static inline const TextByKey SaveErrorText{u"8-1-1SaveError-text", u"端末の空き容量が少ないため、\n保存に失敗しました。"};
        static inline const TextByKey SaveComfirmText{u"8-1-1SaveConfirmation-text",
                                                      u"<count>枚の画像を端末のアルバムに\n 保存してもよろしいですか？"};
        static inline const TextByKey SaveProgressText{u"8-1-1SaveProgress-text", u"画像保存中…"};
        static inline const TextByKey SaveDoneText{u"8-1-1SaveDone-text", u"保存できました"};
        static inline const TextByKey SomeNotSavedText{u"8-1-1SomeNotSaved-text", u"{0}枚のうち{1}枚は、保存できませんでした。"};
        static inline const TextByKey DeleteConfirmText{u"8-1-1DeleteConfirmation-text", u"{0}枚の画像を削除してもよろしいですか？"};
        static inline const TextByKey DeleteIncludeHomeBackgroundConfirmText{
            u"8-1-1DeleteConfirmationIncludeHomeBackground-text",
            u"ホーム画面に設定中の画像が含まれています。\n{0}枚の画像を削除してもよろしいですか？\n\n"
            u"※ホーム画面は初期設定の画像に変更されます"};
        static inline const TextByKey DeleteProgressText{u"8-1-1DeleteProgress-text", u"画像削除中…"};
        static inline const TextByKey DeleteDoneText{u"8-1-1DeleteDone-text", u"削除できました..........."};
        static inline const TextByKey NotDeletedText{u"8-1-1NotDeleted-text", u"{0}枚の画像を、削除できませんでした。"};
        static inline const TextByKey NoSelectedImagesText{u"8-1-1NoSelectedImages-text", u"画像を選択してください。"};
        static inline const TextByKey GoneText{u"8-1-1Gone-text", u"この写真は、もう見つかりませんでした。"};
        static inline const TextByKey AlbumPhotoAccessText{u"8-1-1PhoneGalleryAccess-text",
                                                           u"端末の設定から写真へのアクセスを\n許可してください。"};
        static inline const TextByKey AlbumPhotoAccessSecondText{u"8-1-1PhoneGalleryAccessSecond-text",
                                                                 u"端末の設定から写真へのアクセスを\n許可してください。"};
        static inline const TextByKey SetImageToHomeScreenText{u"8-1-1SetToHomeConfirmMessage-text",
                                                               u"この画像をホームの壁紙に\n設定しますか？"};
        static inline const TextByKey SetImageToHomeOverScreenText{u"8-1-1SetToHomeOkMessage-text", u"ホームの壁紙に設定しました"};
        static inline const TextByKey UnderSettingText{u"8-1-1UnderSetting-text", u"いま、ホームに飾っています"};
        static inline const TextByKey PickButtonText{u"8-1-1ChoiceTitle-text", u"選択"};
        static inline const TextByKey CancelText{u"Common-CANCEL-text", u"キャンセル"};
        static inline const TextByKey SaveButtonText{u"8-1-1SaveTitle-text", u"端末に保存"};
        static inline const TextByKey DeleteButtonText{u"8-1-1DeleteTitle-text", u"削除"};
        static inline const TextByKey ShareButtonText{u"8-1-1ShareTitle-text", u"シェア"};
        static inline const TextByKey SetToHomeButtonText{u"8-1-1HomeScreen-text", u"ホームに設定"};
        static inline const TextByKey NewestFirstText{u"Common-SortNew-text", u"新しい順"};
        static inline const TextByKey OldestFirstText{u"Common-SortOld-text", u"古い順"};
        static inline const TextByKey BlankText{u"8-1-1Blank-text", u"まだ写真がありません。\nARカメラで、いっしょに撮ってみませんか？"};
    };

    explicit AlbumScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override { gallery->OnAndroidBackButtonPressedInAlbum(); }

    Q_INVOKABLE void PressBackButton();

private:
    AppGalleryManager *gallery = nullptr;
    AlbumDisplayOption from;
};
} // namespace Drov
