#include "engine/story/Chapter.h"

#include <QRegularExpression>
#include <QSet>

using namespace Qt::StringLiterals;

namespace {
class Reader {
public:
    explicit Reader(Chapter &c) : chapter(c) {}

    void Read(const QString &text)
    {
        chapter.Names[u"narrator"_s] = QString();
        for (const QString &line : text.split(u'\n')) {
            ++number;
            const QString trimmed = line.trimmed();
            if (!trimmed.isEmpty() && !trimmed.startsWith(u'#')) One(trimmed);
        }
        Check();
    }

private:
    using Kind = Chapter::Kind;

    void Fault(const QString &what) { chapter.Faults << u"line %1: %2"_s.arg(number).arg(what); }
    void Add(Chapter::Line line)
    {
        line.Number = number;
        chapter.Lines.push_back(std::move(line));
    }
    static QString Unquoted(const QString &text)
    {
        return text.size() > 1 && text.startsWith(u'"') && text.endsWith(u'"') ? text.mid(1, text.size() - 2) : QString();
    }

    void One(const QString &line)
    {
        if (line.startsWith(u'*')) {
            const QString label = line.mid(1).trimmed();
            if (label.isEmpty() || chapter.Labels.contains(label)) return Fault(u"a label without a name, or a second time"_s);
            chapter.Labels[label] = int(chapter.Lines.size());
            return;
        }
        const QString word = line.section(u' ', 0, 0), rest = line.section(u' ', 1).trimmed();
        const QStringList parts = rest.split(u' ', Qt::SkipEmptyParts);
        if (word == "title"_L1) return void(chapter.Title = rest);
        if (word == "synopsis"_L1) return void(chapter.Synopsis = rest);
        if (word == "param"_L1) return Param(rest);
        if (word == "name"_L1) return void(chapter.Names[rest.section(u'=', 0, 0).trimmed()] = Unquoted(rest.section(u'=', 1).trimmed()));
        if (word == "choice"_L1) return Choice(rest);
        if (word == "jump"_L1) return Add({.What = Kind::Jump, .Target = rest});
        if (word == "if"_L1) return If(rest);
        if (word == "scene"_L1) return Picture(Kind::Scene, parts);
        if (word == "still"_L1) return Picture(Kind::Still, parts);
        if (word == "enter"_L1) {
            if (parts.size() < 2) return Fault(u"enter needs who and how he looks"_s);
            return Add({.What = Kind::Enter, .Who = parts[0], .Name = parts[1], .Place = parts.value(2, u"center"_s)});
        }
        if (word == "leave"_L1) return Add({.What = Kind::Leave, .Who = rest});
        static const QHash<QString, Kind> named{{u"mood"_s, Kind::Mood},
                                                {u"music"_s, Kind::Music},
                                                {u"ambience"_s, Kind::Ambience},
                                                {u"sound"_s, Kind::Sound},
                                                {u"command"_s, Kind::Command}};
        if (const auto kind = named.constFind(word); kind != named.constEnd())
            return rest.isEmpty() ? Fault(word + u" needs a name"_s) : Add({.What = *kind, .Name = rest});
        if (word == "wait"_L1) {
            bool ok = false;
            const double seconds = rest.toDouble(&ok);
            return ok && seconds >= 0 ? Add({.What = Kind::Wait, .Seconds = seconds}) : Fault(u"wait needs seconds"_s);
        }
        if (line == "end"_L1) return Add({.What = Kind::End});
        Page(line);
    }

    void Param(const QString &rest)
    {
        const QString name = rest.section(u'=', 0, 0).trimmed(), value = rest.section(u'=', 1).trimmed();
        const bool flag = value == "true"_L1 || value == "false"_L1;
        if (name.isEmpty() || (!flag && !value.startsWith(u'"'))) return Fault(u"a parameter needs a name and a default"_s);
        chapter.Parameters[name] = {flag ? QString() : Unquoted(value), flag, value == "true"_L1};
    }

    void Choice(const QString &rest)
    {
        const qsizetype arrow = rest.lastIndexOf(u"->"_s);
        const QString text = arrow < 0 ? QString() : Unquoted(rest.left(arrow).trimmed());
        if (text.isEmpty()) return Fault(u"a choice needs its text and where it leads"_s);
        Add({.What = Kind::Choice, .Text = text, .Target = rest.mid(arrow + 2).trimmed()});
    }

    void If(const QString &rest)
    {
        const QString flag = rest.section(u"->"_s, 0, 0).trimmed(), target = rest.section(u"->"_s, 1).trimmed();
        if (flag.isEmpty() || target.isEmpty()) return Fault(u"if needs a parameter and where it leads"_s);
        Add({.What = Kind::If, .Name = flag, .Target = target});
    }

    void Picture(Kind kind, const QStringList &parts)
    {
        if (parts.isEmpty()) return Fault(u"a picture needs a name"_s);
        Add({.What = kind, .Name = parts[0], .Place = parts.value(1, u"cut"_s)});
    }

    // oru [happy] (cue): text
    void Page(const QString &line)
    {
        static const QRegularExpression form(uR"(^(\w+)(?:\s*\[(\w+)\])?(?:\s*\((\w+)\))?\s*:\s*(.+)$)"_s,
                                             QRegularExpression::UseUnicodePropertiesOption);
        const auto match = form.match(line);
        if (!match.hasMatch()) return Fault(u"not understood: "_s + line.left(30));
        if (!chapter.Names.contains(match.captured(1))) return Fault(u"nobody is called "_s + match.captured(1));
        const QString who = match.captured(1) == "narrator"_L1 ? QString() : match.captured(1);
        Add({.What = Kind::Page, .Who = who, .Name = match.captured(2), .Text = match.captured(4), .Voice = match.captured(3)});
    }

