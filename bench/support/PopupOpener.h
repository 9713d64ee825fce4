#pragma once

#include "app/PopupId.h"
#include "support/PlayerTest.h"

namespace gh {

// The seasoned player, in the village, who opens one popup after another.
class PopupOpener : public SeasonedTest {
public:
    PopupOpener() { EnterVillage(); }

    void Open(SUB_GAME_STATE id);
    void Close();  // Whatever is open.
    static void Settle();

    using SeasonedTest::ChangePlayer;

private:
    void TestBody() override {}
    static void EnterVillage();
};

}  // namespace gh
