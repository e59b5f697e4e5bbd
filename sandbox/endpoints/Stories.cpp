#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/StoryRules.h"
#include "records/endpoints/Story.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;
using MainStory = Api::DefinitionMstMainStories;
using SubStory = Api::DefinitionMstSubStories;

static constexpr int OneRing = 9; // opens the next one

template<class Row> static const Row &Find(const Array<Row> &rows, int id)
{
    for (const Row &row : rows)
        if (row.id == id) return row;
    throw Refusal{u"20003"_s, u"そのストーリーはありません。"_s};
}

static bool IsCross(const SubStory &row) { return row.event_category == "cross"_L1; } // belongs to both

template<class Row> static bool HasBegun(const Session &session, const Row &row)
{
    return Progress::HasBegun(session, row.start_at, Drov::StoryRules::Chapter(row));
}

// A free episode is hers once she has taken or read it.
static Api::DefinitionMainStory StateOf(Session &session, const BoyfriendState &boyfriend, const MainStory &row)
{
    const bool isRead = Has(boyfriend.read_main_stories, row.id);
    return {row.id, isRead || Has(boyfriend.bought_main_stories, row.id), isRead,
            HasBegun(session, row) && Progress::Opens(session, boyfriend, row.mst_unlock_id)};
}

// After its normal period a story stays, at a higher price.
static Api::DefinitionSubStory StateOf(Session &session, const BoyfriendState &boyfriend, const SubStory &row)
{
    const bool normal = Drov::JapanTime::IsWithin(row.start_at, row.end_at, session.Now), isRead = Has(boyfriend.read_sub_stories, row.id);
    const auto &all = session.Player.boyfriends;
    const bool isBought = IsCross(row) ? std::any_of(all.begin(), all.end(), [&](auto &b) { return Has(b.bought_sub_stories, row.id); })
                                       : Has(boyfriend.bought_sub_stories, row.id);
    return {row.id, isRead || isBought, isRead, HasBegun(session, row) && Progress::Opens(session, boyfriend, row.mst_unlock_id), normal};
}

// What has yet to begin is not in the list: the game announces it by itself.
static Api::StoryListResponseData List(Session &session)
{
    const auto &boyfriend = session.Active();
    Api::StoryListResponseData data{data.main_stories.Empty(), data.sub_stories.Empty(), data.gift_stories.Empty(),
                                    data.cross_stories.Empty()};
    for (const auto &row : session.Tables->Stories().mst_main_stories) {
        if (row.mst_boyfriend_id != boyfriend.mst_boyfriend_id || !HasBegun(session, row)) continue;
        const auto state = StateOf(session, boyfriend, row);
        const QString banner = u"m_story_%1_%2_%3_banner.png"_s.arg(row.mst_boyfriend_id).arg(row.chapter).arg(row.story);
        data.main_stories.push_back({row.id, state.is_purchase, state.is_read, state.is_unlock, banner});
    }
    for (const auto &row : session.Tables->Stories().mst_sub_stories) {
        if ((!IsCross(row) && row.mst_boyfriend_id != boyfriend.mst_boyfriend_id) || !HasBegun(session, row)) continue;
        const auto state = StateOf(session, boyfriend, row);
        const auto add = [&](auto &list) {
            list.push_back(
                {row.id, state.is_purchase, state.is_read, state.is_unlock, state.is_nomal_period, u"s_story_%1_banner.png"_s.arg(row.id)});
        };
        if (IsCross(row))
            add(data.cross_stories);
        else if (row.event_category == "gift"_L1)
            add(data.gift_stories);
        else
            add(data.sub_stories);
    }
    return data;
}

// Calls `see` with each open, unread episode that she has not seen in the list before.
template<class See> static void ForNewStories(Session &session, See see)
{
    const auto list = List(session);
    const auto each = [&](const auto &stories, auto id) {
        for (const auto &story : stories)
            if (story.is_unlock && !story.is_read && !Has(session.Player.known_stories, story.*id)) see(story.*id);
    };
    each(list.main_stories, &Api::StoryListResponseDataMainStories::mst_main_story_id);
    each(list.sub_stories, &Api::StoryListResponseDataSubStories::mst_sub_story_id);
    each(list.gift_stories, &Api::StoryListResponseDataGiftStories::mst_sub_story_id);
    each(list.cross_stories, &Api::StoryListResponseDataCrossStories::mst_sub_story_id);
}

int NewStories(Session &session)
{
    int count = 0;
    ForNewStories(session, [&](int) { ++count; });
    return count;
}

static Array<Api::DefinitionSecret> Secrets(const BoyfriendState &boyfriend)
{
    auto secrets = Array<Api::DefinitionSecret>::Empty();
    for (const auto &secret : boyfriend.secrets)
        secrets.push_back({secret.mst_boyfriend_secret_id, boyfriend.mst_boyfriend_id, secret.is_acquired});
    return secrets;
}

