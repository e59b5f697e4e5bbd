// An account that moves in from another phone.
#include "Game.h"

// Marks every kind of store with data of one account and asks later whether the whole set is still
// there or gone. SaveStore and ProtectedStore are shared with the game, so a test that closes one
// has to open it again before it goes on.
class TakeoverTest : public Game {
public:
    const QString elsewhere = folder.filePath(u"elsewhere"_s); // copies of this device's data
    SaveStore &store = SaveStore::Get();

    static QString Code() { return PlayerDataManager::CurrentSessionInfo.userCode; }

    // A player with something of her own in every place.
    void PlayAs(const QByteArray &name)
    {
        ASSERT_TRUE(Play());
        // The eight marks set from here on are the ones that Has() looks for. A new kind of
        // account data needs a line in both, or a takeover could leave it behind without a test
        // noticing.
        Hers::Save(u"BoyfriendId1"_s, name);
        Hers::Save(u"PetCameraTimer1"_s, name);
        Hers::Save(Hers::PictureKey, name);
        PlayerDataManager::NewManagerInstance.Save(NewMarkManager::DisplayedIllItemIdsSaveKey, 4);
        player->SetCompletedTutorials({Enums::TutorialStep::OruStep1});
        player->SessionSetBoyFriendIdAndSave(1);
        PlayerDataManager::SetPasswordForDeviceChanges(u"himitsu9"_s);
        ProtectedStore::Get().Save(u"SavedPushNotificationSettings"_s, name);
    }
    // All eight marks have to agree: all true is the whole account, all false is none of it, and
    // three of eight would fail as a mixture. After that the first speaks for the others. The name
    // is compared for three of them; the rest are only checked for being there.
    bool Has(const QByteArray &name)
    {
        const QList<bool> kept{Hers::Load<QByteArray>(u"BoyfriendId1"_s) == name,
                               Hers::Load<QByteArray>(u"PetCameraTimer1"_s) == name,
                               Hers::Load<QByteArray>(Hers::PictureKey) == name,
                               !PlayerDataManager::NewManagerInstance.IsNew(NewMarkManager::DisplayedIllItemIdsSaveKey, 4),
                               !Hers::Load<std::vector<int>>(GlobalVariables::CompletedTutorialStepsSaveKey).empty(),
                               PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId == 1,
                               !PlayerDataManager::PasswordForDeviceChanges().isEmpty(),
                               ProtectedStore::Get().Has(u"SavedPushNotificationSettings"_s)};
        EXPECT_TRUE(kept.count(true) == 0 || kept.count(false) == 0) << "half of an account";
        return kept[0];
    }
    static void Copy(const QString &from, const QString &to)
    {
        // QFile::copy does not overwrite, and files left from an earlier state would mix with the
        // new ones.
        QDir(to).removeRecursively();
        QDirIterator files(from, QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            // What follows the length of from is the path below it, with its leading slash, so
            // folders such as protected are kept.
            const QString file = files.next(), target = to + file.mid(from.size());
            QDir().mkpath(QFileInfo(target).path());
            ASSERT_TRUE(QFile::copy(file, target));
        }
    }
};

// The device is put into the state after each single write of a takeover, as if it had been killed there.
TEST_F(TakeoverTest, LeavesOneWholeAccountWhereverItIsInterrupted)
{
    PlayAs("old");
    const QString old = Code(), arrived = u"0123456789abcdef0123456789abcdef"_s;
    const QString before = elsewhere + u"/before"_s, after = elsewhere + u"/after"_s, secret = u"/protected/%1.sealed"_s;
    // The stores are closed around each copy, so that the files are complete and no open store
    // works on files that are being exchanged.
    Close();
    Copy(Data(), before);
    Open();
    ASSERT_TRUE(player->SessionTakeOver(arrived));
    Close();
    Copy(Data(), after);

    Copy(before, Data());
    Open();
    // A finished takeover has removed this entry, so the state after it no longer holds the file.
    // It is made here on its own and added to that state.
    ProtectedStore::Get().Save(u"ArrivingUserCode"_s, arrived.toUtf8());
    QFile::copy(Data() + secret.arg(u"ArrivingUserCode"_s), after + secret.arg(u"ArrivingUserCode"_s));
    Close();

    // The list follows the order of writes in a takeover: the arriving code first, then the save
    // store, and the session and the second copy of the code last. If that order changes, it has
    // to change here too.
    QStringList written{secret.arg(u"ArrivingUserCode"_s)};
    for (const QFileInfo &file : QDir(after).entryInfoList(QDir::Files)) written << u'/' + file.fileName(); // the save store
    ASSERT_GT(written.size(), 1);
    written << secret.arg(u"SessionInfo"_s) << secret.arg(u"UserCode"_s);
    // With 0 steps nothing has arrived and the old account must be whole. From 1 on the arriving
    // code is on the device, and the next start has to bring the takeover to its end. The last
    // round has all the files in place.
    for (int steps = 0; steps <= written.size(); ++steps) {
        SCOPED_TRACE(steps);
        Copy(before, Data());
        for (const QString &file : written.first(steps)) {
            QFile::remove(Data() + file);
            ASSERT_TRUE(QFile::copy(after + file, Data() + file)) << qPrintable(file);
        }
        for (int start = 0; start < 2; ++start) { // and once more, as if nothing had been
            Open();
            EXPECT_EQ(Code(), steps ? arrived : old);
            EXPECT_EQ(Has("old"), steps == 0);
            EXPECT_EQ(store.Load(u"LoadUserInfoAfterLogin"_s, false), steps > 0);
            EXPECT_FALSE(ProtectedStore::Get().Has(u"ArrivingUserCode"_s));
            EXPECT_EQ(ProtectedStore::Get().Load(u"UserCode"_s), Code().toUtf8());
            Close();
        }
    }
    Open();
}

TEST_F(TakeoverTest, ChangesNothingWhenItCannotBeKept)
{
    PlayAs("old");
    const QString old = Code();
    // Each of the two stores fails once. The takeover has to return false in both cases and leave
    // the old account both in memory and, as the restart shows, on the device.
    ProtectedStore::Get().Close();
    EXPECT_FALSE(player->SessionTakeOver(u"arrived"_s));
    ASSERT_TRUE(ProtectedStore::Get().Open(Data() + u"/protected"_s, ProtectedStore::Place::File));
    store.Close();
    EXPECT_FALSE(player->SessionTakeOver(u"arrived"_s));
    ASSERT_TRUE(store.Open(Data()));
    EXPECT_EQ(Code(), old);
    EXPECT_TRUE(Has("old"));
    Restart();
    EXPECT_EQ(Code(), old);
    EXPECT_TRUE(Has("old"));
}

// Deleted twice in one run: each time she begins anew.
TEST_F(TakeoverTest, BeginsAnewAfterEachDeletion)
{
    QSet<QString> codes;
    // The name is the same in each round, so leftovers of an earlier account would be found. Three
    // different codes show that the deletions between them led to new users.
    for (int i = 0; i < 3; ++i) {
        PlayAs("old");
        codes << Code();
        ASSERT_TRUE(Called<Api::UserDeleteRequest>().Response.data->is_delete_success);
        ASSERT_TRUE(Play()) << popups.Log.join(u' ').toStdString();
        EXPECT_FALSE(Has("old"));
    }
    EXPECT_EQ(codes.size(), 3);
    EXPECT_TRUE(popups.Log.isEmpty());
}
