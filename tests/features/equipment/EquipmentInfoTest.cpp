#include <gmock/gmock.h>

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentInfoPopupState.h"
#include "features/equipment/screens/EquipmentInfoSimplePopup.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "support/HeroScreensTest.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::ElementsAre;

class EquipmentInfoTest : public HeroScreensTest {
protected:
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using Piece = std::shared_ptr<QFEquipmentInstance>;

    // A mythology sword of two options and two sockets.
    static Piece Sword() {
        const auto piece = std::make_shared<QFEquipmentInstance>();
        piece->Copy(*EquipmentManager::GetEquipment(1010, kAnyOwner));
        piece->id = 7;
        piece->transcend_count = 1;
        piece->transcend_option = {{.type = SPEED, .value = 3}};
        piece->extra_option = {{.type = HP, .value = 0.9f}, {.type = DEF, .value = 1}};
        return piece;
    }
    static std::vector<std::string> Added() {
        std::vector<std::string> lines;
        for (const GameObject* row : Shown("05SpecialOption_Info/OptionList").Get<RecordView>("").ShownRows())
            lines.push_back(row->Get<SpriteText>("Text").PlainText());
        return lines;
    }
};

TEST_F(EquipmentInfoTest, TellsOptionsSocketsAndAddedOptions) {
    const Piece sword = Sword();
    const auto legend = std::make_shared<QFJewelInstance>();
    legend->rsc_id = 101;
    legend->powerup_lv = 1;
    legend->extend_skill_group_id = 1;
    sword->jewel_socket[0] = {Jewel::JEWEL_SHAPE::CIRCLE, legend};
    sword->jewel_socket[1] = {Jewel::JEWEL_SHAPE::RAINBOW, nullptr};
    EquipmentInfoPopupState::OpenPopup(sword);
    Settle();

    EXPECT_EQ(Words("00Title_Name"), "Lantern King's Sword");
    EXPECT_EQ(Words("02Text/02Option"), "Attack");
    EXPECT_EQ(Words("02Text/02Option_Num"), "+10%");
    EXPECT_EQ(Words("02Text/03Option") + Words("02Text/03Option_Num"), "");
    EXPECT_EQ(Words("0_jewelry/text"), "");
    EXPECT_EQ(Words("0_jewelry/Text_Legend/text"), "Attack +8");
    EXPECT_NE(Words("0_jewelry/Text_Legend/text_Legend"), "");
    EXPECT_EQ(Words("1_jewelry/text"), "Magic socket: takes any jewel");
    EXPECT_FALSE(IsSeen("2_jewelry"));

    TapAndSettle("03SpecialOptionInfo_Button");
    EXPECT_FALSE(IsSeen("04Soket"));
    EXPECT_THAT(Added(), ElementsAre("Speed +3", "Defence +1"));
    TapAndSettle("03SpecialOptionInfo_Button");
    EXPECT_TRUE(IsSeen("04Soket"));
    EXPECT_FALSE(IsSeen("05SpecialOption_Info"));
}

TEST_F(EquipmentInfoTest, LeavesThePurchaseToItsOpener) {
    std::vector<std::string> events;
    const Piece piece = EquipmentManager::GetEquipment(1003, kAnyOwner);
    const auto note = [&](const char* event) { return [&events, event] { events.push_back(event); }; };
    EquipmentInfoPopupState::OpenPopupBuy(piece, PopupState::PopupPosition::LEFT, note("closed"), note("bought"));
    Settle();
    EXPECT_FALSE(IsSeen("03SpecialOptionInfo_Button"));
    EXPECT_FALSE(IsSeen("OK_Button"));
    TapAndSettle("Buy");
    EXPECT_TRUE(Game::TopSubGameState() == EquipmentInfoPopupState::kId);
    TapAndSettle("Close");
    EXPECT_THAT(events, ElementsAre("bought", "closed"));
    EXPECT_FALSE(Game::TopSubGameState() == EquipmentInfoPopupState::kId);
}

}  // namespace
}  // namespace gh
