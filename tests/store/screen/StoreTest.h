/*
 * Gives the store tests their common ground: loaded texts, a way to open the store as if from
 * another screen, and balances set at the server and in the client together. Tests change
 * something through these helpers and then ask the screen or the server what became of it.
 */
#pragma once
#include "common/Localization.h"
#include "shell/GameTest.h"
#include "shell/screens/UIBase.h"
#include "store/screen/StoreScreenMain.h"

#include <QCoreApplication>

class StoreTest : public GameTest {
public:
    using Menu = Enums::StoreMenuSelection;

    void SetUp() override
    {
        GameTest::SetUp();
        DrawEvery = 10;
        QDir project(QCoreApplication::applicationDirPath());
        // Climbs from the program's folder until the texts are found. At the root cdUp fails and
        // ends the loop, and the check on opening the file then reports it.
        while (!project.exists(u"content/texts"_s) && project.cdUp()) {
        }
        QFile texts(project.filePath(u"content/texts/localized.json"_s));
        ASSERT_TRUE(texts.open(QFile::ReadOnly));
        Localization::LocalizationManager::AssignFullAsset({texts.readAll()});
    }
    StoreScreenMain *OpenStore(Menu menu = Menu::None, ScreenType from = ScreenTypes::Home, const QString &note = {})
    {
        auto option = NewOption<StoreDisplayOptions>();
        option->CalledFromScreenType = from;
        option->ForceMenuSelection = menu;
        option->Note = note;
        return Open<StoreScreenMain>(ScreenAddress::StoreBoxScreenAddress, option);
    }
    // Her balances on both sides.
    void Own(int love, int freeLove = 0)
    {
        Do(u"set love=%1 free_love=%2"_s.arg(love).arg(freeLove));
        player->SetPaidLoveAmount(love);
        player->SetFreeLoveAmount(freeLove);
    }
    // Asks the server each time; if no user comes with the answer, all fields have their defaults.
    Api::DefinitionUser AtTheServer() { return Called<Api::UserInfoRequest>().Response.data->user.value_or(Api::DefinitionUser()); }
    bool IsShown(const QString &text) { return FindText(text) != nullptr; }
    void CloseDialogs()
    {
        // Goes through a copy, since destroying a dialog can change the list it is in.
        for (const Ref<UIBase> &dialog : std::vector(manager.ShowingDialogs()))
            if (dialog) dialog->Destroy();
        Step(.1);
    }
};
