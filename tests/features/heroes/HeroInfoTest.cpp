/*
 * Plays through the hero screens the way a player does, with taps, presses and the back key, and
 * reads the outcome from labels, icons, toasts and the top popup. A case usually prepares the hero
 * or a table row, opens the hall or a popup, acts, and then compares the words on screen with
 * figures taken from the same hero instance. Changes to a hero or to shared tables come before the
 * screen is opened, unless the case is about a screen noticing the change while it stands open.
 * The first group covers the hall's main page, the second its skills, and the last the popups that
 * show a hero outside the hall.
 */
#include <gmock/gmock.h>

#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/targeting/SkillIcon.h"
#include "core/UtilTime.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Toggle.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "features/cards/QFCardInstance.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/heroes/screens/UnitTotalInfoPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/social/QFSocial.h"
#include "lobby/GameUIResourceBar.h"
#include "support/Blemishes.h"
#include "support/HeroScreensTest.h"
#include "ui/GameUI.h"
#include "ui/TextColors.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

class HeroInfoTest : public HeroScreensTest {
protected:
    static constexpr auto kCenter = PopupState::PopupPosition::CENTER;

    static bool IsOn(std::string_view toggle) { return Shown(toggle).Get<Toggle>("").IsOn(); }
    static SkillIcon& Skill(std::string_view path) { return Shown(path).Get<SkillIcon>(""); }
    // The attack with gear counted in. The sheet splits it in two: the base ability's attack, and
    // the rest as a "+" figure beside it.
    static int32_t Attack(int64_t id) { return Hero(id)->ability.midEnvAbility.ATK_UI(); }

    // Skills are the hall's second sub-tab, so the hall has to be open before the tab can be
    // tapped.
    static void OpenSkills(int64_t heroId) {
        OpenHall(heroId);
        TapAndSettle("01Left_SubTab/02");
    }
    // Puts the hero's card to work with its end the given number of seconds ahead. The start of 1
    // lies far in the past, so the card counts as begun already. The hero must wear a card,
    // because the pointer is dereferenced unchecked.
    static void LetCardWorkFor(int64_t heroId, int seconds) {
        QFCardInstance& card = *Hero(heroId)->equiped_card;
        card.DateWorkStart = 1;
        card.DateWorkFinish = Util::QuickServerTime() + seconds;
    }
};

// --- The hall's first page

TEST_F(HeroInfoTest, TheSheetShowsTheHerosOwnStatsAndWhatAWeaponAdds) {
    OpenHall(101);
    // The same instance supplies both numbers, so the sheet is held to the split itself and not to
    // fixed figures: with 100 of its own and 130 in all it would have to read 100 and +30.
    const int32_t own = Hero(101)->ability.baseAbility.ATK_UI(), armed = Attack(101);
    EXPECT_EQ(Words("00ATK_Num"), std::to_string(own));
    EXPECT_EQ(Words("00ATK_Num+"), Format("+{0}", armed - own));
    EXPECT_EQ(Words("00Critical_Num"), "15%");
    // Blank additions are not uniform: this label is empty, while the two below print a zero with
    // its plus sign, and the counterattack title turns gray.
    EXPECT_EQ(Words("02Penetration_Plus"), "");
    EXPECT_EQ(Words("05CounterattackChance_Num"), "+0%");
    EXPECT_EQ(Words("03HealingOverTurn_Num"), "+0");
    EXPECT_EQ(Shown("05CounterattackChance").Get<SpriteText>("").color, Color::Gray());
    EXPECT_THAT(Blemishes(), IsEmpty());

    // With the weapon gone and the rune cursed, the additions can fall below zero. The hall is
    // opened a second time to show the changed hero, and the base attack has to stay what it was,
    // since neither change touches it.
    Hero(101)->equiped_weapon.reset();
    QFRuneInstance& rune = *RuneManager::GetRune(3001, kAnyOwner);
    rune.SetCurse(70001);
    rune.curse_lv = 4;
    OpenHall(101);
    // The raw text is read here so that the colour prefix is checked together with the minus sign
    // that follows it.
    EXPECT_THAT(Shown("01DEF_Num+").Get<SpriteText>("").Text(), StartsWith(std::string(kTooLittle) + "-"));
    EXPECT_LT(Attack(101), armed);
    EXPECT_EQ(Words("00ATK_Num"), std::to_string(own));
    EXPECT_NE(Words("00ATK_Num+"), Format("+{0}", armed - own));
}

