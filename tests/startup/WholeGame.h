#pragma once
// The whole game in a small window, with a server and content of its own, played by taps on what is on the screen.
#include "sandbox/LocalServer.h"
#include "startup/Game.h"
#include "support/Harness.h"

#include <QTemporaryDir>
#include <memory>

class Phone : public Harness {
public:
    explicit Phone(const QString &data);
    ~Phone() override;
    void TestBody() override {}

    std::unique_ptr<Drov::Game> game;
};

class WholeGame : public testing::Test {
public:
    // Where she stands when everything has come to rest. Nowhere: on nothing that would answer her.
    enum Place { Nowhere, Title, Choice, Home };

    void SetUp() override;
    void TearDown() override;

    static constexpr int CallLimit = 60; // seconds

    void StartServer(quint16 port = 0);
    void TouchIcon();
    // From the icon to the title, over the logos and, the first time, the terms.
    void StartGame();
    void QuitGame() { phone.reset(); }
    void TapTitle();
    // Goes on until she stands somewhere. On the way every message is closed and every question answered with `yes`.
    Place Arrive(bool yes = true, double seconds = 60);
    void ChooseHim(); // and tells him a name and a birthday
    // A player who is at home, or was: the way there is walked once, later tests start from what it left behind.
    void StartAsPlayer();
    void BackToTitle();
    // True when the screen she stands on takes the back key and a tap.
    bool Answers(Place place);

    void Do(const QString &command);
    int Asked(const QString &path) { return int(server.Requests(path).size()); }
    QStringList Calls(); // since the last time, each path once
    QString Sight();     // for messages of a failure
    bool Until(const std::function<bool()> &condition, double seconds = 20);
    void Wait(double seconds);
    void Tap(const char *button);

    QTemporaryDir folder;
    Sandbox::LocalServer server;
    std::unique_ptr<Phone> phone;
    QStringList messages; // that were closed or answered on the way

private:
    bool AnswerDialog(bool yes);
    qsizetype callsTold = 0;
};
