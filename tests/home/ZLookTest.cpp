/*
 * Renders the home and etc screens into PNG files to be looked at, and is skipped unless PICS
 * names a folder. Environment variables steer the run: WHO picks the boyfriend, DO adds commands
 * split at semicolons, SIZE sets the window, and LIVE names a source tree whose files are used in
 * place of the packaged ones.
 */
#include "HomeTest.h"

#include "common/Localization.h"
#include "engine/assets/Packaged.h"
#include "shell/style/Look.h"

#include <QFile>
#include <QQmlAbstractUrlInterceptor>

class LiveSources : public QQmlAbstractUrlInterceptor {
public:
    QString root = qEnvironmentVariable("LIVE");
    QUrl intercept(const QUrl &url, DataType) override
    {
        const QString from = u"qrc:/qml/Velmina/"_s;
        // With LIVE=/w, qrc:/qml/Velmina/home/A.qml is looked for at /w/src/home/A.qml. Where no
        // such file exists, the packaged one is loaded as usual.
        if (const QString file = root + url.toString().replace(from, u"/src/"_s); !root.isEmpty() && url.toString().startsWith(from) && QFile::exists(file))
            return QUrl::fromLocalFile(file);
        return url;
    }
};

TEST_F(HomeTest, Pictures)
{
    if (qEnvironmentVariableIsEmpty("PICS")) GTEST_SKIP();
    // Static, because the engine takes no ownership of an interceptor and may still resolve urls
    // after this body has returned.
    static LiveSources live;
    engine.addUrlInterceptor(&live);
    Look::LoadFonts();
    Localization::LocalizationManager::AssignFullAsset({[] { QFile f(qEnvironmentVariable("LIVE") + u"/content/texts/localized.json"_s); (void)f.open(QIODevice::ReadOnly); return f.readAll(); }()});
    LoadIndexes();
    Meet(qEnvironmentVariable("WHO", "oru"));
    Do(u"set love=50 free_love=480 ring=3 chain=12"_s);
    if (!qEnvironmentVariableIsEmpty("DO")) for (const QString &c : qEnvironmentVariable("DO").split(u';')) Do(c);
    const QStringList size = qEnvironmentVariable("SIZE", "750x1624").split(u'x');
    window.resize(size[0].toInt(), size[1].toInt());
    Step(.3);
    HomeScreen *home = OpenHome();
    ASSERT_TRUE(home);
    const QString out = qEnvironmentVariable("PICS") + u'/' + qEnvironmentVariable("WHO", "oru") + u"_"_s + size[1];
    int n = 0;
    for (double t : {.15, .2, .3, .6, 3.5}) {
        Step(t);
        // The steps add up, so the last picture is taken at 4.75. Without ALL it is the only one
        // and is called _home0; with ALL it is _home4.
        if (t > 3 || qEnvironmentVariableIsSet("ALL")) window.grabWindow().save(out + u"_home%1.png"_s.arg(n++));
    }
    if (qEnvironmentVariableIsSet("YAMI")) {
        player->SetIllBoyData(player->CurrentSessionInfo.selectedBoyfriendId, 1, 2000000000, true);
        Step(4);
        window.grabWindow().save(out + u"_yami.png"_s);
    }
    if (qEnvironmentVariableIsSet("NOTICE")) {
        Tap("storeButton");
        Step(.6);
        window.grabWindow().save(out + u"_notice.png"_s);
        manager.CleanAllGlobalDialogs();
    }
    auto *etc = Open<EtcScreenMain>(ScreenAddress::EtcScreenAddress, NewOption<EtcDisplayOption>());
    ASSERT_TRUE(etc);
    Step(1.5);
    window.grabWindow().save(out + u"_etc.png"_s);
}
