/*
 * Shows a list of pages one at a time. The constructors of the option build the pages, Show copies
 * them and starts at the first, and Prev and Next move currentPage. A single signal, pageChanged,
 * makes QML read the page, its number and both end flags again. ShowAndWait wraps this for
 * coroutines.
 */
#include "shell/tutorial/TutorialTipsDialog.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/TipRules.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
TutorialTipsDialog::DisplayOption::DisplayOption(const QStringList &imageNames)
{
    for (const QString &name : imageNames) Pages.push_back({{}, name, {}});
}

TutorialTipsDialog::DisplayOption::DisplayOption(Enums::TutorialStep step)
{
    // A step without rows gives no pages; the dialog then counts as being on its first and last
    // page at once.
    for (const auto *row : TipRules::Pages(MasterDataDeserializer::Instance(), step))
        Pages.push_back({row->disp_title, row->image_file_name, row->disp_text});
}

void TutorialTipsDialog::Show(Drov::DisplayOption option)
{
    // Without an option of this kind the pages of the last showing stay.
    if (const auto *own = ExactOption<DisplayOption>(option)) pages = own->Pages;
    currentPage = 0;
    emit pageChanged();
    UIBase::Show(std::move(option), true);
}

Task TutorialTipsDialog::ShowAndWait(const ScreenBase *screen, Enums::TutorialStep step)
{
    auto option = std::make_shared<DisplayOption>(step);
    option->CalledFromScreen(screen);
    const Ref dialog(ScreenManager::Instance()->CreateDialog<TutorialTipsDialog>(ScreenAddress::TutorialTipsDialog, option,
                                                                                 screen ? screen->CommonDialogParent : nullptr));
    // What follows begins while the dialog leaves: she may be gone before it is.
    co_await Until([dialog] { return !dialog || (dialog->dialogUiView && !dialog->dialogUiView->Showing()); });
}

QVariantMap TutorialTipsDialog::CurrentPage() const
{
    // The keys are there even without a page, so QML reads empty strings rather than undefined.
    if (currentPage < 0 || currentPage >= int(pages.size()))
        return {{u"title"_s, QString()}, {u"image"_s, QString()}, {u"text"_s, QString()}};
    const auto &page = pages[size_t(currentPage)];
    const QString image = page.Image.isEmpty() ? QString() : u"2DTutorialTipsImages/"_s + page.Image;
    return {{u"title"_s, page.Title}, {u"image"_s, image}, {u"text"_s, page.Text}};
}

// currentPage counts from 0: with three pages, 0 gives 1/3.
QString TutorialTipsDialog::PageText() const { return u"%1/%2"_s.arg(currentPage + 1).arg(pages.size()); }

void TutorialTipsDialog::Prev()
{
    if (IsFirst()) return;
    --currentPage;
    emit pageChanged();
}

void TutorialTipsDialog::Next()
{
    if (IsLast()) return Hide();
    ++currentPage;
    emit pageChanged();
}

void TutorialTipsDialog::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Hide();
}
} // namespace Drov

#include "moc_TutorialTipsDialog.cpp"
