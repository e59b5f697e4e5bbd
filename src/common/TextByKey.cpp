/*
 * Looks texts up by key and fills a held one anew only when the table's revision has changed.
 */
#include "common/TextByKey.h"

#include "common/Etc.h"
#include "common/Localization.h"

TextByKey::operator const QString &() const
{
    // The revision is noted before the fill, so that each change costs one lookup per text.
    if (const int now = Localization::LocalizationManager::Revision(); std::exchange(table, now) != now)
        Drov::Etc::FillTextByKey(key, text);
    return text;
}

QString TextsInTemplates::get(const QString &key) { return Drov::Etc::FillTextByKey(key); }

#include "moc_TextByKey.cpp"
