/*
 * Shows the released words of one set with their progress, and plays them singly in the list or
 * all together in a dialog. Load asks WordRules for the released words and fills dataList and the
 * rows side by side, with the word's place as the key of both. Play finds its word by that place,
 * and PlayAll passes a copy of dataList to the dialog. Voices are loaded last, when the list is
 * already filled.
 */
#include "memories/albums/TheaterScreen.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/WordRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
static QString Wide(int number, int total)
{
    // Pads both numbers to two digits, so 3 of 12 becomes 03/12 before HanToZenNum converts it. A
    // number of three digits is not cut.
    return StringEx::HanToZenNum(u"%1/%2"_s.arg(number, 2, 10, QChar(u'0')).arg(total, 2, 10, QChar(u'0')));
}

TaskOf<bool> TheaterScreen::Load(int setId)
{
    const auto &master = MasterDataDeserializer::Instance();
    const auto *set = master.mst_todays_words.Find(setId);
    // An unknown set is the one case in which Load answers false.
    if (!set) co_return false;
    const auto &owned = Memories().todays_word_details;
    const auto progress = std::ranges::find(owned, setId, &Api::DefinitionTodaysWordDetail::mst_todays_word_id);
    // A set that she has no record for is given one with only the two ids, so that Released can
    // work out its words all the same.
    const auto theater =
        WordRules::Released(master, progress == owned.end() ? Api::DefinitionTodaysWordDetail{set->mst_boyfriend_id, setId} : *progress);
    category = set->name;
    unlockNum = Wide(int(theater.rows.size()), theater.total);
    complete = theater.IsComplete();
    // A set without any voice leaves the music playing.
    hushesMusic = isContainVoice = !theater.cueSheets.isEmpty();
    QList<RowModel::Row> rows;
    for (const auto &[word, place, isNew] : theater.rows) {
        dataList.push_back({place, word->message, u"2DTodayWords/"_s + word->image_file_name, word->voice_file_name});
        rows << RowModel::Row{QString::number(place),
                              {{u"no"_s, place},
                               {u"index"_s, Wide(place, theater.total)},
                               {u"text"_s, word->message},
                               {u"picture"_s, dataList.back().ImageName},
                               {u"voiced"_s, !word->voice_file_name.isEmpty()},
                               {u"fresh"_s, isNew}}};
    }
    theaterList.Assign(rows);
    emit changed();
    // After the rows are built: they keep their fresh marks for this visit, while the stored count
    // is cleared for the next. Without new words no request is sent.
    if (progress != owned.end() && progress->new_count > 0) ReportRead(setId);
    co_await LoadVoices(theater.cueSheets);
    co_return true;
}

// Whatever the server says to it, they are not new to her any more.
void TheaterScreen::ReportRead(int setId)
{
    for (auto &each : Memories().todays_word_details)
        if (each.mst_todays_word_id == setId) each.new_count = 0;
    Report(&Api::TodayswordReadRequest::mst_todays_word_id, setId);
}

void TheaterScreen::Play(int no)
{
    const auto word = std::ranges::find(dataList, no, &TheaterListDataModel::Index);
    // The base class stops the current voice before it tries the new one, so choosing a word that
    // has none still silences the word before.
    if (word != dataList.end()) PlayVoice(no, GlobalVariables::GetTodayWordCueSheet(word->CueName), word->CueName);
}

void TheaterScreen::PlayAll(bool isRandom)
{
    if (dataList.empty()) return;
    // Otherwise a voice started from the list could sound together with the dialog's first word.
    StopPlayingVoice();
    const auto option = NewOption<TheaterPlayAnimationDialog::TheaterPlayAnimationDialogIDisplayOptionBase>(Screen());
    // The dialog gets its own list, so a shuffle there does not disturb the order here.
    option->ModelList = dataList;
    option->IsRandom = isRandom;
    option->IsContainVoice = isContainVoice;
    ScreenManager::Instance()->CreateDialogFromPrefabObj(u"TheaterPlayAnimationDialog"_s, option);
}
} // namespace Drov

#include "moc_TheaterScreen.cpp"
