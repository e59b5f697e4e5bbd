// The rows of the yami shelf and of the receipt.
#include "common/Etc.h"
#include "common/Him.h"
#include "common/TextByKey.h"
#include "masterdata/rules/StoreRules.h"
#include "masterdata/rules/WordRules.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "store/screen/StoreItemListComponent.h"

#include <QRegularExpression>

using namespace Qt::StringLiterals;

namespace Drov {
static const QString Icons = u"2DStoreMerchandiseIcons/"_s;

// The text holds the time as {0:yyyy年M月d日 HH:mm}.
static QString EndTime(qint64 expireAt)
{
    static const TextByKey text{u"11-2-6-IllBoyEffectEndTime-text"};
    // Finds {0} alone or with a format after a colon; the format is the first capture.
    static const QRegularExpression place(u"\\{0(?::([^}]*))?\\}"_s);
    // The end is shown in the time zone of TimeManager's clock, not in that of the device.
    const QDateTime end = QDateTime::fromSecsSinceEpoch(expireAt).toTimeZone(TimeManager::Now().timeZone());
    QString words = text;
    // A text without a place is returned as it is, and of several places just the first is filled.
    if (const auto found = place.match(words); found.hasMatch()) {
        // With M/d HH:mm in the text, half past nine on the fifth of March reads 3/5 09:30; a bare
        // {0} takes the full date.
        const QString format = found.captured(1).isEmpty() ? u"yyyy/MM/dd HH:mm"_s : found.captured(1);
        words.replace(found.capturedStart(), found.capturedLength(), end.toString(format));
    }
    return words;
}

// Builds the shelf from the master data and the effect now running, without the server's list. The
// rows hold the state of this moment, so they must be built again when an effect begins or ends.
QList<RowModel::Row> IllBoyRows(const MasterData &master, int boyfriendId)
{
    static const TextByKey blocked{u"11-2-6-IllBoyCanNotExchange-text"};
    // A boyfriend without an entry gives a default model.
    const auto running = PlayerDataManager::Instance()->IllBoyModels.value(boyfriendId);
    QList<RowModel::Row> rows;
    for (const auto *effect : StoreRules::YamiEffects(master, boyfriendId)) {
        QString notice;
        // The notice is empty while nothing runs. If effect 4 runs, its own row tells when it
        // ends, and row 5 says that it cannot be had, with the name of effect 4 filled in.
        if (running.IsInEffect())
            notice = effect->id == running.EffectId
                         ? EndTime(running.ExpireAt)
                         : QString(blocked).replace(u"<item>"_s, StoreRules::YamiEffectName(master, running.EffectId));
        rows << RowModel::Row{
            u"yami-"_s + QString::number(effect->id),
            {{u"id"_s, effect->id},
             {u"icon"_s, Icons + StoreRules::YamiEffectIcon(effect->id)},
             {u"name"_s, effect->name},
             {u"detail"_s, effect->content},
             {u"paid"_s, effect->price},
             {u"isNew"_s, PlayerDataManager::NewManagerInstance.IsNew(NewMarkManager::DisplayedIllItemIdsSaveKey, effect->id)},
             {u"notice"_s, notice},
             {u"card"_s, QString()}}};
    }
    return rows;
}

namespace {
// One line of the receipt in a shape common to all kinds of purchase, so that they can be sorted
// together. The icon is without its folder, which is added with the rows, and -1 marks a price
// that does not apply.
struct Purchase {
    qint64 at;
    QString icon, name, detail;
    int number, free, paid, points = -1;
};
} // namespace

// Collects each kind of purchase into one list, sorts it by time and makes the rows last. Names,
// texts and prices come from the master data as it is now; the history gives the time and, for
// exchanges and gifts, the number.
QList<RowModel::Row> HistoryRows(const MasterData &master, const Api::StoreHistoryResponseData &data)
{
    std::vector<Purchase> all;
    // A template, because presents and pet food have entry types of their own.
    const auto exchanges = [&]<class Entry>(const Array<Entry> &entries) {
        for (const auto &[entry, row] : Join(entries, &Entry::mst_exchange_item_id, master.mst_exchange_items))
            all.push_back({entry->exchange_date, StoreRules::OfferIcon(row->id), row->title, row->content, entry->exchange_number,
                           row->free_love, row->love});
    };
    // The same cost goes into one of two columns: 10 becomes paid 10 for a bought gift, and points
    // 10 with paid -1 for one exchanged for points.
    const auto gifts = [&]<class Entry>(const Array<Entry> &entries, bool forPoints) {
        for (const auto &[entry, row] : Join(entries, &Entry::mst_gacha_id, master.mst_gachas))
            all.push_back({entry->send_date, StoreRules::GiftIcon(row->id), row->title, row->content, entry->send_number, -1,
                           forPoints ? -1 : row->cost, forPoints ? row->cost : -1});
    };
    // The order of these blocks settles ties. What is added later comes out ahead at the same
    // moment, so a gift for points stands before a bought one.
    exchanges(data.present);
    exchanges(data.pet_food);
    gifts(data.gift_buy, false);
    gifts(data.gift_exchange, true);
    using Boy = Api::StoreHistoryResponseDataUnlockBoyfriend;
    for (const auto &[entry, row] : Join(data.unlock_boyfriend, &Boy::mst_boyfriend_id, master.mst_boyfriends)) {
        static const TextByKey title{u"11-2-4-EncountBoy-text"}, detail{u"11-2-4-EncountBoyBuyHistory-text"};
        const QString name = Him::Of(row->id).Name();
        // The id is padded to three digits, so 7 gives boy_007. The texts are static, and the name
        // goes into copies of them.
        all.push_back({entry->unlock_at, u"boy_%1"_s.arg(row->id, 3, 10, QChar(u'0')), QString(title).replace(u"<name>"_s, name),
                       QString(detail).replace(u"<name>"_s, name), 1, -1, row->unlock_love_count});
    }
    using Word = Api::StoreHistoryResponseDataUnlockTodaysWord;
    for (const auto &[entry, row] : Join(data.unlock_todays_word, &Word::mst_todays_word_id, master.mst_todays_words))
        all.push_back({entry->unlock_at, WordRules::SetIcon(master, row->id), row->name, row->content, 1, -1, row->price});
    using Effect = Api::StoreHistoryResponseDataBoughtYamiModeEffect;
    for (const auto &[entry, row] : Join(data.bought_yami_mode_effect, &Effect::mst_yami_mode_effect_id, master.mst_yami_mode_effects))
        all.push_back({entry->bought_at, StoreRules::YamiEffectIcon(row->id), row->name, row->content, 1, -1, row->price});

    // Of two at the same moment the later one of the answer comes first.
    std::ranges::stable_sort(all, {}, &Purchase::at);
    // Turning a stable ascending order round also turns the ties. A at 10, B at 20 and C at 20
    // become C, B, A; a descending stable sort would give B, C, A.
    std::ranges::reverse(all);
    static const TextByKey date{u"11-2-1ProductDate-text"};
    QList<RowModel::Row> rows;
    for (const Purchase &one : all) {
        // The day is taken in Japanese time, so a purchase near midnight can carry another date
        // than the device shows.
        const QString day = Etc::UnixTimeStampToJpDateTimeObj(one.at).toString(u"yyyy/MM/dd"_s);
        // The key is just the place in the list, so after another purchase the same key can mean
        // another row.
        rows << RowModel::Row{QString::number(rows.size()),
                              {{u"icon"_s, Icons + one.icon},
                               {u"name"_s, one.name},
                               {u"detail"_s, one.detail},
                               {u"date"_s, QString(date).replace(u"<date>"_s, day)},
                               {u"number"_s, Etc::NumberTo9999Plus(one.number)},
                               {u"free"_s, one.free},
                               {u"paid"_s, one.paid},
                               {u"points"_s, one.points}}};
    }
    return rows;
}
} // namespace Drov
