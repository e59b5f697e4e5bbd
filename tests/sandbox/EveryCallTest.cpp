#include "sandbox/Client.h"
#include "support/Calls.h"

// With nothing but defaults in it a call may be refused, but it is known, fails nowhere inside, and what it answers reads.
TEST_F(Phone, EveryCallIsAnswered)
{
    Create();
    Meet();
    for (const Api::Call &call : Api::AllCalls()) {
        const QString path = QString::fromLatin1(call.path);
        QString error;
        const Answer answer = Send("POST", path, call.request.Complete("{}", &error), {"Authorization: Bearer " + token.toLatin1()});
        if (answer.status == 200)
            EXPECT_FALSE(call.response.Text(answer.body, &error).isEmpty()) << qPrintable(path + error);
        else
            EXPECT_EQ(answer.status, 400) << qPrintable(path) << answer.body.constData();
        if (path == "/user/delete") { // the rest needs somebody
            Create();
            Meet();
        }
    }
}
