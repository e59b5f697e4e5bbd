/*
 * Moves the player's scattered entries and her picture into one file of the save store, as a
 * single Together step that stops at the first failure and logs it.
 */
#include "common/Hers.h"

#include "common/GlobalVariables.h"

namespace Hers {
void Gather()
{
    auto &store = SaveStore::Get();
    const bool whole = store.Together([&] {
        for (const char *prefix : {"CompletedTutorialSteps", "DisplayedGachaProductIds", "DisplayedIllItemIds", "DisplayedTodayWordIds",
                                   "LastMessageTime", "PetCameraTimer", "StoryPlace:"})
            if (!store.Move(QLatin1StringView(prefix), SaveStore::DefaultFile, File)) return false;
        if (!store.Move(QStringLiteral(""), GlobalVariables::ChatMessageFilePath, File)) return false;
        const QByteArray picture = store.LoadFile(GlobalVariables::HerPictureFilePath);
        // No old picture counts as success. Otherwise the old file is deleted only after the copy
        // is saved.
        return picture.isEmpty() || (Save(PictureKey, picture) && store.DeleteFile(GlobalVariables::HerPictureFilePath));
    });
    if (!whole) qWarning("What she had could not be gathered.");
}
} // namespace Hers
