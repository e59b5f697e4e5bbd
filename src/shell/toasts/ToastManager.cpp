/*
 * Collects key and text of the localized labels among its direct children once at start, then
 * answers lookups from that copy.
 */
#include "shell/toasts/ToastManager.h"

#include "common/Localization.h"

namespace Drov {
void ToastManager::OnStart()
{
    const auto children = childItems();
    for (QQuickItem *child : children)
        if (const auto *text = child->findChild<Localization::LocalizedText *>())
            if (const QObject *label = text->UI()) mytoasts.push_back({text->GetKey(), label->property("text").toString()});
}

QString ToastManager::GetToastValue(const QString &key) const
{
    if (mytoasts.empty()) return QStringLiteral("message");
    // Searched from the back, so the last label with a doubled key wins. An unknown key gives an
    // empty string.
    for (auto toast = mytoasts.rbegin(); toast != mytoasts.rend(); ++toast)
        if (toast->key == key) return toast->value;
    return QStringLiteral("");
}
} // namespace Drov

#include "moc_ToastManager.cpp"
