#pragma once
// One story by itself, without title and login, with the content that is on this device: for those who write them.
#include "engine/core/Objects.h"

namespace Drov {
class InitStory : public Manager, public Instanced<InitStory> {
    Q_OBJECT
public:
    InitStory() : Instanced(this) {}
    void Begin(const QString &startChapterName); // the app ends with the story

private:
    Task Init(QString startChapterName);
};
} // namespace Drov
