#include "engine/canvas/InputLocks.h"

void InputLock::Release()
{
    if (locks) locks->Drop([this](const InputLocks::Held &h) { return h.id == id; });
}

InputLock::operator bool() const
{
    if (!locks) return false;
    for (const auto &h : locks->held)
        if (h.id == id) return true;
    return false;
}

InputLock InputLocks::Lock(const QString &key, Live *owner)
{
    held.push_back({++last, key, owner ? owner : this});
    if (held.size() == 1) {
        SetUpdating(true);
        emit lockedChanged();
    }
    return {this, last};
}

template<class F> void InputLocks::Drop(F which)
{
    if (!std::erase_if(held, which) || !held.empty()) return;
    SetUpdating(false);
    emit lockedChanged();
}

void InputLocks::Unlock(const QString &key)
{
    for (const auto &h : held) {
        if (h.key != key) continue;
        Drop([id = h.id](const Held &other) { return other.id == id; });
        return;
    }
}

void InputLocks::DropUnowned()
{
    Drop([this](const Held &h) { return h.owner.Get() == this; });
}

void InputLocks::OnUpdate()
{
    Drop([](const Held &h) { return !h.owner || !h.owner->Active(); });
}

#include "moc_InputLocks.cpp"
