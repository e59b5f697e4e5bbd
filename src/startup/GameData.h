#pragma once
// What the game remembers of her on this device. It must be open before anything else begins: without it she would be
// taken for a new player.
#include "common/TextByKey.h"
#include "engine/storage/ProtectedStore.h"

namespace Drov::GameData {
struct TextHolder {
    static inline const TextByKey StillOpenText{u"Common-DataClosedStillOpen-text",
                                                u"ヴェルミナは、もう開いているみたい。\n\nほかのウィンドウを閉じてから、\nもう一度ためして"
                                                u"ください。\n\n見つからないときは、\n端末を再起動すると開けます。"};
    static inline const TextByKey NoSpaceText{u"Common-DataClosedNoSpace-text",
                                              u"端末の空き容量が足りなくて、\nきみのデータを開けませんでした。\n\nあと約{0}"
                                              u"MB空けてから、\nもう一度ためしてください。\nデータは消えていません。"};
    static inline const TextByKey SpoiltText{u"Common-DataClosedSpoilt-text",
                                             u"ふたりの思い出のファイルが、\nこわれてしまいました。\n\n「新しくはじめる」を押すと、\nいまの"
                                             u"データは消さずに残したまま、\nはじめから遊べます。"};
    static inline const TextByKey MissingText{
        u"Common-DataClosedMissing-text",
        u"ふたりの思い出のファイルが、\n見つかりません。\n\n「server」フォルダがどこかに残っていたら、\nもとの場所に戻して、開きなおしてく"
        u"ださい。\n\n「新しくはじめる」を押すと、\nいまのデータは消さずに残したまま、\nはじめから遊べます。"};
    static inline const TextByKey KeyLostText{
        u"Common-DataClosedKeyLost-text",
        u"きみのデータの鍵が、\n見つからなくなってしまいました。\n\n「新しくはじめる」を押すと、\nいまのデータは消さずに残したまま、\nはじ"
        u"めから遊べます。\n前のアカウントは、お問い合わせで\n探せることがあります。"};
    static inline const TextByKey ClosedText{
        u"Common-DataClosedLocked-text",
        u"きみのデータを開けませんでした。\nデータは消えていません。\n\n端末のロックを解除するか、再起動してから、\nもう一度ためしてくださ"
        u"い。\n\nそれでも開けないときは、\nアプリを消さずに、お問い合わせください。"};
    static inline const TextByKey SorryText{u"Common-DataClosedSorry-text", u"ごめんね"};
    static inline const TextByKey AnewText{u"Common-DataClosedAnew-text", u"新しくはじめる"};
};

// Only their owner may enter them: her messages and pictures are nobody else's business.
void MakeFolders(const QString &folder);
bool Open(const QString &folder, ProtectedStore::Place key = ProtectedStore::Place::System);
// What she reads when it cannot be opened, and what she can do. `serverIsSpoilt`: it is the memory of the game's own server.
QString WhyClosed(bool serverIsSpoilt = false);
QString StillOpen(); // in another game, which does not answer
bool IsKeyLost();    // nothing here can be read any more
bool IsServerLost(); // she has an account, but the memory of the game's own server is gone
// Keeps what is there under another name, so that she can begin anew.
bool PutAside(const QString &folder, bool withServer = false);
} // namespace Drov::GameData
