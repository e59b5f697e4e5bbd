#include "engine/storage/ProtectedStore.h"

#include <QDir>
#include <QEventLoop>
#include <QSaveFile>
#include <QTimer>
#include <QUrl>
#include <qt6keychain/keychain.h>
#include <sodium.h>

static const auto Owner = QFileDevice::ReadOwner | QFileDevice::WriteOwner;

static QByteArray ReadAll(const QString &file)
{
    QFile f(file);
    return f.open(QIODevice::ReadOnly) ? f.readAll() : QByteArray();
}

static bool WriteWhole(const QString &file, const QByteArray &bytes)
{
    QSaveFile f(file);
    return f.open(QIODevice::WriteOnly) && f.setPermissions(Owner) && f.write(bytes) == bytes.size() && f.commit();
}

static QKeychain::Error Run(QKeychain::Job &job)
{
    QEventLoop loop;
    bool answered = false;
    job.setAutoDelete(false);
    QObject::connect(&job, &QKeychain::Job::finished, &loop, [&] {
        answered = true;
        loop.quit();
    });
    QTimer::singleShot(60000, &loop, &QEventLoop::quit); // a locked key service asks its owner for the password meanwhile
    job.start();
    if (!answered) loop.exec(QEventLoop::ExcludeUserInputEvents);
    return answered ? job.error() : QKeychain::OtherError;
}

// The secrets are sealed files; the system's key service keeps the key to them. One key read at the start leaves
// everything after it whole, in order and without waiting.
class ProtectedStore::Vault {
public:
    explicit Vault(QString f) : folder(std::move(f)) {}
    ~Vault() { sodium_memzero(key.data(), size_t(key.size())); }

    Trouble Open(Place place)
    {
        if (sodium_init() < 0 || !QDir().mkpath(folder)) return Trouble::NoRoom;
        QFile::setPermissions(folder, Owner | QFileDevice::ExeOwner);
        // The key lies there twice: it is the one small file on which everything else depends.
        const QString keyFile = folder + QStringLiteral("/key"), second = folder + QStringLiteral("/key.second"),
                      mark = folder + QStringLiteral("/sealed-by-system");
        for (const QString &file : {keyFile, second}) {
            QFile kept(file);
            if (!kept.exists()) continue;
            if (!kept.open(QIODevice::ReadOnly)) return Trouble::Locked; // a new key would lose everything that this one sealed
            key = kept.readAll();
            if (!Fits()) continue;
            for (const QString &copy : {keyFile, second})
                if (ReadAll(copy) != key) WriteWhole(copy, key);
            return Trouble::None;
        }
        if (place == Place::System) {
            QKeychain::ReadPasswordJob read(QStringLiteral("Velmina"));
            read.setKey(QStringLiteral("store"));
            const auto error = Run(read);
            key = read.binaryData();
            if (!error && Fits()) return QFile::exists(mark) || WriteWhole(mark, {}) ? Trouble::None : Trouble::NoRoom;
            // The service that holds the key does not answer: the account is still there, so nothing may replace it.
            if (QFile::exists(mark) && error && error != QKeychain::EntryNotFound) return Trouble::Locked;
        }
        if (!Sealed().isEmpty()) return Trouble::KeyLost; // whoever has sealed something is no new player
        MakeKey();
        if (place == Place::System) {
            QKeychain::WritePasswordJob write(QStringLiteral("Velmina"));
            write.setKey(QStringLiteral("store"));
            write.setBinaryData(key);
            if (!Run(write)) return WriteWhole(mark, {}) ? Trouble::None : Trouble::NoRoom;
        }
        return WriteWhole(second, key) && WriteWhole(keyFile, key) ? Trouble::None : Trouble::NoRoom;
    }

    QByteArray Load(const QString &name) const
    {
        QByteArray secret;
        return Unseal(name, secret) ? secret : QByteArray();
    }
    bool Save(const QString &name, const QByteArray &secret) const
    {
        constexpr int nonce = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES;
        const QByteArray label = name.toUtf8(); // sealed with the content, so that files cannot be exchanged
        QByteArray out(nonce + secret.size() + crypto_aead_xchacha20poly1305_ietf_ABYTES, 0);
        randombytes_buf(out.data(), nonce);
        crypto_aead_xchacha20poly1305_ietf_encrypt(Raw(out) + nonce, nullptr, Raw(secret), size_t(secret.size()), Raw(label),
                                                   size_t(label.size()), nullptr, Raw(out), Raw(key));
        return WriteWhole(File(name), out);
    }
    QString File(const QString &name) const
    {
        return folder + QLatin1Char('/') + QString::fromLatin1(QUrl::toPercentEncoding(name)) + Ending;
    }

private:
    static inline const QString Ending = QStringLiteral(".sealed");

    QStringList Sealed() const
    {
        QStringList names = QDir(folder).entryList({'*' + Ending}, QDir::Files);
        for (QString &name : names) name = QUrl::fromPercentEncoding(name.chopped(Ending.size()).toLatin1());
        return names;
    }
    // One file may be damaged by itself; a key that opens none is another one.
    bool Fits() const
    {
        if (key.size() != crypto_aead_xchacha20poly1305_ietf_KEYBYTES) return false;
        const QStringList names = Sealed();
        QByteArray secret;
        return names.isEmpty() || std::any_of(names.begin(), names.end(), [&](const QString &name) { return Unseal(name, secret); });
    }
    bool Unseal(const QString &name, QByteArray &secret) const
    {
        const QByteArray in = ReadAll(File(name)), label = name.toUtf8();
        constexpr int nonce = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES, head = nonce + crypto_aead_xchacha20poly1305_ietf_ABYTES;
        if (in.size() < head) return false;
        secret = QByteArray(in.size() - head, 0);
        return !crypto_aead_xchacha20poly1305_ietf_decrypt(Raw(secret), nullptr, nullptr, Raw(in) + nonce, size_t(in.size() - nonce),
                                                           Raw(label), size_t(label.size()), Raw(in), Raw(key));
    }
    static unsigned char *Raw(QByteArray &bytes) { return reinterpret_cast<unsigned char *>(bytes.data()); }
    static const unsigned char *Raw(const QByteArray &bytes) { return reinterpret_cast<const unsigned char *>(bytes.constData()); }
    void MakeKey()
    {
        key.resize(crypto_aead_xchacha20poly1305_ietf_KEYBYTES);
        randombytes_buf(key.data(), size_t(key.size()));
    }

    QString folder;
    QByteArray key;
};

ProtectedStore::ProtectedStore() = default;
ProtectedStore::~ProtectedStore() = default;

ProtectedStore &ProtectedStore::Get()
{
    static ProtectedStore store;
    return store;
}

bool ProtectedStore::Open(const QString &folder, Place place)
{
    vault = std::make_unique<Vault>(folder);
    trouble = vault->Open(place);
    if (trouble != Trouble::None) vault.reset();
    return vault != nullptr;
}

void ProtectedStore::Close() { vault.reset(); }

QByteArray ProtectedStore::Load(const QString &name) const { return vault ? vault->Load(name) : QByteArray(); }

bool ProtectedStore::Has(const QString &name) const { return vault && QFile::exists(vault->File(name)); }

bool ProtectedStore::Save(const QString &name, const QByteArray &secret) { return vault && vault->Save(name, secret); }

bool ProtectedStore::Delete(const QString &name)
{
    return vault && (!QFile::exists(vault->File(name)) || QFile::remove(vault->File(name)));
}
