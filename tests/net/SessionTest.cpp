/*
 * Follows an account through restarts, damaged records, rejections by the server and failed
 * requests. A test plays a start, sets a fault or harms a record, and then compares the steps, the
 * popups, the user code and the number of users created. The session is static data that Restart()
 * reads anew from the device, so a test notes the code before it restarts. The server's count of
 * requests runs on over restarts.
 */
#include "Game.h"

class SessionTest : public Game {};

static QString Code() { return PlayerDataManager::CurrentSessionInfo.userCode; }

TEST_F(SessionTest, KeepsTheAccountFromStartToStart)
{
    ASSERT_TRUE(Play()) << steps.join(u' ').toStdString() << popups.Log.join(u' ').toStdString();
    EXPECT_EQ(steps, (QStringList{u"versions"_s, u"created"_s, u"login"_s, u"downloaded"_s, u"state"_s}));
    const QString code = Code();
    EXPECT_FALSE(code.isEmpty());
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, -1);
    EXPECT_EQ(player->LoginStatus, Enums::LoginStatus::Success);
    EXPECT_GE(PlayerDataManager::CurrentInGameMoney.PaidLove, 0);

    Restart();
    ASSERT_TRUE(Play());
    EXPECT_EQ(steps, (QStringList{u"versions"_s, u"login"_s, u"cached"_s, u"state"_s}));
    EXPECT_EQ(Code(), code);

    // The record is damaged, then gone: the second copy keeps the account.
    const QString record = Data() + u"/protected/SessionInfo.sealed"_s;
    // Opening with WriteOnly empties the file, so nothing of the sealed record is left beside the
    // rubbish.
    QFile file(record);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("rubbish");
    file.close();
    Restart();
    EXPECT_TRUE(SaveStore::Get().Load(u"LoadUserInfoAfterLogin"_s, false)); // whom she is with stood only there
    ASSERT_TRUE(Play());
    EXPECT_EQ(Code(), code);
    ASSERT_TRUE(QFile::remove(record));
    Restart();
    ASSERT_TRUE(Play());
    EXPECT_EQ(Code(), code);
    // Still one after four starts, two of them without a usable record. A second creation would
    // mean that she had lost her account.
    EXPECT_EQ(Asked("/user/create"), 1);

    // Asked before the content is up to date, so it has to carry the server's versions or it would be refused.
    bool known = false;
    player->LoadBoyfriendIdOnly([&] { known = true; });
    ASSERT_TRUE(StepUntil([&] { return known; }));
    EXPECT_TRUE(server.Requests(u"/user/info"_s)
                    .last()
                    .request.contains(u"master_version => "_s + VersionManager::VersionFromServer.masterDataVersion));
    EXPECT_TRUE(popups.Log.isEmpty());
}

TEST_F(SessionTest, MakesOneNewUserForARejectedOne)
{
    ASSERT_TRUE(Play());
    const QString old = Code();
    auto &store = SaveStore::Get();
    player->ItemUpdate(3, 50);
    player->SetRingAmount(77);
    player->SessionSetBoyFriendIdAndSave(2);
    PlayerDataManager::NewManagerInstance.Save(NewMarkManager::DisplayedIllItemIdsSaveKey, 4);
    Hers::Save(u"PetCameraTimer2"_s, QByteArray("x"));
    store.Save(u"AgreementKey"_s, true);
    int wipes = 0;
    player->OnUserRejected.Add(player, [&] { ++wipes; });

    // Two calls of one screen are refused at the same time.
    Fault(u"/home code=10015 times=2 delay=0.05"_s);
    Api::Home first, second;
    int returned = 0;
    // Both calls run as tasks of the player, side by side, and the delay of the fault keeps the
    // first refusal back until the second call is out too.
    for (auto *call : {&first, &second})
        player->Start([&, call]() -> Task {
            co_await call->Connect();
            ++returned;
        });
    ASSERT_TRUE(StepUntil([&] { return returned == 2 && popups.Titles() == 1; }, 60));
    Step(1);
    // The first start made one user and the two refusals together made one more, not one each. The
    // same holds for the single wipe and the single title.
    EXPECT_EQ(Asked("/user/create"), 2);
    EXPECT_EQ(wipes, 1);
    EXPECT_EQ(popups.Log, QStringList{u"title"_s}); // her screens still showed the old account
    EXPECT_NE(Code(), old);
    EXPECT_EQ(player->LoginStatus, Enums::LoginStatus::Success);
    EXPECT_EQ(player->GetItemAmount(3), -1);
    EXPECT_NE(PlayerDataManager::CurrentInGameMoney.Ring, 77);
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, -1);
    EXPECT_TRUE(PlayerDataManager::NewManagerInstance.IsNew(NewMarkManager::DisplayedIllItemIdsSaveKey, 4));
    EXPECT_FALSE(Hers::Has(u"PetCameraTimer2"_s));
    // She agreed on this device and not for one account, so the agreement outlasts the wipe that
    // takes the items, the timer and the marks.
    EXPECT_TRUE(store.Load(u"ReplaceDefaultImage"_s, false) && PlayerDataManager::DidPlayerAcceptedAgreement());

    const QString fresh = Code();
    Restart();
    ASSERT_TRUE(Play());
    EXPECT_EQ(Code(), fresh);
}

TEST_F(SessionTest, GoesOnWithTheNewUserWhenRejectedAtLogin)
{
    ASSERT_TRUE(Play());
    Restart();
    Fault(u"/login code=10015 once"_s);
    ASSERT_TRUE(Play());
    // The rejected login leaves no step behind. The new user is created before the login that
    // succeeds, and the tables on the device serve her as well.
    EXPECT_EQ(steps, (QStringList{u"versions"_s, u"created"_s, u"login"_s, u"cached"_s, u"state"_s}));
    EXPECT_TRUE(popups.Log.isEmpty());
}

