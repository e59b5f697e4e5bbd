#pragma once
// Parts that give the picture or button they are put into its sprite as soon as the atlas group is there, and again
// whenever the group was loaded anew. Until then the template's own picture shows.
#include "engine/core/Objects.h"

namespace AtlasManagement {

class SpriteComponent : public GameItem {
    Q_OBJECT
    QML_ANONYMOUS
public:
    using GameItem::GameItem;

protected:
    void OnStart() override;
    virtual QString Group() const = 0;
    virtual void LoadAtlas() = 0;
    void ChangeSpriteIfGroupIdIsSame(const QString &groupId);
};

class AutoUISpriteLoader : public SpriteComponent {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(TargetUI targetUI MEMBER targetUI)
    Q_PROPERTY(QString originalFileName MEMBER originalFileName)
    Q_PROPERTY(int imageType MEMBER imageType) // the fill mode of the Image
    Q_PROPERTY(QString originalHighlightedSpriteName MEMBER originalHighlightedSpriteName)
    Q_PROPERTY(QString originalPressedSpriteName MEMBER originalPressedSpriteName)
    Q_PROPERTY(QString originalSelectedSpriteName MEMBER originalSelectedSpriteName)
    Q_PROPERTY(QString originalDisabledSpriteName MEMBER originalDisabledSpriteName)
public:
    enum TargetUI { Image = 0, Button = 1 };
    Q_ENUM(TargetUI)
    using SpriteComponent::SpriteComponent;

protected:
    QString Group() const override;
    void LoadAtlas() override;

private:
    TargetUI targetUI = Image;
    QString originalFileName, originalHighlightedSpriteName, originalPressedSpriteName, originalSelectedSpriteName,
        originalDisabledSpriteName;
    int imageType = 0;
};

class CommonSpriteLoader : public SpriteComponent {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString groupId MEMBER groupId)
    Q_PROPERTY(QString fileName MEMBER fileName)
    Q_PROPERTY(bool alsoLoadAtlasAutomatically MEMBER alsoLoadAtlasAutomatically)
public:
    using SpriteComponent::SpriteComponent;

protected:
    void OnStart() override;
    QString Group() const override { return groupId; }
    void LoadAtlas() override;

private:
    QString groupId, fileName;
    bool alsoLoadAtlasAutomatically = false;
};

} // namespace AtlasManagement
