#pragma once
// One story as data: what is shown, said and heard, line by line, with labels to jump to and parameters that the game fills
// in. The format is described beside the stories.
#include <QHash>
#include <QString>
#include <QStringList>
#include <QVector>
#include <vector>

struct Chapter {
    enum class Kind { Page, Choice, Jump, If, Scene, Mood, Still, Enter, Leave, Music, Ambience, Sound, Wait, Command, End };
    struct Line {
        Kind What;
        int Number = 0; // in the file
        QString Who;    // speaker, or who enters and leaves; empty: her thoughts
        QString Name;   // pose, picture, mood, cue, parameter or command; "off" ends what it names
        QString Place;  // left, center or right; for pictures the transition
        QString Text;
        QString Voice;  // cue
        QString Target; // label
        double Seconds = 0;
    };
    struct Parameter {
        QString Text;
        bool IsFlag = false, Flag = false;
    };
    struct Cue {
        QString Name, Sheet; // "<group>/<sheet>"
        friend bool operator==(const Cue &, const Cue &) = default;
    };

    QString Title, Synopsis;
    std::vector<Line> Lines;
    QHash<QString, int> Labels; // the index of the line that follows
    QHash<QString, Parameter> Parameters;
    QHash<QString, QString> Names; // of speakers, as their plates say it
    QStringList Faults;            // "line 12: …"; a chapter with any does not play

    // `cast`: who may speak in it, by the names of their plates. It can rename them.
    static Chapter Read(const QByteArray &text, const QHash<QString, QString> &cast);

    // What has to be there before it plays, in the order in which it is needed.
    QStringList Pictures() const;      // "<group>/<name>"
    qsizetype OpeningPictures() const; // how many of them the first page shows
    std::vector<Cue> Cues() const;
    QStringList Cast() const; // who stands on the stage
    static QString SheetOf(Kind kind, const QString &cue);
    // Empty for a plain colour and for "off".
    static QString PictureOf(Kind kind, const QString &name, const QString &who = {});
    static QString Filled(QString text, const QHash<QString, Parameter> &parameters); // values go in letter for letter
};
