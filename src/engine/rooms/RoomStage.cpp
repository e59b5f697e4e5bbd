#include "engine/rooms/RoomStage.h"

#include "engine/assets/Content.h"
#include "engine/assets/Packaged.h"

#include <QDir>
#include <QMetaProperty>

#include <cmath>

RoomStage &RoomStage::Get()
{
    static RoomStage stage;
    return stage;
}

RoomStage *RoomStage::create(QQmlEngine *, QJSEngine *)
{
    QJSEngine::setObjectOwnership(&Get(), QJSEngine::CppOwnership);
    return &Get();
}

QUrl RoomStage::picture(const QString &name) const
{
    const QString path = Content::Get().Find(name);
    return path.isEmpty() ? QUrl() : QUrl::fromLocalFile(path);
}

QUrl RoomStage::model(const QString &name) const
{
    static const QDir folder(Packaged::Path(QStringLiteral("Rooms")));
    static const QStringList files = folder.entryList({QStringLiteral("*.qml")}, QDir::Files);
    const QString file = name + QStringLiteral(".qml");
    return files.contains(file) ? QUrl::fromLocalFile(folder.filePath(file)) : QUrl();
}

void RoomStage::LetGoOfPictures(QObject *scene)
{
    const auto below = scene->findChildren<QObject *>();
    for (QObject *input : below) {
        if (!input->inherits("QQuick3DShaderUtilsTextureInput")) continue;
        const QMetaProperty texture = input->metaObject()->property(input->metaObject()->indexOfProperty("texture"));
        texture.write(input, QVariant(texture.metaType()));
    }
    for (QObject *texture : below)
        if (texture->inherits("QQuick3DTexture") || texture->inherits("QQuick3DTextureData"))
            texture->disconnect(SIGNAL(destroyed(QObject *)));
}

// Weather needs fewer pictures a second than he does.
void RoomStage::Move(double seconds)
{
    static constexpr double PicturesPerSecond = 15;
    exactTime = std::fmod(exactTime + seconds, 3600);
    const float now = float(std::floor(exactTime * PicturesPerSecond) / PicturesPerSecond);
    if (now == time) return;
    time = now;
    emit timeChanged();
}

void RoomStage::SetSeen(bool on)
{
    if (std::exchange(seen, on) != on) emit seenChanged();
}

// Each step draws the whole room again; nobody sees a smaller one.
void RoomStage::SetWeights(const QVector4D &exact)
{
    QVector4D steps;
    for (int i = 0; i < 4; ++i) steps[i] = exact[i] >= 1 ? 1.f : std::floor(std::max(0.f, exact[i]) * 100) / 100;
    if (steps == weights) return;
    weights = steps;
    emit lightChanged();
}

void RoomStage::SetColors(const QList<QColor> &five)
{
    colors = five;
    emit lightChanged();
}

QColor RoomStage::Light() const
{
    if (colors.size() != 5) return QColor(QStringLiteral("#fff4e4"));
    const auto mixed = [](QColor a, QColor b, float t) {
        return QColor::fromRgbF(a.redF() + (b.redF() - a.redF()) * t, a.greenF() + (b.greenF() - a.greenF()) * t,
                                a.blueF() + (b.blueF() - a.blueF()) * t);
    };
    QColor light = colors[0];
    for (int i = 0; i < 4; ++i) light = mixed(light, colors[i + 1], weights[i]);
    return mixed(light, QColor::fromRgbF(light.redF() * mood.redF(), light.greenF() * mood.greenF(), light.blueF() * mood.blueF()), .5f);
}

#include "moc_RoomStage.cpp"