TEST_F(HeroInfoTest, LockingKeepsAHeroFromSaleAndAnotherCanRepresentThePlayer) {
    OpenHall(121);
    EXPECT_FALSE(IsSeen("04Right_Controls/Frame_Disabled"));
    TapAndSettle("Lock_Button");
    // One tap has to reach three places: the flag on the hero, the toggle, and the frame over the
    // disabled controls.
    EXPECT_TRUE(Hero(121)->isLock && IsOn("Lock_Button") && IsSeen("04Right_Controls/Frame_Disabled"));
    TapAndSettle("Sell_Button");
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
    // Leaving out the first letter lets the check match both "Locked" and "locked".
    EXPECT_THAT(ToastText(), HasSubstr("ocked"));

    // The second tap must not undo the first. A representative is replaced by choosing another
    // hero, never by tapping its own button again, so the toggle has to stay on.
    for (int tap = 0; tap < 2; ++tap) {
        TapAndSettle("Represent_Button");
        EXPECT_TRUE(UnitManager::IsRepresentUnit(121) && IsOn("Represent_Button")) << "tap " << tap;
    }
    // The refusal has to reach the toggle too; a button left on would claim a choice that was not
    // made.
    OpenHall(113);
    TapAndSettle("Represent_Button");
    EXPECT_FALSE(UnitManager::IsRepresentUnit(113) || IsOn("Represent_Button")) << "a material cannot";
    ExpectSameAfterLogin();
}

TEST_F(HeroInfoTest, OnAVisitTheHeroCanOnlyBeLookedAt) {
    // A visit is made of two values: not being at home, and the id of the player visited. Here
    // that id is the hero's own owner, so hero 121 belongs to the hall being looked at.
    QFSocial::isHome = false;
    QFSocial::visit_user_id = Hero(121)->user_id;
    OpenHall(121);
    EXPECT_FALSE(IsSeen("04Right_Controls"));
    Finger::TapAt(Finger::PointOf(Shown("Represent_Button")));
    Settle();
    EXPECT_FALSE(UnitManager::IsRepresentUnit(121) || IsOn("Represent_Button"));

    TapAndSettle("HeroInfoFrame");
    EXPECT_TRUE(IsSeen("03Model/actor"));
    // The model view lies above the hall, so one press of the back key may close the view alone
    // and must leave the hall open.
    PressBackKey();
    EXPECT_FALSE(IsSeen("05Popup_UnitModel"));
    EXPECT_TRUE(Hall().IsOpen());
}

TEST_F(HeroInfoTest, ALockThatClosesBehindTheQuestionStillHolds) {
    OpenHall(121);
    TapAndSettle("Sell_Button");
    // The lock is set on the instance after the sale question has opened, past the check made by
    // the sell button. The confirming button therefore has to look at the lock again.
    Hero(121)->isLock = true;
    Tap("BT02_Sale");
    EXPECT_THAT(ToastText(), HasSubstr("locked"));
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
}

TEST_F(HeroInfoTest, AfterASaleTheNextHeroIsChosenOrElseTheOneBefore) {
    // The last hero in the list is sold first, then hero 121. In a list of five the first round
    // sells index 4 and expects index 3 to be chosen; the second sells index i and expects i + 1.
    // Hero 121 must not be last in the list, or the first round would sell it and the second would
    // have no hero to start from.
    for (const bool isLast : {true, false}) {
        OpenHall(121);
        const UnitScrollList& list = *Hall().UnitList();
        const int index = isLast ? list.Count() - 1 : list.GetIndex(Hero(121).get());
        // Both heroes are picked before the sale, because the indexes behind a sold hero shift
        // once it is gone.
        const auto sold = list.GetUnitAt(index), neighbour = list.GetUnitAt(isLast ? index - 1 : index + 1);
        OpenHall(sold->id);
        TapAndSettle("Sell_Button");
        ASSERT_EQ(TopPopup(), Game::SALE_POPUP);
        TapAndSettle("BT02_Sale");
        // This further question does not come up for each sale, so it is answered just when it is
        // on top.
        if (TopPopup() == Game::UNIT_DESTROY_POPUP_STATE) TapAndSettle("OK");
        ASSERT_FALSE(Hero(sold->id)) << ScreenText();
        EXPECT_EQ(Hall().SelectedUnit(), neighbour);
        EXPECT_EQ(Words("Name_Text"), neighbour->Row().field_name);
    }
}

