#pragma once
// Fetches a list of files side by side, checks size and hash aside from the main thread, and puts each in its place
// only when it is whole. What is half there is continued the next time.
#include "engine/net/Http.h"

#include <QSet>
#ifndef Q_MOC_RUN
#include <vector>

struct FetchFile {
    QString Url;
    QString Path;
    qint64 Size = 0;
    QString Hash;
};

class Fetcher {
public:
    explicit Fetcher(QString incomingFolder);
    ~Fetcher(); // gives up what still runs

    void Add(FetchFile file) { waiting.push_back(std::move(file)); }
    // Called once a frame; false once everything has arrived or one file has failed.
    bool Step();
    qint64 Received();
    const QString &Error() const { return error; }

private:
    struct Check;
    struct Claim;
    struct Running {
        FetchFile file;
        std::shared_ptr<Claim> claim;   // none while another fetcher has this file on its way
        std::shared_ptr<HttpCall> call; // comes with the claim
        std::shared_ptr<Check> check;
        bool again = false;
    };
    void Begin(Running &one);
    bool Advance(Running &one); // false when it is finished

    QString folder, error;
    std::vector<FetchFile> waiting;
    std::vector<Running> running;
    size_t next = 0;
    qint64 arrived = 0, received = 0;
};
#endif
