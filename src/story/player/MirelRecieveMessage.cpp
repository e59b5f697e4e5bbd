/*
 * Carries out the commands that a story sends to the game, through the one hook it sets in the
 * engine. To set an area it finds her city, lets her confirm it, registers the address, and then
 * stores the city and gives it to the running story. A refusal or a failure on the way leaves the
 * stored area and the story's parameter for it as they were.
 */
#include "story/player/MirelRecieveMessage.h"

#include "engine/story/ScenarioEngine.h"
#include "net/PlayerDataManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/location/LocationManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/tutorial/TutorialScreen.h"

using namespace Drov;
using namespace Qt::StringLiterals;

MirelRecieveMessage::MirelRecieveMessage(ScenarioEngine &e) : engine(e)
{
    engine.OnDoCommand = [this](QString name) { return OnDoCommand(std::move(name)); };
}

Task MirelRecieveMessage::OnDoCommand(QString name)
{
    // The area commands are waited for, the tutorial dialog is not. An unknown name does nothing,
    // and the story goes on.
    if (name == "SetHomeArea"_L1)
        co_await SetUserArea(Enums::PlaceKey::homeArea);
    else if (name == "SetCompanyArea"_L1)
        co_await SetUserArea(Enums::PlaceKey::companyArea);
    else if (name == "TutorialMessage"_L1)
        ShowTutorialDialog();
}

Task MirelRecieveMessage::SetUserArea(Enums::PlaceKey placeKey)
{
    const bool home = placeKey == Enums::PlaceKey::homeArea;
    const QString area = home ? TextHolder::HomeAreaText : TextHolder::CompanyAreaText, parameter = home ? u"homeArea"_s : u"companyArea"_s;
    auto *location = LocationManager::Instance();
    if (!location) co_return;
    // The dialogs end with the story's screen.
    const Ref<ScreenBase> screen(ScreenManager::Instance()->ShowingLastScreen());

    const auto city = co_await location->GetAdressName();
    // Renewed after each call to the location manager, as her permission may have changed
    // meanwhile.
    engine.SetParameter(u"GPS_flag"_s, LocationManager::IsEnabledByUser());
    if (!city.Ok) co_return;
    // The order of the two words differs by text: {0} is the city in the question, but the area in
    // the closing message.
    const auto with = [](QString text, const QString &first, const QString &second) {
        return text.replace(u"{1}"_s, second).replace(u"{0}"_s, first);
    };
    if (!co_await Ask(screen.Get(), {.Text = with(TextHolder::SetAreaText, city.Text, area), .Low = true})) co_return;

    const auto set = co_await location->SetAddress(placeKey);
    engine.SetParameter(u"GPS_flag"_s, LocationManager::IsEnabledByUser());
    if (!set.Ok) {
        co_await Tell(screen.Get(), {.Text = TextHolder::SetAreaFailedText, .Low = true});
        co_return;
    }
    // Stored under the same name as the story's parameter, by which SetParamUMInfo finds it for
    // later stories.
    PlayerDataManager::Instance()->UMUpdateData(parameter, city.Text, {});
    engine.SetParameter(parameter, city.Text);
    co_await Tell(screen.Get(), {.Text = with(TextHolder::SetAreaDoneText, area, city.Text), .Low = true});
}

void MirelRecieveMessage::ShowTutorialDialog()
{
    auto *tutorial = TutorialScreen::Instance();
    if (!tutorial) return;
    tutorial->IsBackImageStory(true);
    tutorial->ShowTutorialDialog(
        {.posY = 400, .dialogText = TextHolder::TutorialText, .as_button = true, .OnDestroyAction = [screen = Ref(tutorial)] {
             if (screen) screen->IsBackImageStory(false);
         }});
}
