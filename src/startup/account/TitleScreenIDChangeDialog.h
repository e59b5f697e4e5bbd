#pragma once
// Asks for the two words that bring her account over from her other phone.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class TitleScreenIDChangeDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
public:
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        bool DestroyAfterClosed = true;
        std::function<void(Enums::CommonDialogButtonEnums, const QString &id, const QString &password)> OnCloseAction;
    };
    struct TextHolder {
        static inline const TextByKey TitleText{u"1-4-1TitleTakeover-text", u"データ引き継ぎ"};
        static inline const TextByKey DescriptionText{u"1-4-1TakeoverHint-text",
                                                      u"前の端末の「その他」から「アプリ設定」を開くと、\n引き継ぎIDを確認できます。"};
        static inline const TextByKey IdText{u"1-4-1TakeoverID-text", u"引き継ぎID"};
        static inline const TextByKey PasswordText{u"1-4-1TakeoverPassword-text", u"パスワード"};
        static inline const TextByKey PasswordHintText{u"1-4-1TakeoverPasswordHint-text", u"8〜16文字"};
        static inline const TextByKey ConfirmationText{u"1-4-1TakeoverConfirmation-text",
                                                       u"彼との思い出も、ペットも、いっしょに引っ越します。"};
        static inline const TextByKey ButtonText{u"1-4-1TakeoverButton-text", u"引き継ぐ"};
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Press(bool ok, const QString &id, const QString &password);

private:
    std::shared_ptr<CommonDialogUIDisplayOptionBase> option = std::make_shared<CommonDialogUIDisplayOptionBase>();
};
} // namespace Drov
