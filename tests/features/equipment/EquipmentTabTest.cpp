/*
 * Plays through the equipment tab of a hero: the proposal for an empty slot, putting on, selling,
 * filtering and taking a piece from another hero. Most tests open the hall and the tab, then tap
 * controls or send a request, and compare the tab's state with what the screen shows. Three tests
 * need less of the screen or none: they call the tab panel's filter count and RecommendItemManager
 * directly with made-up pieces, to pin down how options are counted and ranked.
 */
#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/RecommendItemManager.h"
#include "features/equipment/requests/EquipmentMountRequests.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/equipment/screens/UnEquipItemWarningPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemIcon.h"
#include "features/items/requests/LockRequests.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

class EquipmentTabTest : public HeroScreensTest {
protected:
    using enum ItemFilterEnum;
    using Ids = std::vector<int64_t>;

    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static EquipmentTabPanel& Tab() { return *ShownSubTab<EquipmentTabPanel>(); }
    // 0 stands for no selection, so the result is good for PieceOf only while something is
    // selected.
    static int64_t Selected() { return Tab().selectedItem ? Tab().selectedItem->id : 0; }

    static void OpenTab(int64_t heroId) {
        OpenHall(heroId);
        TapAndSettle("01Left_SubTab/03");
    }
    static Ids Listed() { return IdsOf(Tab().GetItemList()->GetItemList()->things); }
    static void TapPiece(int64_t id) {
        // The list finds the icon by the piece itself, so the test needs no row or position.
        Tab().GetItemList()->TapIcon(PieceOf(id).get());
        Step(2);
    }
    // Reads the icon in the slot, not the hero's data, so it also tells whether the panel was
    // redrawn. An empty slot gives 0.
    static int64_t WornOn(int slot) {
        const auto& piece = Shown(Format("01Equipment/{0}/EquipIcon", slot)).Get<ItemIcon>("").GetItem();
        return piece ? piece->id : 0;
    }
};

TEST_F(EquipmentTabTest, ProposesAPieceForAnEmptySlotAndShowsItOnceItIsPutOn) {
    OpenTab(101);
    EXPECT_EQ(WornOn(1), 1001);
    EXPECT_THAT(Listed(), Not(Contains(1001)));
    EXPECT_EQ(Words("02Title/01Text_Num"), "(21/100)");

    // The tap on the empty slot is enough to select a piece, and one of the slot's own type.
    TapAndSettle("01Equipment/2");
    const int64_t proposed = Selected();
    EXPECT_EQ(PieceOf(proposed)->RSC()->Type(), Equipment::EQUIPMENT_TYPE::ARMOR);

    // The request goes out directly, without the tab's own buttons, so the checks that follow show
    // that the tab takes up a reply it did not ask for.
    EXPECT_TRUE(Send<QFReqEquipmentMount>(101, proposed)->isSucces);
    EXPECT_EQ(WornOn(2), proposed);
    EXPECT_EQ(InventoryInfo::Instance().Select_Unit_Equiped_Equipment->id, proposed);
    // Input is locked right after the change and free again, with the popup up, once RunFor(2) is
    // over. A tap sent in between would come during the lock.
    EXPECT_TRUE(GameUI::IsLockedInput());
    RunFor(2);
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_TRUE(IsSeen("06Popup"));
    ExpectSameAfterLogin();
}

