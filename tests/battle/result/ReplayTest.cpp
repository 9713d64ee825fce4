#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Painter.h"
#include "engine/input/Input.h"
#include "engine/text/DateTime.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelInfoPopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/stages/DungeonDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/QFNetwork.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/ResultTest.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

using enum DUNGEON_CATEGORY;
using Repeat = BattleInfo::AutoRepeatPlayState;

class ReplayTest : public ResultTest {
protected:
    // No slots can be bought, so a full inventory is told in the plain dialog.
    ReplayTest() {
        GeneralData& limits = GeneralData::GetGeneralData();
        limits.max_hero_total_slot = limits.max_equip_total_slot = 0;
        limits.max_jewel_total_slot = limits.max_rune_total_slot = 0;
    }

    static Repeat Repeating() { return BattleInfo::Instance().AutoRepeatPlay(); }
    // Closes the party screen, so that the result can be used again.
    int PartyScreens() {
        constexpr auto kScreen = Game::PARTY_SELECT_UI_POPUP_STATE;
        if (!Game::IsStackedSubGameState(kScreen)) return partyScreens_;
        Game::PopSubGameState(kScreen, true);
        return ++partyScreens_;
    }
    static bool HasLeft() { return !Battle::Instance() || TheBattle().state == BATTLE_STATE::FINISH; }

    void WinRepeating(DUNGEON_CATEGORY kind) {
        Win(kind);
        if (kind == NORMAL) BattleInfo::CurrentStage->SetStageClear(3);
        BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Reserve);
    }
    void ReachCountdown() {
        WinRepeating(JEWEL);
        Show();
        RunToPhase(Phase::EQUIPJEWEL_END);
    }

private:
    int partyScreens_ = 0;
};

TEST_F(ReplayTest, AShortageIsToldAndSomeEndAutoRepeat) {
    const struct {
        DUNGEON_CATEGORY category;
        void (*lack)(UserStat&);
        std::string_view dialog;
        bool stopsRepeat, isToldAfterLoss;
    } kCases[] = {
        {NORMAL, [](UserStat& s) { s.SetEnergy(2); }, "Common_GuideNeedEnergy", false, true},
        {NORMAL, [](UserStat& s) { s.PaidSlotCount = 0; }, "Common_InvenIsFullGotoPartyTab", false, true},
        {NORMAL, [](UserStat& s) { s.SetAutoPlayP(0); }, "Common_NeedMoreAutoRepeatPoint", true, true},
        {TOWER_OF_TREASURE, [](UserStat& s) { s.SetEnergy(0); }, "Common_GuideNeedEnergy", false, true},
        {EQUIPMENT, [](UserStat& s) { s.SetFarmingP(2); }, "Common_NeedMoreFarmingP", true, false},
        {JEWEL, [](UserStat& s) { s.PaidJewelSlotCount = 0; }, "Common_JewelIsFull", true, false},
        {JEWEL, [](UserStat& s) { s.SetAutoPlayP(0); }, "Common_NeedMoreAutoRepeatPoint", true, false},
        {PET, [](UserStat&) {}, "PartySelectUIPopupState_BossCannotPlay", true, true},
        {GOD_EQUIPMENT, [](UserStat& s) { s.SetMythorogyEfarmingP(0); }, "Common_NeedMoreMythologyEFarmingP", true,
         false},
        {RUNE, [](UserStat& s) { s.PaidRuneSlotCount = 0; }, "Common_GuideIsFullRuneInventory", true, false},
        {EVENT, [](UserStat&) {}, "PartySelectUIPopupState_BossCannotPlay", false, true},
        {ADVANCE, [](UserStat& s) { s.SetUnitAdvanceFarmingP(0); }, "Common_GuideNeedUnitAdvanceFarmingP", true, false},
    };
    Win(NORMAL);
    BattleInfo::CurrentStage->SetStageClear(3);
    for (const auto& each : kCases) {
        for (const bool isWon : {true, false}) {
            SCOPED_TRACE(Format("case {0}, won: {1}", &each - kCases, isWon));
            BattleInfo::SetStageInfo(&DungeonDB::Instance().dungeonSet.DungeonsOf(each.category)[0]->list[0]);
            BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Active);
            Result().winner = isWon ? 1 : 2;
            ProvideForAnything();
            each.lack(UserStat::MyStat());

            EXPECT_FALSE(GameUI::BattlePlayAgainButton());
            EXPECT_EQ(Repeating() == Repeat::None, each.stopsRepeat);
            EXPECT_EQ(ScreenText().find(LocalizedText::Get(each.dialog).substr(0, 30)) != std::string::npos,
                      isWon || each.isToldAfterLoss);
            Game::ClearSubGameState();
        }
    }
    EXPECT_EQ(PartyScreens(), 0);
}

