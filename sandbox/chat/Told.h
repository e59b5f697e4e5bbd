#pragma once
// Her own words, as he takes them up.
#include <QStringList>

namespace Sandbox {

// Parted also by laughter, emoji and spaces; some can be empty.
QStringList SentencesOf(const QString &text);
// What she told him last, as a clause that んだ, の or のか can follow: "マフラー編んでるけど、幅が台形なの笑" -> "幅が台形な". Empty when
// she told him nothing that he could repeat in at least so many letters. content/texts/replies/told.py cuts in the same way.
QString Told(const QString &text, qsizetype least);
// Her last question without his name and what leads to it, or nothing.
QString Question(const QString &text);
// Her last question as his yes, for よ to follow: "免許って持ってるんだっけ？" -> "持ってる". Empty when a yes would not answer it.
QString Affirmed(const QString &text);

} // namespace Sandbox