TEST_F(EquipmentTabTest, TellsWhichSkillsAChangeGainsAndLoses) {
    OpenTab(112);
    const auto hero = Hero(112);
    const AwakenedSkill& skill = *hero->GetAwakenedSkillByEquipmentType(Equipment::EQUIPMENT_TYPE::WEAPON);
    const auto blade = std::make_shared<QFEquipmentInstance>();  // With just the jewels that the skill needs.
    blade->rsc_id = 1101;
    // Each condition gets a socket of its shape and a jewel at exactly the level that the skill
    // asks for. The jewel's row follows from the shape: a shape of value 1 gives row 101.
    for (const auto& condition : skill.awakeningJewelCondition) {
        const auto jewel = std::make_shared<QFJewelInstance>();
        jewel->Set_RSC_ID(static_cast<int32_t>(condition.shape) * 100 + 1);
        jewel->powerup_lv = skill.condition_lv;
        blade->jewel_socket.push_back({condition.shape, jewel});
    }
    const auto change = [&](const std::shared_ptr<QFEquipmentInstance>& weapon) {
        // The order matters: the state of the skills is taken before the weapon is swapped, and
        // the refresh afterwards compares against it. Swapped first, the old and the new state
        // would be the same and no message would be due.
        Tab().SetupPrevAwakenSkillState();
        hero->equiped_weapon = weapon;
        Tab().RefreshChangedAwakenSkill();
        RunFor(1.2);
        return ToastText();
    };
    // Takes off whatever the hero wore at the start, so that the blade is sure to be a gain. The
    // message of this first change is not checked.
    change(nullptr);
    EXPECT_EQ(change(blade), hero->RSC()->field_name + " has gained the skill " + skill.field_name + "!");
    // Gives the first message time to pass before the next one is read.
    RunFor(3);
    EXPECT_EQ(change(nullptr), hero->RSC()->field_name + " can no longer use " + skill.field_name + ".");
}

TEST_F(EquipmentTabTest, ListsForSaleOnlyWhatNobodyNeedsAndNoMoreThanTheLimit) {
    OpenTab(101);
    TapAndSettle("01Left_SubTab/05");
    for (const int64_t kept : {1001, 1010, 1015}) EXPECT_THAT(Listed(), Not(Contains(kept))) << kept;
    TapAndSettle("Button_Sell");
    EXPECT_EQ(ToastText(), "Choose the pieces to sell first.");

    // The limit is lowered before the taps. 1003 and 1004 then fill it, and the tap on 1005 brings
    // the message instead of a third choice.
    Game::RSC().general->equipment_sell_limit = 2;
    for (const int64_t id : {1003, 1004, 1005}) TapPiece(id);
    EXPECT_EQ(ToastText(), "You can sell 2 pieces at once.");
    EXPECT_EQ(Words("07BT_Sell/02Title/01Text"), "To be sold: 2 of 2");
    EXPECT_THAT(ScreenText(), Not(testing::HasSubstr("Set a jewel")));
    // Locking a piece that is already chosen takes it out of the choice as well as out of the
    // list, so 1004 remains alone.
    EXPECT_TRUE(Send<QFReqEquipmentMissLockSetting>(1003, 1)->isSucces);
    EXPECT_THAT(Tab().chosenItems, ElementsAre(PieceOf(1004)));
    EXPECT_THAT(Listed(), Not(Contains(1003)));

    // The filter of the sale goes with it.
    for (const char* control : {"07BT_Sell/EquipFilter_Popup/Filter_Off/BT_Filter_Off", "Health", "Show"})
        TapAndSettle(control);
    // Cancelling returns to the slots of the hero. The locked 1003 and the 1010, both kept out of
    // the sale, are listed again.
    TapAndSettle("07BT_Sell/Button_Cancel");
    EXPECT_TRUE(IsSeen("01Equipment"));
    EXPECT_FALSE(IsSeen("03EquipFilter/Filter_On"));
    EXPECT_THAT(Listed(), IsSupersetOf({1003, 1010}));
}

