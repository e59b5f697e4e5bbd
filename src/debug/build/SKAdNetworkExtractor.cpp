/*
 * Reads ad network names from a text file, one a line; a file that cannot be opened gives an empty
 * list.
 */
#include "debug/build/SKAdNetworkExtractor.h"

#include <QFile>

using namespace Qt::StringLiterals;

QStringList Drov::SKAdNetworkExtractor::ExtractSkAdNetworkFromFile(const QString &dataPath)
{
    QFile file(dataPath + u"/../SupportFiles/SkAdNetwork/SKAdNetwork.txt"_s);
    QStringList found;
    if (!file.open(QIODevice::ReadOnly)) return found;
    for (const QString &line : QString::fromUtf8(file.readAll()).split(u'\n')) {
        QString id = line.trimmed();
        // Only lines ending in the closing tag count, and just the name between the tags is kept.
        if (id.endsWith("skadnetwork</string>"_L1)) found << id.remove(u"</string>"_s).remove(u"<string>"_s).trimmed();
    }
    return found;
}
