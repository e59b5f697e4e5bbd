#pragma once
// Anything with a life of its own: managers, screens, dialogs, moving parts. It is enabled, started in the
// first frame after its creation, updated each frame if it asks for that, disabled and destroyed; the tasks
// it hosts end when it is disabled. Once destroyed it reads as none at once, through every Ref.
#include "engine/core/Task.h"
#ifndef Q_MOC_RUN
#include <memory>
#include <vector>

class Live;

struct LifeToken {
    Live *object;
};

class Live : public TaskHost {
public:
    Live();
    virtual ~Live();

    bool Active() const { return active; }
    bool Destroyed() const { return !life->object; }
    // Ends tasks and reads as none from here on; the memory goes at the end of the frame.
    void Destroy();
    // Asks for OnUpdate and OnLateUpdate in each frame while active.
    void SetUpdating(bool on);
    std::shared_ptr<LifeToken> Life() const { return life; }

    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}

protected:
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void Free() = 0; // gives the memory back

    void Enable(); // called by the kinds of objects below
    void Disable();

private:
    friend class FrameLoop;
    void RunStart();

    std::shared_ptr<LifeToken> life;
    bool active = false;
    bool started = false;
    bool updates = false;
};

// A weak reference; none at once when the object is destroyed.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(T *object) : token(object && !object->Destroyed() ? object->Life() : nullptr) {}
    T *Get() const { return token && token->object ? static_cast<T *>(token->object) : nullptr; }
    T *operator->() const { return Get(); }
    T &operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Ref &a, const Ref &b) { return a.Get() == b.Get(); }

private:
    std::shared_ptr<LifeToken> token;
};

// `Instance()` of a class: the newest live object, none after its end. Derive from it and hand over `this`.
template<class T> class Instanced {
public:
    static T *Instance()
    {
        for (auto i = All().rbegin(); i != All().rend(); ++i)
            if (!(*i)->Destroyed()) return *i;
        return nullptr;
    }

protected:
    explicit Instanced(T *s) : self(s) { All().push_back(s); }
    ~Instanced() { std::erase(All(), self); }

private:
    static std::vector<T *> &All()
    {
        static std::vector<T *> all;
        return all;
    }
    T *self;
};
#endif
