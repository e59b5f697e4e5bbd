// No line runs out of its window.
#include "engine/assets/Packaged.h"
#include "engine/story/Chapter.h"
#include "shell/style/Look.h"
#include "story/player/Cast.h"
#include "support/Harness.h"

#include <QDirIterator>
#include <QQmlComponent>

using namespace Qt::StringLiterals;

TEST_F(Harness, EveryPageFitsIntoItsWindow)
{
    // Loaded before anything is measured, since the widths depend on the font.
    Look::LoadFonts();
    QQmlComponent component(&engine);
    component.setData("import Velmina\nStoryMessage {}", {});
    const std::unique_ptr<QObject> made(component.create());
    auto *message = qobject_cast<QQuickItem *>(made.get());
    ASSERT_TRUE(message) << qPrintable(component.errorString());
    // An item without a parent belongs to no window, so it is hung into the test's own.
    message->setParentItem(window.contentItem());
    auto *text = Find(u"messageText"_s, message);
    ASSERT_TRUE(text);

    // Ten wide characters take the place of each parameter, names included, so a page is measured
    // at its fullest.
    const QString longest(10, u'龍');
    for (QDirIterator files(Packaged::Path("../server/Assets/Story_Data/AASMRChapters/MRChapters"), {u"*.asset"_s}); files.hasNext();) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        Chapter chapter = Chapter::Read(file.readAll(), StoryCast);
        for (auto &parameter : chapter.Parameters) parameter.Text = longest;
        for (size_t i = 0; i < chapter.Lines.size(); ++i) {
            const auto &line = chapter.Lines[i];
            if (line.What != Chapter::Kind::Page) continue;
            const QString page = Chapter::Filled(line.Text, chapter.Parameters);
            message->setProperty("who", line.Who);
            message->setProperty("name", Chapter::Filled(chapter.Names.value(line.Who), chapter.Parameters));
            // True only if a choice follows directly. The first half of the condition keeps the
            // last line from reading past the end.
            message->setProperty("asks", i + 1 < chapter.Lines.size() && chapter.Lines[i + 1].What == Chapter::Kind::Choice);
            message->setProperty("text", page);
            const double width = text->property("contentWidth").toDouble(), height = text->property("contentHeight").toDouble();
            EXPECT_LE(width, text->width()) << qPrintable(page);
            // Twelve are kept free at the bottom.
            EXPECT_LE(text->y() + height, message->height() - 12) << qPrintable(page);
            // A page with a speaker must begin at 40 or lower to clear the name plate; without
            // one, 20 is enough.
            EXPECT_GE(text->y(), line.Who.isEmpty() ? 20 : 40) << qPrintable(page) << " runs into the plate";
        }
    }
}
