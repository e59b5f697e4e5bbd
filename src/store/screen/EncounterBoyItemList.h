#pragma once
// The shelf where she can meet the other one: a card for each, with his voice, his film and his price.
#include "shell/movie/PlayMoviePanel.h"

namespace Drov {
class EncounterBoyItemList : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant boys READ Boys NOTIFY changed) // id, name, title, english, cv, phase, text, price; note: why he can't be bought
    Q_PROPERTY(Drov::PlayMoviePanel *playMoviePanel MEMBER playMoviePanel)
public:
    using GameItem::GameItem;

    Q_INVOKABLE void Init() { emit changed(); }
    Q_INVOKABLE void PlayIntroVoice(int boyfriendId);
    Q_INVOKABLE void onClickMovieBtn(int boyfriendId);
    Q_INVOKABLE void onClickBuyButton(int boyfriendId);

    static QVariant Boys();

signals:
    void changed();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void stopVoice();
    void onEndMovie();
    static Task Unlock(int boyfriendId);
    static void BuyAfterAction();

    PlayMoviePanel *playMoviePanel = nullptr;
    QHash<int, int> currentCueNumber; // by boyfriend
    QStringList playingAudioList;     // "sheet:cue"
};
} // namespace Drov
