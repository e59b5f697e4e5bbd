#pragma once
// What a story asks the game to do: to remember where she lives or works, and to tell a new player how to read on.
#include "common/Enums.h"
#include "common/TextByKey.h"
#include "engine/core/Objects.h"
#ifndef Q_MOC_RUN

class ScenarioEngine;

class MirelRecieveMessage : public Manager {
public:
    struct TextHolder {
        static inline const TextByKey HomeAreaText{u"6-2-1HomeArea-text"}, CompanyAreaText{u"6-2-1CompanyArea-text"};
        static inline const TextByKey SetAreaText{u"6-2-1SetArea-text"};
        static inline const TextByKey SetAreaDoneText{u"6-2-1SetAreaDone-text"};
        static inline const TextByKey SetAreaFailedText{u"6-2-1SetAreaFailed-text"};
        static inline const TextByKey TutorialText{u"6-2-1Tutorial-text"};
    };

    explicit MirelRecieveMessage(ScenarioEngine &engine);

private:
    Task OnDoCommand(QString name);
    // The story waits until all is answered.
    Task SetUserArea(Drov::Enums::PlaceKey placeKey);
    void ShowTutorialDialog();

    ScenarioEngine &engine;
};
#endif
