#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDeck.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/PartyScreenTest.h"

namespace gh {
namespace {

class AutomaticChangeTest : public PartyScreenTest {
protected:
    static auto& Settings() { return UserDataManager::CurrentUserData()->automaticChangeSlotInfo; }
    static QFUnitInstance& Hero(int64_t id) { return *UnitManager::GetUnit(id, kAnyOwner); }
    static void Tick(int position) { Tap(Format("PartySlot/{0}/ToggleBtn", position)); }

    static void OpenSettings(bool isExplained) {
        Tap("Automatic_Button");
        RunFor(1);
        ASSERT_EQ(TopPopup() == Game::PARTY_SELECT_UI_AUTUMATIC_TUTO_POPUP_STATE, isExplained);
        if (isExplained) Tap("OK");
    }
};

TEST_F(AutomaticChangeTest, ARunIsFreeAtFirstSwapsAGrownHeroAndEndsWhenItIsStopped) {
    ChangePlayer([](StandIn::Player& player) {
        StandIn::OwnedHero& pupil = player.heroes.At(111);
        pupil.exp -= 1;
        pupil.level -= 1;
        player.parties[1].members = {0, 103, 0, 0, 101, 0, 0, 111, 0};
    });
    const int32_t points = UserStat::MyStat().AutoPlayP();
    Open();
    OpenSettings(true);
    Tick(8);
    Tap("Switch on");
    Tap("Auto_Button_off");
    AwaitBattle();
    EXPECT_EQ(Formation()[7], 111);
    EXPECT_EQ(UserStat::MyStat().AutoPlayP(), points);

    WinByForce();
    ASSERT_TRUE(RunUntil([] { return Screen().IsOpen(); }, 60)) << ScreenText();
    AwaitBattle();
    const int64_t successor = Formation()[7];
    EXPECT_NE(successor, 111);
    EXPECT_LT(Hero(successor).lv, Hero(successor).max_lv);
    EXPECT_EQ(UserStat::MyStat().AutoPlayP(), points - 1);

    RunTo(BATTLE_STATE::FIGHTING);
    Tap("BattleUIRepeatBT/On");
    WinByForce();
    ShowWholeResult();
    EXPECT_FALSE(Screen().IsOpen());
    EXPECT_EQ(UserStat::MyStat().AutoPlayP(), points - 1);
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), Repeat::None);
    ExpectSameAfterLogin();
}

TEST_F(AutomaticChangeTest, ARunNeedsThreeStarsAndAPoint) {
    Open(104);
    Tap("Auto_Button_off");
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_NotUseAutoPlay"));
    Close();
    UserStat::MyStat().SetAutoPlayP(0);
    Open();
    Tap("Auto_Button_off");
    EXPECT_EQ(TopPopup(), Game::MESSAGE_TWOBUTTON_POPUP);
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), Repeat::None);
}

TEST_F(AutomaticChangeTest, TheSettingsAreCheckedAndKept) {
    const auto expectRefusal = [](std::string_view key) {
        EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIAutomaticPopupState_" + std::string(key)));
        RunFor(5);
    };
    Open();
    OpenSettings(true);
    Tap("Switch on");
    expectRefusal("CantNonSlot");
    for (int position = 1; position <= 6; ++position) Tick(position);
    expectRefusal("CantSelect5Slot");
    for (int quality = 3; quality <= 6; ++quality) Tap(Format("03Grade/{0}/List_yellow", quality));
    Tap("Switch on");
    expectRefusal("CantNonSelectQuality");
    for (const char* control : {"03Grade/2/List_default", "02Sort/01", "05Toggle_Repetition/ToggleBtn", "Switch on"})
        Tap(control);

    Restart();
    EXPECT_EQ(Settings().GetData().Print(),
              JSONObject::Parse(R"({"b_on": true, "fix_slot_list": [1, 2, 3, 4, 5], "select_quality_list": [2],
                  "order_type": true, "change_target_enable_skill_ai": false, "play_cant_change_unit": true})")
                  .Print());
    Open();
    OpenSettings(false);
}

TEST_F(AutomaticChangeTest, CandidatesComeInTheirOrderAndARunEndsWithoutThem) {
    // The party holds 101 and the myth 107. Only the candidates can still grow.
    struct Candidate {
        int64_t id;
        int32_t stars, level;
    };
    const struct {
        std::string_view what;
        std::vector<Candidate> candidates;
        bool fewStarsFirst, goesOnWithout;
        Ids formation;
        Repeat after = Repeat::Active;
    } cases[] = {
        {"stars, then level", {{102, 5, 10}, {103, 5, 20}, {104, 6, 1}}, false, false, {101, 107, 104, 103, 102}},
        {"few stars first", {{102, 5, 10}, {103, 5, 20}, {104, 6, 1}}, true, false, {101, 107, 103, 102, 104}},
        {"then the oldest, up to five",
         {{105, 3, 1}, {104, 3, 1}, {103, 3, 1}, {102, 3, 1}},
         false,
         false,
         {101, 107, 102, 103, 104}},
        {"no twin, myth or material",
         {{106, 6, 1}, {108, 6, 1}, {113, 6, 1}, {102, 3, 1}},
         false,
         false,
         {101, 107, 102}},
        {"nobody", {{102, 2, 1}}, false, false, {101, 107}, Repeat::None},
        {"nobody, but it goes on", {}, false, true, {101, 107}},
    };
    Open();
    Settings().On = true;
    for (const int position : {3, 4, 5, 6}) Settings().SetFixSlot(position, true);
    for (const auto& test : cases) {
        for (const auto& hero : UnitManager::GetUnitDic(kUserId)->Values()) hero->lv = hero->max_lv;
        for (const auto& [id, stars, level] : test.candidates) {
            Hero(id).quality_now = stars;
            Hero(id).lv = level;
        }
        Screen().Deck().ExcludeAllMember(false);
        for (const int64_t id : {101, 107, 111}) Screen().Deck().IncludeMember(Hero(id), 5);
        Settings().OrderType = test.fewStarsFirst;
        Settings().PlayCantChangeUnit = test.goesOnWithout;
        BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Active);

        Screen().OnAutomaticChangeSwitched();
        EXPECT_EQ(Formation(), test.formation) << test.what;
        EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), test.after) << test.what;
    }
}

}  // namespace
}  // namespace gh
