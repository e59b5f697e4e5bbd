#pragma once
// What the game remembers on the device: named files that hold typed values under keys, and whole files of raw
// bytes. Every write is whole or not at all, also when the process is killed in the middle of it. When the file turns out
// to be damaged, at whatever read or write, the game goes on with all that can still be read.
#include <QByteArray>
#include <QCborValue>
#include <QString>
#include <QStringList>
#include <QVariant>
#ifndef Q_MOC_RUN
#include <functional>
#include <memory>
#include <set>
#include <vector>

template<class T>
concept IntList = std::is_same_v<T, std::vector<int>> || std::is_same_v<T, QList<int>> || std::is_same_v<T, std::set<int>>;
template<class T>
concept Storable = IntList<T> || std::is_same_v<T, bool> || std::is_same_v<T, int> || std::is_same_v<T, qint64> ||
                   std::is_same_v<T, QString> || std::is_same_v<T, QByteArray>;

class SaveStore {
public:
    static constexpr const char *DefaultFile = "save";

    SaveStore();
    ~SaveStore();
    SaveStore(const SaveStore &) = delete;
    SaveStore &operator=(const SaveStore &) = delete;

    // The game's own store. The app opens it before anything reads from it; a closed store is empty and takes nothing.
    static SaveStore &Get();
    bool Open(const QString &folder);
    void Close();
    bool IsOpen() const;

    // A value that is missing or of another kind reads as the fallback.
    template<Storable T> T Load(const QString &key, T fallback = {}, const QString &file = DefaultFile) const
    {
        T value{};
        return From(Read(file, key), value) ? value : fallback;
    }
    template<Storable T> bool Save(const QString &key, const T &value, const QString &file = DefaultFile)
    {
        return Write(file, key, To(value));
    }
    bool Has(const QString &key, const QString &file = DefaultFile) const;
    QStringList Keys(const QString &file = DefaultFile) const;
    bool Delete(const QString &key, const QString &file = DefaultFile);
    bool DeletePrefix(const QString &prefix, const QString &file = DefaultFile);
    // All values whose keys begin so, over those that are there.
    bool Move(const QString &prefix, const QString &from, const QString &to);

    // Raw bytes under a file's name alone.
    QByteArray LoadFile(const QString &file) const;
    qint64 FileSize(const QString &file) const; // 0 when there is none
    bool SaveFile(const QString &file, const QByteArray &bytes);

    // Files of both kinds.
    bool HasFile(const QString &file) const;
    QStringList Files(const QString &prefix = {}) const;
    bool DeleteFile(const QString &file);

    // All of `writes` or nothing: nothing is kept when one of its writes fails or when it returns false. It runs again from
    // the start if it came upon damage.
    bool Together(const std::function<bool()> &writes);
    // The same on another thread, for what is too large to be written or read within a frame. `writes` gets a store of its
    // own; `done` (may be none) runs on the main thread and gets whether everything was kept. Runs in the order asked.
    void Later(std::function<bool(SaveStore &)> writes, std::function<void(bool)> done = {});
    // Waits for everything that `Later` still has to write.
    void Flush();

private:
    class Database;

    QByteArray Value(const QString &file, const QString &key) const;
    bool Put(const QString &file, const QString &key, const QByteArray &value);
    bool Change(const char *text, std::initializer_list<QVariant> values);
    bool Finds(const char *text, std::initializer_list<QVariant> values) const;
    QCborValue Read(const QString &file, const QString &key) const;
    bool Write(const QString &file, const QString &key, const QCborValue &value);

    template<class T> static QCborValue To(const T &value)
    {
        if constexpr (IntList<T>)
            return ListTo({value.begin(), value.end()});
        else if constexpr (std::is_same_v<T, QString>)
            return value.isNull() ? QCborValue(nullptr) : QCborValue(value);
        else
            return QCborValue(value);
    }
    static QCborValue ListTo(const std::vector<int> &list);
    static bool From(const QCborValue &stored, bool &value);
    static bool From(const QCborValue &stored, int &value);
    static bool From(const QCborValue &stored, qint64 &value);
    static bool From(const QCborValue &stored, QString &value);
    static bool From(const QCborValue &stored, QByteArray &value);
    static bool From(const QCborValue &stored, std::vector<int> &value);
    template<IntList T> static bool From(const QCborValue &stored, T &value)
    {
        std::vector<int> list;
        if (!From(stored, list)) return false;
        value = T(list.begin(), list.end());
        return true;
    }

    std::shared_ptr<Database> database; // shared with nobody: its thread asks whether it is still there
};
#endif
