#pragma once
// The sample content as the server sends it, for tests that need real tables.
#include "masterdata/MasterDataDeserializer.h"
#include <QCoreApplication>
#include <QDir>

// The text of a "/master/list" reply, made of the files in content/master.
inline QByteArray SampleMasterReply()
{
    QDir folder(QCoreApplication::applicationDirPath()); // somewhere below the project
    while (!folder.exists("content/master") && folder.cdUp()) {
    }
    folder.cd("content/master");
    QByteArray tables;
    for (const QString &name : folder.entryList({"mst_*.json"})) {
        QFile file(folder.filePath(name));
        if (!file.open(QFile::ReadOnly)) qFatal("no sample table %s", qPrintable(name));
        tables += (tables.isEmpty() ? "\"" : ",\"") + QFileInfo(name).baseName().toUtf8() + "\":" + file.readAll();
    }
    return R"({"common":{"server":1},"data":{"version":"sample","master":{)" + tables + "}}}";
}

inline void PublishSampleMaster()
{
    if (!Drov::MasterDataDeserializer::DeserializeAll(SampleMasterReply())) qFatal("the sample tables do not decode");
}
