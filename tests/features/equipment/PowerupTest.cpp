#include <gmock/gmock.h>

#include "data/schema/EquipmentRows.h"
#include "engine/controls/Toggle.h"
#include "engine/input/Finger.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

class PowerupTest : public HeroScreensTest {
protected:
    static constexpr int64_t kPlain = 1005, kSword = 1007, kBlessed = 1016, kWorn = 1001;

    PowerupTest() {
        UserDataManager::CommonData().IsRepeatEquipmentPowerUpBtnNotice.Set(true);
        UserDataManager::CommonData().IsRepeatEquipmentOptionBtnNotice.Set(true);
    }

    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static EquipPowerupDisplayPopupState& Forge() { return Game::Popup<EquipPowerupDisplayPopupState>(); }
    static void Open(int64_t id) {
        Game::ClearSubGameState();
        EquipPowerupDisplayPopupState::OpenPopup(PieceOf(id));
        Settle();
    }
    // Until the last result has played.
    static void WaitForTheEnd() {
        for (int i = 0; i < 200 && Forge().Phase() > EquipPowerupDisplayPopupState::POWERUP_ANI_TYPE::WAIT; ++i)
            Settle();
        EXPECT_EQ(Forge().Phase(), EquipPowerupDisplayPopupState::POWERUP_ANI_TYPE::WAIT);
        RunFor(0.7);
    }
};

TEST_F(PowerupTest, PowersUpOnceAndShowsWhatItBrought) {
    Open(kWorn);
    const int32_t gold = UserStat::MyStat().Gold();
    EXPECT_EQ(Words("01EquipInfoBox/01Text_Name"), "Tin Sword");
    TapAndSettle("EquipInfo/03PowerUp_Button");
    EXPECT_TRUE(GameUI::TopShopButtonLock);
    Forge().OnPressBackKey();
    EXPECT_TRUE(Forge().IsOpen());
    WaitForTheEnd();

    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 95);
    EXPECT_EQ(PieceOf(kWorn)->powerup_lv, 1);
    EXPECT_EQ(PieceOf(kWorn)->parentUnit.lock(), Hero(101));
    EXPECT_EQ(Words("01EquipInfoBox/01Text_Name"), "+1 Tin Sword");
    EXPECT_FALSE(GameUI::TopShopButtonLock);
    ExpectSameAfterLogin();
}

TEST_F(PowerupTest, RepeatsUntilTheChosenLevel) {
    Open(kSword);
    TapAndSettle("PowerUp_Option_Button");
    TapAndSettle("OptionButtonList/Button2");  // The piece is beyond that.
    EXPECT_EQ(Words("OptionText"), "+1 level");
    TapAndSettle("OptionButtonList/Button4");
    EXPECT_EQ(Words("OptionText"), "To +6");
    TapAndSettle("03PowerUp_Successive_Button");
    WaitForTheEnd();
    EXPECT_EQ(PieceOf(kSword)->powerup_lv, 6);
    EXPECT_EQ(ToastText(), "The chosen level is reached.");
    EXPECT_EQ(Words("OptionText"), "+1 level");
    ExpectSameAfterLogin();
}

TEST_F(PowerupTest, StopsAfterTheAttemptUnderWayOrWhileThePlayerReads) {
    for (const bool isReading : {false, true}) {
        Open(kPlain);
        TapAndSettle("PowerUp_Option_Button");
        TapAndSettle("OptionButtonList/Button6");
        Tap("03PowerUp_Successive_Button");
        RunRequests();
        if (isReading) Finger::PressAt({3, 3});
        RunFor(isReading ? 20 : 1);
        if (isReading) Finger::Lift();
        for (const char* idle : {"02Cancel_Button", "PowerUp_Option_Button", "03PowerUp_Successive_Button"})
            EXPECT_FALSE(CanTap(idle)) << idle;
        Tap("06Stop_Button");
        WaitForTheEnd();
        EXPECT_EQ(PieceOf(kPlain)->powerup_lv, isReading ? 2 : 1);
        PressBackKey();
    }
}

TEST_F(PowerupTest, AResultThatAnotherScreenHasCoveredEndsWhenThePlayerIsBack) {
    Open(kWorn);
    Tap("EquipInfo/03PowerUp_Button");
    RunRequests();
    RunFor(0.3);
    NetworkErrorAlertPopupState::OpenPopup("Error", "No connection.", "OK");
    RunFor(5);
    EXPECT_EQ(Forge().Phase(), EquipPowerupDisplayPopupState::POWERUP_ANI_TYPE::ONCE_PROGRESS);
    ConfirmErrorDialog();
    WaitForTheEnd();
    EXPECT_EQ(Words("01EquipInfoBox/01Text_Name"), "+1 Tin Sword");
    PressBackKey();
    EXPECT_FALSE(Forge().IsOpen());
}

