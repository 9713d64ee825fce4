#include "standin/StandInPhone.h"

#include "engine/device/Application.h"
#include "platform/ActiveUserManager.h"
#include "platform/ModuleBuilder.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using namespace testing;

// With a player who answers the phone's screens.
class StandInPhoneTest : public GameTest {
protected:
    static void StartModules() {
        StandInPhone::Install(StandInPhone::Player::Present);
        ModuleBuilder::ManagerOf<ActiveUserManager>()->startModule();
        ActiveUserManager::StartUserAgreeProcess();
        ModuleBuilder::instance()->buildModule(ModuleBuilder::VANE, true);
        Step(2);
    }

    static void Choose(std::string_view button) {
        Tap(button);
        Step(4);
    }

    static constexpr std::string_view kYes = "Popup/Confirm_Button", kNo = "Popup/Cancel_Button";
};

TEST_F(StandInPhoneTest, NobodyPlaysBeforeAgreeingToTheTermsOnce) {
    StartModules();
    Choose(kNo);
    EXPECT_TRUE(Application::IsQuitRequested());

    Restart();
    StartModules();
    VaneManager::GuestCreate();
    // Even with the popups cleared away the terms come back, and the GuestCreate before them gives
    // no uid until they are accepted.
    Game::ClearSubGameState();
    Step(3);
    EXPECT_THAT(PopupText("Popup/Text_Notice"), HasSubstr("terms"));
    EXPECT_EQ(PlayerInfo::guest_uid, 0);
    Choose(kYes);
    EXPECT_NE(PlayerInfo::guest_uid, 0);

    Restart();
    StartModules();
    EXPECT_TRUE(ActiveUserManager::ActiveUserGetDID);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

TEST_F(StandInPhoneTest, AMemberWhoHasLoggedInIsRemembered) {
    StartModules();
    Choose(kYes);
    // The refusal comes first: the check at the top of the second round proves that it left the
    // player a guest.
    for (const std::string_view button : {kNo, kYes}) {
        EXPECT_TRUE(PlayerInfo::isGuestPlay);
        VaneManager::Auth();
        Step();
        Choose(button);
    }
    Restart();
    StartModules();
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
}

}  // namespace
}  // namespace gh
