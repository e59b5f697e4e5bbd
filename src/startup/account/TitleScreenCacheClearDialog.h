#pragma once
// Asks before the downloaded content goes, for players whose copy is damaged.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

namespace Drov {
class TitleScreenCacheClearDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
public:
    struct CommonDialogUIDisplayOptionBase : ScreenBase::DisplayOptionBase {
        std::function<void(Enums::CommonDialogButtonEnums)> OnCloseAction; // not after the back key
    };
    struct TextHolder {
        static inline const TextByKey QuestionText{u"1-4-1ClearCacheQuestion-text",
                                                   u"ダウンロードしたデータを削除しますか？\n彼との思い出や持ちものは消えません。"};
        static inline const TextByKey ButtonText{u"1-4-1ClearCacheButton-text", u"削除する"};
    };

    using UIBase::Hide;
    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Press(bool ok);

private:
    std::function<void(Enums::CommonDialogButtonEnums)> onCloseAction;
};
} // namespace Drov
