/*
 * Puts sprites from the atlases into properties of the parent item. OnStart applies them at once
 * if the group is loaded and then listens for loads, each of which leads to LoadAtlas when the
 * group id matches. The subclasses decide which group that is and which properties are set.
 */
#include "shell/assets/SpriteComponents.h"

#include "shell/assets/AtlasManager.h"

namespace AtlasManagement {

// Leaves the picture as it is where there is no sprite.
static void Show(QObject *target, const char *property, const Sprite &sprite)
{
    if (target && sprite) target->setProperty(property, sprite.Url());
}

void SpriteComponent::OnStart()
{
    auto *atlases = AtlasManager::Instance();
    if (!atlases) return;
    // A group that is ready may not be announced again, so it is used right away; the subscription
    // covers the ones that come or return later.
    if (atlases->HasTheGroupFinishedLoaded(Group())) LoadAtlas();
    atlases->OnAtlasLoaded.Add(this, [this](const QString &groupId) { ChangeSpriteIfGroupIdIsSame(groupId); });
}

void SpriteComponent::ChangeSpriteIfGroupIdIsSame(const QString &groupId)
{
    if (groupId == Group()) LoadAtlas();
}

QString AutoUISpriteLoader::Group() const { return AtlasManager::AutoAtlasSettings::UIAtlasGroupID; }

void AutoUISpriteLoader::LoadAtlas()
{
    // Needs no check for null here: OnStart returns before any call or subscription if there is no
    // manager.
    const auto *atlases = AtlasManager::Instance();
    QQuickItem *target = parentItem();
    if (targetUI == Image) {
        Show(target, "source", atlases->GetUISprite(originalFileName));
        if (target) target->setProperty("fillMode", imageType);
        return;
    }
    // A state without a name keeps the picture it has. The plain file name plays no part for a
    // button.
    for (const auto &[property, name] : {std::pair("highlightedSource", originalHighlightedSpriteName),
                                         {"pressedSource", originalPressedSpriteName},
                                         {"selectedSource", originalSelectedSpriteName},
                                         {"disabledSource", originalDisabledSpriteName}})
        if (!name.isEmpty()) Show(target, property, atlases->GetUISprite(name));
}

void CommonSpriteLoader::OnStart()
{
    // Asked for before the base class checks and subscribes, so the group is caught whether it is
    // there by then or comes later.
    if (auto *atlases = AtlasManager::Instance(); atlases && alsoLoadAtlasAutomatically) atlases->LoadCommonAtlasGroupManually(groupId);
    SpriteComponent::OnStart();
}

void CommonSpriteLoader::LoadAtlas() { Show(parentItem(), "source", AtlasManager::Instance()->GetCommonSpriteAtlas(groupId, fileName)); }

} // namespace AtlasManagement

#include "moc_SpriteComponents.cpp"
