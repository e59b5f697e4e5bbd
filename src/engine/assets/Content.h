#pragma once
// All content on this device: what ships with the app and what was downloaded. Downloaded files are kept under their
// hashes, so that a name from the network never becomes a path, an unchanged file is never fetched again, and a file
// is either whole or not there. What a disk has spoilt since is found when it makes no sense, and fetched anew. `Find`,
// `Doubt` and `Discard` may be called from any thread, the rest belongs to the main thread.
#include "engine/assets/Catalog.h"
#include "engine/core/Task.h"

#include <QMutex>
#include <QSet>
#ifndef Q_MOC_RUN
#include <functional>

class Content {
public:
    Content();
    static Content &Get();

    // A folder of plain files with its own catalog, such as the packaged one.
    void Include(const QString &folder);
    // The folder of downloaded files, with the catalog of the last run.
    void Open(const QString &folder);
    // Deletes what was downloaded.
    void Clear();

    // The path of an asset, by its address or by "<group>/<name>"; empty if it is not on this device.
    QString Find(const QString &id) const;
    // Paths of the sprite atlases of a group.
    QStringList Atlases(const QString &group) const;
    // Whether the server has something that is not here yet and may hold this asset.
    bool CanFetch(const QString &id) const { return !Absent(id).empty(); }

    // For a file that could not be read or made no sense: compares it with its hash, aside from everybody who waits, and
    // deletes it if it was altered. Whoever asks for it next gets a new one. Other paths do not matter.
    void Doubt(const QString &path) const;
    // The same at once; true if it was altered.
    bool Discard(const QString &path) const;

    // The catalog of the server, once one was taken in.
    std::shared_ptr<const Catalog> Current() const;
    // False if the text is no catalog: the old one stays.
    bool Take(const QByteArray &catalog);
    qint64 Missing(const QStringList &keys) const; // bytes to fetch
    // Fetches what is missing of a key. A file that arrives altered is asked for once more. `progress` gets the bytes so
    // far once a frame; `error` is for the log, and empty when all went well.
    Task Fetch(QString key, std::function<void(qint64)> progress, QString &error);
    // Deletes downloaded files that the catalog does not name any more.
    void Prune();

    QString Server; // the address that everything is fetched from; set anew in each run
    // Fetches the file that holds an asset; `done` gets whether that went well. Several may ask for the same one.
    void Require(const QString &id, std::function<void(bool)> done);
    // The same for a task; ends at once for what is here or nowhere.
    Task Ensure(QString id);
    // For an asset that made no sense: fetches its file anew if it was altered, and tells whether there is a new one.
    TaskOf<bool> Mend(QString id);

private:
    struct Folder {
        QString path;
        std::shared_ptr<const Catalog> catalog;
    };
    struct Sources {
        QString store;
        std::shared_ptr<const Catalog> current;
        std::vector<Folder> folders;
    };
    Sources Now() const;
    std::vector<CatalogFile> Absent(const QString &id) const;
    static QString Stored(const Sources &sources, const CatalogFile &file);
    static QString Local(const Sources &sources, const CatalogFile &file);
    QString Intact(const Sources &sources, const CatalogFile &file) const;
    Task FetchFiles(std::vector<CatalogFile> files, std::function<void(qint64)> progress, QString &error);

    mutable QMutex lock;
    Sources sources;
    mutable QSet<QString> whole; // paths that were compared in this run
    QHash<QString, std::vector<std::function<void(bool)>>> required;
    TaskHost tasks;
};
#endif
