#pragma once
// What the look needs from C++: who is beside her and in which mood, the letters, and soft shadows drawn once per size
// and shared by all cards.
#include "engine/core/Objects.h"

#include <QQmlEngine>

class Look : public Manager {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString mode MEMBER mode NOTIFY modeChanged) // oru, ibe, oruYami or ibeYami
public:
    static Look *create(QQmlEngine *engine, QJSEngine *);

    // Makes the game's letters the default of every text, with signs and emoji that they lack taken from others.
    static void LoadFonts();

    // Whom she looks at while she has chosen nobody yet.
    static inline int Guest = -1;

    // Picture of a blurred round rectangle with `blur` free space around it, made to be stretched in its middle.
    Q_INVOKABLE QString shadow(int radius, int blur, bool dark) const;

    void OnUpdate() override;

signals:
    void modeChanged();

private:
    Look();

    QString mode;
};