TEST_F(ReplayTest, TheNextStageNeedsRoomAndItsDialogLeadsToTheHeroHall) {
    Win(NORMAL);
    Show();
    RunToPhase(Phase::END);
    Step();
    Tap("Button_NextStage");
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 102);
    EXPECT_EQ(PartyScreens(), 1);

    UserStat::MyStat().PaidEquipmentSlotCount = 0;
    Tap("Button_NextStage");
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 102);
    RunFor(0.5);
    Tap("Yes");
    EXPECT_TRUE(HasLeft());
    EXPECT_EQ(HeroPubUIPopupState::sub_tab_index, 3);
}

TEST_F(ReplayTest, ALossOffersTheStageBefore) {
    Win(NORMAL);
    BattleInfo::SetStageInfo(DungeonDB::Instance().dungeonSet.GetDungeonStage(102));
    Result().winner = 2;
    Show();
    RunToPhase(Phase::END);
    Step();
    EXPECT_FALSE(CanTap("Button_NextStage"));
    Tap("Button_PrevStage");
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 101);
    EXPECT_EQ(PartyScreens(), 1);
}

TEST_F(ReplayTest, TheBossAndTheRaidAreNotFoughtAgainWithoutTries) {
    BattleInfo::CurrentBossRaidItem = std::make_shared<BossRaidItem>();
    BattleInfo::CurrentBossRaidItem->Index = BossRaidInfo::WeekID();
    const auto tomorrow = static_cast<int32_t>(QFNetwork::UtcCurrentServerTime() + DateTime::kSecondsPerDay);
    BossRaidInfo::Instance().league = {.end = tomorrow, .blocked = tomorrow};
    WinRepeating(WORLD_BOSS);
    Show();
    RunFor(4);
    EXPECT_EQ(Repeating(), Repeat::None);
    EXPECT_THAT(ScreenText(),
                testing::HasSubstr(LocalizedText::Get("PartySelectUIPopupState_BossCannotPlay").substr(0, 20)));
    Tap("OK");
    Tap("Button_Replay");
    EXPECT_EQ(ToastText(), "You have no tries left here.");

    GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount = 1;
    UserStat::MyStat().PaidEquipmentSlotCount = 0;
    GameUI::RepeatBattle();
    EXPECT_EQ(Repeating(), Repeat::None) << "there is no room for more gear";
    Game::ClearSubGameState();

    Win(WORLD_RAID);
    Show();
    RunToPhase(Phase::WORLD_RAID_END);
    Tap("Button_Replay");
    EXPECT_EQ(ToastText(), "This world raid is over.");
    EXPECT_EQ(PartyScreens(), 0);
}

TEST_F(ReplayTest, AutoRepeatNeedsThreeStarsAndAPointAndPlaysAgainAtTheEndOfTheResult) {
    Win(NORMAL);
    GameUI::BattleAutoRepeatButton_Off();
    EXPECT_EQ(Repeating(), Repeat::None);

    BattleInfo::CurrentStage->SetStageClear(3);
    UserStat::MyStat().SetAutoPlayP(0);
    GameUI::BattleAutoRepeatButton_Off();
    EXPECT_EQ(ToastText(), "You have no auto-repeat points left.");

    UserStat::MyStat().SetAutoPlayP(1);
    GameUI::BattleAutoRepeatButton_Off();
    EXPECT_EQ(Repeating(), Repeat::Reserve);
    EXPECT_EQ(Battle::AutoBattleStart, AutoStartState::FullAuto);

    Show();
    RunToPhase(Phase::END);
    Step();
    EXPECT_EQ(Repeating(), Repeat::Active);
    EXPECT_EQ(PartyScreens(), 1);
}

