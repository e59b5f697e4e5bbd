// What sounds, written down. Each part is a block with its length, so that a reader goes on behind one that it does not know.
#include "story/player/AurxLeSoundManagerSystem.h"

namespace Mirel {
static constexpr qint32 SystemVersion = 0, GroupVersion = 1, PlayerVersion = 0;
static constexpr float FadeInAgain = .1f;

// The block goes out as a QByteArray, which puts its length in front. Byte order and float size
// are set on the inner stream, as the outer one's settings don't pass on; ReadBlock must set the
// same.
template<class Write> static void WriteBlock(QDataStream &to, Write write)
{
    QByteArray block;
    QDataStream inside(&block, QIODevice::WriteOnly);
    inside.setByteOrder(QDataStream::LittleEndian);
    inside.setFloatingPointPrecision(QDataStream::SinglePrecision);
    write(inside);
    to << block;
}

// Takes the whole block off the outer stream before read sees it, so a reader may return early or
// run short without moving the start of the next block.
template<class Read> static void ReadBlock(QDataStream &from, Read read)
{
    QByteArray block;
    from >> block;
    QDataStream inside(block);
    inside.setByteOrder(QDataStream::LittleEndian);
    inside.setFloatingPointPrecision(QDataStream::SinglePrecision);
    read(inside);
}

// Gives 0 on a failed read, so that a count from a broken stream starts no loop.
static qint32 Number(QDataStream &from)
{
    qint32 number = 0;
    from >> number;
    return from.status() == QDataStream::Ok ? number : 0;
}

void AurxPlayer::Write(QDataStream &to) const
{
    // The count covers unsaved sounds too: each has a flag, and a block follows just the flags
    // that are true. Two sounds, the second fading out, make 0, 2, true, block, false and then the
    // name of Audio.
    to << PlayerVersion << qint32(AudioList.size());
    for (const Sound &sound : AudioList) {
        to << sound->EnableSave();
        if (!sound->EnableSave()) continue;
        WriteBlock(to, [&](QDataStream &block) {
            const SoundRequest &data = sound->Data;
            block << data.CueSheet << data.CueName << qint32(data.Mode) << data.Loop << data.Volume << data.Tag;
        });
    }
    to << (Audio ? Audio->Data.CueName : QString());
}

void AurxPlayer::Read(QDataStream &from)
{
    if (Number(from) > PlayerVersion) return;
    for (qint32 count = Number(from); count > 0 && from.status() == QDataStream::Ok; --count) {
        bool saved = false;
        from >> saved;
        if (!saved) continue;
        ReadBlock(from, [this](QDataStream &block) {
            SoundRequest data;
            qint32 mode = 0;
            block >> data.CueSheet >> data.CueName >> mode >> data.Loop >> data.Volume >> data.Tag;
            data.Mode = SoundRequest::PlayMode(mode);
            data.Volume = Group.VolumeNow(data.Volume);
            // Goes through the normal Play, so the saved mode decides again what it replaces. With
            // a fadeOut of 0 the new sound starts without delay.
            if (block.status() == QDataStream::Ok) Play(data, FadeInAgain, 0);
        });
    }
    QString name;
    from >> name;
    // Sounds of mode Add don't set Audio, so it is found again by its cue name. Without a name it
    // stays as the replay left it.
    if (name.isEmpty()) return;
    const auto current = std::ranges::find_if(AudioList, [&](const Sound &sound) { return sound->Data.CueName == name; });
    Audio = current == AudioList.end() ? nullptr : *current;
}

void AurxGroup::Write(QDataStream &to) const
{
    to << GroupVersion << groupVolume << qint32(playerList.size());
    for (const auto &[label, player] : playerList) {
        to << label;
        WriteBlock(to, [&](QDataStream &block) { player->Write(block); });
    }
}

void AurxGroup::Read(QDataStream &from)
{
    const qint32 version = Number(from);
    if (version > GroupVersion) return;
    // Version 0 has no volume and goes straight to the count. What is read is the target, so the
    // volume glides there.
    if (version > 0) from >> groupVolume;
    for (qint32 count = Number(from); count > 0 && from.status() == QDataStream::Ok; --count) {
        QString label;
        from >> label;
        ReadBlock(from, [&](QDataStream &block) { GetPlayerOrCreateIfMissing(label).Read(block); });
    }
}

void AurxLeSoundManagerSystem::WriteSaveData(QDataStream &to) const
{
    WriteBlock(to, [this](QDataStream &all) {
        // All names come first, then the blocks in the same order: Voice and Bgm make 0, 2, Voice,
        // Bgm, block, block. The reader matches them by this order alone.
        all << SystemVersion << qint32(groupTbl.size());
        for (const auto &group : groupTbl) all << group->GroupName;
        for (const auto &group : groupTbl) WriteBlock(all, [&](QDataStream &block) { group->Write(block); });
    });
}

void AurxLeSoundManagerSystem::ReadSaveDataBuffer(QDataStream &from)
{
    ReadBlock(from, [this](QDataStream &all) {
        if (Number(all) > SystemVersion) return;
        QStringList names;
        for (qint32 count = Number(all); count > 0 && all.status() == QDataStream::Ok; --count) {
            QString name;
            all >> name;
            names << name;
        }
        for (const QString &name : names) ReadBlock(all, [&](QDataStream &block) { GetGroupOrCreateIfMissing(name).Read(block); });
    });
}
} // namespace Mirel
