#pragma once
// What she may write next to each of his lines, and his answers to it: content/texts/replies/banter.
#include "sandbox/chat/Ears.h"

#include <QHash>

namespace Sandbox {

class Banter {
public:
    struct Answer {
        QStringList hers; // what he is prepared for, in several wordings
        QStringList his;  // part by part
        QString subject;  // a group of replies, if the answer holds whenever she speaks of it
    };
    // Without a text he is prepared for nothing. `places`: where each wording of what holds anywhere stands (Ears::PlaceOf).
    // `judged`: how good his words were wherever somebody judged them.
    explicit Banter(const QByteArray &text = {}, const QByteArray &places = {}, const QByteArray &judged = {});

    // What may follow these words of his; nothing when he said something else.
    std::vector<Answer> To(const QStringList &his) const;
    // How well he is prepared for what may follow them: 1 = as well as can be, 0 = for nothing.
    float Leads(const QStringList &his) const;
    // How good they mostly are, whatever she wrote: 0 = beside the point, 2 = on it.
    float Proven(const QStringList &his) const;
    // What may follow while they speak of a group of replies.
    std::vector<Answer> About(const QString &group) const;
    // Of the answers that hold whatever was said before, those to what is nearest to her words, the nearest first.
    std::vector<int> Nearest(const std::vector<float> &place) const;
    const Answer &Anywhere(int number) const { return anywhere[number]; }
    // By the mark of his words; -1 when it is none of them.
    int AnywhereOf(int32_t mark) const { return marks.value(mark, -1); }

private:
    static QByteArray KeyOf(const QStringList &his);
    std::vector<Answer> Below(const QByteArray &heading) const;

    QByteArray text;
    struct Part {
        qsizetype begin = 0, end = 0; // in the text
        int answers = 0;
    };
    QHash<QByteArray, Part> parts; // by his words
    std::vector<Answer> anywhere;
    QHash<QByteArray, float> proven;
    QByteArray places;
    std::vector<int> numbers; // of the answer for each place
    QHash<int32_t, int> marks;
};

} // namespace Sandbox