// --- The hall's page of skills

TEST_F(HeroInfoTest, ASkillIsExplainedAndAnActiveOnePreviewed) {
    // The enhanced entry is added so that the table has something to tell. Without it, the missing
    // word "Enhanced" below could come from missing data instead of from the hero's grade.
    Game::RSC().enhanced_active_skill->dic.Set(101, {.active_skill_rsc_id = 101});
    OpenSkills(101);
    EXPECT_EQ(Words("01Text_SkillName"), "Cinder Cut");
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Enhanced"))) << "only legends and myths are told of it";
    EXPECT_THAT(Blemishes(), IsEmpty());

    // The rows are tapped in this order on one open page, so each starts from the selection the
    // row before it left. The last has to be a skill with a preview, because the preview opened
    // after the loop is expected to show "Wide Swing".
    const struct {
        std::string_view icon, name;
        bool clicks, hasPreview;
    } taps[] = {
        {"02Skill/SkillIcons/1", "Keen Edge", false, false},
        {"01Skill/SkillIcons/3", "Cinder Storm", true, false},
        {"01Skill/SkillIcons/1", "Cinder Cut", false, true},
        {"01Skill/SkillIcons/2", "Wide Swing", true, true},
    };
    for (const auto& tap : taps) {
        SCOPED_TRACE(tap.name);
        // Empties the record of sounds, so that what is read after the tap was caused by that tap.
        TakeSounds();
        TapAndSettle(tap.icon);
        EXPECT_EQ(Words("01Text_SkillName"), tap.name);
        EXPECT_THAT(TakeSounds(), ElementsAre(tap.clicks ? "UI_Button_Click" : ""));
        EXPECT_EQ(IsSeen("InfoBox/SkillPreview"), tap.hasPreview);
    }

    Tap("InfoBox/SkillPreview");
    const auto& preview = Game::Popup<SkillPreviewPopupState>();
    // The popup settles on its skill some time after it opens. Waiting with an assertion keeps the
    // next line from dereferencing null.
    ASSERT_TRUE(RunUntil([&] { return preview.SelectedSkill() != nullptr; }));
    EXPECT_EQ(preview.SelectedSkill()->field_name, "Wide Swing");
    TapAndSettle("Button_Close");
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
}

TEST_F(HeroInfoTest, TheSkillRowsFollowWhatTheHeroIs) {
    // An advanced hero has no third active skill to offer, so that icon and the title go. Its
    // first active skill shows as awakened while the passive stays dimmed; hero 113 shows the
    // opposite for the passive.
    OpenSkills(112);
    EXPECT_FALSE(IsSeen("01Skill/SkillIcons/3") || IsSeen("01Skill/01Title")) << "it is advanced already";
    EXPECT_TRUE(Skill("01Skill/SkillIcons/1").IsAwakend());
    EXPECT_TRUE(Skill("02Skill/SkillIcons/1/Icon").IsBlinded());

    OpenSkills(113);
    EXPECT_EQ(Words("01Text_SkillName"), "Full Bloom");
    EXPECT_FALSE(Skill("02Skill/SkillIcons/1/Icon").IsBlinded());

    // The rate has to be set before the page opens; the 10 given here is the 10% in the expected
    // line.
    Hero(109)->SetExtra_Skill1_Rate(10);
    OpenSkills(109);
    EXPECT_THAT(ScreenTexts(), Contains("Enhanced form, chance 10%:"));
}

TEST_F(HeroInfoTest, EachSocketedJewelMeetsOneConditionOfItsShape) {
    using enum Jewel::JEWEL_SHAPE;
    // This is the row in the shared table, not a copy, so the conditions have to be in place
    // before the page reads them.
    AwakenedSkill& keenEdge = Game::RSC().awakened_skill->dic.At(1);
    keenEdge.awakeningJewelCondition = {{SQUARE}, {CIRCLE}, {CIRCLE}};
    keenEdge.condition_lv = 0;
    OpenSkills(101);
    TapAndSettle("02Skill/SkillIcons/1");

    // Collects the four pairs, with 0 for a place without an item. Square, circle, circle asks for
    // 300, 100, 100 and leaves the fourth pair empty. Jewel 2001 meets the first circle and is
    // then used up, so the second circle stays open and the result is 0, 2001, 0, 0.
    std::vector<int64_t> required, owned;
    for (int pair = 1; pair <= 4; ++pair) {
        const auto& asked = Shown(Format("empty_jewel{0}", pair)).Get<ItemIcon>("").GetItem();
        const auto& met = Shown(Format("jewel{0}", pair)).Get<ItemIcon>("").GetItem();
        required.push_back(asked ? asked->rsc_id : 0);
        owned.push_back(met ? met->id : 0);
    }
    EXPECT_THAT(required, ElementsAre(300, 100, 100, 0));
    EXPECT_THAT(owned, ElementsAre(0, 2001, 0, 0));
    EXPECT_EQ(Shown("jewels").localPosition.x, 80);
}

