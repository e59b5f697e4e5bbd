#pragma once
// The message and confirmation dialog of the whole game. The kind of the option decides its buttons: a message has
// one, a confirmation two and, if wanted, an amount before and after.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

#include <QVariantList>
#include <optional>

namespace Drov {
class CommonDialogUIType1 : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title READ Title NOTIFY optionChanged)
    Q_PROPERTY(QString subTitle READ SubTitle NOTIFY optionChanged)
    Q_PROPERTY(QString synopsis READ Synopsis NOTIFY optionChanged)
    Q_PROPERTY(QString heading READ Heading NOTIFY optionChanged)               // without a title: the first sentence, if it is short
    Q_PROPERTY(QString message READ Message NOTIFY optionChanged)               // what follows it
    Q_PROPERTY(int messageAlignment READ MessageAlignment NOTIFY optionChanged) // 0: as the template has it
    Q_PROPERTY(int messageFontSize READ MessageFontSize NOTIFY optionChanged)   // 0: as the template has it
    Q_PROPERTY(QString remark READ Remark NOTIFY optionChanged)
    Q_PROPERTY(QVariantList itemRows READ ItemRows NOTIFY optionChanged)
    Q_PROPERTY(QString figure READ Figure NOTIFY optionChanged)
    Q_PROPERTY(bool low READ Low NOTIFY optionChanged)
    Q_PROPERTY(QVariantList amounts READ Amounts NOTIFY optionChanged) // icon, label, before, after, change (-1, 0, 1)
    Q_PROPERTY(QString toggleText READ ToggleText NOTIFY optionChanged)
    Q_PROPERTY(bool toggleOn READ IsToggleOn NOTIFY toggleOnChanged)
    Q_PROPERTY(int buttons READ Buttons NOTIFY optionChanged) // one is the left one
    Q_PROPERTY(QString leftText READ LeftText NOTIFY optionChanged)
    Q_PROPERTY(QString rightText READ RightText NOTIFY optionChanged)
    Q_PROPERTY(bool leftPositive READ IsLeftPositive NOTIFY optionChanged)
    Q_PROPERTY(bool loses READ Loses NOTIFY optionChanged)
    Q_PROPERTY(bool rightPositive READ IsRightPositive NOTIFY optionChanged)
    Q_PROPERTY(bool loadingIcon READ LoadingIcon NOTIFY optionChanged)
    Q_PROPERTY(bool panelShown READ PanelShown NOTIFY panelShownChanged)
