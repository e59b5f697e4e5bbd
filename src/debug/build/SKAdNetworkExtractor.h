#pragma once
#include <QStringList>

namespace Drov::SKAdNetworkExtractor {
// The ad networks that the iOS build has to name, from the project's support file beside the data folder.
QStringList ExtractSkAdNetworkFromFile(const QString &dataPath);
} // namespace Drov::SKAdNetworkExtractor