TEST_F(PowerupTest, ARepetitionEndsWithTheGoldOrTheStones) {
    for (const auto& [gold, stones] : {std::pair(300, 5), std::pair(90000, 2)}) {  // The levels cost 100, 200, 300.
        SCOPED_TRACE(gold);
        ChangePlayer([&](StandIn::Player& player) {
            player.purse["gold"] = gold;
            player.purse["powerup_stone"] = stones;
            player.equipment.At(kPlain).powerup = 0;
        });
        EnterVillage();
        Open(kPlain);
        TapAndSettle("PowerUpStone/ToggleBtn");
        TapAndSettle("PowerUp_Option_Button");
        TapAndSettle("OptionButtonList/Button6");
        TapAndSettle("03PowerUp_Successive_Button");
        WaitForTheEnd();
        EXPECT_EQ(PieceOf(kPlain)->powerup_lv, 2);
        EXPECT_THAT(ScreenText() + ToastText(), testing::HasSubstr("You do not have enough"));
    }
}

TEST_F(PowerupTest, ATicketLeadsToTen) {
    Open(kSword);
    TapAndSettle("MaxPowerup/ToggleBtn");
    TapAndSettle("Yes");
    EXPECT_TRUE(IsSeen("03PowerUp_Max_Button"));
    TapAndSettle("03PowerUp_Max_Button");
    WaitForTheEnd();
    EXPECT_EQ(PieceOf(kSword)->powerup_lv, 10);
    EXPECT_FALSE(IsSeen("03PowerUp_Max_Button"));
    EXPECT_TRUE(IsSeen("03PowerUp_Successive_Button"));
    ExpectSameAfterLogin();
}

TEST_F(PowerupTest, TellsWhyNot) {
    Open(kBlessed);
    for (const auto& [button, reason] : {
             std::pair("03PowerUp_Button", "From +10 on, it takes blessed power-up stones. Tick them first."),
             std::pair("03PowerUp_Successive_Button",
                       "From +10 on, it takes blessed power-up stones. Tick them first."),
             std::pair("PowerUp_Option_Button", "From +10 on, a piece is powered up level by level."),
             std::pair("MaxPowerup/ToggleBtn", "The voucher is for pieces below +10."),
         }) {
        TapAndSettle(button);
        EXPECT_EQ(ToastText(), reason) << button;
    }
    EXPECT_FALSE(Shown("MaxPowerup/ToggleBtn").Get<Toggle>("").IsOn());
}

TEST_F(PowerupTest, TellsWhatThePlayerLacks) {
    ChangePlayer([](StandIn::Player& player) { player.purse["powerup_stone"] = player.purse["gold"] = 0; });
    Enter(Game::PLAY_STATE);
    Open(kPlain);
    TapAndSettle("PowerUpStone/ToggleBtn");
    EXPECT_EQ(ToastText(), "You do not have enough power-up stones.");
    for (const char* button : {"EquipInfo/03PowerUp_Button", "03PowerUp_Successive_Button"}) {
        TapAndSettle(button);
        EXPECT_THAT(ScreenText(), testing::HasSubstr("You do not have enough gold.")) << button;
        TapAndSettle("Cancel_Button");
    }
}

TEST_F(PowerupTest, ARefusedAttemptMayBeRepeated) {
    Open(kPlain);
    server.FailNext("QFReqEquipmentPowerup", 999);
    TapAndSettle("EquipInfo/03PowerUp_Button");
    EXPECT_FALSE(GameUI::TopShopButtonLock);
    EXPECT_EQ(PieceOf(kPlain)->powerup_lv, 0);
    TapAndSettle("OK");

    // In a repetition it brings back the buttons that had made room.
    TapAndSettle("PowerUp_Option_Button");
    TapAndSettle("OptionButtonList/Button6");
    Tap("03PowerUp_Successive_Button");
    RunRequests();
    server.FailNext("QFReqEquipmentPowerup", 999);
    WaitForTheEnd();
    TapAndSettle("OK");
    RunFor(0.5);
    EXPECT_THAT(ScreenText(), testing::HasSubstr("Repeat up to 10 times"));
    TakeErrors();
}

}  // namespace
}  // namespace gh