// Buying what is hers already changes nothing: the phone asks again when the first answer was lost.
static void AddBuying(Server &server)
{
    server.On<Api::StoryMainBuyRequest>([](Session &session, const Api::StoryMainBuyRequest &request) {
        auto &boyfriend = session.Active();
        const auto &row = Find(session.Tables->Stories().mst_main_stories, request.mst_main_story_id);
        const auto state = StateOf(session, boyfriend, row);
        if (!state.is_purchase) {
            if (!state.is_unlock) throw Refusal{u"20003"_s, u"まだ開放されていません。"_s};
            Pay(session.Player.ring, row.price_ring);
            boyfriend.bought_main_stories.push_back(row.id);
        }
        return Api::StoryMainBuyResponseData{StateOf(session, boyfriend, row), session.Player.ring};
    });

    server.On<Api::StorySubBuyRequest>([](Session &session, const Api::StorySubBuyRequest &request) {
        auto &boyfriend = session.Active();
        const auto &row = Find(session.Tables->Stories().mst_sub_stories, request.mst_sub_story_id);
        const auto state = StateOf(session, boyfriend, row);
        if (!state.is_purchase) {
            if (!state.is_unlock) throw Refusal{u"20003"_s, u"まだ開放されていません。"_s};
            Pay(session.Player.chain, row.price_chain + (state.is_nomal_period ? 0 : row.extra_chain));
            boyfriend.bought_sub_stories.push_back(row.id);
        }
        return Api::StorySubBuyResponseData{StateOf(session, boyfriend, row), session.Player.chain};
    });
}

// A report may come twice: the phone repeats it when the first answer was lost. Only the first one counts.
static void AddReading(Server &server)
{
    server.On<Api::StoryMainReadRequest>([](Session &session, const Api::StoryMainReadRequest &request) {
        const auto &row = Find(session.Tables->Stories().mst_main_stories, request.mst_main_story_id);
        auto &boyfriend = session.Owned(row.mst_boyfriend_id);
        const auto state = StateOf(session, boyfriend, row);
        if (!state.is_unlock || (!state.is_purchase && row.price_ring)) throw Refusal{u"20003"_s, u"まだ開放されていません。"_s};
        if (!state.is_read) {
            boyfriend.read_main_stories.push_back(row.id);
            const auto *him = session.Master.mst_boyfriends.Find(row.mst_boyfriend_id);
            if (him && std::ranges::count(boyfriend.read_main_stories, him->possessive_level_2_story)) { // from there on they are a couple
                boyfriend.possessive_level = std::max(boyfriend.possessive_level, 2);
                if (!boyfriend.couple_at) boyfriend.couple_at = int32_t(session.Now);
            }
            Progress::Did(session, u"main_story %1 %2"_s.arg(row.chapter).arg(row.story));
            if (row.chapter == 1 && row.story == 2) // there he says that something waits in her present box
                Progress::GivePresent(session, OneRing, row.mst_boyfriend_id == 1 ? Remark::FromOru : Remark::FromIbe);
        }
        return Api::StoryMainReadResponseData{Progress::Trophies(session), Progress::Unlocks(session),
                                              Api::StoryMainReadResponseDataUser{boyfriend.possessive_level}, Secrets(boyfriend)};
    });

    server.On<Api::StorySubReadRequest>([](Session &session, const Api::StorySubReadRequest &request) {
        const auto &row = Find(session.Tables->Stories().mst_sub_stories, request.mst_sub_story_id);
        auto &boyfriend = session.Active();
        const auto state = StateOf(session, boyfriend, row);
        if (!state.is_unlock || (!state.is_purchase && row.price_chain)) throw Refusal{u"20003"_s, u"まだ開放されていません。"_s};
        if (!state.is_read) {
            boyfriend.read_sub_stories.push_back(row.id);
            static const QStringList kinds{u"gift"_s, u"cross"_s, u"yami"_s}; // every other event is a side story
            Progress::Did(session,
                          u"%1_story 0 %2"_s.arg(kinds.contains(row.event_category) ? row.event_category : u"sub"_s).arg(row.story));
            // The first one ends on her phone lighting up.
            if (row.event_category == "yami"_L1 && row.story == 1)
                session.Host.Rooms->Leave(session, boyfriend.mst_boyfriend_id, Boyfriend::WriteDarkly(session, boyfriend));
        }
        return Api::StorySubReadResponseData{Progress::Trophies(session), Progress::Unlocks(session), Secrets(boyfriend)};
    });
}

void AddStories(Server &server)
{
    server.On<Api::StoryListRequest>([](Session &session, const Api::StoryListRequest &) {
        auto data = List(session);
        data.new_count = NewStories(session); // as the home has told her; once seen, they are not new there any more
        ForNewStories(session, [&](int id) { session.Player.known_stories.push_back(id); });
        return data;
    });
    AddBuying(server);
    AddReading(server);
}

} // namespace Sandbox
