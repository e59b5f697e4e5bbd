/*
 * Opens the home screen with fresh options for the tests built on it, and lets them swap chosen
 * screens for an empty footer template.
 */
#pragma once
#include "home/EtcScreenMain.h"
#include "home/HomeScreen.h"
#include "shell/GameTest.h"
#include "shell/footer/FooterScreen.h"

class HomeTest : public GameTest {
public:
    HomeScreen *OpenHome() { return Open<HomeScreen>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()); }
    // An empty screen in its place.
    void StandIn(std::initializer_list<QString> addresses)
    {
        for (const QString &address : addresses) templates.Alias(ScreenAddress::TemplateName(address), u"TestFooterMain"_s);
    }
};