TEST_F(EquipmentTabTest, FiltersByUpToThreeOptionsAcrossAllHeroes) {
    OpenTab(101);
    TapAndSettle("03EquipFilter/Filter_Off/BT_Filter_Off");
    TapAndSettle("Element mastery");
    TapAndSettle("Show");
    EXPECT_EQ(ToastText(), "No piece of yours has these options.");

    // The fourth takes the place of the third, and a second tap takes one back.
    for (const char* option : {"Element mastery", "Health", "Speed", "Accuracy", "Attack", "Speed"})
        TapAndSettle(option);
    // The taps change a draft in the popup. Until Show is tapped, the list in force is still the
    // earlier choice, which stayed in force although it matched nothing.
    EXPECT_THAT(EquipmentTabPanel::tFilterList, ElementsAre(ATTRIBUTE_INTENSION));
    TapAndSettle("Show");
    // The draft went from Element mastery to empty, then Health, Speed, Accuracy; Attack replaced
    // Accuracy, and the second tap on Speed removed it. That leaves Health and Attack, in the
    // order of their places.
    EXPECT_THAT(EquipmentTabPanel::tFilterList, ElementsAre(HP, ATK));
    EXPECT_EQ(Words("03EquipFilter/Filter_On/Text_EquipOption"), "Health,Attack");
    EXPECT_THAT(Listed(), Contains(1020));
    EXPECT_THAT(Listed(), Not(Contains(1004)));

    TapAndSettle("03EquipFilter/Filter_On/BT_Filter_On");
    TapAndSettle("Attack");
    TapAndSettle("Show");
    EXPECT_THAT(Listed(), Contains(1009));  // Another hero wears it.

    TapAndSettle("BT_Filter_Quit");
    EXPECT_THAT(Listed(), Contains(1004));
    EXPECT_FALSE(IsSeen("03EquipFilter/Filter_On"));
    TapAndSettle("03EquipFilter/Filter_Off/BT_Filter_Off");
    EXPECT_EQ(Game::TopSubGameState(), Game::EQUIPMENT_FILTER_POPUP_STATE);
}

TEST_F(EquipmentTabTest, CountsOptionsByTheKindOfThePiece) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using Options = std::vector<EquipmentOption>;
    // The first option is the main one. For row 1101 it adds nothing: ATK, HP_PER and SPEED
    // against three fitting filters make 2. For row 3101 it can count: HP, HP_PER and SPEED make
    // 3, two of them for the same filter, although the third filter, ATK, is not met. With two
    // filters, one that is not met brings the result to 0, as HP_PER alone does against HP and
    // SPEED.
    const struct {
        int32_t row;
        Options options;
        std::vector<ItemFilterEnum> filters;
        int32_t matches;
    } cases[] = {
        {1101, {{.type = ATK}}, {ItemFilterEnum::ATK}, 0},
        {1101, {{.type = ATK}, {.type = FIRE_ATTACK}}, {ItemFilterEnum::ATK}, 1},
        {1101,
         {{.type = ATK}, {.type = HP_PER}, {.type = SPEED}},
         {ItemFilterEnum::ATK, ItemFilterEnum::HP, ItemFilterEnum::SPEED},
         2},
        {1101, {{.type = ATK}, {.type = HP_PER}}, {ItemFilterEnum::HP, ItemFilterEnum::SPEED}, 0},
        {2101, {{.type = DEF}}, {ItemFilterEnum::DEF}, 0},
        {3101,
         {{.type = HP}, {.type = HP_PER}, {.type = SPEED}},
         {ItemFilterEnum::HP, ItemFilterEnum::SPEED, ItemFilterEnum::ATK},
         3},
        {3101, {{.type = HP}, {.type = HP_PER}}, {ItemFilterEnum::HP, ItemFilterEnum::SPEED}, 0},
        {3101, {{.type = COUNTER}}, {ItemFilterEnum::COUNTER}, 0},
    };
    for (const auto& c : cases) {
        QFEquipmentInstance piece;
        piece.rsc_id = c.row;
        piece.option = c.options;
        // The hero's element matters: for a fire hero FIRE_ATTACK serves the ATK filter, which is
        // where the 1 of the second case comes from.
        EXPECT_EQ(EquipmentTabPanel::HaveFilterOptionListInEquipment(c.filters, &piece, Unit::AttributeType::FIRE),
                  c.matches)
            << c.row << " " << c.options.size();
    }
}

TEST_F(EquipmentTabTest, WeighsElementalAttacksByTheHerosElement) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using Element = Unit::AttributeType;
    // An attack of the hero's own element weighs 10, as much as ATK_PER. That of another element
    // weighs less or nothing: a water hero gets 3 from WOOD_ATTACK and 0 from FIRE_ATTACK. Health
    // does not serve the attack filter and weighs 0.
    const struct {
        Element hero;
        EquipmentOption::OPTION_FUNCTION_TYPE option;
        int32_t weight;
    } cases[] = {{Element::WATER, FIRE_ATTACK, 0}, {Element::WATER, WOOD_ATTACK, 3}, {Element::WATER, WATER_ATTACK, 10},
                 {Element::DARK, LIGHT_ATTACK, 0}, {Element::WOOD, ATK_PER, 10},     {Element::WOOD, HP, 0}};
    for (const auto& c : cases) {
        const EquipmentOption option{.type = c.option};
        EXPECT_EQ(RecommendItemManager::GetWeightByFilterOption(ItemFilterEnum::ATK, &option, c.hero), c.weight);
    }
}

