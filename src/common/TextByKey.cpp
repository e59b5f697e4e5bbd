#include "common/TextByKey.h"

#include "common/Etc.h"
#include "common/Localization.h"

TextByKey::operator const QString &() const
{
    if (const int now = Localization::LocalizationManager::Revision(); std::exchange(table, now) != now)
        Drov::Etc::FillTextByKey(key, text);
    return text;
}
