#pragma once

#include "records/Record.h"

// The body of a call that the server refused.
struct ErrorFromServerClass {
    struct ErrorFromServer {
        QString code;
        QString error_message;
        RECORD_FIELDS(code, error_message)
    };

    Array<ErrorFromServer> error;
    RECORD_FIELDS(error)
};
