/*
 * Thin typed access to SaveStore, with each call naming the same separate file, so its keys do not
 * mix with those saved elsewhere.
 */
#include "debug/prototype/SettingData.h"

#include "engine/core/FrameLoop.h"
#include "engine/storage/SaveStore.h"

namespace Drov {
static const QString File = QStringLiteral("preferences");

// Only a stored 1 counts as true; a 2 reads as false.
bool SettingData::GetBool(const QString &key, bool defalutValue) { return SaveStore::Get().Load<int>(key, defalutValue, File) == 1; }
void SettingData::SetBool(const QString &key, bool value) { SetNumber(key, value); }
QString SettingData::Text(const QString &key) { return SaveStore::Get().Load<QString>(key, {}, File); }
void SettingData::SetText(const QString &key, const QString &value) { SaveStore::Get().Save(key, value, File); }
int SettingData::Number(const QString &key) { return SaveStore::Get().Load<int>(key, 0, File); }
void SettingData::SetNumber(const QString &key, int value) { SaveStore::Get().Save<int>(key, value, File); }

int SettingData::Today()
{
    const auto &clock = FrameLoop::Get();
    // The zone is applied before the date is taken: 23:30 UTC is already the next day at UTC+9.
    return int(clock.WallClock().toTimeZone(clock.Zone()).date().toJulianDay());
}
} // namespace Drov
