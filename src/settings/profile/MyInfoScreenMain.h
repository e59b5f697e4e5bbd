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
        static inline const TextByKey MyInfoHeaderText{u"3-1-1Title-text", u"私の情報"};
        static inline const TextByKey MyInfoInfoText{
            u"3-1-1Description-text", u"チャット中に彼が認識した情報を編集できます。\n変更するときは、該当情報をタップしてください。"};
        static inline const TextByKey MyInfoProfileText{u"3-1-1ProfileTitle-text", u"プロフィール"};
        static inline const TextByKey MyInfoClosedEditingText{u"3-1-1MyInfoEditClose-text",
                                                              u"ある条件を達成後、編集できるようになります。"};
        static inline const TextByKey MyInfoCantEditingText{u"3-1-1MyInfoCantEdit-text", u"この項目は編集不可能です。"};
        static inline const TextByKey MyInfoGetGPSText{u"3-1-1MyInfoGetGPS-text", u"GPSで<tag>を計測します。"};
        static inline const TextByKey SetAreaText{u"3-1-1SetArea-text", u"現在地、<color=#F02B5C>{0}</color>を\n{1}に設定しますか？"};
        static inline const TextByKey HomeAreaText{u"3-1-1HomeArea-text", u"自宅エリア"},
            WorkAreaText{u"3-1-1WorkArea-text", u"職場エリア"};
        static inline const TextByKey MyInfoPhotoAccessText{
            u"3-1-2ProfilePhotoAccessDenied-text",
            u"アクセスを許可しなければプロフィール画面を\n変更できません。画像をアップロードする場合は\n権限を許可してください。"};
        static inline const TextByKey MyInfoAccessDeniedSecondTimeText{
            u"3-1-2ProfilePhotoAccessDeniedSecond-text", u"アクセスを許可することでプロフィール画面を\n設定することができます。画像を\n"
                                                         "アップロードする場合は、権限を許可してください。"};
        static inline const TextByKey MyInfoPhotoHeaderText{u"3-1-1PhotoHeader-text", u"私の写真"};
        static inline const TextByKey EmptyText{u"3-1-1MyInfoUpdateEmptyError-text"};
        static inline const TextByKey ForbiddenWordText{u"3-1-1MyInfoForbiddenWord-text",
                                                        u"この言葉は使えないので、\n別の言葉を入力してください。"};
        static inline const TextByKey HolidayText{u"3-1-1MyInfoUpdateScheduleHolidayError-text",
                                                  u"月～日 の曜日、\nまたは不定期を選択してください。"};
        static inline const TextByKey NotToldYetText{u"3-1-1NotToldYet-text", u"彼にまだ話していません"};
        static inline const TextByKey TellHimText{u"3-1-1TellHim-text", u"彼に教える"};
        static inline const TextByKey BrokenPictureText{u"3-1-2BrokenPicture-text",
                                                        u"この写真は開けませんでした。\nほかの写真を選んでみてください。"};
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
