/*
 * Times reading and converting one large master document in several ways and prints the rates
 * relative to each other. The document is built from records and written as JSON once, then packed
 * once, so every reader gets the same rows. Best runs each kind of work on the thread's CPU clock,
 * and a shared flag collects failures of the project's codec and of simdjson for the heading.
 */
#include "records/Codec.h"
#include "records/endpoints/Session.h"

#include <nlohmann/json.hpp>
#include <simdjson.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <malloc.h>

// The same records, read by the macros of nlohmann::json.
template<> struct nlohmann::adl_serializer<QString> {
    static void from_json(const json &from, QString &to)
    {
        // A null becomes an empty string. Anything else must be a string, as get_ref throws on
        // another type.
        to = from.is_null() ? QString() : QString::fromStdString(from.get_ref<const std::string &>());
    }
    static void to_json(json &to, const QString &from) { to = from.toStdString(); }
};

template<class T> struct nlohmann::adl_serializer<Array<T>> {
    // Goes through a vector, which nlohmann::json can fill by itself, and then hands the rows
    // over.
    static void from_json(const json &from, Array<T> &to) { to = from.get<std::vector<T>>(); }
    static void to_json(json &to, const Array<T> &from) { to = from.Rows(); }
};

namespace Api {
// The macro uses each name both as JSON key and as member, so the names must match the record's
// fields. A key that is absent takes the value of a default-made record.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(DefinitionMstMainStories, id, chapter, story, title, synopsis, price_ring, start_at,
                                                mst_unlock_id, mst_boyfriend_id, mirel_chapter, mirel_element, created_at, updated_at)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(DefinitionMstSubStories, id, event_category, story, title, synopsis, price_chain, start_at,
                                                end_at, mst_unlock_id, mst_boyfriend_id, mirel_chapter, mirel_element, extra_chain,
                                                created_at, updated_at)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MasterStoryResponseDataMaster, mst_main_stories, mst_sub_stories, story_updated_at)
} // namespace Api

namespace {

QByteArray Document()
{
    const QString date = QStringLiteral("2026-12-24 06:00:00");
    const QString words = QStringLiteral("今日はありがとう。また明日会えるのを楽しみにしているね。\n\"夜空\"の下で、君の声が聞きたい。");
    Api::MasterStoryResponseDataMaster master;
    for (int i = 1; i <= 2800; ++i) {
        // The synopsis runs through five lengths, from 10 to 38 characters: row 1 gets 10 + 7 =
        // 17, row 5 gets 10 + 35 % 35 = 10.
        QString title = QStringLiteral("第%1話").arg(i), synopsis = words.left(10 + i * 7 % 35);
        master.mst_main_stories.push_back({i, i / 10, i % 10, title, synopsis, 5, date, i, 1 + i % 2, i, i, date, QString()});
        master.mst_sub_stories.push_back(
            {i, QStringLiteral("season"), i, title, synopsis, 3, date, date, i, 1 + i % 2, i, i, 2, date, date});
    }
    return ToJson(master);
}

// The best of some runs; each fills a new result, which is thrown away off the clock.
template<class Result, class Work> double Best(Work work)
{
    double best = 1e9;
    for (int i = 0; i < 15; ++i) {
        // Made anew inside the loop and destroyed only after the clock was read, so neither step
        // is timed.
        Result result{};
        auto now = [] {
            timespec time;
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
        };
        double start = now();
        work(result);
        best = std::min(best, now() - start);
    }
    return best;
}

} // namespace

void CodecBench()
{
    // A running game has its heap already, as simdjson has the buffers of its parser.
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_MMAP_THRESHOLD, 256 << 20);
    QByteArray json = Document(), pack;
    // Fills `pack` before any timing, as the MessagePack reader below needs it for its input.
    JsonToPack(json, pack);
    double size = double(json.size()) / 1e6;
    bool sound = true;
    simdjson::dom::parser parser;
    // simdjson reads some bytes past the end of its input, so it gets a padded copy.
    simdjson::padded_string padded(json.data(), std::size_t(json.size()));
    using Master = Api::MasterStoryResponseDataMaster;
    // The parser keeps the parsed document in itself, so there is no result to fill and a plain
    // int stands in.
    double bare = Best<int>([&](int &) { sound &= parser.parse(padded).error() == simdjson::SUCCESS; });
    double macros = Best<Master>([&](Master &master) { nlohmann::json::parse(json).get_to(master); });
    double ours = Best<Master>([&](Master &master) { sound &= FromJson(json, master); });
    double packed = Best<Master>([&](Master &master) { sound &= FromPack(pack, master); });
    double convert = Best<QByteArray>([&](QByteArray &result) { sound &= JsonToPack(json, result); });
    std::printf("codec, %.1f MB of rows%s\n", size, sound ? "" : ": FAILED");
    std::printf(
        "  JSON to records        %7.0f MB/s  (%.1f times nlohmann::json, at least 5; %.2f of simdjson's bare parse, at least 0.33)\n",
        size / ours, macros / ours, bare / ours);
    std::printf("  MessagePack to records %7.0f MB/s\n", size / packed);
    std::printf("  JSON to MessagePack    %7.0f MB/s\n", size / convert);
}
