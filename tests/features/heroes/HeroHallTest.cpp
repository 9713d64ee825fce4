#include "battle/hero/QFUnitInstance.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "data/IdsOf.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroInfoTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "features/social/QFSocial.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class HeroHallTest : public SeasonedTest {
protected:
    using Hall = HeroPubUIPopupState;
    using Tab = Hall::TAB_PANEL_TYPE;
    using Ids = std::vector<int64_t>;

    HeroHallTest() { Enter(Game::PLAY_STATE); }

    static Hall& TheHall() { return Game::Popup<Hall>(); }
    static UnitScrollList& List() { return *TheHall().UnitList(); }
    static Hall::Hero Hero(int64_t id) { return UnitManager::GetUnit(id, kAnyOwner); }
    static const UnitIconInfo& Entry(int64_t id) { return *List().FindUnitIconInfoByUnitID(id); }
    static bool Shows(Tab tab) { return TheHall().CurrentTabPanel() == TheHall().GetTabPanelByIndex(tab); }

    static void Gain(int64_t id, int64_t owner) {
        const auto hero = std::make_shared<QFUnitInstance>();
        hero->id = id;
        hero->SetRSC_ID(10002);
        hero->lv = 1, hero->max_lv = 30, hero->quality_now = 3;
        UnitManager::AddUnit(hero, owner);
    }
    static void Open(int32_t topTab = 0, int32_t subTab = 0) {
        Hall::top_tab_index = topTab;
        Hall::sub_tab_index = subTab;
        Game::Push<Hall>();
        Step(2);
    }
    static void Leave() {
        Tap("01Top/Close_Button");
        Step();
        RunRequests();
    }
    static GameObject& ScrollTo(int64_t id) {
        List().SetPosition(Hero(id).get());
        Step(2);
        return *List().FindUnitIconByUnitID(id)->Object().Parent();
    }
    static void TapHero(int64_t id) {
        Finger::Tap(ScrollTo(id));
        Step();
    }
    static void Choose(std::string_view control) {
        Tap(control);
        RunFor(0.3);
    }
    static Ids Listed() { return IdsOf(List().GetUnitList()->things); }
};

// --- The list

TEST_F(HeroHallTest, ListsEveryHeroWithItsMarksAndFollowsTheSelection) {
    UnitDB::Instance().newUnitSet = {Hero(101), Hero(106)};
    Hero(101)->isLock = Hero(111)->isLock = true;
    Tap("02Hero Button");
    Step(2);
    EXPECT_THAT(ScreenText(), HasSubstr("Heroes 120/150"));
    EXPECT_EQ(List().Capacity(), 150);
    const int64_t first = Listed().front();
    EXPECT_EQ(TheHall().SelectedUnit(), Hero(first));
    EXPECT_TRUE(Entry(first).bSelect);
    EXPECT_TRUE(Entry(101).bUsing && Entry(101).bRepresent && !Entry(101).bLock && !Entry(101).bNew);
    EXPECT_TRUE(Entry(103).bArenaDefense && Entry(111).bLock && Entry(106).bNew);

    TakeSounds();
    TapHero(106);
    TapHero(106);
    EXPECT_THAT(TakeSounds(), ElementsAre("UI_Button_Click", "UI_Button_Click"));
    EXPECT_TRUE(Entry(106).bSelect && !Entry(106).bNew && !Entry(first).bSelect);

    // The next opening has forgotten the selection, and the heroes who were put first.
    Leave();
    Hall::OpenPopup(std::vector{Hero(114), Hero(110)});
    EXPECT_EQ(Ids({Listed()[0], Listed()[1], Listed()[2]}), Ids({114, 110, first}));
    Step(2);
    Leave();
    Open();
    EXPECT_EQ(TheHall().SelectedUnit(), Hero(first));
}

TEST_F(HeroHallTest, ListsAHeroWhoCameWhileItWasCovered) {
    Open();
    GameUI::OpenMessagePopup("News", "A hero has come.");
    Gain(999, UserStat::MyStat().Userid);
    Game::PopSubGameState();
    EXPECT_TRUE(Entry(999).bNew);
}

TEST_F(HeroHallTest, WaitsForTheParties) {
    PartyDB::Instance().Init();
    Game::Push<Hall>();
    EXPECT_FALSE(CanTap("Village"));
    EXPECT_FALSE(List().scrollList().IsScrollable());
    EXPECT_FALSE(Entry(101).bUsing);
    RunRequests();
    Step();
    EXPECT_TRUE(CanTap("Village") && List().scrollList().IsScrollable() && Entry(101).bUsing);
}

