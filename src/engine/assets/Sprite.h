#pragma once
// A picture by its name: cheap to copy and compare, decoded only when something shows it. False when there is none.
#include <QString>

class Sprite {
public:
    Sprite() = default;
    explicit Sprite(QString i) : id(std::move(i)) {}

    explicit operator bool() const { return !id.isEmpty(); }
    friend bool operator==(const Sprite &, const Sprite &) = default;
    const QString &Id() const { return id; } // "<group>/<name>" or an asset's address
    // For the source of an Image.
    QString Url() const { return id.isEmpty() ? QString() : QStringLiteral("image://art/") + id; }

private:
    QString id;
};