// --- The popups

TEST_F(HeroInfoTest, TheDetailsExplainASkillWhileItIsHeld) {
    // Without given artifacts the popup has to agree with the hero's own figure. The case after
    // this one passes a set and expects a higher number.
    UnitInfoDetailPopupState::OnOpen(Hero(109), nullptr);
    Settle();
    EXPECT_EQ(Words("00ATK_Num"), std::to_string(Attack(109)));

    Finger::Press(Shown("02Skill/SkillIcons/1"));
    EXPECT_EQ(Words("Text_SkillName"), "Falling Embers");
    EXPECT_THAT(Words("Text_SkillSpecial"), HasSubstr("190%"));
    EXPECT_TRUE(IsSeen("Line2") && IsSeen("03Text_Skilltime"));
    // The finger slides from the active skill to the passive one without lifting, so the box has
    // to change its content while it stays open.
    Finger::MoveTo(Finger::PointOf(Shown("03Skill/SkillIcons/1")), 2);
    EXPECT_EQ(Words("Text_SkillName"), "Keen Edge") << "the box follows the finger";
    Finger::Lift();
    EXPECT_FALSE(IsSeen("SkillInfoBox"));

    Finger::Press(Shown("03Skill/SkillIcons/1"));
    EXPECT_EQ(Words("Text_SkillName"), "Keen Edge");
    // A passive has no time and no range, so the line, the time and the range icon of the active
    // skill shown earlier must not linger in the box.
    EXPECT_FALSE(IsSeen("Line2") || IsSeen("03Text_Skilltime"));
    EXPECT_THAT(Shown("RangeIcon").Children(), IsEmpty());
    // Carrying the finger off the icon ends the hold just as lifting it does.
    Finger::CarryTo({5, 5});
    EXPECT_FALSE(IsSeen("SkillInfoBox"));
}

TEST_F(HeroInfoTest, TheDetailsCountGivenArtifactsInPlaceOfThePlayers) {
    ArtifactInfo others;
    // The raised level exists in this local set alone, so an attack above the player's own figure
    // proves that the popup counted the set it was given.
    others.SetCurrentArtifactLevel(ArtifactInfo::Type::FireUp, 5);
    UnitInfoDetailPopupState::OnOpen(Hero(101), &others);
    // The commas have to go first, because std::stoi stops at the first character that is no
    // digit: "1,234" would be read as 1.
    EXPECT_GT(std::stoi(Strings::Replace(Words("00ATK_Num"), ",", "")), Attack(101));
}

TEST_F(HeroInfoTest, OnePageTellsAllAndATapTellsMoreOfOneThing) {
    ArtifactInfo others;
    others.SetCurrentArtifactLevel(ArtifactInfo::Type::FireUp, 5);
    UnitTotalInfoPopupState::OnOpen(Hero(112), &others);
    Settle();
    EXPECT_GT(std::stoi(Strings::Replace(Words("00ATK_Num"), ",", "")), Attack(112));
    EXPECT_EQ(Words("03HealingOverTurn_Num"), "0") << "it has no plus sign";
    EXPECT_EQ(Words("02Card/EquipCard/Stat2/Num"), "+5%");
    EXPECT_FALSE(IsSeen("02Card/EquipCard/Stat3"));

    const struct {
        std::string_view slot, view, text, words;
    } things[] = {
        {"02Equipment/1", "SubPopup/01Equip", "00Title_Name", "Glimmering Sword +9"},
        {"02RuneStone/1", "SubPopup/02Rune", "RuneEffectGroup/RuneEffect2/LevelMark", "3"},
        {"02Card/CardFrame", "SubPopup/03Card", "Stat1/Num", "+40"},
    };
    for (const auto& thing : things) {
        TapAndSettle(thing.slot);
        EXPECT_EQ(Words(std::string(thing.view) + "/" + std::string(thing.text)), thing.words);
        // Goes through all three views after each tap, so that opening one is also shown to close
        // the one before. After the rune is tapped, the rune view is seen and the weapon and card
        // views are not.
        for (const auto& other : things) EXPECT_EQ(IsSeen(other.view), other.view == thing.view) << thing.view;
        EXPECT_THAT(Blemishes(), IsEmpty());
    }
    // An unusable rune space answers with a toast and leaves the open view alone. The card view
    // from the loop's last turn is therefore still there for its close button to be tapped.
    TapAndSettle("02RuneStone/2");
    EXPECT_EQ(ToastText(), LocalizedText::Get("RuneTabPanel_CantUseRuneSpace"));
    TapAndSettle("SubPopup/03Card/ButtonClose");
    EXPECT_FALSE(IsSeen("SubPopup/03Card"));
}

