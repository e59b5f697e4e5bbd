#pragma once
// A cue sheet is one file of named Opus sounds, enciphered with a 64-bit key. It is kept as it came and deciphered
// piece by piece while a sound plays, so that registering one costs next to nothing.
#include <QByteArray>
#include <QHash>
#include <QString>
#include <QStringList>
#include <memory>
#include <vector>

struct CueInfo {
    QString Name;
    bool Loop = false; // meant to be played in a loop
    double Seconds = 0;
};

class CueSheet {
public:
    // None if the file is broken or the key is another one. Key 0 reads a sheet that is not enciphered.
    static std::shared_ptr<const CueSheet> Open(const QByteArray &file, quint64 key);

    QStringList CueNames() const;
    const std::vector<CueInfo> &Cues() const { return cues; }

    // Where a sound lies in the file; size 0 if there is no such cue.
    struct Part {
        qint64 offset = 0;
        qint64 size = 0;
    };
    Part Find(const QString &cue) const { return parts.value(cue); }
    void Read(qint64 offset, qint64 size, char *out) const;
    // A sound of it could not be played as it is. Any thread.
    void Doubt() const;

private:
    bool ReadIndex();

    QByteArray file;
    QByteArray salt;
    quint64 key = 0;
    std::vector<CueInfo> cues;
    QHash<QString, Part> parts;
};

// Sheets by name, shared: the first user registers one, the others find it, and it goes with the last of them.
// "SDBGM/BGM", "BGM", "BGM.csq" and "BGM.csq.bytes" all name the same sheet. Main thread only.
namespace CueSheets {
std::shared_ptr<const CueSheet> Find(const QString &name);
std::shared_ptr<const CueSheet> Register(const QString &name, const QByteArray &file, quint64 key);
std::shared_ptr<const CueSheet> RegisterFile(const QString &name, const QString &path, quint64 key);
} // namespace CueSheets