TEST_F(HeroHallTest, ShowsAVisitorTheHostsHeroesAndNothingToChange) {
    Gain(901, 77);
    QFSocial::isHome = false;
    QFSocial::visit_user_id = 77;
    QFSocial::instance_RepresentUnitID = 901;
    Open(3, 3);
    EXPECT_EQ(Listed(), Ids{901});
    EXPECT_LE(List().scrollList().Count(), List().ColumnCount());
    EXPECT_TRUE(Entry(901).bRepresent && ShownSubTab<HeroInfoTabPanel>() && CanTap("Skills"));
    EXPECT_FALSE(CanTap("Village") || CanTap("Equipment") || CanTap("Card") || CanTap("01Slot_Number/Frame"));
    EXPECT_EQ(Hall::top_tab_index, 3);
}

// --- The tabs

TEST_F(HeroHallTest, OpensOnceOnTheTabsThatAShortcutAsksFor) {
    TheHall().SetSelectedUnit(Hero(104));
    Open(2, 9);
    EXPECT_EQ(TheHall().SelectedUnit(), Hero(104));
    EXPECT_EQ(ShownSubTab<RuneTabPanel>()->state, RuneTabPanel::RuneTabState::Sell);
    RunFor(0.3);
    Choose("Button_Cancel");
    EXPECT_TRUE(CanTap("01Left_SubTab/13") && !CanTap("01Left_SubTab/05"));
    Leave();

    Open(3, 7);
    EXPECT_TRUE(Shows(Tab::POWERUP_PANEL));
    EXPECT_THAT(ScreenText(), HasSubstr("level 30"));
    Leave();
    Game::Push<Hall>();
    EXPECT_TRUE(ShownSubTab<HeroInfoTabPanel>());
}

TEST_F(HeroHallTest, ItsTipFitsAWindowThatBecomesNarrower) {
    Open(2, 1);
    Screen::SetSize(1024, 768);
    Step(2);
    const auto& tips = TheHall().Get<ScrollList>("HeroPubUI/05Left/03InfoBox/Info_TEXT");
    const SpriteText& tip = tips.Item(0)->Object().Get<SpriteText>("Text");
    EXPECT_LE(tip.TotalWidth(), tips.ViewableArea().x);
}

TEST_F(HeroHallTest, UnfoldsOneFamilyOfSubTabsAndShowsOnePanel) {
    struct Case {
        const char *button, *panel, *tip;
        std::vector<int> heights;  // Of the buttons that are shown.
    };
    const std::vector folded{300, 210, 120, 30, -60, -150}, gear{300, 210, 120, 40, -30, -100, -180, -270, -360};
    const std::vector runes{300, 210, 120, 30, -60, -140, -210, -290}, card{300, 210, 120, 30, -60, -150, -230};
    const Case cases[] = {
        {"03", "04Right_Equipment2", "Tap a piece", gear},
        {"05", "04Right_Equipment2", "up to 20", gear},
        {"07", "05Right_Jewel", "socket", {300, 210, 120, 30, -50, -120, -190, -270, -360}},
        {"11", "06Right_Rune", "blessing", runes},
        {"13", "06Right_Rune", "Choose the runes", runes},
        {"14", "08Right_Card", "lends", card},
        {"15", "08Right_Card", "Choose cards", card},
        {"02", "03Right_Skill", "Tap a skill", folded},
        {"01", "02Right_Info", "Tap a hero", folded},
    };
    Open();
    const GameObject& tab = TheHall().CurrentTabPanel()->Object();
    for (const Case& given : cases) {
        SCOPED_TRACE(given.button);
        // The column waits until the player has left a mode.
        if (CanTap("Button_Cancel")) Choose("Button_Cancel");
        Choose(std::string("01Left_SubTab/") + given.button);
        std::vector<int> heights;
        std::vector<std::string> panels;
        for (const GameObject* button : tab.Get("01Left_SubTab").Children()) {
            if (button->ActiveSelf() && button->name != "SubMenuBlock")
                heights.push_back(static_cast<int>(button->localPosition.y));
        }
        for (const GameObject* child : tab.Children()) {
            if (child->ActiveSelf() && child->GetComponent<AbstractTabPanel>()) panels.push_back(child->name);
        }
        EXPECT_EQ(heights, given.heights);
        EXPECT_THAT(panels, ElementsAre(given.panel));
        EXPECT_THAT(ScreenTexts(), Contains(HasSubstr(given.tip)));
    }
}

