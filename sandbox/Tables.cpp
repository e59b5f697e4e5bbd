#include "sandbox/Tables.h"
#include "records/Codec.h"

#include <QFile>
#include <QFileInfo>

namespace Sandbox {

template<class Reply> static bool Read(const QString &path, Reply &reply, QByteArray &bytes)
{
    QFile file(path);
    Reply read;
    QString error = QStringLiteral("missing");
    if (file.open(QFile::ReadOnly)) bytes = file.readAll();
    if (bytes.isEmpty() || !FromJson(bytes, read, &error) || !read.data || !read.data->master) {
        qWarning("%s: %s", qPrintable(path), qPrintable(error));
        return false;
    }
    reply = std::move(read);
    return true;
}

std::shared_ptr<const Tables> TableFiles::Get()
{
    const QString master = folder + QStringLiteral("/master.json"), stories = folder + QStringLiteral("/master_story.json");
    const QDateTime now = std::max(QFileInfo(master).lastModified(), QFileInfo(stories).lastModified());
    if (tables && now == changed) return tables;
    changed = now;
    auto fresh = std::make_shared<Tables>();
    const bool whole = Read(master, fresh->MasterReply, fresh->MasterBytes) && Read(stories, fresh->StoryReply, fresh->StoryBytes);
    if (!whole && tables) return tables; // better the old ones than half of the new ones
    fresh->MasterReply.data->master->Publish();
    return tables = fresh;
}

} // namespace Sandbox
