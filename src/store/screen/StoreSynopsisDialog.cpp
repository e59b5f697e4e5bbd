/*
 * Prepares the synopses of the gift stories of the boyfriend now selected. Fetch asks the server
 * and packs the rows into an option; Show filters that option and turns each row into a map for
 * QML. Show requests nothing itself, so a caller must await Fetch first and pass on its result.
 */
#include "store/screen/StoreSynopsisDialog.h"

#include "common/Him.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"
#include "records/endpoints/Session.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
// Null means that the request failed. An option with an empty list means that it succeeded but
// neither the answer nor the kept record had stories.
TaskOf<std::shared_ptr<StoreSynopsisDialog::DisplayOption>> StoreSynopsisDialog::Fetch()
{
    Api::Endpoint<Api::MasterStoryRequest> call;
    co_await call.Connect();
    if (!call.Ok()) co_return nullptr;
    auto option = NewOption<DisplayOption>();
    if (const auto &master = call.Response.data->master; master && !master->mst_sub_stories.IsNull()) {
        option->SubStories = master->mst_sub_stories;
    } else if (const auto kept = LoadRecord<Api::MasterStoryResponse>(u"StoryMaster"_s); kept && kept->data && kept->data->master) {
        option->SubStories = kept->data->master->mst_sub_stories;
    }
    co_return option;
}

void StoreSynopsisDialog::Show(Drov::DisplayOption given)
{
    stories.clear();
    const Him &him = Him::Selected();
    if (const auto *option = ExactOption<DisplayOption>(given)) {
        for (const auto &story : option->SubStories) {
            if (story.event_category != "gift"_L1 || story.mst_boyfriend_id != him.Id) continue;
            // Both numbers are padded to two digits: boyfriend 3 and story 7 give "03_07", which
            // must match the ending of the picture names.
            const QString number = u"%1_%2"_s.arg(story.mst_boyfriend_id, 2, 10, QChar(u'0')).arg(story.story, 2, 10, QChar(u'0'));
            stories << QVariantMap{{u"thumbnail"_s, u"2DStoreStoryThumbnails/store_story_thumbnail_"_s + number},
                                   {u"title"_s, u"2DStoreStoryThumbnails/store_story_titletext_"_s + number},
                                   {u"icon"_s, him.Icon()},
                                   {u"synopsis"_s, story.synopsis}};
        }
    }
    UIBase::Show(given, true);
    // This is the notify signal of stories; without it QML would go on showing the previous list.
    emit shown();
}

void StoreSynopsisDialog::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Close();
}
} // namespace Drov

#include "moc_StoreSynopsisDialog.cpp"
