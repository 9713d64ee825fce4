/*
 * Opens the popups that tell about one piece of equipment, taps through them and reads back words,
 * colours and visible parts. The first two tests go through EquipmentInfoPopupState, one to read a
 * piece and one to buy it; the third opens EquipmentInfoSimplePopup straight under the hall's root
 * object. Sword supplies pieces that the tests may change, and callbacks tell what the popups
 * reported to their opener.
 */
#include <gmock/gmock.h>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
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
        // The id and the added options are set after the copy, so they stand whatever came over
        // from piece 1010.
        piece->Copy(*EquipmentManager::GetEquipment(1010, kAnyOwner));
        piece->id = 7;
        piece->transcend_count = 1;
        piece->transcend_option = {{.type = SPEED, .value = 3}};
        piece->extra_option = {{.type = HP, .value = 0.9f}, {.type = DEF, .value = 1}};
        return piece;
    }
    static std::vector<std::string> Added() {
        std::vector<std::string> lines;
        for (const GameObject* row : Shown("05SpecialOption_Info/OptionList").Get<RecordView>("").Rows())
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
    // Indexing does not grow a vector, so this relies on piece 1010 having at least two sockets to
    // copy.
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
    EXPECT_EQ(Words("1_jewelry/text"), "Magic socket: takes any shape");
    EXPECT_FALSE(IsSeen("2_jewelry"));

    TapAndSettle("03SpecialOptionInfo_Button");
    EXPECT_FALSE(IsSeen("04Soket"));
    // Three added options are stored but two lines come out: the transcend option first, then the
    // extra ones, of which the health of 0.9 gets no line.
    EXPECT_THAT(Added(), ElementsAre("Speed +3", "Defence +1"));
    TapAndSettle("03SpecialOptionInfo_Button");
    EXPECT_TRUE(IsSeen("04Soket"));
    EXPECT_FALSE(IsSeen("05SpecialOption_Info"));
}

TEST_F(EquipmentInfoTest, LeavesThePurchaseToItsOpener) {
    std::vector<std::string> events;
    const Piece piece = EquipmentManager::GetEquipment(1003, kAnyOwner);
    // The inner lambda holds event by value, because it runs after note has returned, and events
    // by reference, so that both callbacks write to one list in the order they run.
    const auto note = [&](const char* event) { return [&events, event] { events.push_back(event); }; };
    EquipmentInfoPopupState::OpenPopupBuy(piece, PopupState::PopupPosition::LEFT, note("closed"), note("bought"));
    Settle();
    EXPECT_FALSE(IsSeen("03SpecialOptionInfo_Button"));
    EXPECT_FALSE(IsSeen("OK_Button"));
    TapAndSettle("Buy");
    // The purchase leaves the popup open, so the opener hears of it before the closing.
    EXPECT_TRUE(Game::TopSubGameState() == EquipmentInfoPopupState::kId);
    TapAndSettle("Close");
    EXPECT_THAT(events, ElementsAre("bought", "closed"));
    EXPECT_FALSE(Game::TopSubGameState() == EquipmentInfoPopupState::kId);
}

// Yellow is what the target lacks, and green what has changed.
TEST_F(EquipmentInfoTest, ComparesAPieceWithATargetOrWithItsFormerSelf) {
    constexpr Color kYellow = Color::FromBytes(255, 235, 4), kGreen = Color::FromBytes(0, 255, 0);
    OpenHall(101);
    const auto lines = [] {
        std::vector<Color> colors;
        for (const char* line : {"01", "02", "03"})
            colors.push_back(Shown(Format("Short/Popup/02Text/{0}Option", line)).Get<SpriteText>("").color);
        return colors;
    };
    Ref<EquipmentInfoSimplePopup> view;
    const auto show = [&](EquipmentInfoSimplePopup::Opening opening) {
        // OnOpen fills view, so the naming has to follow it. The name is what lets the paths that
        // start with "Short" find the popup.
        EquipmentInfoSimplePopup::OnOpen(*Hall().RootObj(), "Popup_EquipInfoUI_Short", view,
                                         SubMiniPopup::POSITION_STATE::LEFT, std::move(opening));
        view->Object().name = "Short";
    };

    const Piece target = Sword(), material = Sword();
    target->id = 8;
    target->powerup_lv = Game::RSC().general->equip_powerup_limit;
    target->option = {{.type = ATK}, {.type = ATK_PER, .value = 1}, {.type = DEF_PER, .value = 1}};
    material->option = {{.type = ATK}, {.type = HP_PER, .value = 9}, {.type = DEF_PER, .value = 9}};
    ASSERT_TRUE(target->canTranscend());
    Piece chosen;
    show({.piece = material, .target = target, .onOk = [&](const Piece& piece) { chosen = piece; }});
    // The kinds of option are compared, not their values: DEF_PER stays white with 9 against 1,
    // while HP_PER, which the target does not have, turns yellow.
    EXPECT_THAT(lines(), ElementsAre(Color::White(), kYellow, Color::White()));
    TapAndSettle("Short/Popup/OK_Button");
    EXPECT_EQ(chosen, material);
    EXPECT_FALSE(view->Object().ActiveSelf());

    const Piece before = Sword();
    // The former self has to be taken before the material changes. It keeps DEF_PER at 9 while the
    // material goes to 10, so the third line alone turns green.
    before->Copy(*material);
    material->option[2].value = 10;
    target->powerup_lv = 0;  // It can't transcend any more, so it does not count.
    show({.piece = material, .before = before, .target = target});
    EXPECT_THAT(lines(), ElementsAre(Color::White(), Color::White(), kGreen));
    view->Clear();
}

}  // namespace
}  // namespace gh
