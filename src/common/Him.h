#pragma once
// What depends on which of the two he is, in one table. Nobody has an entry too: no name, no voice, and the first look.
#include "common/Enums.h"

#include <QString>
#include <QStringList>
#include <QVector>

namespace Drov {
struct Him {
    int Id = -1;
    QString Cap;          // "oru": on the wire, in names of looks and of files
    QString Number;       // "01": in names of pictures and sounds
    QStringList Pictures; // his first ones in the album; the home shows the first
    Enums::TutorialStep YamiPrologue = Enums::TutorialStep::None, YamiMode = Enums::TutorialStep::None; // their tips
    QVector<Enums::TutorialStep> FirstSteps{Enums::TutorialStep::Step1, Enums::TutorialStep::Step2, Enums::TutorialStep::Step3};
    bool HasChinchilla = false; // otherwise his pet is the cat
    int LastNameUm = 1;         // the question of her profile; the next one asks for her first name
    QString NameKey, NickNameKey, FullNameKey, YamiLinesKey;

    static const Him &Of(int boyfriendId);
    static const Him &Selected();
    static const QList<Him> &Both();

    explicit operator bool() const { return Id > 0; }
    QString Name() const;     // as lists and dialogs call him
    QString NickName() const; // on her home
    QString FullName() const; // in the messenger
    QString Look(bool yami = false) const { return (Cap.isEmpty() ? QStringLiteral("oru") : Cap) + QLatin1StringView(yami ? "Yami" : ""); }
    QString Icon(bool yami = false) const; // "<group>/<name>"; empty for nobody
    QString VoiceSheet() const;            // of the chat; empty for nobody
    QString TitleVoiceSheet() const;       // packaged with the app
};
} // namespace Drov
