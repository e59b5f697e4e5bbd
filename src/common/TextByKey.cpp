#include "common/TextByKey.h"

#include "common/Etc.h"
#include "common/Localization.h"

// The words that the game was built with, for the templates.
static QHash<QString, QString> &Defaults()
{
    static QHash<QString, QString> defaults;
    return defaults;
}

TextByKey::TextByKey(QStringView k, QStringView byDefault) : key(k.toString()), text(byDefault.toString())
{
    if (!text.isEmpty() && !Defaults().contains(key)) Defaults().insert(key, text);
}

TextByKey::operator const QString &() const
{
    if (const int now = Localization::LocalizationManager::Revision(); std::exchange(table, now) != now)
        Drov::Etc::FillTextByKey(key, text);
    return text;
}

QString TextsInTemplates::get(const QString &key) { return Drov::Etc::FillTextByKey(key, Defaults().value(key)); }

#include "moc_TextByKey.cpp"