public:
    struct TextHolder {
        static inline const TextByKey ConfirmTitleText{u"Common-Confirm-text"};
        static inline const TextByKey OkText{u"Common-OK-text"};
        static inline const TextByKey CancelText{u"Common-CANCEL-text"};
        static inline const TextByKey CloseText{u"Common-CLOSE-text"};
        static inline const TextByKey AmountText{u"Common-CurrentAmount-text"};
    };

    // Names of pictures, as Art takes them.
    struct IconSprite {
        QString Icon, Plate;
    };

    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        QString TitleTextStr, SubTitleTextStr, MessageTextStr;
        std::optional<Qt::AlignmentFlag> MessageTextAlignment;
        std::optional<int> MessageTextFontSize;
        QString RemarkTextStr, ToggleTextStr;
        bool IsToggleOn = false;
        bool DestroyAfterClosed = false;
        std::function<void(Enums::CommonDialogButtonEnums, bool)> OnCloseAction; // after the hide animation; not if destroyed before
        bool ShowDialogOnInit = true;
        bool ShowLoadingIcon = false;
        bool AutoPlaySe = true;
        QString OkButtonSe = QStringLiteral("02_se_ok"), SelectButtonSe = QStringLiteral("05_se_select");
        QString CancelButtonSe = QStringLiteral("04_se_cancel"), ToggleSe = QStringLiteral("05_se_select");
        bool AllowAndroidBackButton = false;
        QString Note;
        std::vector<IconSprite> ItemIcons;
        Enums::CommonDialogButtonEnums RightButtonSeType = Enums::CommonDialogButtonEnums::OKButton;
        QString RightButtonTextStr;
        Enums::CommonDialogButtonType RightButtonType = Enums::CommonDialogButtonType::Positive;
        Enums::CommonDialogButtonEnums LeftButtonSeType = Enums::CommonDialogButtonEnums::CancelButton;
        QString LeftButtonTextStr;
        Enums::CommonDialogButtonType LeftButtonType = Enums::CommonDialogButtonType::Neutral;
        QString SynopsisTextStr;
        QString Figure;     // who looks over the edge of the sheet, as FigureBand takes it
        bool Low = false;   // at the foot of the screen, which leaves his face free
        bool Loses = false; // the right button takes something from her for good
    };
    struct MessageDialogDisplayOption : CommonDialogUIDisplayOptionBase {
        MessageDialogDisplayOption();
    };
    struct ConfirmationDialogOption : CommonDialogUIDisplayOptionBase {
        ConfirmationDialogOption();
        QString AmountItemIcon, AmountLabelText;
        std::optional<int> AmountBeforeValue, AmountAfterValue;
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void Hide() override { UIBase::Hide(true); }
    void HideOrShowDialog(bool show);
    void OnAndroidBackButtonPressed() override;
    // The button that she has pressed, from that moment on: the dialog still leaves.
    std::optional<Enums::CommonDialogButtonEnums> Answer() const { return pressed ? std::optional(pressedButtonType) : std::nullopt; }
    bool ClosedByBackKey() const { return byBackKey; }
    const std::shared_ptr<CommonDialogUIDisplayOptionBase> &CommonDialogUIDisplayOption() const { return option; }

    Q_INVOKABLE void PressLeft();
    Q_INVOKABLE void PressRight();
    Q_INVOKABLE void TapToggle();
    Q_INVOKABLE void TapToggleText();

    QString Title() const { return option->TitleTextStr; }
    QString SubTitle() const { return option->SubTitleTextStr; }
    QString Synopsis() const { return option->SynopsisTextStr; }
    QString Heading() const { return option->MessageTextStr.left(HeadingLength()).trimmed(); }
    QString Message() const;
    int MessageAlignment() const { return int(option->MessageTextAlignment.value_or(Qt::AlignmentFlag(0))); }
    int MessageFontSize() const { return option->MessageTextFontSize.value_or(0); }
    QString Remark() const { return option->RemarkTextStr; }
    QVariantList ItemRows() const;
    QString Figure() const { return option->Figure; }
    bool Low() const { return option->Low; }
    bool Loses() const { return option->Loses; }
    QVariantList Amounts() const;
    static QString Missing(int amount); // stands in place of a balance that does not suffice
    QString ToggleText() const { return option->ToggleTextStr; }
    bool IsToggleOn() const { return toggleOn; }
    int Buttons() const;
    QString LeftText() const { return option->LeftButtonTextStr; }
    QString RightText() const { return option->RightButtonTextStr; }
    bool IsLeftPositive() const { return option->LeftButtonType == Enums::CommonDialogButtonType::Positive; }
    bool IsRightPositive() const { return option->RightButtonType == Enums::CommonDialogButtonType::Positive; }
    bool LoadingIcon() const { return option->ShowLoadingIcon; }
    bool PanelShown() const { return panelShown; }

signals:
    void optionChanged();
    void toggleOnChanged();
    void panelShownChanged();

private:
    qsizetype HeadingLength() const;
    void Press(Enums::CommonDialogButtonEnums button);
    void FlipToggle(bool sound);

    std::shared_ptr<CommonDialogUIDisplayOptionBase> option = std::make_shared<CommonDialogUIDisplayOptionBase>();
    Enums::CommonDialogButtonEnums pressedButtonType = Enums::CommonDialogButtonEnums::OKButton;
    bool pressed = false; // the first press counts until the next Show
    bool byBackKey = false;
    bool toggleOn = false;
    bool panelShown = true;
};
} // namespace Drov
