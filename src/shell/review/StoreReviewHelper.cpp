#include "shell/review/StoreReviewHelper.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/services/Device.h"
#include "engine/storage/SaveStore.h"
#include "net/TimeManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"

#include <QUrl>
#include <limits>

using namespace Qt::StringLiterals;

namespace Drov {
static const QString StoreReviewDate = u"StoreReviewDate"_s; // from when on she may be asked, in Unix milliseconds

static QString Text(const char *name) { return Etc::FillTextByKey(u"Common-%1-text"_s.arg(QLatin1StringView(name))); }

bool StoreReviewHelper::shouldRequestReview()
{
    const SaveStore &store = SaveStore::Get();
    return !store.Has(StoreReviewDate) || store.Load<qint64>(StoreReviewDate) < TimeManager::UnixTimeMilliSeconds();
}

static Task showSupportDialog()
{
    if (co_await Ask(nullptr, {.Text = Text("RequestInquiry"), .Title = Text("RequestInquiryTitle")}))
        Device::Get().System->OpenAddress(QUrl(GlobalVariables::GetCustomerSupportUrl()));
}

static Task Request(StoreReviewHelper::Type type)
{
    const char *text = type == StoreReviewHelper::Type::Gift ? "RequestReviewGacha" : "RequestReviewStory";
    const Answer answer =
        co_await Open(nullptr, QuestionOption(nullptr, {.Text = Text(text), .Title = Text("RequestReviewTitle"), .Figure = u"him"_s}));
    if (answer == Answer::CloseButton) co_return; // wiped away before she could say anything
    const bool agreed = answer == Answer::OKButton;
    const qint64 next = TimeManager::UnixTimeMilliSeconds() + StoreReviewHelper::intervalDays * 86400000LL;
    SaveStore::Get().Save<qint64>(StoreReviewDate, agreed ? std::numeric_limits<qint64>::max() : next);
    if (agreed)
        Device::Get().Review->Ask([](Outcome) {});
    else
        co_await showSupportDialog();
}

void StoreReviewHelper::AskRequestReview(Type type)
{
    if (shouldRequestReview()) ScreenManager::Instance()->Start([type] { return Request(type); });
}
} // namespace Drov
