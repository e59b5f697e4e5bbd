#pragma once
// Notifications. There is no push service: what he sends to a phone waits until the phone asks with its device token,
// GET /push/<token>, and gets [{"notification":{"title","body","icon"},"data":{"message_id"}}], each once. Without a message id
// the notification leads home.
#include "sandbox/Server.h"

namespace Sandbox {

// `id` is one of content/texts/push.json; `words` fill its placeholders, such as {{"title", "夏祭り"}}. False when there is no such
// row. A phone without a token, or whose player wants none, gets nothing.
bool Push(Session &session, int32_t boyfriendId, const QString &id, const QHash<QString, QString> &words, const QString &messageId = {});

} // namespace Sandbox
