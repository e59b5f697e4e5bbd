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
    enum class Trouble {
        None,
        Locked,  // the key cannot be read now; it may be once the device is unlocked
        KeyLost, // none of the sealed files opens any more; they are kept
        NoRoom,  // nothing can be written
    };

    ProtectedStore();
    ~ProtectedStore();

    static ProtectedStore &Get();
    // Place::File never asks the system's key service: tests use it. When it fails, the game must not go on: it would take
    // the player for a new one.
    bool Open(const QString &folder, Place place = Place::System);
    Trouble Why() const { return trouble; } // it did not open
    void Close();

    // Empty when there is none, or when it was altered or sealed by another device.
    QByteArray Load(const QString &name) const;
    bool Has(const QString &name) const;
    bool Save(const QString &name, const QByteArray &secret);
    bool Delete(const QString &name);

private:
    class Vault;
    std::unique_ptr<Vault> vault;
    Trouble trouble = Trouble::None;
};
#endif
