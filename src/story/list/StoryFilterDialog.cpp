/*
 * Lets the player choose which story categories the list shows. Show makes one switch row for each
 * category offered, Toggle flips a row, and Ok gathers the rows that are on. The result goes to
 * the caller's OnFinish only once the dialog has finished hiding.
 */
#include "story/list/StoryFilterDialog.h"

#include "masterdata/MasterDataUtil.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
void StoryFilterDialog::Show(DisplayOption given)
{
    UIBase::Show(given, true);
    const auto option = std::dynamic_pointer_cast<StoryFilterDialogIDisplayOptionBase>(given);
    if (!option) return;
    filterTypes = option->FilteredTypes;
    QList<RowModel::Row> rows;
    for (const QString &kind : option->FilterTypes)
        rows << RowModel::Row{kind,
                              {{u"kind"_s, kind},
                               {u"name"_s, MasterDataUtil::GetSubStoryCategoryName(kind)},
                               {u"on"_s, filterTypes && filterTypes->contains(kind)}}};
    toggles.Assign(rows);
    // The lambda holds the shared option, so the callback is still alive after Show has returned.
    OnFinishedHide = [this, option] {
        if (option->OnFinish) option->OnFinish(filterTypes);
    };
}

void StoryFilterDialog::Toggle(const QString &kind)
{
    const int row = toggles.IndexOf(kind);
    if (row >= 0) toggles.Update(kind, {{u"on"_s, !toggles.Rows()[row].Data[u"on"_s].toBool()}});
}

void StoryFilterDialog::Ok()
{
    // Even with every switch off this leaves an empty list, which differs from no value at all. It
    // must be complete before Hide, because OnFinishedHide hands it on.
    filterTypes = QStringList();
    for (const auto &row : toggles.Rows())
        if (row.Data[u"on"_s].toBool()) *filterTypes << row.Key;
    Hide();
}

void StoryFilterDialog::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Cancel();
}
} // namespace Drov

#include "moc_StoryFilterDialog.cpp"