TEST_F(HeroInfoTest, EveryScreenNoticesACardRunningOut) {
    // Pairs a way to open a screen with a label that depends on the card. The lambdas capture
    // nothing, so they convert to plain function pointers. The skills page is judged by the name
    // of the selected skill instead of an attack figure.
    const std::pair<void (*)(), std::string_view> screens[] = {
        {[] { OpenHall(112); }, "00ATK_Num+"},
        {[] { UnitInfoDetailPopupState::OnOpen(Hero(112), nullptr); }, "00ATK_Num"},
        {[] { UnitInfoPopupState::OpenPopup(Hero(112), kCenter); }, "01Att_Num"},
        {[] { OpenSkills(112), Tap("01Skill/SkillIcons/2"); }, "01Text_SkillName"},
    };
    for (const auto& [open, label] : screens) {
        // The card is started anew for each screen, because the previous turn let it run out. It
        // has 4 seconds left when the screen opens, and running for 6 carries the open screen past
        // the end without touching it.
        LetCardWorkFor(112, 4);
        open();
        const std::string before = Words(label);
        RunFor(6);
        EXPECT_NE(Words(label), before) << label;
    }
}

TEST_F(HeroInfoTest, TheShortAccountStandsAsideAndBringsBackTheBarOverAMarket) {
    Game::PushSubGameState(Game::BLACK_MARKET_POPUP_STATE);
    UnitInfoPopupState::OpenPopup(Hero(106), PopupState::PopupPosition::RIGHT);
    EXPECT_EQ(Shown("Popup").localPosition.x, 330);
    GameUI::OpenMessagePopup("News", "A hero has come.");
    // The bar is hidden by hand just before the pop, so finding it active afterwards shows that
    // the pop brought it back.
    GameUI::SetVisibleInfoUI(false, false, false);
    Game::PopSubGameState();
    EXPECT_TRUE(GameUI::uiCommonUI()->Get("InfoUIGroup").ActiveSelf());
}

TEST_F(HeroInfoTest, TheShortAccountCallsBackExceptOnTheBackKey) {
    // The callbacks append their names here, so one string records both which of them ran and in
    // what order.
    std::string calls;
    const auto offer = [&] {
        UnitInfoPopupState::OpenPopup_Buy(
            Hero(106), PopupState::PopupPosition::LEFT, true, [&] { calls += "close "; }, [&] { calls += "buy "; });
        Settle();
    };
    offer();
    EXPECT_EQ(Words("03HP_Num"), "???");
    EXPECT_TRUE(Skill("05AwakenIcon/1").IsBlinded());
    EXPECT_FALSE(IsSeen("03Button_Ok"));
    // Buying does not close the account by itself: "Close" can still be tapped and adds its own
    // word. The second offer is left by the back key, which closes it, as the empty stack shows,
    // but adds nothing to the string.
    Tap("Buy");
    Tap("Close");
    offer();
    PressBackKey();
    EXPECT_EQ(calls, "buy close ");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);

    // The same hero opened this way shows its real attack and its awakening undimmed, so the
    // question marks above belong to the offer and not to the hero.
    UnitInfoPopupState::OpenPopupAwakenOpen(Hero(106), kCenter);
    EXPECT_FALSE(Skill("05AwakenIcon/1").IsBlinded() || IsSeen("04Button_Buy"));
    EXPECT_EQ(Words("01Att_Num"), std::to_string(Attack(106)));
}

}  // namespace
}  // namespace gh
