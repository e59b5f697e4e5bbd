#pragma once
// The tables that the server plays by and gives to the game, as the content build wrote them.
#include "masterdata/MasterData.h"
#include "records/endpoints/Session.h"

#include <QDateTime>
#include <memory>

namespace Sandbox {

struct Tables {
    Drov::MasterDocument MasterReply{{{QStringLiteral("none"), Drov::MasterData()}}};
    Api::MasterStoryResponse StoryReply{{{Api::MasterStoryResponseDataMaster()}}, {}};
    QByteArray MasterBytes, StoryBytes; // both are whole replies but for their common block

    const Drov::MasterData &Master() const { return *MasterReply.data->master; }
    const Api::MasterStoryResponseDataMaster &Stories() const { return *StoryReply.data->master; }
    QString Version() const { return MasterReply.data->version; }
};

// Reads the files anew when they have changed, so that edited tables are there at the next start of the game.
class TableFiles {
public:
    explicit TableFiles(const QString &folder) : folder(folder) {}
    std::shared_ptr<const Tables> Get();

private:
    QString folder;
    QDateTime changed;
    std::shared_ptr<const Tables> tables;
};

} // namespace Sandbox
