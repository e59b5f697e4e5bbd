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
        static inline const TextByKey HomeAreaText{u"6-2-1HomeArea-text", u"自宅エリア"},
            CompanyAreaText{u"6-2-1CompanyArea-text", u"会社エリア"};
        static inline const TextByKey SetAreaText{u"6-2-1SetArea-text", u"現在地、<color=#F02B5C>{0}</color>を\n{1}に設定しますか？"};
        static inline const TextByKey SetAreaDoneText{u"6-2-1SetAreaDone-text", u"{0}を\n<color=#F02B5C>{1}</color>に設定しました。"};
        static inline const TextByKey SetAreaFailedText{u"6-2-1SetAreaFailed-text", u"設定に失敗しました。"};
        static inline const TextByKey TutorialText{u"6-2-1Tutorial-text", u"タップでストーリーが進んでいきます。"};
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
