// gallery [--page Parts] [--mode oruYami] [--size 750x1334] [--open dialog:amount] [--grab file.png]
#include "Showcase.h"

#include "common/GlobalVariables.h"
#include "common/Localization.h"
#include "common/TextByKey.h"
#include "engine/assets/Content.h"
#include "engine/assets/Packaged.h"
#include "engine/canvas/CanvasEngine.h"
#include "engine/core/FrameDriver.h"
#include "engine/core/Templates.h"
#include "engine/robot/Robot.h"
#include "engine/services/Device.h"
#include "masterdata/MasterDataDeserializer.h"
#include "shell/dialogs/SharedDialogs.h"
#include "shell/errors/ErrorPopups.h"
#include "shell/screens/ScreenManager.h"
#include "shell/style/Look.h"
#include "shell/toasts/AppToastManager.h"

#include <QCommandLineParser>
#include <QFile>
#include <QGuiApplication>
#include <QQmlAbstractUrlInterceptor>
#include <QQmlComponent>
#include <QQmlContext>
#include <QQuickWindow>
#include <QTimer>

// Takes templates and pages from the sources, so that a change shows without a build.
class LiveSources : public QQmlAbstractUrlInterceptor {
public:
    explicit LiveSources(const QString &r) : root(r) {}
    // With the root /work, qrc:/gallery/Gallery.qml turns into /work/tests/gallery/Gallery.qml.
    // What is not on the disk there keeps its built-in address, and so does a URL with neither
    // prefix.
    QUrl intercept(const QUrl &url, DataType) override
    {
        for (const auto &[from, to] : {std::pair("qrc:/qml/Velmina/", "/src/"), std::pair("qrc:/gallery/", "/tests/gallery/")})
            if (const QString file = root + url.toString().replace(from, to); url.toString().startsWith(from) && QFile::exists(file))
                return QUrl::fromLocalFile(file);
        return url;
    }

private:
    QString root;
};

int main(int argc, char **argv)
{
    // Qt needs this attribute set before the application object exists.
    QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts); // for web pages
    QGuiApplication app(argc, argv);
    QCommandLineParser options;
    options.addOptions({{"page", "Page to open", "name"},
                        {"mode", "oru, ibe, oruYami or ibeYami", "look", "oru"},
                        {"size", "Window size", "WxH", "450x974"},
                        {"open", "Opens dialog:KIND, indicator:KIND or toasts", "what"},
                        {"grab", "Saves a picture and ends", "file"},
                        {"after", "Milliseconds before the picture", "time", "1400"},
                        {"live", "Reads the templates from this folder of sources", "folder"},
                        {"robot", "Is played from outside"}});
    // Prints an error and ends the program on an unknown option.
    options.process(app);
    Content::Get().Include(Packaged::Path(QStringLiteral("../server")));
    Drov::MasterDataDeserializer::DeserializeAll(Packaged::Read(QStringLiteral("../game/master.json")));
    Localization::LocalizationManager::AssignFullAsset(
        {Packaged::Read(QStringLiteral("../server/Assets/Text_Data/TextAASAssets/localized.json"))});
    // Worked out anew on each call: ibe and ibeYami give 2, anything else gives 1. options is held
    // by reference and lives as long as main.
    GlobalVariables::SelectedBoyfriendId = [&] { return options.value("mode").startsWith("ibe") ? 2 : 1; };
    Look::LoadFonts();

    CanvasEngine engine;
    LiveSources live(options.value("live"));
    // Without --live the root is empty and the paths would start at /src/ on the disk, so the
    // interceptor is left out.
    if (options.isSet("live")) engine.addUrlInterceptor(&live);
    Showcase showcase;
    // Set before the page is created, so its bindings find the name the first time they are
    // evaluated.
    engine.rootContext()->setContextProperty("showcase", &showcase);
    Templates templates(&engine);
    QQuickWindow window;
    // 450x974 gives 450 and 974. value() turns a part that is not there into an empty string
    // instead of reading past the list.
    const QStringList size = options.value("size").split('x');
    window.resize(size.value(0).toInt(), size.value(1).toInt());
    window.setTitle(QStringLiteral("Velmina gallery"));
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    Device::Get().Text = &TextsInTemplates::get;
    Drov::ScreenManager screens(*canvas, templates);
    Drov::PlugInDialogs();
    Drov::ErrorPopups popups;
    Drov::ErrorManager errors;
    errors.Dialogs = &popups;
    FrameDriver driver;

    QQmlComponent gallery(&engine, QUrl("qrc:/gallery/Gallery.qml"));
    auto *item =
        qobject_cast<QQuickItem *>(gallery.createWithInitialProperties({{"mode", options.value("mode")}, {"page", options.value("page")}}));
    // A page that does not compile gives no item; the program then ends with the QML error.
    if (!item) qFatal("%s", qPrintable(gallery.errorString()));
    item->setParentItem(canvas->Stage());
    window.show();
    Robot::Listen(window);

    // References are enough here, as these locals live until app.exec() returns.
    showcase.Start([&]() -> Task {
        // Awaited first, as showcase.toasts() shows nothing while the manager has no instance.
        co_await Drov::AppToastManager::InitializeAsync();
        // dialog:amount gives dialog and amount; toasts alone leaves kind empty.
        const QString what = options.value("open").section(':', 0, 0), kind = options.value("open").section(':', 1);
        if (what == "dialog") showcase.dialog(kind);
        if (what == "indicator") showcase.indicator(kind);
        if (what == "toasts") showcase.toasts();
        if (!options.isSet("grab")) co_return;
        // Gives what was opened time to settle: 1400 makes 1.4 seconds.
        co_await RealSeconds(options.value("after").toInt() / 1000.);
        // The exit code tells a script whether the picture was saved: 0 if so, 1 if not.
        app.exit(window.grabWindow().save(options.value("grab")) ? 0 : 1);
    });
    return app.exec();
}
