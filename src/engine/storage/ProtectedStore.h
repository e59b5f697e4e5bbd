#pragma once
// Where secrets live: sealed files that only their owner can read. The key to them is kept by the system's key
// service, or beside them on a device without one.
#include <QByteArray>
#include <QString>
#ifndef Q_MOC_RUN
#include <memory>

class ProtectedStore {
public:
    enum class Place { System, File };

    ProtectedStore();
    ~ProtectedStore();

    static ProtectedStore &Get();
    // Place::File never asks the system's key service: tests use it. False when the service that holds the key does
    // not answer: the game must not go on then, since it would take the player for a new one.
    bool Open(const QString &folder, Place place = Place::System);
    void Close();

    // Empty when there is none, or when it was altered or sealed by another device.
    QByteArray Load(const QString &name) const;
    bool Has(const QString &name) const;
    bool Save(const QString &name, const QByteArray &secret);
    bool Delete(const QString &name);

private:
    class Vault;
    std::unique_ptr<Vault> vault;
};
#endif