TEST_F(ReplayTest, TheCountdownWaitsForThePlayerWhoReads) {
    ReachCountdown();
    const auto& number = Result().panel.Get<SpriteText>("08Button/03Button/Count/Text_Button_Replay");
    EXPECT_EQ(number.PlainText(), "3");
    EXPECT_FALSE(GameUI::IsOpenShopTap());
    EXPECT_EQ(ToastText(), "Stop auto-repeat before you go to the shop.");
    JewelInfoPopupState::OpenPopup(QFJewelInstance::OfShape(Jewel::JEWEL_SHAPE::HEART));
    RunFor(5.5);
    EXPECT_EQ(number.PlainText(), "3");
    PressBackKey();
    InputQueue::Press({-1, -1});
    RunFor(5.5);
    EXPECT_EQ(number.PlainText(), "3") << "something is held, to read about it";
    InputQueue::CancelTouch();
    RunFor(2);
    EXPECT_EQ(PartyScreens(), 0) << "there is time to stop it";
    EXPECT_TRUE(RunUntil([&] { return PartyScreens() == 1; }, 2.5));
    EXPECT_EQ(Repeating(), Repeat::Active);
}

TEST_F(ReplayTest, WithoutACountdownTheNextBattleWaitsForWhoReadsAndCanThenBeStopped) {
    for (const bool isWon : {true, false}) {
        for (const bool isStopped : {false, true}) {
            SCOPED_TRACE(Format("won: {0}, stopped: {1}", isWon, isStopped));
            WinRepeating(isWon ? NORMAL : JEWEL);
            Result().winner = isWon ? 1 : 2;
            UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::CONTINUE_AUTO_REPEAT_BATTLE,
                                                         true, false);
            const int before = PartyScreens();
            InputQueue::Press({-1, -1});
            Step();
            Show();
            if (isWon) RunToPhase(Phase::END);
            RunFor(5);
            EXPECT_EQ(PartyScreens(), before);
            EXPECT_EQ(Repeating(), Repeat::Active) << "playing again by hand costs a point, too";
            InputQueue::CancelTouch();
            RunFor(0.8);
            if (isStopped) Tap("BattleUIRepeatBT/On");
            if (isStopped && isWon) Tap("BattleUIRepeatBT/Off");  // The second half of a double tap.
            RunFor(0.5);
            EXPECT_EQ(PartyScreens(), before + !isStopped);
            EXPECT_EQ(HasLeft(), isStopped && !isWon);
        }
    }
}

TEST_F(ReplayTest, NoKindOfBattleIsRepeatedWhileThePlayerReads) {
    const auto isRepeated = [] {
        return Game::IsStackedSubGameState(Game::PARTY_SELECT_UI_POPUP_STATE) ||
               Game::IsStackedSubGameState(Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE) ||
               Game::IsStackedSubGameState(Game::RUNE_PARTY_SELECT_POPUP_STATE);
    };
    BattleInfo::CurrentBossRaidItem = std::make_shared<BossRaidItem>();
    BattleInfo::CurrentBossRaidItem->Index = BossRaidInfo::WeekID();
    const auto tomorrow = static_cast<int32_t>(QFNetwork::UtcCurrentServerTime() + DateTime::kSecondsPerDay);
    BossRaidInfo::Instance().league = {.end = tomorrow, .blocked = tomorrow};
    GeneralData& tries = GeneralData::GetGeneralData();
    for (int id = 0; id < static_cast<int>(MAX_COUNT); ++id) {
        const auto kind = static_cast<DUNGEON_CATEGORY>(id);
        if (!BattleKind::Of(kind).repeats) continue;
        for (const bool hasReward : {false, true}) {
            SCOPED_TRACE(Format("kind {0}, with a reward: {1}", kind, hasReward));
            WinRepeating(kind);
            tries.petDungeonInfo.RemainTryCount = tries.worldbossInfo.RemainBossTryCount = 1;
            if (hasReward) Give(Drop::GOLD_BOX, 300);
            InputQueue::Press({-1, -1});
            Step();
            Show();
            EXPECT_FALSE(RunUntil(isRepeated, 20));
            InputQueue::CancelTouch();
            EXPECT_TRUE(RunUntil(isRepeated, 5));
            Game::ClearSubGameState();
        }
    }
}