// Each of these weapons is better in one thing than all below it, and no better in what counts less. Hero 101 is of
// fire, looks for attack, critical rate and speed, and has a skill that a round socket opens.
TEST_F(EquipmentTabTest, ProposesThePieceThatSuitsBestThenTheNext) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using For = EquipmentOption::OPTION_ATTRIBUTE;
    using Options = std::vector<EquipmentOption>;
    // The defaults are the weakest values in use, so a row names just what lifts it. For element
    // and group the lower number wins, hence the default of 3.
    struct Piece {
        std::string what;
        int32_t rarity = 1, grade = 1, level = 0;
        bool isNew = false;
        int32_t element = 3, group = 3;
        Options main, transcended, extra;
        std::vector<Socket> sockets;
    };
    // The order of the rows is the expected order of the proposals, so a new row has to go where
    // it ranks. The empty first entry in main holds the place of the main option, which earns
    // nothing; the options that should count start at the second.
    const Piece pieces[] = {
        {.what = "opens the skill", .sockets = {{Jewel::JEWEL_SHAPE::CIRCLE}}},
        {.what = "two options", .main = {{}, {.type = ATK_PER}, {.type = SPEED}}},
        {.what = "one and a part", .main = {{}, {.type = CRITICAL}}, .transcended = {{.type = WOOD_ATTACK}}},
        {.what = "one option", .main = {{}, {.type = FIRE_ATTACK}}},
        {.what = "two for heroes of fire", .extra = {{.attribute = For::FIRE}, {.attribute = For::FIRE}}},
        {.what = "one for heroes of fire", .extra = {{.attribute = For::FIRE}, {.attribute = For::WATER}}},
        {.what = "rarity", .rarity = 3},
        {.what = "grade", .rarity = 2, .grade = 5},
        {.what = "level", .rarity = 2, .grade = 4, .level = 1},
        {.what = "new", .rarity = 2, .grade = 4, .isNew = true},
        {.what = "element", .rarity = 2, .grade = 4, .element = 1},
        {.what = "group", .rarity = 2, .grade = 4, .element = 2, .group = 1},
        {.what = "row", .rarity = 2, .grade = 4, .element = 2, .group = 2},
        {.what = "its main option does not count",
         .rarity = 2,
         .grade = 4,
         .element = 2,
         .group = 2,
         .main = {{.type = ATK}, {.type = WATER_ATTACK}, {.type = HP}}},
    };

    auto& owned = *EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    // This is the player's live dictionary, not a copy. Emptying it leaves the pieces added below
    // as the only candidates.
    owned.Clear();
    // The counter lives in the lambda and goes on from call to call, so the ids run 99, 98 and
    // down without repeating. Each piece also gets an equipment row of its own, since rarity,
    // grade, element and group belong to the row.
    auto add = [&owned, id = 100](const Piece& model, Equipment::EQUIPMENT_TYPE type, int32_t row) mutable {
        Game::RSC().equipment->dic.Set(row, {.equipment_rsc_id = row,
                                             .equipment_quality = model.grade,
                                             .equipment_rarity = model.rarity,
                                             .equipment_type = static_cast<int32_t>(type),
                                             .attribute = model.element,
                                             .extra_option_group = model.group});
        const auto piece = std::make_shared<QFEquipmentInstance>();
        piece->id = --id;
        piece->rsc_id = row;
        piece->powerup_lv = model.level;
        piece->option = model.main;
        piece->transcend_option = model.transcended;
        piece->extra_option = model.extra;
        piece->jewel_socket = model.sockets;
        // Being new is kept in ItemDB and not in a field of the piece, so it has to be registered
        // there.
        if (model.isNew) ItemDB::Instance().AddNewItem(piece, /*needSave=*/false);
        return owned.Add(piece->id, piece);
    };
    // Two decoys that would open the skill but must not be proposed: one is of the wrong type, the
    // other is worn by hero 103. They have no entry in names, so a proposal of either would add an
    // empty word and fail the comparison.
    add(pieces[0], Equipment::EQUIPMENT_TYPE::ARMOR, 9200);
    add(pieces[0], Equipment::EQUIPMENT_TYPE::WEAPON, 9201)->Equip(Hero(103));
    std::map<int64_t, std::string> names;
    std::vector<std::string> expected, proposed;
    // Rows go down from 9099 to 9087 for the piece called "row", and the last piece takes 9199.
    // The lower row wins, so the row speaks against each piece when compared with those after it,
    // except in that last pair. Finding the last one by address needs the loop to go by reference.
    for (int32_t row = 9100; const Piece& piece : pieces) {
        const bool isLast = &piece == std::end(pieces) - 1;
        names[add(piece, Equipment::EQUIPMENT_TYPE::WEAPON, isLast ? 9199 : --row)->id] = piece.what;
        expected.push_back(piece.what);
    }

    Game::RSC().enhanced_active_skill->dic.Set(101, {.active_skill_rsc_id = 101});  // Only then its extra options help.
    RecommendItemManager recommendation;
    std::shared_ptr<QFElementSO> best;
    const auto propose = [&] { recommendation.SetRecommendItem(/*slot=*/0, Hero(101).get(), best); };
    // Removing the best piece brings up the next. The loop ends because SetRecommendItem clears
    // best when nothing suits, here once just the two decoys are left.
    for (propose(); best; propose()) {
        proposed.push_back(names[best->id]);
        owned.Remove(best->id);
    }
    EXPECT_EQ(proposed, expected);
}

