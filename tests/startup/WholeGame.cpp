/*
 * Runs the complete game inside the test process, against a local server, and plays it by clicks
 * on named items. A temporary folder holds the content, the data of the server and the data of the
 * phone, so a game can be quit and started again on what it has saved. SetUp makes the content and
 * starts the server; StartGame then leads to the title, TapTitle begins the way in, and Arrive
 * runs it until a screen is at rest. The game moves only while Until, Wait or another helper
 * passes frames, and their seconds are counted in frames, not by the clock.
 */
#include "startup/WholeGame.h"

#include "app/Features.h"
#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "engine/canvas/GameCanvas.h"
#include "engine/services/Device.h"
#include "engine/services/StandIns.h"
#include "engine/sound/Samples.h"
#include "engine/storage/ProtectedStore.h"
#include "engine/storage/SaveStore.h"
#include "net/ApiManager.h"
#include "shell/Destinations.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"

#include <QCryptographicHash>
#include <QDir>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QQmlAbstractUrlInterceptor>
#include <QQuickImageProvider>
#include <QThread>

using namespace Drov;
using namespace Qt::StringLiterals;

static constexpr int FramesPerSecond = 30; // as the app has them
static const QString MovieFolder = u"/server/Videos/BoyfriendIntroMovies/9_16/"_s;

// ASSERT_TRUE may only stand in a function that returns nothing, and it leaves just this one: a
// caller goes on after a failure, which is still recorded.
static void Write(const QString &path, const QByteArray &bytes)
{
    QDir().mkpath(QFileInfo(path).path());
    QFile file(path);
    ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(bytes) == bytes.size()) << qPrintable(path);
}

