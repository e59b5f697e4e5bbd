#pragma once
// What a story asks the game to do: to remember where she lives or works, and to tell a new player how to read on.
#include "common/Enums.h"
#include "engine/core/Objects.h"
#ifndef Q_MOC_RUN

class ScenarioEngine;

class MirelRecieveMessage : public Manager {
public:
    explicit MirelRecieveMessage(ScenarioEngine &engine);

private:
    Task OnDoCommand(QString name);
    // The story waits until all is answered.
    Task SetUserArea(Drov::Enums::PlaceKey placeKey);
    void ShowTutorialDialog();

    ScenarioEngine &engine;
};
#endif
