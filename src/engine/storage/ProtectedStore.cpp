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

    bool Open(Place place)
    {
        if (sodium_init() < 0 || !QDir().mkpath(folder)) return false;
        QFile::setPermissions(folder, Owner | QFileDevice::ExeOwner);
        const QString keyFile = folder + QStringLiteral("/key"), mark = folder + QStringLiteral("/sealed-by-system");
        if (QFile::exists(keyFile)) {
            QFile file(keyFile);
            if (!file.open(QIODevice::ReadOnly)) return false; // a new key would lose everything that the old one sealed
            key = file.readAll();
            if (key.size() == crypto_aead_xchacha20poly1305_ietf_KEYBYTES) return true;
        }
        if (place == Place::System) {
            QKeychain::ReadPasswordJob read(QStringLiteral("Velmina"));
            read.setKey(QStringLiteral("store"));
            const auto error = Run(read);
            key = read.binaryData();
            if (!error && key.size() == crypto_aead_xchacha20poly1305_ietf_KEYBYTES) return QFile::exists(mark) || WriteWhole(mark, {});
            // The service that holds the key does not answer: the account is still there, so nothing may replace it.
            if (QFile::exists(mark) && error != QKeychain::EntryNotFound) return false;
            MakeKey();
            QKeychain::WritePasswordJob write(QStringLiteral("Velmina"));
            write.setKey(QStringLiteral("store"));
            write.setBinaryData(key);
            if (!Run(write)) return WriteWhole(mark, {});
        }
        MakeKey();
        return WriteWhole(keyFile, key);
    }

    QByteArray Load(const QString &name) const
    {
        const QByteArray in = ReadAll(File(name)), label = name.toUtf8();
        constexpr int nonce = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES, head = nonce + crypto_aead_xchacha20poly1305_ietf_ABYTES;
        if (in.size() < head) return {};
        QByteArray out(in.size() - head, 0);
        const bool sound = !crypto_aead_xchacha20poly1305_ietf_decrypt(
            Raw(out), nullptr, nullptr, Raw(in) + nonce, size_t(in.size() - nonce), Raw(label), size_t(label.size()), Raw(in), Raw(key));
        return sound ? out : QByteArray();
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
        return folder + QLatin1Char('/') + QString::fromLatin1(QUrl::toPercentEncoding(name)) + QStringLiteral(".sealed");
    }

private:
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
    if (vault->Open(place)) return true;
    vault.reset();
    return false;
}

void ProtectedStore::Close() { vault.reset(); }

QByteArray ProtectedStore::Load(const QString &name) const { return vault ? vault->Load(name) : QByteArray(); }

bool ProtectedStore::Has(const QString &name) const { return vault && QFile::exists(vault->File(name)); }

bool ProtectedStore::Save(const QString &name, const QByteArray &secret) { return vault && vault->Save(name, secret); }

bool ProtectedStore::Delete(const QString &name)
{
    return vault && (!QFile::exists(vault->File(name)) || QFile::remove(vault->File(name)));
}
