#pragma once
// Her own page: her name, her picture, and everything that he knows of her. What he has heard of she may rewrite.
#include "common/TextByKey.h"
#include "settings/profile/MyInfoList.h"
#include "shell/Destinations.h"

namespace Drov {
class MyInfoScreenMain : public Drov::ScreenBase, public Instanced<MyInfoScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString userName MEMBER userNameText NOTIFY connected)
    Q_PROPERTY(RowModel *questions READ Questions CONSTANT)
public:
    struct TextHolder {
        static inline const TextByKey MyInfoClosedEditingText{u"3-1-1MyInfoEditClose-text"};
        static inline const TextByKey MyInfoCantEditingText{u"3-1-1MyInfoCantEdit-text"};
        static inline const TextByKey MyInfoGetGPSText{u"3-1-1MyInfoGetGPS-text"};
        static inline const TextByKey SetAreaText{u"3-1-1SetArea-text"};
        static inline const TextByKey HomeAreaText{u"3-1-1HomeArea-text"}, WorkAreaText{u"3-1-1WorkArea-text"};
        static inline const TextByKey MyInfoPhotoAccessText{u"3-1-2ProfilePhotoAccessDenied-text"};
        static inline const TextByKey MyInfoAccessDeniedSecondTimeText{u"3-1-2ProfilePhotoAccessDeniedSecond-text"};
        static inline const TextByKey EmptyText{u"3-1-1MyInfoUpdateEmptyError-text"};
        static inline const TextByKey ForbiddenWordText{u"3-1-1MyInfoForbiddenWord-text"};
        static inline const TextByKey HolidayText{u"3-1-1MyInfoUpdateScheduleHolidayError-text"};
        static inline const TextByKey BrokenPictureText{u"3-1-2BrokenPicture-text"};
    };
    static inline const QString PhotoAccessDeniedCountKey = QStringLiteral("PhotoAccessDeniedCount");

    explicit MyInfoScreenMain(QQuickItem *parent = nullptr) : ScreenBase(parent), Instanced(this) {}
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void PressBackButton();
    Q_INVOKABLE void ShowAgain(); // for the other one
    Q_INVOKABLE void ChangeMyFotoBtn();

    Q_INVOKABLE void Change(int questionId); // opens what this question is answered with
    Q_INVOKABLE void EditText(int questionId, const QString &typed);
    Q_INVOKABLE void ShowNoChangeDialog(int questionId);
    Q_INVOKABLE void EndEdit();

    QString GetUMs(int questionId) const { return dictionaryUMs.value(questionId); } // null if there is none
    RowModel *Questions() { return myInfoList.Rows(); }

signals:
    void connected();

private:
    Task PickImage();

    // What the server has kept is shown; after a failure that is the answer from before.
    Task ConnectToServerMyInfo(int questionId, QString answer);
    void Save(int questionId, const QString &answer);
    void AttachDrumMenuToButton(const Mst_ums &question);
    void ShowCheckbox(const Mst_ums &question);
    Task ShowGPSDialog(Mst_ums question);

    MyInfoList::Answers dictionaryUMs; // as they were when she came
    MyInfoList myInfoList;
    QString userNameText;
    ScreenType openedFrom;
    TaskHandle photo;
    int saving = 0;
};
} // namespace Drov
