#pragma once
// Events with several handlers in the order added, and values that tell their changes. A handler belongs to
// an object and ends with it; adding again for the same object and key leaves one.
#include "engine/core/Live.h"
#ifndef Q_MOC_RUN
#include <functional>
#include <memory>
#include <vector>

template<class... Args> class Event {
public:
    using Handler = std::function<void(Args...)>;

    // `key` tells apart several handlers of one object.
    void Add(Live *owner, Handler handler, int key = 0)
    {
        if (owner) Remove(owner, key);
        entries.push_back(std::make_shared<Entry>(Entry{owner ? owner->Life() : nullptr, owner, key, std::move(handler)}));
    }
    void Remove(const Live *owner, int key = 0)
    {
        std::erase_if(entries, [&](const auto &e) {
            if (e->owner != owner || e->key != key) return false;
            e->gone = true;
            return true;
        });
    }
    void Clear()
    {
        for (auto &e : entries) e->gone = true;
        entries.clear();
    }
    bool Empty() const
    {
        for (auto &e : entries)
            if (e->Alive()) return false;
        return true;
    }
    // Handlers may add and remove handlers meanwhile: one removed does not run any more, a new one waits for the next time.
    void operator()(Args... args)
    {
        const auto now = entries;
        for (auto &e : now)
            if (e->Alive()) e->handler(args...);
        std::erase_if(entries, [](const auto &e) { return !e->Alive(); });
    }

private:
    struct Entry {
        std::shared_ptr<LifeToken> life;
        const Live *owner;
        int key;
        Handler handler;
        bool gone = false;
        bool Alive() const { return !gone && (!life || life->object); }
    };
    std::vector<std::shared_ptr<Entry>> entries;
};

template<class T> class Observable {
public:
    Observable() = default;
    explicit Observable(T v) : value(std::move(v)) {}
    const T &Get() const { return value; }
    void Set(T v)
    {
        if (v == value) return;
        value = std::move(v);
        Changed(value);
    }
    // Gives the value at once, then each change, as long as the owner lives.
    void Subscribe(Live *owner, std::function<void(const T &)> handler)
    {
        handler(value);
        Changed.Add(owner, std::move(handler));
    }
    Event<const T &> Changed;

private:
    T value{};
};
#endif
