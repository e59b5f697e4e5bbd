/*
 * Finds content files on the device, checks them and fetches what is absent. Files come from
 * included folders, each with its own catalog, and from a store where they are named by hash and
 * listed by the current catalog. Lookups work on a copy of the sources taken under the lock, so a
 * catalog can be replaced meanwhile. Fetching runs as tasks on the frame loop. Open has to name a
 * store before Take can accept a new catalog.
 */
#include "engine/assets/Content.h"

#include "engine/assets/Fetcher.h"
#include "engine/assets/Packaged.h"
#include "engine/assets/TextAsset.h"
#include "engine/net/Background.h"
#include "engine/services/Answer.h"

#include <QCryptographicHash>
#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QSaveFile>
#include <QSet>

static const QString CatalogName = QStringLiteral("catalog.json");
static constexpr QLatin1String AtlasEnding(".atlas");

static QByteArray ReadFile(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

// Tries the full address first, then the group and name. The pointer lives inside the catalog, so
// the caller must hold on to that.
static const CatalogFile *Look(const std::shared_ptr<const Catalog> &catalog, const QString &id)
{
    if (!catalog) return nullptr;
    const CatalogFile *file = catalog->Find(id);
    return file ? file : catalog->FindNamed(id);
}

Content::Content()
{
    FrameLoop::Get(); // outlives the tasks
}

Content &Content::Get()
{
    static Content content;
    // A static of its own, so the packaged folder is included exactly once, and other threads that
    // call meanwhile wait until it is in.
    static const bool packaged = (content.Include(Packaged::Path({})), true);
    Q_UNUSED(packaged);
    return content;
}

void Content::Include(const QString &folder)
{
    // Read and parsed before the lock is taken, so lookups do not wait for the disk. A folder
    // without a valid catalog is ignored.
    auto catalog = Catalog::Parse(ReadFile(folder + '/' + CatalogName));
    if (!catalog) return;
    const QMutexLocker guard(&lock);
    sources.folders.push_back({folder, std::move(catalog)});
}

void Content::Open(const QString &folder)
{
    QDir().mkpath(folder + QStringLiteral("/files"));
    auto catalog = Catalog::Parse(ReadFile(folder + '/' + CatalogName));
    const QMutexLocker guard(&lock);
    // The store is set even if its catalog is absent or broken; current is then null until Take
    // brings one.
    sources.store = folder;
    sources.current = std::move(catalog);
}

void Content::Clear()
{
    const QString store = Now().store;
    if (store.isEmpty()) return;
    QDir(store).removeRecursively();
    // Makes the emptied folder anew and drops the current catalog, since its text is gone too.
    Open(store);
}

// The copy shares the catalogs, so pointers to their files stay valid while the caller keeps it.
Content::Sources Content::Now() const
{
    const QMutexLocker guard(&lock);
    return sources;
}

std::shared_ptr<const Catalog> Content::Current() const { return Now().current; }

QString Content::Stored(const Sources &sources, const CatalogFile &file)
{
    // Some readers know a file's kind only by its ending.
    const QString ending = file.Address.section('/', -1).section('.', -1).toLower();
    // `ui/Logo.PNG` with hash ab12 is stored as files/ab12.png. A changed file so gets a new name,
    // and equal ones with the same ending share one.
    return sources.store + QStringLiteral("/files/") + file.Hash + '.' + ending;
}

QString Content::Local(const Sources &sources, const CatalogFile &file)
{
    if (!sources.store.isEmpty()) {
        const QString path = Stored(sources, file);
        const QFileInfo info(path);
        // Compares only the size, which is cheap; a half-written file fails, but altered bytes of
        // the same length pass.
        if (info.exists() && info.size() == file.Size) return path;
    }
    // Goes by hash and not by address, so a file that was packaged under another address need not
    // be downloaded.
    for (const Folder &folder : sources.folders)
        if (const CatalogFile *same = folder.catalog->FindHash(file.Hash)) return folder.path + '/' + same->Address;
    return {};
}

// A wrong letter in a text makes another text, which nobody would notice. So these are compared when they are first used;
// they are small.
static bool IsText(const CatalogFile &file)
{
    static const QStringList endings = {"txt", "csv", "json", "asset"};
    // The limit is 512 times 1024, or 524288 bytes, included.
    return file.Size <= 512 << 10 && endings.contains(file.Address.section('.', -1).toLower());
}

QString Content::Intact(const Sources &sources, const CatalogFile &file) const
{
    const QString path = Local(sources, file);
    // After a discard the search runs again, as an included folder may hold the same content; if
    // not, the path is empty.
    return !path.isEmpty() && IsText(file) && Discard(path) ? Local(sources, file) : path;
}

bool Content::Discard(const QString &path) const
{
    const QFileInfo info(path);
    {
        const QMutexLocker guard(&lock);
        // Only files directly in the store's folder are ever discarded. One that has matched its
        // hash is in whole and is not read again.
        if (sources.store.isEmpty() || info.path() != sources.store + QStringLiteral("/files") || whole.contains(path)) return false;
    }
    // Taken before hashing, so that a file replaced in the meantime can be told from the one that
    // was read.
    const QDateTime written = info.lastModified();
    QFile file(path);
    QCryptographicHash hash(QCryptographicHash::Sha256);
    if (!file.exists()) return false;
    // The base name is the expected hash. A file that exists but cannot be read counts as altered.
    if (file.open(QIODevice::ReadOnly) && hash.addData(&file) && QString::fromLatin1(hash.result().toHex()) == info.completeBaseName()) {
        const QMutexLocker guard(&lock);
        whole.insert(path);
        return false;
    }
    // Some systems do not remove a file that is still open.
    file.close();
    qWarning("%s was altered on this device; it is fetched anew", qPrintable(info.fileName()));
    TextAsset::Forget(path);
    if (QFileInfo(path).lastModified() == written) QFile::remove(path); // else a new one has come meanwhile
    return true;
}

void Content::Doubt(const QString &path) const
{
    // On a pool thread, because hashing a large file would hold up the caller.
    if (!path.isEmpty()) QThreadPool::globalInstance()->start([this, path] { Discard(path); });
}

QString Content::Find(const QString &id) const
{
    const Sources now = Now();
    // The current catalog goes first. If its file is not here, the included folders are asked for
    // the same id, in the order they were added.
    if (const CatalogFile *file = Look(now.current, id))
        if (const QString path = Intact(now, *file); !path.isEmpty()) return path;
    for (const Folder &folder : now.folders)
        if (const CatalogFile *file = Look(folder.catalog, id)) return folder.path + '/' + file->Address;
    return {};
}

QStringList Content::Atlases(const QString &group) const
{
    const Sources now = Now();
    QStringList paths;
    const auto add = [&](const Catalog &catalog, auto path) {
        for (const CatalogFile &file : catalog.Files(group))
            if (file.Address.endsWith(AtlasEnding))
                if (const QString found = path(file); !found.isEmpty()) paths << found;
    };
    // From the store's catalog only atlases that are on the device are listed; those of included
    // folders are taken as present.
    if (now.current) add(*now.current, [&](const CatalogFile &file) { return Local(now, file); });
    for (const Folder &folder : now.folders)
        add(*folder.catalog, [&](const CatalogFile &file) { return folder.path + '/' + file.Address; });
    return paths;
}

std::vector<CatalogFile> Content::Absent(const QString &id) const
{
    const Sources now = Now();
    std::vector<CatalogFile> files;
    if (const CatalogFile *file = Look(now.current, id))
        files.push_back(*file);
    else if (now.current) // a sprite: only its atlas knows its name
        for (const CatalogFile &file : now.current->Files(id.section('/', 0, 0)))
            if (file.Address.endsWith(AtlasEnding)) files.push_back(file);
    // What remains has to be fetched. The list is also empty when the current catalog knows
    // nothing of the id.
    std::erase_if(files, [&](const CatalogFile &file) { return !Intact(now, file).isEmpty(); });
    return files;
}

bool Content::Take(const QByteArray &text)
{
    auto catalog = Catalog::Parse(text);
    const QString store = Now().store;
    if (!catalog || store.isEmpty()) return false;
    QSaveFile file(store + '/' + CatalogName);
    // A failed write is only a warning: the new catalog serves this run, and the old file stays,
    // since QSaveFile replaces it only on commit.
    if (!file.open(QIODevice::WriteOnly) || file.write(text) != text.size() || !file.commit())
        qWarning("The content catalog could not be kept: %s", qPrintable(file.errorString()));
    const QMutexLocker guard(&lock);
    sources.current = std::move(catalog);
    return true;
}

qint64 Content::Missing(const QStringList &keys) const
{
    const Sources now = Now();
    if (!now.current) return 0;
    qint64 bytes = 0;
    // Two addresses with the same hash count once: 300 bytes each make 300, not 600.
    QSet<QString> counted;
    for (const QString &key : keys)
        for (const CatalogFile &file : now.current->Files(key))
            if (!counted.contains(file.Hash) && Local(now, file).isEmpty()) {
                counted.insert(file.Hash);
                bytes += file.Size;
            }
    return bytes;
}

// Picks files by the same rule as Missing, so progress can be set against that sum. The error is a
// reference and must outlive the task.
Task Content::Fetch(QString key, std::function<void(qint64)> progress, QString &error)
{
    const Sources now = Now();
    std::vector<CatalogFile> files;
    QSet<QString> taken;
    if (now.current)
        for (const CatalogFile &file : now.current->Files(key))
            if (!taken.contains(file.Hash) && Local(now, file).isEmpty()) {
                taken.insert(file.Hash);
                files.push_back(file);
            }
    co_await FetchFiles(std::move(files), std::move(progress), error);
}

Task Content::FetchFiles(std::vector<CatalogFile> files, std::function<void(qint64)> progress, QString &error)
{
    const Sources now = Now();
    Fetcher fetcher(now.store + QStringLiteral("/incoming"));
    for (const CatalogFile &file : files) fetcher.Add({Server + '/' + file.Address, Stored(now, file), file.Size, file.Hash});
    // Moves on one step per frame until nothing is left to do; the error is empty if all went
    // well.
    while (fetcher.Step()) {
        co_await NextFrame();
        if (progress) progress(fetcher.Received());
    }
    error = fetcher.Error();
}

void Content::Prune()
{
    const Sources now = Now();
    // Without a catalog no file would be named, and the whole store would be deleted.
    if (!now.current || now.store.isEmpty()) return;
    QSet<QString> named;
    for (const QString &key : now.current->Keys())
        for (const CatalogFile &file : now.current->Files(key)) named.insert(Stored(now, file));
    const auto found = QDir(now.store + QStringLiteral("/files")).entryInfoList(QDir::Files);
    for (const QFileInfo &file : found)
        if (!named.contains(now.store + QStringLiteral("/files/") + file.fileName())) QFile::remove(file.filePath());
    // FetchFiles keeps its unfinished downloads here, so this must not run during a fetch.
    QDir(now.store + QStringLiteral("/incoming")).removeRecursively();
}

void Content::Require(const QString &id, std::function<void(bool)> done)
{
    auto files = Absent(id);
    // With nothing absent the answer is yes, at once; with files absent but no server it is no.
    if (files.empty() || Server.isEmpty()) {
        done(files.empty());
        return;
    }
    // Requests that lack the same first file share one fetch: the first starts it, later ones only
    // add their handler and wait.
    const QString key = files.front().Hash;
    auto &waiting = required[key];
    waiting.push_back(std::move(done));
    if (waiting.size() > 1) return;
    tasks.Start([this, key, files = std::move(files)]() -> Task {
        QString error;
        co_await FetchFiles(files, {}, error);
        if (!error.isEmpty()) qWarning("Content on demand: %s", qPrintable(error));
        // The entry is taken out before the handlers run, so one of them may call Require again
        // and start a new fetch.
        for (auto &handler : required.take(key)) handler(error.isEmpty());
    });
}

Task Content::Ensure(QString id)
{
    if (!CanFetch(id)) co_return;
    // Waits for the answer but drops it; the caller has to look whether the file is there.
    co_await AnswerOf<bool>([&](auto done) { Require(id, done); });
}

TaskOf<bool> Content::Mend(QString id)
{
    // Shared, so the background work has a valid place to write to even if this task is dropped.
    const auto altered = std::make_shared<bool>(false);
    co_await InBackground([this, altered, path = Find(id)] { *altered = Discard(path); });
    if (*altered) co_await Ensure(id);
    // True only if the file was altered and a good one is found now; an intact file gives false.
    co_return *altered && !Find(id).isEmpty();
}