// The real catalog, of which everything is on the device already, with one new file, and movies that end at once.
static QString MakeContent(const QString &folder)
{
    const QString real = QDir(Packaged::Path(u".."_s)).canonicalPath(), made = folder + u"/content"_s;
    QDir().mkpath(made);
    // A link instead of a copy, so nothing may be written below this folder: it would land in the
    // real content.
    QFile::link(real + u"/game"_s, made + u"/game"_s);
    // Two pictures, and then as much of nothing as makes a film's size.
    const QByteArray nothing(600'000, 0), film = Samples::Movie({100, 100}) + QByteArray("\xEC\x01\0\0\0\0\x09\x27\xC0", 9) + nothing;
    for (const char *movie : {"intropv_01_16-9.mvq", "intropv_02_16-9.mvq", "intropv_00_16-9_h.mvq"})
        Write(made + MovieFolder + QLatin1StringView(movie), film);

    // This size and the 600'000 bytes of each film are what a player has to load; the tests
    // compare the sizes named in the messages.
    const QByteArray fresh(1'200'000, 'n');
    QFile catalog(real + u"/server/catalog.json"_s);
    EXPECT_TRUE(catalog.open(QFile::ReadOnly)) << "the content must have been built: content/build.py build/content";
    QJsonObject all = QJsonDocument::fromJson(catalog.readAll()).object(), files = all[u"files"_s].toObject();
    const QString hash = QString::fromLatin1(QCryptographicHash::hash(fresh, QCryptographicHash::Sha256).toHex());
    QJsonArray group = files[u"SDSoundFX"_s].toArray();
    group << QJsonValue(QJsonArray{u"Assets/new.bytes"_s, fresh.size(), hash});
    // toArray and toObject hand out copies. The longer group has to go back into files and files
    // back into the catalog, or the new entry would be lost.
    files[u"SDSoundFX"_s] = group;
    all[u"files"_s] = files;
    Write(made + u"/server/catalog.json"_s, QJsonDocument(all).toJson());
    Write(made + u"/server/Assets/new.bytes"_s, fresh);
    return made;
}

// QFile::copy does not overwrite, so the target must not hold the same files yet. Hidden files
// come along, folders by recursion.
static void Copy(const QString &from, const QString &to)
{
    QDir().mkpath(to);
    for (const QFileInfo &entry : QDir(from).entryInfoList(QDir::AllEntries | QDir::NoDotAndDotDot | QDir::Hidden)) {
        const QString target = to + u'/' + entry.fileName();
        if (entry.isDir())
            Copy(entry.filePath(), target);
        else
            ASSERT_TRUE(QFile::copy(entry.filePath(), target)) << qPrintable(target);
    }
}

// Decoding the real ones takes longer than everything else here.
class BlankPictures : public QQuickImageProvider {
public:
    BlankPictures() : QQuickImageProvider(Image) {}
    // The size reported is that of the small picture, so items that take their size from the
    // source become tiny as well.
    QImage requestImage(const QString &, QSize *size, const QSize &) override
    {
        *size = {8, 8};
        return QImage(*size, QImage::Format_RGB32);
    }
};

// They need a graphics context, which a window without a screen has not.
class NoWebPages : public QQmlAbstractUrlInterceptor {
    // Only the file name is compared, whatever folder it comes from; all other addresses pass
    // unchanged.
    QUrl intercept(const QUrl &url, DataType) override { return url.fileName() == u"WebBrowser.qml"_s ? QUrl(u"qrc:/none.qml"_s) : url; }
};

// The order matters: the interceptor and the picture provider must be known to the engine before
// the game loads any QML, and both stores must be open before the game is made.
Phone::Phone(const QString &data)
{
    // The engine does not take ownership of an interceptor, and it is destroyed after the body of
    // ~Phone. A static one outlives it; the picture provider below, by contrast, belongs to the
    // engine.
    static NoWebPages noWebPages;
    engine.addUrlInterceptor(&noWebPages);
    window.resize(375, 667);
    DrawEvery = 5;
    engine.addImageProvider(u"art"_s, new BlankPictures);
    Device::Get().DataFolder = data;
    EXPECT_TRUE(SaveStore::Get().Open(data));
    // Kept as a file in the same folder, so the protected values go along when StartAsPlayer
    // copies the data of the phone.
    EXPECT_TRUE(ProtectedStore::Get().Open(data, ProtectedStore::Place::File));
    game = std::make_unique<Drov::Game>(window, engine);
    AddFeatures(*game);
}

Phone::~Phone()
{
    // The end of the process does this for the app: an open chat would go on calling its server.
    ScreenManager::Instance()->DestroyAllScreenAndFooterObjectsFromParents();
    // One more frame lets work that was put off by the destruction run while the game still
    // exists.
    Frame();
    // The game goes before the stores, so that whatever it saves at its end still finds them open.
    game.reset();
    SaveStore::Get().Close();
    ProtectedStore::Get().Close();
}

void WholeGame::SetUp()
{
    MakeContent(folder.path());
    if (auto *system = dynamic_cast<DesktopSystem *>(Device::Get().System.get())) system->Launching = false;
    StartServer();
}

// The game ends first; otherwise it would take the stop for a lost connection.
void WholeGame::TearDown()
{
    QuitGame();
    server.Stop();
}

void WholeGame::StartServer(quint16 port)
{
    ASSERT_TRUE(server.Start(
        {.Folder = folder.filePath(u"server"_s), .Content = folder.filePath(u"content"_s), .Port = port, .Passed = Harness::Passed}));
    // The address is known only after the start, and it has to be set before a game connects.
    GlobalVariables::SetServerUrl(server.Url());
    Do(u"quiet on"_s);
    // A fixed seed makes what the server draws by chance the same in each run. These settings are
    // sent at every start, also when a test brings the server back.
    Do(u"seed 7"_s);
    Do(u"clock 2026-12-10T12:00+09:00"_s); // far from the turn of a day
    Do(u"guide off"_s);                    // home at once
    // Calls reads the list of requests from its beginning again.
    callsTold = 0;
}

void WholeGame::TouchIcon()
{
    // The new Phone is built before the old one is destroyed. A game that still runs must be quit
    // first, or its destructor would close the stores the new one has just opened.
    phone = std::make_unique<Phone>(folder.filePath(u"game"_s));
    phone->game->Begin();
    // The frames pass faster than the clock: only who moves it on meets a limit.
    Api::ApiManager::Instance()->Timeout = CallLimit;
}

void WholeGame::StartGame()
{
    TouchIcon();
    ASSERT_TRUE(Until([this] { return phone->Find(u"skipCheckButton"_s) != nullptr; })) << qPrintable(Sight());
    // Clicks in each frame as long as a logo is there, since one may follow another. The title
    // counts only when its status is set and no logo is left above it.
    ASSERT_TRUE(Until([this] {
        if (auto *logo = phone->Find(u"skipCheckButton"_s)) phone->Click(logo);
        return InitScreen::InitStatus == u"TitleScreenShown"_s && !phone->Find(u"skipCheckButton"_s);
    })) << qPrintable(Sight());
    Wait(.5);
    // The terms come only on a phone that has not accepted them yet. The first two taps try to
    // accept them unread, which must leave the dialog open.
    if (QQuickItem *terms = phone->Find(u"scrollRect"_s)) {
        Tap("agreeToggle");
        Tap("okButton");
        EXPECT_TRUE(phone->Find(u"agreeToggle"_s)) << "accepted without having been read";
        // The end of the text is reached when its height less the visible part lies above: with
        // 1000 in a frame of 400, contentY is 600.
        terms->setProperty("contentY", terms->property("contentHeight").toReal() - terms->height());
        Wait(.2);
        Tap("agreeToggle");
        Tap("okButton");
        EXPECT_FALSE(phone->Find(u"agreeToggle"_s));
    }
}

void WholeGame::TapTitle()
{
    ASSERT_TRUE(phone->Find(u"splashBackgroundButton"_s)) << qPrintable(Sight());
    phone->Click(u"splashBackgroundButton"_s);
    phone->Frame();
    // One frame is enough for the status to change. Later waits for TitleScreenShown rely on this,
    // as they would otherwise end at once.
    EXPECT_EQ(InitScreen::InitStatus, u"DoingInitProcess"_s);
}

// False means that nothing was pressed, for instance while the dialog is still opening; Arrive
// simply tries again in the next frame. The dialog is found by climbing from its panel to the
// first parent of the right type.
bool WholeGame::AnswerDialog(bool yes)
{
    QQuickItem *panel = phone->Find(u"dialogPanel"_s), *item = panel;
    while (item && !qobject_cast<CommonDialogUIType1 *>(item)) item = item->parentItem();
    auto *dialog = qobject_cast<CommonDialogUIType1 *>(item);
    if (!dialog || !dialog->Interactable()) return false;
    QQuickItem *button = yes ? phone->Find(u"rightButton"_s, panel) : nullptr;
    // A message with a single button has only the left one, so a yes falls back to it.
    if (!button) button = phone->Find(u"leftButton"_s, panel);
    if (!button) return false;
    // Read before the click, because the dialog may be gone afterwards.
    messages << dialog->CommonDialogUIDisplayOption()->MessageTextStr;
    phone->Click(button);
    Wait(.6);
    return true;
}

WholeGame::Place WholeGame::Arrive(bool yes, double seconds)
{
    Place place = Nowhere;
    Until(
        [&] {
            // Dialogs come before everything else; the screen below is judged in a later frame,
            // when none is left.
            if (phone->Find(u"dialogPanel"_s)) {
                AnswerDialog(yes);
                return false;
            }
            auto *screens = ScreenManager::Instance();
            const auto *last = screens->ShowingLastScreen();
            if (!last || !last->AllowBackButton || !screens->ShowingLoadingScreenList.empty() || screens->UIBlocking.Get()) return false;
            if (Transitions::Instance()->IsReturningToTitle()) return false;
            const ScreenType type = ScreenType::Of(last);
            // The type alone is not enough: the title stays on the screen while the chain works,
            // so the status has to agree. The choice is known by its button instead, with no movie
            // playing above it.
            if (type == ScreenTypes::Title)
                place = InitScreen::InitStatus == u"TitleScreenShown"_s ? Title : Nowhere;
            else if (type == ScreenTypes::Home)
                place = InitScreen::InitStatus == u"MainScreenShown"_s ? Home : Nowhere;
            else if (phone->Find(u"selectButton"_s) && !phone->Find(u"videoBackgroundImageAsButton"_s))
                place = Choice;
            return place != Nowhere;
        },
        seconds);
    return place;
}

void WholeGame::ChooseHim()
{
    // The buttons are: choose him, yes, the names as they stand, yes, the birthday as it stands,
    // yes.
    for (const char *button : {"selectButton", "rightButton", "okButton", "rightButton", "okButton", "rightButton"}) {
        ASSERT_TRUE(Until([&] { return phone->Find(QLatin1StringView(button)) != nullptr; }, 5)) << button << qPrintable(Sight());
        Wait(.6);
        phone->Click(QLatin1StringView(button));
        // The same names come again in the next dialog. Without this pause the search could find
        // the button of the one that is closing.
        Wait(.6);
    }
}

void WholeGame::StartAsPlayer()
{
    // Shared by all tests of the process. It is set only after the whole way has succeeded, so
    // after a failure the next test walks it again.
    static std::unique_ptr<QTemporaryDir> before;
    server.Stop();
    if (!before) {
        StartServer();
        StartGame();
        TapTitle();
        ASSERT_EQ(Arrive(), Choice) << qPrintable(Sight());
        ChooseHim();
        ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
        // The copy must wait until the game and the server have stopped and their files are
        // complete.
        QuitGame();
        server.Stop();
        before = std::make_unique<QTemporaryDir>();
        for (const QString &part : {u"/game"_s, u"/server"_s}) Copy(folder.path() + part, before->path() + part);
    } else {
        // Both parts are put back together, since the account on the phone must be one the server
        // knows. The content is left alone: SetUp makes it anew for each test.
        for (const QString &part : {u"/game"_s, u"/server"_s}) {
            QDir(folder.path() + part).removeRecursively();
            Copy(before->path() + part, folder.path() + part);
        }
    }
    // The first walk leaves messages behind and the copy does not, so both are made equal here.
    messages.clear();
    StartServer();
    StartGame();
}

void WholeGame::BackToTitle()
{
    Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
}

bool WholeGame::Answers(Place place)
{
    if (place == Nowhere) return false;
    // The key is expected to bring up a question, and its left button to close it again without
    // leaving the screen.
    GameCanvas::Instance()->BackKeyDown();
    if (!Until([this] { return phone->Find(u"leftButton"_s) != nullptr; }, 3)) return false;
    Wait(.6);
    phone->Click(u"leftButton"_s);
    return Until([this] { return !phone->Find(u"leftButton"_s); }, 3);
}

void WholeGame::Do(const QString &command)
{
    QString answer;
    ASSERT_TRUE(server.Command(command, &answer)) << qPrintable(command + u": "_s + answer);
}

QStringList WholeGame::Calls()
{
    const auto all = server.Requests();
    QStringList paths;
    // The old mark becomes the start and the new length the mark: with 5 told and 8 in the list,
    // entries 5 to 7 are given. A repeated path disappears below; Asked is there to count.
    for (qsizetype i = std::exchange(callsTold, all.size()); i < all.size(); ++i) paths << all[i].path;
    paths.removeDuplicates();
    return paths;
}

QString WholeGame::Sight()
{
    QStringList indicators, screens;
    for (const auto *indicator : ScreenManager::Instance()->ShowingLoadingScreenList)
        indicators << QString::fromLatin1(indicator->metaObject()->className());
    for (const auto *screen : ScreenManager::Instance()->ShowingScreenList) screens << screen->PrefabName;
    // All arguments are put in at once, so a percent sign in a text from the screen is not taken
    // for another place to fill.
    return u"status %1, screens %2, indicators %3%4, on the screen: %5"_s.arg(
        InitScreen::InitStatus, screens.join(u'+'), indicators.join(u'+'),
        ScreenManager::Instance()->UIBlocking.Get() ? u", locked"_s : u""_s, phone->Texts().join(u" | "_s).replace(u'\n', u' '));
}

// The condition is checked before each frame and once more after the last. Twenty seconds are 600
// frames, which usually pass much faster by the clock.
bool WholeGame::Until(const std::function<bool()> &condition, double seconds)
{
    for (int n = int(seconds * FramesPerSecond); n > 0; --n) {
        if (condition()) return true;
        phone->Frame(1. / FramesPerSecond);
        QThread::usleep(500); // for the server and the threads
    }
    return condition();
}

void WholeGame::Wait(double seconds)
{
    // The half rounds to the nearest frame, so a product just below a whole number does not lose
    // one: .6 gives 18.
    for (int n = int(seconds * FramesPerSecond + .5); n > 0; --n) phone->Frame(1. / FramesPerSecond);
}

void WholeGame::Tap(const char *button)
{
    // A full loading screen would take the tap, unless a message lies above it. When the wait
    // fails, the failure is recorded and the click is made all the same.
    EXPECT_TRUE(Until([] {
        const auto *screens = ScreenManager::Instance(); // messages lie above a loading screen, everything else below
        return !screens->ShowingDialogs().empty() || screens->GetLoadingScreenByType(Enums::LoadingScreenType::FullScreen).empty();
    })) << button
        << qPrintable(Sight());
    phone->Click(QString::fromLatin1(button));
    Wait(.3);
}
