#pragma once
// One page of the pager: a trophy or a secret that she has unwrapped.
#include <QString>

namespace Drov {
struct KeepsakePage {
    int Id = 0;
    QString Title, Content;
    QString Picture;    // the trophy, or the still of the secret
    QString SecretText; // written on the picture, line by line; only on cards
    int RewardId = 0;
    int At = 0; // when it became hers
};
} // namespace Drov
