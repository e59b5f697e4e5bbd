// What the home screen tells of the player's state.
#include "common/Him.h"
#include "home/HomeScreen.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/HomeRules.h"
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
void HomeScreen::ShowName(const QString &status)
{
    const QString name = Him::Selected().NickName();
    const QString relation = status == u"friend"_s   ? TextHolder::Relationship01Text
                             : status == u"couple"_s ? TextHolder::Relationship02Text
                                                     : QString();
    boyfriendNameText =
        relation.isEmpty() ? name : QString(TextHolder::RelationshipText).replace(u"{0}"_s, name).replace(u"{1}"_s, relation);
}

void HomeScreen::HomeDataSetting(const Api::HomeResponseData &data)
{
    auto *player = PlayerDataManager::Instance();
    if (data.boyfriend) player->SetBoyfriends(*data.boyfriend, data.boyfriends_passive, data.boyfriend_list);

    ShowName(data.boyfriend ? data.boyfriend->status : QString());
    relationCount = QString::number(data.relation_count);
    birthdayImage = HomeRules::IsBirthday(MasterDataDeserializer::Instance(), PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId,
                                          player->UMGetDataForQuestion(u"birthday"_s), TimeManager::Unixtime());
    infoBadge = data.new_information;
    presentCount = data.now_presents;
    storeBadge = data.is_shops_new;
    missionCount = data.daily_mission_newbadge_count + data.event_mission_newbadge_count;
    emit statusChanged();

    player->SetCountNewChat(data.new_messages);
    player->SetCountNewStory(data.new_stories);
    player->SetIsNewStore(data.is_shops_new);
    player->SetIsNewInfo(data.new_information);
}
} // namespace Drov
