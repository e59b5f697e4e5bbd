/*
 * Keeps one saved text: the game day, then a line for each thing shown. Has and Add both read it
 * through All, which drops the lines of another day.
 */
#include "net/ShownToday.h"

#include "common/Hers.h"
#include "masterdata/rules/JapanTime.h"
#include "net/TimeManager.h"

#include <QStringList>

namespace Drov::ShownToday {
static const QString Key = QStringLiteral("ShownToday");

// The day, then what was shown on it.
static QStringList All()
{
    const QString today = QString::number(JapanTime::GameDay(TimeManager::Unixtime()));
    const QStringList all = Hers::Load<QString>(Key).split(u'\n');
    return all.first() == today ? all : QStringList{today};
}

// A line break inside would split one entry into two.
static QString Line(QString what) { return what.remove(u'\n'); }

// The search starts at 1, past the day.
bool Has(const QString &what) { return All().indexOf(Line(what), 1) > 0; }

void Add(const QString &what)
{
    if (!Has(what)) Hers::Save(Key, (All() << Line(what)).join(u'\n'));
}
} // namespace Drov::ShownToday
