#pragma once
// She chooses a picture from her gallery and sees it large before she takes it:
//
//     auto option = NewOption<ImagePickerDialog::ImagePickerDialogOptions>(this);
//     option->Callback = [](const QImage &picture, Enums::ImagePickerStatus status) { … };
//     ScreenManager::Instance()->CreateDialogFromPrefabObj(ImagePickerDialog::Template, option, CommonDialogParent);
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "shell/screens/UIBase.h"

#include <QImage>

namespace Drov {
class ImagePickerDialog : public Drov::UIBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString selectedImage MEMBER selectedImage NOTIFY previewing) // empty: she is still choosing
public:
    static inline const QString Template = QStringLiteral("ImagePickerDialog");

    enum class Operation { None, WaitingForOS, Previewing };
    struct ImagePickerDialogOptions : ScreenBase::DisplayOptionBase {
        std::function<void(const QImage &picture, Enums::ImagePickerStatus status)> Callback; // once
    };
    struct TextHolder {
        static inline const TextByKey NoPermission{u"Common-PictureAccess-text"};
        static inline const TextByKey Error{u"Common-PictureError-text"};
    };

    using UIBase::Show;
    using UIBase::UIBase;
    void Show(DisplayOption option) override;
    void OnAndroidBackButtonPressed() override;
    Q_INVOKABLE void Select() { Finish(picture, Enums::ImagePickerStatus::Ok); }
    Q_INVOKABLE void Back() { Finish({}, Enums::ImagePickerStatus::UserCancelled); }

signals:
    void previewing();

private:
    void OnPicked(const QImage &picked, Enums::ImagePickerStatus status);
    void Finish(const QImage &chosen, Enums::ImagePickerStatus status);

    Operation currentOperation = Operation::None;
    std::shared_ptr<ImagePickerDialogOptions> dialogOptions;
    QImage picture;
    QString selectedImage;
};
} // namespace Drov
