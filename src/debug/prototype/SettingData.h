#pragma once
// What the first attempts remember, in a file of its own beside the game's.
#include <QString>

namespace Drov {
class SettingData {
public:
    static bool GetBool(const QString &key, bool defalutValue);
    static void SetBool(const QString &key, bool value);
    static QString Text(const QString &key);
    static void SetText(const QString &key, const QString &value);
    static int Number(const QString &key); // 0 when there is none
    static void SetNumber(const QString &key, int value);

    static int Today(); // a day number that grows with the date on her device
};

class SaveInfoManager {
public:
    static inline const QString TODAY_DATE = QStringLiteral("TodayDate");
};
} // namespace Drov
