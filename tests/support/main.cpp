#include "engine/assets/Content.h"
#include "engine/assets/Packaged.h"
#include "support/Harness.h"

#include <QGuiApplication>

int main(int argc, char **argv)
{
    if (qEnvironmentVariableIsEmpty("QSG_RENDER_LOOP")) qputenv("QSG_RENDER_LOOP", "basic");
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    if (Harness::Painted) {
        qputenv("QT_QUICK_BACKEND", "software");
    } else if (qEnvironmentVariableIsEmpty("QT_QUICK_BACKEND")) {
        qputenv("QT_QUICK_BACKEND", "rhi");
        qputenv("QSG_RHI_BACKEND", "null");
    }
    QGuiApplication app(argc, argv);
    TestAnimationDriver driver;
    Harness::Driver = &driver;
    Content::Get().Include(Packaged::Path(QStringLiteral("../server"))); // as if everything had been downloaded
    testing::InitGoogleTest(&argc, argv);
    const int result = RUN_ALL_TESTS();
    if (testing::UnitTest::GetInstance()->test_to_run_count() || qEnvironmentVariableIsSet("GTEST_TOTAL_SHARDS")) return result;
    std::puts("No case has such a name.");
    return 1;
}