TEST_F(ReplayTest, StoppingTheCountdownBringsTheButtonsBack) {
    ReachCountdown();
    EXPECT_FALSE(CanTap("Button_Replay"));
    Tap("03Button/Button_Exit");
    RunFor(5);
    EXPECT_EQ(PartyScreens(), 0);
    EXPECT_TRUE(CanTap("01Button/Button_Exit"));
    EXPECT_TRUE(CanTap("Button_Replay"));
}

TEST_F(ReplayTest, LeavingDuringTheCountdownStartsNoFurtherBattle) {
    ReachCountdown();
    RunFor(2.5);
    PressBackKey();
    EXPECT_TRUE(HasLeft());
    RunFor(5);
    EXPECT_EQ(PartyScreens(), 0);
}

TEST_F(ReplayTest, TheTowerClimbsOnByItselfWhenAFloorHasNoReward) {
    WinRepeating(TOWER_OF_TREASURE);
    BattleInfo::Instance().CurrentTowerFloor = 1;
    Show();
    RunFor(2.5);
    EXPECT_TRUE(CanTap("03Button/Button_Exit"));
    if (const char* folder = std::getenv("RESULT_PICTURES")) SavePicture(std::string(folder) + "/Tower.png");
    RunFor(1);
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 110102);
    EXPECT_EQ(BattleInfo::Instance().CurrentTowerFloor, 2);
    EXPECT_TRUE(Game::IsStackedSubGameState(Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE));
}

TEST_F(ReplayTest, ALostFloorEndsAutoRepeatAndAsksWhetherToTryAgain) {
    WinRepeating(TOWER_OF_TREASURE);
    Result().winner = 2;
    Show();
    EXPECT_EQ(Repeating(), Repeat::None);
    EXPECT_EQ(TopPopup(), Game::TOWER_BATTLE_CONTINUE);
}

// --- A lost farming battle, which has no result

struct Loss {
    std::string name;
    DUNGEON_CATEGORY kind;
    std::vector<std::pair<std::string, std::string>> answers;  // What can be read, and the button then.

    friend void PrintTo(const Loss& loss, std::ostream* out) { *out << loss.name; }
};
class LostFarmingTest : public ReplayTest, public testing::WithParamInterface<Loss> {};

TEST_P(LostFarmingTest, IsLeftWhenNothingLiesOverItAnyMore) {
    const auto& [name, kind, answers] = GetParam();
    WinRepeating(kind);
    Result().winner = 2;
    UserStat::MyStat().SetMythorogyEfarmingP(UserStat::MythologyEfarmingPLimit());
    UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::CONTINUE_AUTO_REPEAT_BATTLE,
                                                 !answers.empty(), false);
    Show();
    for (const auto& [told, button] : answers) {
        RunFor(1);
        EXPECT_THAT(ScreenText(), testing::HasSubstr(told));
        EXPECT_FALSE(HasLeft());
        Tap(button);
    }
    Step();
    EXPECT_TRUE(HasLeft());
}

INSTANTIATE_TEST_SUITE_P(, LostFarmingTest,
                         testing::Values(Loss{"NotRepeated", JEWEL, {}},
                                         Loss{"Refused", JEWEL, {{"The server could not do that", "OK"}}},
                                         Loss{"FullForgeKeys",
                                              EQUIPMENT,
                                              {{"as many forge keys as you can", "Cancel"},
                                               {"Form your party", "PartySelectUI/Close_Button"}}},
                                         Loss{"NoTries", PET, {{"no tries left", "OK"}}}),
                         [](const auto& loss) { return loss.param.name; });

}  // namespace

}  // namespace gh
