// One word of him a day.
#include "records/endpoints/TodaysWord.h"
#include "sandbox/Account.h"
#include "sandbox/endpoints/Endpoints.h"

namespace Sandbox {
using namespace Qt::StringLiterals;

static Api::DefinitionTodaysWordDetail *Owned(BoyfriendState &boyfriend, int setId)
{
    for (auto &set : boyfriend.todays_words)
        if (set.mst_todays_word_id == setId) return &set;
    return nullptr;
}

void AddTodaysWord(Server &server)
{
    server.On<Api::TodayswordLoginRequest>([](Session &session, const Api::TodayswordLoginRequest &) {
        auto &boyfriend = session.Active();
        Api::TodayswordLoginResponseData data{Array<int32_t>::Empty()};
        auto *set = Owned(boyfriend, boyfriend.todays_word_id);
        if (!set) return data;
        if (boyfriend.todays_word_day == session.Today()) { // again: the first answer may have got lost
            if (boyfriend.todays_word) data.mst_todays_word_detail_ids.push_back(boyfriend.todays_word);
            return data;
        }
        const auto numbered = [&](int number) {
            return session.Master.mst_todays_word_details.First(
                [&](auto &row) { return row.mst_todays_word_id == set->mst_todays_word_id && row.word_no == number; });
        };
        const auto *word = numbered(set->now_word_no + 1);
        if (!word) word = numbered(1); // she has heard them all, and hears them again
        if (!word) return data;
        boyfriend.todays_word_day = session.Today();
        boyfriend.todays_word = word->id;
        set->now_word_no = word->word_no;
        if (word->word_no > set->max_word_no) {
            set->max_word_no = word->word_no;
            ++set->new_count;
        }
        data.mst_todays_word_detail_ids.push_back(word->id);
        return data;
    });

    server.On<Api::TodayswordSetRequest>([](Session &session, const Api::TodayswordSetRequest &request) {
        auto &boyfriend = session.Active();
        if (request.mst_todays_word_id && !Owned(boyfriend, request.mst_todays_word_id))
            throw Refusal{u"20003"_s, u"まだ持っていません。"_s};
        boyfriend.todays_word_id = request.mst_todays_word_id;
        return Api::TodayswordSetResponseData{request.mst_todays_word_id};
    });

    server.On<Api::TodayswordUnlockRequest>([](Session &session, const Api::TodayswordUnlockRequest &request) {
        const auto *set = session.Master.mst_todays_words.Find(request.mst_todays_word_id);
        if (!set) throw Refusal{u"20003"_s, u"見つかりません。"_s};
        auto &boyfriend = session.Owned(set->mst_boyfriend_id);
        if (Owned(boyfriend, set->id)) throw Refusal{u"20004"_s, u"もう持っています。"_s};
        Pay(session.Player.love, set->price);
        session.Player.purchases.push_back({u"word"_s, set->id, 1, int32_t(session.Now)});
        return Api::TodayswordUnlockResponseData{
            boyfriend.todays_words.emplace_back(Api::DefinitionTodaysWordDetail{set->mst_boyfriend_id, set->id})};
    });

    server.On<Api::TodayswordReadRequest>([](Session &session, const Api::TodayswordReadRequest &request) {
        auto *set = Owned(session.Active(), request.mst_todays_word_id);
        if (!set) throw Refusal{u"20003"_s, u"まだ持っていません。"_s};
        set->new_count = 0;
        return Api::TodayswordReadResponseData{*set};
    });
}

} // namespace Sandbox
