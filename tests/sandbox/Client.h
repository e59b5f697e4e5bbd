#pragma once
// A player's phone as the server sees it: raw JSON over HTTP, written by hand.
#include "sandbox/LocalServer.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QTemporaryDir>
#include <curl/curl.h>
#include <gtest/gtest.h>

struct Answer {
    long status = 0; // 0 = none came
    QByteArray body;
    QByteArray headers;
    QJsonValue Json() const { return QJsonDocument::fromJson(body).object(); }
    QJsonValue Data() const { return Json()["data"]; }
    QString Code() const { return Json()["error"][0]["code"].toString(); }
};

class Phone : public testing::Test {
public:
    Phone()
    {
        Restart();
        server.Command("clock 2026-12-10T12:00+09:00"); // an ordinary noon, whatever day it is outside
    }

    void Restart()
    {
        server.Stop();
        ASSERT_TRUE(server.Start({folder.path(), {}, 0}));
        server.Command("seed 7"); // he leaves much to chance, the tests nothing
    }

    Answer Send(const char *method, const QString &address, const QByteArray &body = {}, const QList<QByteArray> &headers = {})
    {
        Answer answer;
        CURL *curl = curl_easy_init();
        const QByteArray url = (address.startsWith("http") ? address : server.Url() + address).toUtf8();
        curl_slist *list = nullptr;
        for (const QByteArray &header : headers) list = curl_slist_append(list, header.constData());
        const auto keep = +[](char *bytes, size_t size, size_t count, void *to) {
            static_cast<QByteArray *>(to)->append(bytes, qsizetype(size * count));
            return size * count;
        };
        curl_easy_setopt(curl, CURLOPT_URL, url.constData());
        curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, method);
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, list);
        if (!body.isNull()) {
            curl_easy_setopt(curl, CURLOPT_POSTFIELDS, body.constData());
            curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, long(body.size()));
        }
        curl_easy_setopt(curl, CURLOPT_NOBODY, long(qstrcmp(method, "HEAD") == 0));
        curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, 60000L);
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, keep);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer.body);
        curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, keep);
        curl_easy_setopt(curl, CURLOPT_HEADERDATA, &answer.headers);
        if (curl_easy_perform(curl) == CURLE_OK) curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answer.status);
        curl_slist_free_all(list);
        curl_easy_cleanup(curl);
        return answer;
    }

    // `fields` without braces: Call("/login", R"("user_code":"x")")
    Answer Call(const QString &path, const QByteArray &fields = {})
    {
        const QByteArray common = R"("common":{"os":2,"app_version":"1.0.0","resource_version":"1.0.0","master_version":)" + tables + '}';
        return Send("POST", path, '{' + common + (fields.isEmpty() ? "" : ",") + fields + '}',
                    {"Authorization: Bearer " + token.toLatin1()});
    }

    void Create()
    {
        code = Call("/user/create", R"("device":"test")").Data()["user_code"].toString();
        Login();
    }
    void Login() { token = Call("/login", R"("user_code":")" + code.toLatin1() + '"').Data()["token"].toString(); }
    void Meet(const QByteArray &who = "oru")
    {
        const Answer answer = Call("/user/setup", R"("first_name":"花","last_name":"山田","birthday":"03-07","cap_name":")" + who + '"');
        room = answer.Data()["room_id"].toString();
        ASSERT_FALSE(room.isEmpty()) << answer.body.constData();
    }
    void Do(const QString &command)
    {
        QString answer;
        ASSERT_TRUE(server.Command(command, &answer)) << qPrintable(command + ": " + answer);
    }

    QTemporaryDir folder;
    Sandbox::LocalServer server;
    QString code, token, room;
    QByteArray tables = "null"; // the version that it names
};
