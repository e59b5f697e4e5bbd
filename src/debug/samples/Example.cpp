/*
 * Fills a list with random chat rows and holds two small test items. The Example constructor draws
 * all rows first, then turns each into a map for QML with SetDisp, which needs the following row
 * as well. ShutterTest and TestTimeScript do not touch the list.
 */
#include "debug/samples/Example.h"

#include "debug/samples/ARTest.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Templates.h"
#include "engine/net/Http.h"
#include "shell/Destinations.h"
#include "shell/screens/Doors.h"

#include <QRandomGenerator>

using namespace Qt::StringLiterals;

namespace Drov {
static const CharaData m_charaList[] = {{0, u"icon_1"_s}, {1, u"icon_2"_s}, {2, u"icon_3"_s}};
static const QString m_textList[] = {u"おはよう"_s, u"こんにちは\n今日もいい天気だね"_s, u"ただいま\nおかえり\nまた明日"_s,
                                     u"おやすみ\nあたたかくして\nゆっくり\n眠ってね"_s};
static const QString m_imageSpriteNameList[] = {u"emo_1"_s, u"emo_2"_s, u"emo_3"_s};

static QString Sprite(const QString &name)
{
    static const QHash<QString, QString> pictures{{u"icon_1"_s, u"2DBoyfriendIcons/01"_s},    {u"icon_2"_s, u"2DBoyfriendIcons/02"_s},
                                                  {u"icon_3"_s, u"2DBoyfriendIcons/02_y"_s},  {u"emo_1"_s, u"2DStamps/stamp_01_01_01"_s},
                                                  {u"emo_2"_s, u"2DStamps/stamp_01_01_02"_s}, {u"emo_3"_s, u"2DStamps/stamp_01_01_03"_s}};
    // An unknown or empty name gives an empty path, which is how a row without a picture gets
    // none.
    return pictures.value(name);
}

ListItemData Example::Draw()
{
    auto &dice = *QRandomGenerator::global();
    // The bounds are the lengths of the three arrays and must change with them.
    ListItemData row{m_charaList[dice.bounded(3)], m_textList[dice.bounded(4)], m_imageSpriteNameList[dice.bounded(3)]};
    // About one row in five keeps only its picture, the others only their text.
    if (dice.bounded(5) == 0)
        row.Message.clear();
    else
        row.ImageSpriteName.clear();
    return row;
}

QVariantMap Example::SetDisp(const ListItemData &row, const ListItemData *next)
{
    static const CharaData m_dummyCharaData;
    const auto &after = next ? next->Chara : m_dummyCharaData;
    return {{u"mine"_s, row.Chara.Id == 0},
            {u"icon"_s, row.Chara.Id != after.Id ? Sprite(row.Chara.IconSpriteName) : QString()},
            {u"text"_s, row.Message},
            {u"image"_s, Sprite(row.ImageSpriteName)}};
}

Example::Example(QQuickItem *parent) : DebugScreen(parent)
{
    std::vector<ListItemData> rows(Count);
    std::ranges::generate(rows, Draw);
    QList<RowModel::Row> shown;
    for (size_t i = 0; i < rows.size(); ++i)
        shown << RowModel::Row{QString::number(i), SetDisp(rows[i], i + 1 < rows.size() ? &rows[i + 1] : nullptr)};
    list->Assign(shown);
}

void ShutterTest::OnUpdate()
{
    // Progress runs on past 1, so it is clamped; at 0.5 the size is 375 by 750. Being static, it
    // leaves a later shutter closed from the start.
    const double open = 1 - std::clamp(progress, 0., 1.);
    setSize({750 * open, 1500 * open});
    // Halving the frame time makes progress reach 1 after two seconds.
    progress += FrameLoop::Get().DeltaTime() / 2;
}

void Example::OpenARTest()
{
    // The buttons are made only if the screen shown really is the camera; over another one ARTest
    // would destroy itself at its first update.
    Doors::Go(ScreenAddress::ARCameraScreenAddress, NewOption(this), [](ScreenBase *shown) {
        if (ARTest::IsCamera(shown))
            ScreenManager::Instance()->AllTemplates().Create(u"ARTest"_s, ScreenManager::Instance()->CanvasToast());
    });
}

void TestTimeScript::OnStart()
{
    if (!Address.isEmpty()) HttpCall::Send({.Url = Address});
}
} // namespace Drov

#include "moc_Example.cpp"
