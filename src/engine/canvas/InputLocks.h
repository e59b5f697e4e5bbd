#pragma once
// Locks of the whole input, counted by key. Each belongs to an object and ends with it, so that a button which
// is hidden or destroyed in the middle of its animation cannot leave the game deaf.
#include "engine/core/Objects.h"
#ifndef Q_MOC_RUN
#include <vector>

class InputLocks;

// Gives one lock back, once, however often it is asked. Letting go of the handle keeps the lock.
class InputLock {
public:
    InputLock() = default;
    InputLock(InputLocks *l, quint64 i) : locks(l), id(i) {}
    void Release();
    explicit operator bool() const;

private:
    Ref<InputLocks> locks;
    quint64 id = 0;
};
#endif

class InputLocks : public Manager {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool locked READ Locked NOTIFY lockedChanged)
public:
    InputLock Lock(const QString &key, Live *owner); // without an owner it lasts until it is given back
    void Unlock(const QString &key);                 // the oldest lock under this key
    void DropUnowned();                              // nobody can be waiting for those any more
    bool Locked() const { return !held.empty(); }
    void OnUpdate() override;

signals:
    void lockedChanged();

private:
    friend class InputLock;
    struct Held {
        quint64 id;
        QString key;
        Ref<Live> owner;
    };
    template<class F> void Drop(F which);

    std::vector<Held> held;
    quint64 last = 0;
};
