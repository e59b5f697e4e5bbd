/*
 * Packs the place of a running story into bytes and takes it back. QDataStream keeps no field
 * names, so both methods must name the same fields in the same order, and a change to them needs a
 * new PlaceVersion.
 */
#include "engine/story/ScenarioEngine.h"

// Her place: the line that plays, and what stands, was said and sounds there.

static constexpr qint32 PlaceVersion = 1;

QByteArray ScenarioEngine::WriteSaveData() const
{
    if (!running || !begun) return {};
    QVariantList said = log;
    if (chapter.Lines[at].What == Chapter::Kind::Page && !said.isEmpty()) said.removeLast(); // it is said again
    QByteArray place;
    QDataStream to(&place, QIODevice::WriteOnly);
    to << PlaceVersion << chapter.Title << qint32(chapter.Lines.size()) << qint32(at) << scene << still << mood << figures << who << name
       << text << said;
    if (Sound) Sound->WriteSaveData(to);
    return place;
}

bool ScenarioEngine::ReadSaveData(const QByteArray &place)
{
    QDataStream from(place);
    qint32 version = 0, lines = 0, line = 0;
    QString title;
    from >> version >> title >> lines >> line;
    // No member is touched before this check: a chapter with another title or number of lines is
    // refused.
    if (from.status() != QDataStream::Ok || version != PlaceVersion || title != chapter.Title || lines != qint32(chapter.Lines.size()) ||
        line < 0 || line >= lines)
        return false;
    from >> scene >> still >> mood >> figures >> who >> name >> text >> log;
    if (from.status() != QDataStream::Ok) {
        // Some fields may already be overwritten; `at` is not, so the story starts at its first
        // line.
        ClearStage();
        log.clear();
        return false;
    }
    at = size_t(line);
    if (Sound) Sound->ReadSaveDataBuffer(from);
    emit stageChanged();
    emit pageChanged();
    return true;
}
