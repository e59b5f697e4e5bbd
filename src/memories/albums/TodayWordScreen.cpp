/*
 * Lists the word sets of the selected boyfriend and lets her choose the current one, buy a locked
 * one or open one in the theater. The rows are derived from Memories and newSets, so whatever
 * changes either of these must call RefreshCells afterwards. A choice goes to the server through a
 * task that belongs to the ApiManager; chosen and setting are static, so the choice and its
 * running task are shared by successive panels. The list changes its current row only when the
 * server has accepted the choice.
 */
#include "memories/albums/TodayWordScreen.h"

#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/WordRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/exchange/ItemExchangeDialog.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
static auto HisSets()
{
    return WordRules::Sets(MasterDataDeserializer::Instance(), PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId);
}

TaskOf<bool> TodayWordScreen::Load(int)
{
    const QString key = GlobalVariables::DisplayedTodayWordIdsSaveKey;
    const auto seen = Hers::Load<std::vector<int>>(key);
    std::vector<int> now;
    for (const auto *set : HisSets()) {
        now.push_back(set->id);
        if (!std::ranges::count(seen, set->id)) newSets.push_back(set->id);
    }
    now.push_back(0); // the row for none
    // Keeps ids seen earlier that are not among these sets, or they would count as new when they
    // are listed again. With seen {1, 2, 9} and sets {2, 3}, newSets is {3} and {2, 3, 0, 1, 9} is
    // saved. The lambda compares with a copy, because now grows during the loop.
    std::ranges::copy_if(seen, std::back_inserter(now), [shown = now](int id) { return !std::ranges::count(shown, id); });
    Hers::Save(key, now);
    RefreshCells();
    co_return true;
}

void TodayWordScreen::OnReturn()
{
    // The fresh marks last for one stay: Load has already saved these ids as seen.
    newSets.clear();
    RefreshCells();
}

void TodayWordScreen::RefreshCells()
{
    const auto &memories = Memories();
    QList<RowModel::Row> rows;
    for (const auto *set : HisSets()) {
        const QString picture = WordRules::SetIcon(MasterDataDeserializer::Instance(), set->id);
        const auto &owned = memories.todays_word_details;
        rows << RowModel::Row{QString::number(set->id),
                              {{u"id"_s, set->id},
                               {u"name"_s, set->name},
                               {u"picture"_s, picture.isEmpty() ? QString() : u"2DTodayWords/"_s + picture},
                               {u"price"_s, set->price},
                               {u"locked"_s, !std::ranges::count(owned, set->id, &Api::DefinitionTodaysWordDetail::mst_todays_word_id)},
                               {u"current"_s, set->id == memories.todays_word_id},
                               {u"fresh"_s, std::ranges::count(newSets, set->id) > 0}}};
    }
    // Choosing this row means id 0, which is also what todays_word_id holds when no set is
    // current. It is never locked and costs nothing.
    rows << RowModel::Row{u"0"_s,
                          {{u"id"_s, 0},
                           {u"name"_s, QString(TextHolder::NotSetText)},
                           {u"picture"_s, QString()},
                           {u"price"_s, 0},
                           {u"locked"_s, false},
                           {u"current"_s, memories.todays_word_id == 0},
                           {u"fresh"_s, false}}};
    todayWordSettingList.Assign(rows);
}

void TodayWordScreen::SetCurrentCategory(int id)
{
    chosen = id;
    // The choice is stored before this test. If a call is running, no second one starts, because
    // the loop in ConnectToSet picks up the new value when that call returns.
    if (setting.Running() || id == Memories().todays_word_id) return;
    // The Ref is passed as an argument so that the coroutine keeps its own copy; the lambda's
    // capture may be gone by the time it resumes.
    setting = Api::ApiManager::Instance()->Start([self = Ref(this)] { return ConnectToSet(self); });
}

// Her last choice counts, also when she has left at once.
Task TodayWordScreen::ConnectToSet(Ref<TodayWordScreen> self)
{
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    // Repeats until the id last told is the one last chosen. If she picks 3, and then 5 and 7
    // during that call, 3 and 7 are sent and 5 is skipped. The start value -1 differs from 0, so
    // the choice of none is sent too. It also ends when another boyfriend is selected, whose sets
    // are not these.
    for (int told = -1; told != chosen && him == PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;) {
        Api::Endpoint<Api::TodayswordSetRequest> call;
        told = call.Request.mst_todays_word_id = chosen;
        co_await call.Connect();
        // A failure ends the task and leaves todays_word_id alone, so the same row can be chosen
        // again for another try.
        if (!call.Ok()) co_return;
        // With the panel gone there is nothing to refresh, but a later choice must still be sent,
        // so the loop goes on.
        if (!self) continue;
        self->Memories().todays_word_id = told;
        self->RefreshCells();
    }
}

void TodayWordScreen::BuyTodayWordCategory(int id)
{
    const auto *set = MasterDataDeserializer::Instance().mst_todays_words.Find(id);
    if (!set) return;
    const auto option = NewOption<ItemExchangeDialog::TodayWordDialogUIDisplayOptionBase>(Screen());
    option->categoryId = id;
    option->isStore = false;
    // Holds a copy of the set and a Ref to the panel, since the dialog may close after the panel
    // is gone.
    option->OnCloseAction = [self = Ref(this), set = *set](int) {
        if (self) self->UpdateIsUnlock(set);
    };
    ScreenManager::Instance()->CreateDialogFromPrefabObj(ItemExchangeDialog::Template, option, Screen()->CommonDialogParent);
}

void TodayWordScreen::UpdateIsUnlock(const Mst_todays_words &set)
{
    // The new record is what makes RefreshCells show the set as unlocked, without loading Memories
    // again.
    Memories().todays_word_details.push_back({set.mst_boyfriend_id, set.id});
    RefreshCells();
}

void TodayWordScreen::ShowTheater(int id) { Screen()->Open(MemoryPanelType::Theater, id); }
} // namespace Drov

#include "moc_TodayWordScreen.cpp"
