#pragma once
// A player who has met Oru.
#include "sandbox/Client.h"

class Features : public Phone {
public:
    Features()
    {
        Create();
        Meet();
    }
    QJsonValue Story(int id)
    {
        for (const QJsonValue &story : Call("/story/list").Data()["main_stories"].toArray())
            if (story["mst_main_story_id"] == id) return story;
        return QJsonValue::Undefined;
    }
    Answer Read(int id) { return Call("/story/main/read", "\"mst_main_story_id\":" + QByteArray::number(id)); }
    int Owned(int item)
    {
        for (const QJsonValue &owned : Call("/user/info").Data()["items"].toArray())
            if (owned["mst_item_id"] == item) return owned["number"].toInt();
        return 0;
    }
    void Switch(int boyfriend) { Call("/user/changeactive", QString("\"mst_boyfriend_id\":\"%1\"").arg(boyfriend).toLatin1()); }
    // The row of an array whose `key` is `value`.
    static QJsonValue Row(const QJsonValue &rows, const QString &key, const QJsonValue &value)
    {
        for (const QJsonValue &row : rows.toArray())
            if (row[key] == value) return row;
        return QJsonValue::Undefined;
    }
};