TEST_F(EquipmentTabTest, MovesAPieceFromAnotherHeroOnceThereAreGoldAndRoom) {
    ChangePlayer([](StandIn::Player& player) { player.slots.equipment = 17; });  // All of them full.
    EnterVillage();
    OpenTab(101);
    const auto piece = PieceOf(1002);  // On hero 103.
    // Opens the warning for the piece, confirms it and returns what the screen then says. The
    // mount request is sent by the popup's callback, so a refusal before that point leaves the
    // piece where it was.
    const auto take = [&] {
        UnEquipItemWarningPopupState::OnOpen(
            piece, 101, [&](bool) { QFNetwork::RequestPacket<QFReqEquipmentMount>(101, piece->id); });
        Step();
        TapAndSettle("Confirm_Button");
        return ScreenText();
    };

    UserStat& player = UserStat::MyStat();
    const int32_t gold = player.Gold();
    // One coin short, and the slots are full too: the lack of gold is told first.
    player.SetGold(piece->unMountCost() - 1);
    EXPECT_THAT(take(), testing::HasSubstr("You do not have enough gold."));
    TapAndSettle("Cancel_Button");
    player.SetGold(gold);
    EXPECT_THAT(take(), testing::HasSubstr("You have no free slot for it."));
    TapAndSettle("Confirm_Button");
    // Neither refused attempt has moved the piece off its wearer.
    EXPECT_EQ(Hero(103)->equiped_armor, piece);

    TapAndSettle("13InventoryAdd/BT_Add");
    TapAndSettle("BT02_UP");
    // BT02_UP adds ten slots to the 17.
    EXPECT_EQ(Words("02Title/01Text_Num"), "(21/27)");
    take();
    Settle();
    EXPECT_EQ(WornOn(2), piece->id);
    EXPECT_EQ(Hero(103)->equiped_armor, nullptr);

    // The popup is opened just to read its warning. It is not confirmed and its callback does
    // nothing, so the state compared at the end is untouched by it.
    UnEquipItemWarningPopupState::OnOpen(PieceOf(1030), 101, [](bool) {});
    Settle();
    EXPECT_THAT(ScreenText(), testing::HasSubstr("What your hero wears in its place is lost"));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
