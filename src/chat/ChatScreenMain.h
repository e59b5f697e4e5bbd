#pragma once
// The messenger's room as she sees and taps it. What happens in it is ChatRoom's; drawers and dialogs lie over it.
#include "chat/ChatIllBoy.h"
#include "chat/ChatMenuManager.h"
#include "chat/ChatRoom.h"
#include "chat/ChatTutorial.h"
#include "common/TextByKey.h"
#include "shell/Destinations.h"

namespace Drov {
class ChatScreenMain : public Drov::ScreenBase, public Instanced<ChatScreenMain> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::ChatRoom *room READ Room CONSTANT)
    Q_PROPERTY(Drov::ChatMenuManager *menu READ Menu CONSTANT)
    Q_PROPERTY(Drov::ChatIllBoy *illBoy READ IllBoy CONSTANT)
    Q_PROPERTY(Drov::ChatTutorial *tutorial READ Tutorial CONSTANT)
    Q_PROPERTY(QString boyName READ BoyfriendName NOTIFY facesChanged)
    Q_PROPERTY(QString boyIcon READ BoyIcon NOTIFY facesChanged)
    Q_PROPERTY(QString doing MEMBER doing NOTIFY doingChanged) // what he is at, right now
    Q_PROPERTY(bool reachable MEMBER reachable NOTIFY doingChanged)
    Q_PROPERTY(bool offersRecovery READ OffersRecovery CONSTANT) // more messages for love
    Q_PROPERTY(bool debugTools READ DebugTools CONSTANT)
public:
    using CustomDisplayOption = ChatDisplayOption;
    struct TextHolder {
        static inline const TextByKey ChatNoConnectionText{u"5-1-1ChatNoConnection-text"};
        static inline const TextByKey ChatInputCharacerLimitDialogText{u"5-1-1ChatInputCharacterLimitDialog-text"};
        static inline const TextByKey ChatConnectingText{u"5-1-1ChatConnecting-text"};
        static inline const TextByKey ChatConnectionErrorText{u"5-1-1ChatConnectionError-text"};
        static inline const TextByKey ChatOpensInText{u"5-1-1ChatOpensIn-text"};
        static inline const TextByKey ChatClosedText{u"5-1-1ChatClosed-text"};
        static inline const TextByKey ChatTooLongText{u"5-1-1ChatTooLong-text"};
        static inline const TextByKey ChatLimitText{u"5-1-1ChatLimit-text"};
        static inline const TextByKey StoreText{u"5-1-1ChatStore-text"};
    };

    explicit ChatScreenMain(QQuickItem *parent = nullptr);

    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;
    void OnConnectionTimedOut(DoneTask doneTask) override;
    void OnScreenWillChangeToChat(DoneTask doneTask) override { OnConnectionTimedOut(std::move(doneTask)); }
    void OnScreenWillChangeToHome(DoneTask doneTask) override { OnConnectionTimedOut(std::move(doneTask)); }

    Q_INVOKABLE void BackToChatSelectBoyScreen();
    Q_INVOKABLE void ShowPetCameraScreen();
    Q_INVOKABLE void GoToARCameraScreen();
    Q_INVOKABLE void GoToShopScreenFromMenu() { GoToShopScreen(StoreMenuSelection::None); }
    // The store hands the note back when it returns here.
    void GoToShopScreen(StoreMenuSelection page, const QString &note = {});

    Q_INVOKABLE void TapStamps();
    Q_INVOKABLE void ShowPresentMenu();
    Q_INVOKABLE void TapRecovery();
    Q_INVOKABLE void ShowDebug();
    // Opens the drawer with this group of stamps, 0 for the first one of his.
    void UpdateStampsList(int group);
    void SendStamp(const QString &name, std::function<void()> sent);
    // His dark mood has run out: the server is told, then she is.
    void TellIllBoyEnd(std::function<void()> onFinished);

    Q_INVOKABLE void TapRefresh();
    Q_INVOKABLE void TapInput();
    Q_INVOKABLE void TapSend(const QString &text);
    // The text as the field keeps it once the edit has ended.
    Q_INVOKABLE QString EndEdit(const QString &text);
    // What the field says about a text that is too long; nothing for any other.
    Q_INVOKABLE QString Excess(const QString &text) const;
    // What it says as long as nothing can be sent; `next` is the time until then.
    Q_INVOKABLE QString OpensIn(const QString &next) const;

    ChatRoom *Room() const { return room; }
    ChatMenuManager *Menu() const { return menu; }
    ChatIllBoy *IllBoy() const { return illBoy; }
    ChatTutorial *Tutorial() const { return tutorial; }
    QString BoyfriendName() const;
    QString BoyIcon() const;
    static bool OffersRecovery();
    static bool DebugTools();

signals:
    void facesChanged();
    void doingChanged();
    void inputWanted(); // the field gets the focus

protected:
    void OnDestroy() override;

private:
    // Out of the room by any door. She is back in it if nothing is behind that door.
    void Go(const QString &address, DisplayOption option);
    void SetBFIcon();
    Task FollowHisDay();
    // Runs it if she can send; else she is told what she can do about it.
    void WhenSheCanSend(std::function<void()> action);
    void ShowCooldown();

    ChatRoom *room;
    ChatMenuManager *menu;
    ChatIllBoy *illBoy;
    ChatTutorial *tutorial;
    TaskHandle drawerOpens;
    QString note; // what the opener asks for
    bool showTutorial = false;
    QString doing;
    bool reachable = true, isIllBoy = false;
    Ref<UIBase> tooLong; // as long as it is up, the tap that ended the edit sends nothing
};
} // namespace Drov
