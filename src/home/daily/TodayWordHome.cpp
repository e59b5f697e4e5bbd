#include "home/daily/TodayWordHome.h"

#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "masterdata/MasterDataDeserializer.h"
#include "net/PlayerDataManager.h"
#include "net/ShownToday.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/sound/SoundUtil.h"
#include "shell/tutorial/TutorialScreen.h"

using namespace Qt::StringLiterals;

namespace Drov {
// Goes with the account, as the list of the sets that she has seen.
static QString WaitingKey()
{
    return GlobalVariables::DisplayedTodayWordIdsSaveKey + u"Waiting"_s +
           QString::number(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId);
}

static QString Mark(int id) { return u"word "_s + QString::number(id); }

std::vector<int> TodayWordHome::Waiting(const std::vector<int> &come)
{
    auto ids = Hers::Load<std::vector<int>>(WaitingKey());
    const size_t before = ids.size();
    for (const int id : come)
        if (!std::ranges::count(ids, id) && !ShownToday::Has(Mark(id))) ids.push_back(id);
    if (ids.size() > before) Hers::Save(WaitingKey(), ids);
    return ids;
}

Task TodayWordHome::ShowAll(ScreenBase *screen, std::vector<int> ids, bool isLoginBonus)
{
    for (const int id : Waiting(ids)) {
        const auto *row = MasterDataDeserializer::Instance().mst_todays_word_details.Find(id);
        if (!row) continue;
        auto option = NewOption<WordOption>(screen);
        option->Word = *row;
        const QString sheet = GlobalVariables::GetTodayWordCueSheet(row->voice_file_name);
        if (auto *sounds = SoundManager::Instance(); sounds && !sheet.isEmpty())
            co_await sounds->PreloadCueSheetsForScreenCoroutine({{sheet, Enums::SoundType::Voice}}, screen);
        if (isLoginBonus) co_await Seconds(beforeShowWaitTime);
        const Ref<UIBase> popup(
            ScreenManager::Instance()->CreateDialogFromPrefabObj(u"TodayWordHome"_s, option, screen->CommonDialogParent));
        co_await Until([popup] { return !popup; });
    }
}

void TodayWordHome::PlugIn()
{
    TutorialScreen::ShowTodaysWords = [](std::vector<int> ids) { return ShowAll(TutorialScreen::Instance(), std::move(ids), false); };
}

void TodayWordHome::Show(DisplayOption option)
{
    if (const auto *own = ExactOption<WordOption>(option)) {
        id = own->Word.id;
        image = own->Word.image_file_name.isEmpty() ? QString() : u"2DTodayWords/"_s + own->Word.image_file_name;
        word = own->Word.message;
        voice = own->Word.voice_file_name;
        emit wordChanged();
    }
    OnFinishedShow = [this] { // not if she has put it away already
        if (auto *sounds = SoundManager::Instance(); sounds && !voice.isEmpty())
            sounds->Play(GlobalVariables::GetTodayWordCueSheet(voice), voice, false, 1);
    };
    SoundUtil::PlaySe(SoundUtil::SeType::Present);
    UIBase::Show(option, true);
}

void TodayWordHome::Hide()
{
    if (std::exchange(closing, true)) return;
    auto waiting = Waiting({});
    if (std::erase(waiting, id)) Hers::Save(WaitingKey(), waiting);
    ShownToday::Add(Mark(id));
    if (auto *sounds = SoundManager::Instance(); sounds && !voice.isEmpty())
        sounds->Stop(GlobalVariables::GetTodayWordCueSheet(voice), voice);
    UIBase::Hide(true);
}
} // namespace Drov

#include "moc_TodayWordHome.cpp"
