#pragma once
#include "home/EtcScreenMain.h"
#include "home/HomeScreen.h"
#include "shell/GameTest.h"
#include "shell/footer/FooterScreen.h"

class HomeTest : public GameTest {
public:
    HomeScreen *OpenHome() { return Open<HomeScreen>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()); }
};