TEST_F(SessionTest, DoesNotMakeUsersForAServerThatRejectsThemAll)
{
    Fault(u"/login code=10015 always"_s);
    EXPECT_FALSE(Play());
    Step(1);
    // One user comes from the start without an account, the second from the rejected login, and
    // there it ends. The next start tries the second one again and makes no third.
    EXPECT_EQ(Asked("/user/create"), 2);
    EXPECT_EQ(popups.Log, (QStringList{u"message: "_s + ErrorManager::TextHolder::ConnectionTimedOutText, u"title"_s}));
    EXPECT_FALSE(Play());
    EXPECT_EQ(Asked("/user/create"), 2);
    Fault(u"off"_s);
    EXPECT_TRUE(Play()); // the same account as soon as the server is well again
    EXPECT_EQ(Asked("/user/create"), 2);
}

// The line breaks while she gets a new account, which leads to the title. It must not do so again after the next login.
TEST_F(SessionTest, LeadsToTheTitleOnceForARejectedUser)
{
    ASSERT_TRUE(Play());
    Fault(u"/user/create lose once"_s);
    Fault(u"/home code=10015 once"_s);
    Called<Api::HomeRequest>();
    ASSERT_TRUE(StepUntil([&] { return popups.Titles() == 1; }));
    EXPECT_TRUE(Play());
    Step(.5);
    EXPECT_EQ(popups.Titles(), 1);
}

// A failed step of the start must never leave the player under the loading screen.
TEST_F(SessionTest, LeadsBackFromEveryFailedStepOfTheStart)
{
    ASSERT_TRUE(Play());
    // Five requests with six faults each make thirty rounds. No fault says "once", so it holds
    // until it is switched off and trying again within the same start cannot get round it.
    for (const char *path : {"/connection/info", "/versions", "/login", "/user/create", "/master/list"})
        for (const char *fault : {"code=99999 message=no", "code=20440", "empty", "status=502 html", "lose", "code=10100 message=closed"}) {
            Restart();
            // The start has to be brought to the request under test: with a session it would not
            // create a user, and with a current version it would not ask for the tables.
            if (qstrcmp(path, "/user/create") == 0) PlayerDataManager::CurrentSessionInfo = {};
            VersionManager::CurrentVersions.masterDataVersion = u"-0.0.0"_s;
            popups.Log.clear();
            Fault(QString::fromLatin1(path) + u' ' + QString::fromLatin1(fault));
            EXPECT_FALSE(Play());
            Step(.5);
            EXPECT_EQ(popups.Titles(), 1) << path << ' ' << fault << ": " << popups.Log.join(u' ').toStdString();
            Fault(u"off"_s);
            EXPECT_TRUE(Play()) << path << ' ' << fault; // and the next tap works
        }
}

// Qt takes the message handler as a plain function pointer, which cannot carry a captured list. So
// the list is static, and the test clears it before use.
static QStringList messages;
static void Collect(QtMsgType, const QMessageLogContext &, const QString &text) { messages << text; }

TEST_F(SessionTest, ShowsNoSecretToAnyone)
{
    messages.clear();
    const auto before = qInstallMessageHandler(Collect);
    ASSERT_TRUE(Play());
    std::optional<bool> set;
    player->SendPasswordForDeviceChangesToServer(u"passw0rd-of-hers"_s, [&](bool ok, auto *) { set = ok; });
    ASSERT_TRUE(StepUntil([&] { return set.has_value(); }));
    ASSERT_TRUE(*set);
    ASSERT_TRUE(Play());
    Fault(u"/home broken once"_s);
    Called<Api::HomeRequest>();
    PlayerDataManager::ApplicationSettingSave settings;
    settings.passwordForDeviceChanges = u"passw0rd-of-hers"_s;
    messages << DebugText(PlayerDataManager::CurrentSessionInfo) << DebugText(settings);
    // Has to be read before Restart(), after which the token is empty. The handler stays installed
    // until after the restart, so that messages from closing and opening are searched too.
    const QByteArrayList secrets{Code().toUtf8(), PlayerDataManager::CurrentSessionInfo.token.toUtf8(), "passw0rd-of-hers"};
    Restart();
    qInstallMessageHandler(before);
    EXPECT_EQ(PlayerDataManager::PasswordForDeviceChanges(), u"passw0rd-of-hers"_s);
    EXPECT_TRUE(PlayerDataManager::CurrentSessionInfo.token.isEmpty()); // it was for that run only

    QByteArrayList places{messages.join(u'\n').toUtf8()};
    QDirIterator files(folder.filePath(u"game"_s), QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        places << file.readAll();
    }
    // Makes sure that there is something to search; without files the loops below would pass and
    // prove little.
    EXPECT_GT(places.size(), 5);
    for (const QByteArray &secret : secrets) {
        // An empty secret would be found in each place, and a very short one by chance.
        ASSERT_GE(secret.size(), 8);
        for (const QByteArray &place : places) {
            EXPECT_FALSE(place.contains(secret)) << secret.toStdString();
            // Looks for the same secret as UTF-16 in the machine's byte order, as it lies in a
            // QString. The doubled size is right as long as each byte of the secret is one code
            // unit, as in ASCII.
            EXPECT_FALSE(place.contains(QByteArray(reinterpret_cast<const char *>(QString::fromUtf8(secret).utf16()), secret.size() * 2)));
        }
    }
}