TEST_F(HeroHallTest, HoldsStillWhileEquipmentIsChosenForSale) {
    Open(2, 3);
    const auto selected = TheHall().SelectedUnit();
    ShownSubTab<EquipmentTabPanel>()->state = EquipmentTabPanel::EquipmentTabState::Sell;
    TapHero(106);
    for (const char* control : {"01Top/Close_Button", "01Slot_Number/Frame", "02Sort/01"}) Choose(control);
    GameUI::HideToastPopup();
    PressBackKey();
    EXPECT_EQ(ToastText(), LocalizedText::Get("GearTabPanel_FinishFirst"));
    EXPECT_EQ(TopPopup(), Hall::kId);
    EXPECT_EQ(TheHall().SelectedUnit(), selected);
    EXPECT_FALSE(CanTap("02Sort/02"));

    Choose("Info");
    PressBackKey();
    EXPECT_FALSE(TheHall().IsOpen());
}

TEST_F(HeroHallTest, RemindsOfAWornCardOnceInEachOpening) {
    QFCardInstance& card = *Hero(112)->equiped_card;
    card.DateWorkStart = 1, card.DateWorkFinish = 2;
    for (int opening = 0; opening < 2; ++opening) {
        Open();
        EXPECT_THAT(ToastText(), HasSubstr("needs repair"));
        GameUI::HideToastPopup();
        Choose("Village");
        Choose("TopMenu02");
        EXPECT_THAT(ToastText(), IsEmpty());
        Leave();
    }
}

TEST_F(HeroHallTest, ChoosesWhoStandsInTheVillageAndStoresThatOnLeaving) {
    Open();
    Choose("Village");
    EXPECT_THAT(Listed(), Not(Contains(113)));
    TapHero(104);
    EXPECT_EQ(ToastText(), "No more heroes can stand in the village.");
    Tap("02LeaderSlot/2/Btn_Frame");
    TapHero(106);
    EXPECT_EQ(ToastText(), "A hero of this kind is in the village already.");
    TheHall().SetUnitRefleshImmediately();
    TapHero(103);
    TheHall().UpdatePartyDB();
    TapHero(104);
    EXPECT_TRUE(Entry(104).bBlind && !Entry(103).bBlind);

    TakeSentApis();
    Choose("TopMenu02");
    RunRequests();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqUnitBossSetting"));
    EXPECT_TRUE(TheHall().SelectedUnit() && !Entry(104).bBlind);
    Restart();
    EXPECT_EQ(PlayerInfo::villageUnit.UnitCount(), 4);
    EXPECT_TRUE(PlayerInfo::villageUnit.IsUnit(104));
}

// --- Growth

TEST_F(HeroHallTest, FiltersAndSortsForGrowthAndRemembersHow) {
    Open(3);
    const Ids all = Listed();
    TapHero(all.front());
    EXPECT_EQ(Listed(), all);  // The next tap, for a material, finds everybody where they were.
    TapHero(all.front());
    Choose("Tab_OFF");
    EXPECT_LT(Listed().size(), all.size());
    EXPECT_TRUE(std::ranges::all_of(Listed(), [](int64_t id) { return Hero(id)->canPowerUp(false); }));
    Choose("06Sort/01");
    const Ids ascending = Listed();
    EXPECT_LT(Hero(ascending.front())->quality_now, Hero(ascending.back())->quality_now);
    Leave();

    Restart();
    Enter(Game::PLAY_STATE);
    Open(3);
    EXPECT_EQ(Listed(), ascending);
    Choose("Tab_ON");
    EXPECT_EQ(Listed().size(), all.size());
}

TEST_F(HeroHallTest, SwitchesBetweenAwakeningAndUndoingIt) {
    Open(3, 5);
    EXPECT_FALSE(CanTap("06Sort/01"));
    Choose("Tab_OFF");
    EXPECT_THAT(Listed(), Not(Contains(112)));
    Choose("Undo an awakening");
    EXPECT_THAT(ToastText(), HasSubstr("undo"));
    EXPECT_EQ(Listed(), Ids{112});
    Choose("Awaken");
    EXPECT_TRUE(TheHall().bSkillPowerUpSwitchOn && CanTap("Undo an awakening"));
}

