#include "data/GeneralData.h"
#include "features/items/SlotExpandType.h"
#include "player/UserStat.h"
#include "support/GameTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::ElementsAre;

class MessageDialogsTest : public GameTest {
protected:
    // Notes how many popups were open when it ran.
    GameUI::Action Note(std::string what) {
        return [this, what] { ran += what + std::to_string(Game::CountSubGameStateStack()); };
    }
    void Tell() { GameUI::OpenMessagePopupWithTextID("Common_Notice", "Common_NeedMoreDiamond", Note("confirm")); }
    void Ask() {
        GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "Common_AlreadyMissionReward", "Common_No",
                                                    "Common_Yes", Note("confirm"), Note("cancel"));
    }

    std::string ran;
};

TEST_F(MessageDialogsTest, ShowTheirTexts) {
    Tell();
    EXPECT_THAT(ScreenTexts(), ElementsAre("Notice", "You do not have enough diamonds.", "OK"));
    Ask();
    EXPECT_THAT(ScreenTexts(), ElementsAre("Notice", "You have taken this reward already.", "No", "Yes"));
    GameUI::OpenMessageTwoButtonPopupFromDynamic("Friend", "Remove 별빛?", "No", "Yes", {});
    Step();
    EXPECT_THAT(ScreenTexts(), ElementsAre("Friend", "Remove 별빛?", "No", "Yes"));
}

TEST_F(MessageDialogsTest, CloseAndThenRunTheActionAlsoWhileTimeStandsStill) {
    Game::SetTimeScale(0);
    const struct {
        bool asks;
        std::string_view button, ran;
    } cases[] = {{false, "OK", "confirm0"},
                 {false, "", "confirm0"},
                 {true, "Yes", "confirm0"},
                 {true, "No", "cancel0"},
                 {true, "", "cancel0"}};
    for (const auto& each : cases) {
        each.asks ? Ask() : Tell();
        each.button.empty() ? PressBackKey() : Tap(each.button);
        EXPECT_EQ(std::exchange(ran, {}), each.ran) << each.button;
    }
}

TEST_F(MessageDialogsTest, ANewDialogReplacesTheOpenOneAndAnActionMayOpenTheNext) {
    Tell();
    GameUI::OpenMessagePopup("Title", "Second", [] { GameUI::OpenMessagePopup("Title", "Third"); });
    EXPECT_EQ(Game::CountSubGameStateStack(), 1);
    Tap("OK");
    EXPECT_EQ(PopupText("Popup/Text_Notice"), "Third");
    Tap("OK");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    EXPECT_EQ(ran, "");
}

TEST_F(MessageDialogsTest, AFullInventoryOffersSlotsOnlyWhileItsOwnKindCanGrow) {
    UserStat& player = UserStat::MyStat();
    const GeneralData& limits = GeneralData::GetGeneralData();
    const struct {
        SlotExpandType kind;
        int32_t& slots;
        int32_t limit;
    } inventories[] = {{SlotExpandType::UnitSlot, player.PaidSlotCount, limits.max_hero_total_slot},
                       {SlotExpandType::EquipmentSlot, player.PaidEquipmentSlotCount, limits.max_equip_total_slot},
                       {SlotExpandType::JewelSlot, player.PaidJewelSlotCount, limits.max_jewel_total_slot},
                       {SlotExpandType::RuneSlot, player.PaidRuneSlotCount, limits.max_rune_total_slot},
                       {SlotExpandType::CardSlot, player.PaidCardSlotCount, limits.max_card_total_slot}};
    for (const auto& full : inventories) {
        for (const auto& each : inventories) each.slots = &each == &full ? each.limit : each.limit - 1;
        for (const auto& asked : inventories) {
            GameUI::OpenInventoryFullMessagePopupWithTextID(asked.kind, "Common_Notice", "Common_AlreadyMissionReward",
                                                            "Common_No", "Common_Yes", {});
            EXPECT_EQ(TopPopup(),
                      &asked == &full ? Game::MESSAGE_TWOBUTTON_POPUP : Game::SLOT_EXPEND_MESSAGE_TWOBUTTON_POPUP);
            Game::ClearSubGameState();
        }
    }
}

}  // namespace
}  // namespace gh
