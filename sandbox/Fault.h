#pragma once
// Things that go wrong on demand, path by path.
#include <QHash>
#include <QString>
#include <QStringList>
#include <functional>

namespace Sandbox {

struct Fault {
    QStringList codes; // the call is refused with these, without being looked at
    QString message;
    int status = 0;      // instead of the real one; the call is not looked at either
    bool html = false;   // a proxy's page instead of JSON
    double delay = 0;    // seconds before the answer
    bool drop = false;   // the call is done, but its answer never arrives
    bool lose = false;   // the connection ends before the call was done
    bool broken = false; // the answer is cut in the middle
    bool empty = false;  // the answer has no data
    bool stall = false;  // the answer stops in the middle and the connection stays
    bool no = false;     // the call is answered, but "is_..._success" or a "status" of 0 says that nothing was done, and nothing is
    int times = -1;      // how often; -1 = until it is switched off

    bool Refuses() const { return !codes.isEmpty() || status || html; }
};

class Faults {
public:
    // "code=10012,10100 message=text status=502 html delay=11 drop lose broken empty stall no once times=3 off"
    bool Set(const QString &path, const QStringList &words, QString &error);
    void Clear() { faults.clear(); }
    // What goes wrong with this call; counts it.
    Fault Take(const QString &path);

private:
    QHash<QString, Fault> faults;
};

} // namespace Sandbox