TEST_F(HeroHallTest, FreesMaterialsFromTheVillageAndTheParties) {
    struct Case {
        int64_t hero;
        bool isFreeAtOnce;
        std::vector<std::string> sent;
        bool staysInParty = false;
    };
    const Case cases[] = {
        {106, true, {}},
        {109, true, {"QFReqUnitBossSetting"}, true},  // It only defends.
        {102, false, {"QFReqUnitBossSetting", "QFReqPartyListSetting"}},
    };
    Open(3);
    for (const Case& given : cases) {
        SCOPED_TRACE(given.hero);
        RunRequests();
        TakeSentApis();
        std::string calls;
        const std::vector<Hall::Hero> materials{nullptr, Hero(given.hero)};
        EXPECT_EQ(Hall::DestroyUnitExcludeParty(
                      materials, [&] { calls += "first"; }, [&](bool value) { calls += value ? " second" : ""; }, true),
                  given.isFreeAtOnce);
        RunRequests();
        EXPECT_EQ(TakeSentApis(), given.sent);
        EXPECT_EQ(calls, given.isFreeAtOnce ? "" : "first second");
        EXPECT_EQ(Hero(given.hero)->IsPartyMember(), given.staysInParty);
        EXPECT_TRUE(Hall::DestroyUnitExcludeParty(materials, {}));
    }
    ExpectSameAfterLogin();
}

TEST_F(HeroHallTest, ClosesWithTheOldPartiesWhenTheServerKeepsAMaterial) {
    Open(3);
    server.FailNext("QFReqPartyListSetting", 2553);
    Hall::DestroyUnitExcludeParty(std::vector{Hero(104)}, [] { ADD_FAILURE() << "The growth goes on"; });
    RunRequests();
    if (ErrorDialogText()) ConfirmErrorDialog();
    RunRequests();
    EXPECT_FALSE(TheHall().IsOpen());
    EXPECT_TRUE(Hero(104)->IsPartyMember());
}

// --- A full hall, as the player goes through it

TEST_F(HeroHallTest, ThreeHundredHeroesAreScrolledSortedReadAndGivenMoreRoom) {
    ChangePlayer([](StandIn::Player& player) {
        while (std::ssize(player.heroes) < 300) player.Grant({QFGoodsType::Type::UNIT, 1, 10002});
        player.slots.heroes = 295;
    });
    Enter(Game::PLAY_STATE);
    Tap("02Hero Button");
    Step(2);

    int shown = 1;
    for (const int type : {2, 3, 4, 5, 6, 7, 1}) {
        Choose("02Sort/0" + std::to_string(std::exchange(shown, type)));
        Choose("02Sort/0" + std::to_string(type));
        const auto expected = UnitList::Of(List().GetUnitList()->things, 300);
        UnitScrollList::SortUnitList(*expected, static_cast<UnitScrollList::UNIT_SORT_TYPE>(type));
        EXPECT_TRUE(List().IsbSameList(*expected)) << type;
        EXPECT_TRUE(List().FindUnitIconByUnitID(Listed().front())) << type;
    }

    Finger::Press(ScrollTo(112));
    RunFor(0.9);
    Finger::Lift();
    EXPECT_EQ(TopPopup(), UnitInfoDetailPopupState::kId);
    RunFor(0.3);
    PressBackKey();
    Step();

    TapHero(101);
    const auto& stats = Hero(101)->ability;
    const int32_t fromWeapon = stats.midEnvAbility.ATK_UI() - stats.baseAbility.ATK_UI();
    EXPECT_GT(fromWeapon, 0);
    EXPECT_THAT(ScreenTexts(), Contains(Format("+{0} green", fromWeapon)));
    Choose("HeroInfoFrame");
    PressBackKey();  // It closes the hero's model, not the hall.

    Choose("Skills");
    Choose("01Skill/SkillIcons/2");
    Choose("InfoBox/SkillPreview");
    ASSERT_TRUE(RunUntil([] { return TopPopup() == SkillPreviewPopupState::kId && !GameUI::IsLockedInput(); }));
    RunFor(2);
    PressBackKey();
    RunFor(0.3);
    ASSERT_EQ(TopPopup(), Hall::kId);

    const Vector2 middle = Finger::PointOf(TheHall().Get("HeroPubUI/05Left/04UnitList"));
    for (int stroke = 0; stroke < 30; ++stroke) {
        Finger::PressAt(middle - Vector2{0, 150});
        Finger::CarryTo(middle + Vector2{0, 150});
    }
    RunFor(1);
    EXPECT_TRUE(List().FindUnitIconByUnitID(Listed().back()));

    const int32_t crystals = UserStat::MyStat().Crystal();
    const float offset = List().scrollList().ScrollPosition2();
    Choose("01Slot_Number/Frame");
    Tap("Buy");
    RunRequests();
    EXPECT_LT(UserStat::MyStat().Crystal(), crystals);
    EXPECT_NEAR(List().scrollList().ScrollPosition2(), offset, 1);
    EXPECT_THAT(ScreenText(), HasSubstr("Heroes 300/300"));

    Tap("01Slot_Number/Frame");
    EXPECT_EQ(ToastText(), "You cannot have any more slots.");
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
