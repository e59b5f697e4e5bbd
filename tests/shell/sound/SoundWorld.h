/*
 * Builds a small set of cue sheets on disk and gives the sound tests the means to load, hear and
 * measure them. The constructor writes Files into a temporary folder and lists them twice, in the
 * asset manager's dictionary and in a catalog with size and SHA-256; then it has the content
 * include that folder. From there on tests load through Job and Load, while two listeners note
 * starts and stops. Sounding looks at the state of the workers, Loudness at what the mixer puts
 * out.
 */
#pragma once
// A sound manager with cue sheets of its own.
#include "engine/core/FrameLoop.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "shell/sound/SoundManager.h"
#include "support/Harness.h"
#include "tests/engine/sound/Samples.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QTemporaryDir>

// The order of the members matters: assets is built on content, so content has to come before it,
// and folder stands first so that it is removed last.
struct SoundWorld : Harness {
    using SoundType = Drov::Enums::SoundType;
    // Asset groups and their files.
    static inline const QMap<QString, QMap<QString, QByteArray>> Files = [] {
        using namespace Samples;
        // The same tone goes into nearly all cues, so that their loudness can be compared across
        // sheets.
        const QByteArray tone = Tone(2), brief = Tone(0.1);
        std::map<QByteArray, QByteArray> many;
        // Cues 0 to 30, one more than can sound at the same time.
        for (int i = 0; i < 31; ++i) many[QByteArray::number(i)] = tone;
        return QMap<QString, QMap<QString, QByteArray>>{
            {"SDVoices",
             {{"sys_01.csq.bytes", Sheet({{"a", tone}, {"b", tone}, {"brief", brief}})},
              {"sys_02.csq.bytes", Sheet({{"a", tone}})},
              {"rubbish.csq.bytes", "rubbish"}}},
            {"SDBGM", {{"BGM.csq.bytes", Sheet({{"oru", tone}, {"ibe", tone}, {"store", tone}})}}},
            {"SDSoundFX", {{"many.csq.bytes", Sheet(many)}}}};
    }();

    QTemporaryDir folder;
    Content content;
    AtlasManagement::AASManager assets{content};
    Drov::SoundManager sounds;
    QStringList started, stopped;

    SoundWorld()
    {
        QJsonObject groups;
        // The dictionary is optional and has to exist before the loop writes through it.
        assets.AssetDbDict.emplace();
        for (auto group = Files.begin(); group != Files.end(); ++group) {
            QJsonArray rows;
            for (auto file = group->begin(); file != group->end(); ++file) {
                // One address serves as the path in the folder and as the entry in both lists, for
                // example Assets/SDBGM/BGM.csq.bytes.
                const QString address = "Assets/" + group.key() + "/" + file.key();
                QDir(folder.path()).mkpath("Assets/" + group.key());
                QFile out(folder.filePath(address));
                EXPECT_TRUE(out.open(QIODevice::WriteOnly));
                out.write(*file);
                // Size and hash are taken from the very bytes that were written, so the catalog
                // agrees with the disk.
                rows << QJsonArray{address, file->size(), QString(QCryptographicHash::hash(*file, QCryptographicHash::Sha256).toHex())};
                (*assets.AssetDbDict)[group.key()] << AtlasManagement::AASManager::AssetDB{file.key(), address, {}};
            }
            groups[group.key()] = rows;
        }
        QFile catalog(folder.filePath("catalog.json"));
        EXPECT_TRUE(catalog.open(QIODevice::WriteOnly));
        catalog.write(QJsonDocument(QJsonObject{{"files", groups}}).toJson());
        // Closed before the folder is included, or part of the text could still be in the write
        // buffer.
        catalog.close();
        content.Include(folder.path());
        sounds.OnStartPlaying.Add(&sounds, [this](QString sheet, QString cue, SoundType) { started << sheet + ":" + cue; });
        sounds.OnStopPlaying.Add(&sounds, [this](QString sheet, QString cue, SoundType) { stopped << sheet + ":" + cue; });
    }

    // The test's sheets are not enciphered.
    static Drov::PreloadJob Job(const QString &sheet, SoundType type) { return {sheet, type, false}; }
    // Preloads one sheet, for a screen or with null for none, and steps until the callback. True
    // says that the callback came in time, not that the sheet is there: failed loads call back,
    // too.
    bool Load(const QString &sheet, SoundType type, Live *screen = nullptr)
    {
        bool done = false;
        sounds.PreloadCueSheetsForScreen({Job(sheet, type)}, screen, [&] { done = true; });
        return StepUntil([&] { return done; }, 5);
    }
    // What can be heard now, as "sheet:cue".
    QStringList Sounding() const
    {
        QStringList cues;
        for (auto &worker : sounds.Workers())
            if (worker->Source().Busy() && !worker->Source().Paused())
                cues << Drov::PlainCueSheetName(worker->CueSheet) + ":" + worker->CueName;
        // Sorted, so that a comparison does not depend on which worker took which cue.
        cues.sort();
        return cues;
    }
    // Steps the time forward while it listens, and keeps the loudest block it was handed.
    double Loudness(double seconds = 0.1)
    {
        double loudest = 0;
        Mixer::Get().Listener = [&](const float *out, int frames) { loudest = std::max(loudest, Samples::Power(out, frames)); };
        Step(seconds);
        // The listener refers to a local variable, so it has to be gone before the return.
        Mixer::Get().Listener = {};
        return loudest;
    }
};