    // Every way leads somewhere, every line can be reached, and what a text asks for is declared.
    void Check()
    {
        const int count = int(chapter.Lines.size());
        static const QRegularExpression place(u"\\{(\\w+)\\}"_s);
        for (const auto &line : chapter.Lines) {
            number = line.Number;
            if (!line.Target.isEmpty() && !chapter.Labels.contains(line.Target)) Fault(u"no label is called "_s + line.Target);
            if (line.What == Kind::If && !chapter.Parameters.value(line.Name).IsFlag) Fault(u"no flag is called "_s + line.Name);
            for (auto i = place.globalMatch(line.Text); i.hasNext();)
                if (const QString name = i.next().captured(1); !chapter.Parameters.contains(name))
                    Fault(u"no parameter is called "_s + name);
        }
        if (!chapter.Faults.isEmpty()) return;
        QSet<int> reached;
        std::vector<int> ways{0};
        while (!ways.empty()) {
            int at = ways.back();
            ways.pop_back();
            for (; at < count && !reached.contains(at); ++at) {
                reached << at;
                const auto &line = chapter.Lines[size_t(at)];
                if (!line.Target.isEmpty()) ways.push_back(chapter.Labels[line.Target]);
                const bool menuEnds = line.What == Kind::Choice && (at + 1 == count || chapter.Lines[size_t(at) + 1].What != Kind::Choice);
                if (line.What == Kind::Jump || line.What == Kind::End || menuEnds) break;
            }
        }
        for (int i = 0; i < count; ++i) {
            number = chapter.Lines[size_t(i)].Number;
            if (!reached.contains(i)) Fault(u"nothing leads here"_s);
        }
    }

    Chapter &chapter;
    int number = 0;
};
} // namespace

Chapter Chapter::Read(const QByteArray &text, const QHash<QString, QString> &cast)
{
    Chapter chapter;
    chapter.Names = cast;
    Reader(chapter).Read(QString::fromUtf8(text));
    return chapter;
}

// Voices lie in a sheet that has their name without the last number; everything else in one sheet of its kind.
QString Chapter::SheetOf(Kind kind, const QString &cue)
{
    switch (kind) {
    case Kind::Page:
        return u"SDVoices/"_s + cue.section(u'_', 0, -2);
    case Kind::Ambience:
    case Kind::Sound:
        return u"SDSoundFX/story_se"_s;
    default:
        return u"SDBGM/BGM"_s;
    }
}

QString Chapter::PictureOf(Kind kind, const QString &name, const QString &who)
{
    if (name.isEmpty() || name == "off"_L1) return {};
    if (kind == Kind::Scene) return name == "black"_L1 || name == "white"_L1 ? QString() : u"ScenarioBackgrounds/"_s + name;
    if (kind == Kind::Still) {
        const auto *group = name.startsWith("cut_"_L1)     ? "MRResources/"
                            : name.startsWith("still_"_L1) ? "2DStillImages/"
                                                           : "2DMainVisualImages/";
        return QLatin1StringView(group) + name;
    }
    return u"ScenarioFigures/stand_%1_%2"_s.arg(who, name);
}

QStringList Chapter::Cast() const
{
    QStringList cast;
    for (const Line &line : Lines)
        if (line.What == Kind::Enter && !cast.contains(line.Who)) cast << line.Who;
    return cast;
}

static QStringList PicturesUpTo(const Chapter &chapter, size_t end)
{
    using Kind = Chapter::Kind;
    const QStringList cast = chapter.Cast();
    QStringList pictures;
    for (size_t i = 0; i < end; ++i) {
        const auto &line = chapter.Lines[i];
        const bool pose = line.What == Kind::Enter || (line.What == Kind::Page && cast.contains(line.Who));
        if (!pose && line.What != Kind::Scene && line.What != Kind::Still) continue;
        const QString picture = Chapter::PictureOf(line.What, line.Name, line.Who);
        if (!picture.isEmpty() && !pictures.contains(picture)) pictures << picture;
    }
    return pictures;
}

QStringList Chapter::Pictures() const { return PicturesUpTo(*this, Lines.size()); }

qsizetype Chapter::OpeningPictures() const
{
    const auto page = std::ranges::find(Lines, Kind::Page, &Line::What);
    return PicturesUpTo(*this, size_t(page - Lines.begin()) + (page != Lines.end())).size();
}

std::vector<Chapter::Cue> Chapter::Cues() const
{
    std::vector<Cue> cues;
    for (const Line &line : Lines) {
        const QString name = line.What == Kind::Page                                ? line.Voice
                             : line.What >= Kind::Music && line.What <= Kind::Sound ? line.Name
                                                                                    : QString();
        if (name.isEmpty() || name == "off"_L1) continue;
        const Cue cue{name, SheetOf(line.What, name)};
        if (std::ranges::find(cues, cue) == cues.end()) cues.push_back(cue);
    }
    return cues;
}

QString Chapter::Filled(QString text, const QHash<QString, Parameter> &parameters)
{
    static const QRegularExpression place(u"\\{(\\w+)\\}"_s);
    QString filled;
    qsizetype from = 0;
    for (auto i = place.globalMatch(text); i.hasNext();) { // a value that looks like a place is none
        const auto match = i.next();
        filled += text.mid(from, match.capturedStart() - from) + parameters.value(match.captured(1)).Text;
        from = match.capturedEnd();
    }
    return filled + text.mid(from);
}
