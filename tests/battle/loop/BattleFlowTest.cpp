/*
 * Drives the battle loop with small made-up fighters and checks its states, its HUD and the
 * requests it leaves behind, for one kind of battle after another. A test picks the category
 * first, then builds the battle with Begin, or with Arrange, Load and Start where the stage or
 * party must change before loading, and lets time run with RunTo, RunUntil or RunFor. Auto mode,
 * current stage, user data and request queue are shared statics, so what one round leaves there
 * can reach the next. The server's delay decides whether a finish can still be found in the queue.
 */
#include "app/Game.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleFinish.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleLootFrames.h"
#include "battle/loop/BattleNotices.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/loop/GuildWaveResult.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/Opponents.h"
#include "battle/squads/BattleLogManager.h"
#include "data/schema/BuffRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Time.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guides/GameGuideDB.h"
#include "features/guild/GuildDataManager.h"
#include "features/tutorials/requests/QFReqTutorialAction.h"
#include "features/worldboss/BossRaidItem.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "net/ServerReturnCodes.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/BattleTest.h"

namespace gh {

namespace {

using enum BATTLE_STATE;
using enum DUNGEON_CATEGORY;

// One blow of the champion ends a weakling: speed 200 against 1, attack 5000 against 10 hit
// points. A Fighter left as {} has 1000 hit points and takes off 100 a blow, and the sums in the
// tests below rest on that.
const Fighter kChampion{.atk = 5000, .speed = 200}, kWeakling{.hp = 10, .atk = 1, .speed = 1};

class BattleFlowTest : public BattleTest {
protected:
    // The server never answers, so the battle stays in the state that has sent the finish.
    void KeepTheFinishWaiting() { server.SetDelay(25); }

    // In full auto a wave goes from WAVE_READY_AWAKENEDSKILL straight to WAVE_MOVE_OUTOF_STANDBY,
    // so a test that begins this way must not wait for WAVE_MOVE_STANDBY unless something, such as
    // a bonus monster, stops the battle there.
    void BeginInFullAuto(const Fighters& heroes, const std::vector<Fighters>& waves) {
        Begin(heroes, waves);
        Battle::AutoBattleStart = AutoStartState::FullAuto;
    }
    // Notes the state at each check and drops repeats, so the list can begin with the state the
    // battle is already in and ends with the awaited one. If the limit of 120 runs out, the
    // expectation fails but the states seen so far are still returned, which shows where the
    // battle stuck.
    static std::vector<BATTLE_STATE> StatesUntil(BATTLE_STATE last) {
        std::vector<BATTLE_STATE> states;
        EXPECT_TRUE(RunUntil(
            [&] {
                if (states.empty() || states.back() != TheBattle().state) states.push_back(TheBattle().state);
                return states.back() == last;
            },
            120));
        return states;
    }
    // Only the image and the purpose come from the unit table; the hit points stay at the Fighter
    // default of 1000. The place is fixed because the raid test below looks its boss up as
    // Enemy(4).
    static Fighter SampleBoss(int32_t id) {
        const Unit& sample = Game::RSC().unit->dic.At(id);
        return {.speed = 1, .place = 4, .row = {.img_id = sample.img_id, .purpose = sample.purpose}};
    }
    // Finds a request only while it is still queued, which is why the callers delay the server
    // before the finish is due.
    static auto Waiting(std::string_view api) {
        return std::ranges::count_if(QFNetwork::PacketQueue,
                                     [&](auto& request) { return request->RequestJSONData()["api"].Str() == api; });
    }
    // The newest request stands at the back. An empty queue throws and so fails the test with a
    // message, because back() on an empty container is undefined.
    static JSONRef WaitingRequest() {
        if (QFNetwork::PacketQueue.empty()) throw Error("nothing was sent");
        return QFNetwork::PacketQueue.back()->RequestJSONData();
    }
    static std::string KindText(std::string_view path) {
        return TheBattle().display.FindInKindHUD(path)->Get<SpriteText>("").PlainText();
    }
};

// The change of wave itself counts as a turn for the buffs. They are read once the second wave is
// being fought: attack-up then has 2 turns left and the stun is gone.
TEST_F(BattleFlowTest, AWaveRunsThroughItsStatesAndTheNextBeginsATurnLater) {
    constexpr int32_t kAttackUp = 101, kStun = 203;
    Begin({kChampion, {.speed = 1}}, {{kWeakling}, {kWeakling}});
    EXPECT_EQ(StatesUntil(WAVE_MOVE_STANDBY),
              std::vector({STAGE_START, CHAR_ENTRANCE, WAVE_MOVE, ENEMY_APPEARANCE, BATTLE_START_PRESENTATION,
                           WAVE_READY, WAVE_READY_AWAKENEDSKILL, WAVE_MOVE_INTO_STANDBY, WAVE_MOVE_STANDBY}));
    EXPECT_TRUE(KindText("StageBoard/Text").ends_with(" 1/2"));
    GiveBuff(Hero(1), kAttackUp);
    GiveBuff(Hero(1), kStun);

    // The battle already waits in standby, so the mode is handed to the running battle as well as
    // to the static that later waves go by.
    TheBattle().speed.SetBattleAuto(Battle::AutoBattleStart = AutoStartState::FullAuto);
    EXPECT_EQ(StatesUntil(WAVE_MOVE),
              std::vector({WAVE_MOVE_OUTOF_STANDBY, FIGHTING, ENEMY_DISAPPEARANCE, WAVE_END, WAVE_MOVE}));
    // The list opens with WAVE_MOVE because the heroes are still walking when the watch starts.
    // There is no standby this time, since full auto is on.
    EXPECT_EQ(StatesUntil(FIGHTING), std::vector({WAVE_MOVE, ENEMY_APPEARANCE, BATTLE_START_PRESENTATION, WAVE_READY,
                                                  WAVE_READY_AWAKENEDSKILL, WAVE_MOVE_OUTOF_STANDBY, FIGHTING}));
    EXPECT_TRUE(KindText("StageBoard/Text").ends_with(" 2/2"));
    EXPECT_EQ(Hero(1).buffDish.GetDurationByBuff_RSC_ID(kAttackUp), 2);
    EXPECT_FALSE(Hero(1).buffDish.IsExistBuff_STUN());
}

// A buff with one turn left runs out at the change of wave, so this proves that it acts before it
// is removed. The 600 is 30 percent of hero 2's 2000 hit points, on top of the 100 he was left
// with.
TEST_F(BattleFlowTest, BlessingsWithOneTurnLeftTakeEffectOnTheWay) {
    const int32_t doom = Build::BuffRow({.pattern_rsc_id = 750200, .duration = 1}).buff_rsc_id;
    const int32_t grace = Build::BuffRow({.pattern_rsc_id = 750201, .value = 30, .duration = 1}).buff_rsc_id;
    Build::PatternRow(750200, Pattern::PATTERN_TYPE::BOOST);
    Begin({kChampion, {.speed = 1}, {.hp = 2000, .speed = 1}}, {{kWeakling}, {kWeakling}});
    SkipToStandby();
    GiveBuff(Hero(1), doom);
    GiveBuff(Hero(2), grace);
    Hero(2).SetHP_DIR(100);

    TheBattle().StartFighting();
    // StartFighting has left the first wave's standby, so this stops at the second wave's.
    RunTo(WAVE_MOVE_STANDBY);
    EXPECT_TRUE(Hero(1).IsDiedUnit());
    EXPECT_GE(Hero(2).HP(), 100 + 100 + 600);
}

// --- Each kind of battle

struct KindCase {
    DUNGEON_CATEGORY category;
    const char* finish;  // None when nothing is sent.
};

class BattleKindTest : public BattleFlowTest, public testing::WithParamInterface<KindCase> {};

// The refusal is arranged before the battle begins and waits for the finish. The delay of 1 is set
// only in the fight, so that the finish is still queued when the win is seen and can be counted.
TEST_P(BattleKindTest, AWonBattleSendsItsOneFinishWhoseRefusalLeadsHome) {
    category = GetParam().category;
    if (GetParam().finish) server.FailNext(GetParam().finish, ServerReturnCodes::FAILURE_BATTLE_IS_NOT_STARTED);
    BeginInFullAuto({kChampion}, {{kWeakling}});
    RunTo(FIGHTING);
    server.SetDelay(1);
    // Kinds that send nothing may be gone before the win can be observed, so a missing battle ends
    // the wait too.
    ASSERT_TRUE(
        RunUntil([] { return !Battle::Instance() || TheBattle().battleResultState == BATTLE_RESULT_STATE::WIN; }, 30));
    EXPECT_EQ(Time::TimeScale(), 1);

    if (GetParam().finish) {
        // A second call must not queue a second finish, hence the count of 1 below.
        TheBattle().finish.RequestBattleFinish();
        EXPECT_EQ(Waiting(GetParam().finish), 1);
        EXPECT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }, 30));
        ConfirmErrorDialog();
        EXPECT_TRUE(RunUntil([] { return Game::GameState == Game::PLAY_STATE; }, 30));
    } else {
        // A friendly battle stays on its result until the player leaves; the others without a
        // finish close by themselves.
        if (BattleKind::Of(category).IsFriendly()) {
            RunFor(1);
            PressBackKey();
        }
        EXPECT_TRUE(RunUntil([] { return !Battle::Instance(); }));
    }
}

// The number of the category names each case, as test names may hold only letters, digits and
// underscores. The two guild kinds are missing here because they have tests of their own below.
INSTANTIATE_TEST_SUITE_P(Kinds, BattleKindTest,
                         testing::ValuesIn<std::vector<KindCase>>({{NORMAL, "QFReqBattleFinishNormal"},
                                                                   {TOWER_OF_TREASURE, "QFReqBattleFinishTower"},
                                                                   {PVP, "QFReqBattleFinishPVP"},
                                                                   {WORLD_BOSS, "QFReqBattleFinishBoss"},
                                                                   {EQUIPMENT, "QFReqBattleFinishEquipment"},
                                                                   {JEWEL, "QFReqBattleFinishJewel"},
                                                                   {PET, "QFReqBattleFinishPet"},
                                                                   {GOD_EQUIPMENT,
                                                                    "QFReqBattleFinishMythologyEquipment"},
                                                                   {RUNE, "QFReqBattleFinishRune"},
                                                                   {EVENT, "QFReqBattleFinishEvent"},
                                                                   {ADVANCE, "QFReqBattleFinishAdvances"},
                                                                   {WORLD_RAID, "QFReqBattleFinishRaid"},
                                                                   {VIRTUAL_PVP, nullptr},
                                                                   {SECRET, nullptr},
                                                                   {SKY_CASTLE, nullptr}}),
                         [](const auto& info) { return std::to_string(static_cast<int>(info.param.category)); });

// With two waves the double fall happens in the first, nobody is left for the second, and the
// battle is lost. With one wave no enemy remains, so it is won.
TEST_F(BattleFlowTest, WhenBothSidesFallOnlyTheLastWaveIsWon) {
    for (const size_t waves : {2, 1}) {
        KeepTheFinishWaiting();
        Begin({{}}, std::vector<Fighters>(waves, {kWeakling}));
        SkipToStandby();
        TheBattle().SetState(FIGHTING);
        Hero(0).KillUnit();
        Enemy(0).KillUnit();
        RunTo(waves == 1 ? WIN : LOSE, 10);
        Game::ClearSubGameState();
    }
}

// Both enemies cheer once and go back to idle, hence x2. Pet floor 2 selects cheer_2 in the pet
// dungeon and leaves the equipment dungeon's cheer alone.
TEST_F(BattleFlowTest, TheEnemiesCheerOverALoss) {
    for (const auto& [kind, seen] :
         {std::pair(EQUIPMENT, "PopUpBattleLose, cheer x2, idle x2"), {PET, "PopUpBattleLose, cheer_2 x2, idle x2"}}) {
        category = kind;
        BattleInfo::Instance().CurrentPetFloor = 2;
        KeepTheFinishWaiting();
        Fight({{}}, {{}, {}});
        // Throws away what was shown up to here, so that the comparison holds only what the loss
        // brings.
        TakeShow();
        TheBattle().SetState(LOSE);
        RunFor(0.6);
        EXPECT_EQ(TakeShow(), seen);
    }
}

TEST_F(BattleFlowTest, TheGravesOfTheFallenStandStillWhileTheOthersWalkAndCheer) {
    KeepTheFinishWaiting();
    Begin({{}, {.hp = 1}}, {{kWeakling}, {kWeakling}});
    SkipToStandby();
    Hero(1).KillUnit();
    ASSERT_TRUE(RunUntil([] { return Hero(1).STATUS() == BattleSquadSlot::STATUS_TYPE::DIED; }));
    // Stops as soon as the pose has moved off its origin; a figure that stands still uses up the
    // whole limit of 1 and gives false.
    const auto jumps = [](int place) {
        SkeletonAnimation& figure = *Hero(place).UA()->GetSA();
        return RunUntil([&] { return figure.TakePose(), figure.Object().pose.move != Vector3{}; }, 1);
    };
    for (const BATTLE_STATE state : {WAVE_MOVE, WIN}) {
        TheBattle().SetState(state);
        RunFor(0.5);
        EXPECT_TRUE(jumps(0));
        EXPECT_FALSE(jumps(1));
    }
}

// Only the hero's turns count here. Two blows of 100 fell the first boss (200) with one of 3 turns
// left, which earns the bonus; three more take 300 from the second before the limit. That makes 5
// turns, last wave 2 and winner 2, the enemy side.
TEST_F(BattleFlowTest, AWorldBossBattleIsLostAtItsTurnLimitAndReportsItsScore) {
    category = WORLD_BOSS;
    KeepTheFinishWaiting();
    const Unit bossRow{.purpose = static_cast<int32_t>(Unit::PurposeType::WORLDBOSS)};
    const Fighter boss{
        .hp = 200, .speed = 1, .place = 4, .skills = {SkillOf(kFrontEnemy, kPlainHit, 1)}, .row = bossRow};
    Fighter greaterBoss = boss;
    greaterBoss.hp = 100'000;
    BeginInFullAuto({{}}, {{boss}, {greaterBoss}, {greaterBoss}});
    TheBattle().global_turn_limit_per_wave = 3;

    RunTo(LOSE);
    const int32_t bonus = 1 * 2 * Game::RSC().general->nest_score_cons;  // One turn was left of the first wave.
    const JSONRef report = WaitingRequest()["reqdata"];
    EXPECT_EQ(report["score"].Int32(), 200 + bonus + 300);
    EXPECT_EQ(report["winner"].Int32(), 2);
    EXPECT_EQ(report["last_wave"].Int32(), 2);
    EXPECT_EQ(report["turn_count"].Int32(), 5);
    EXPECT_EQ(KindText("03ScoreUIGroup/Score/02Text_Score"), std::to_string(500 + bonus));
    EXPECT_EQ(KindText("05Turn/Text_num_count"), "0");
}

// In a raid the boss's fall ends the wave, whoever else stands.
TEST_F(BattleFlowTest, EachFallenBossAddsOneBonusAndLeavesNoActionHalfPlayed) {
    KeepTheFinishWaiting();
    for (const auto& [kind, sample, hasEscort] :
         {std::tuple(WORLD_BOSS, 20102, false), {WORLD_RAID, 20107, false}, {WORLD_RAID, 20107, true}}) {
        category = kind;
        Fighters wave{SampleBoss(sample)};
        // With 100,000 hit points the escort outlives the boss, so the wave can end only through
        // the boss's fall.
        if (hasEscort) wave.push_back({.hp = 100'000, .speed = 1, .place = 7});
        BeginInFullAuto({{.atk = 5000, .place = 1}}, {wave, wave});
        for (const int number : {1, 2}) {
            RunTo(FIGHTING);
            // The score runs on through the waves, so each wave is measured from its own start.
            const int32_t before = TheBattle().BossScore();
            RunTo(WAVE_END);
            EXPECT_TRUE(TheBattle().logManager.IsFinished());
            // A turn left is worth 2 times the constant in wave 1 and 4 times in wave 2. The blow
            // of 5000 scores only the boss's 1000 hit points, and about 100 turns remain, give or
            // take the one that the tolerance allows.
            const int32_t perTurn = (1 << number) * Game::RSC().general->nest_score_cons;
            EXPECT_NEAR(TheBattle().BossScore() - before, 1000 + 100 * perTurn, perTurn) << sample;
        }
        RunTo(WIN);
        EXPECT_EQ(UserStat::MyStat().BossScore, TheBattle().BossScore());
    }
}

TEST_F(BattleFlowTest, ARaidBossThatFallsAfterTheBattleIsJudgedStartsNoWave) {
    category = WORLD_RAID;
    BeginInFullAuto({kChampion}, {{SampleBoss(20107)}, {SampleBoss(20107)}});
    RunTo(FIGHTING);
    ASSERT_TRUE(RunUntil([] { return Enemy(4).HP() == 0; }, 30));
    // The boss has no hit points left but his fall has not yet ended the wave. Judging the battle
    // in this gap must keep the second wave from starting.
    TheBattle().SetState(JUDGE);
    RunFor(5);
    EXPECT_EQ(TheBattle().state, JUDGE);
}

TEST_F(BattleFlowTest, ScoresOfLateWavesStopAtTheirLimit) {
    category = WORLD_BOSS;
    Game::RSC().general->nest_score_cons = 1'000'000;
    Begin({{}}, {{kWeakling}});
    // In wave 9 one turn left is worth 512 times 1,000,000, already above the limit, and five
    // would pass the range of int32_t. The second call adds to a score that is full.
    TheBattle().wave_num = 9;
    TheBattle().scoreboard.ShowBonusScore();
    TheBattle().scoreboard.ShowBonusScore();
    EXPECT_EQ(TheBattle().BossScore(), 99'999'999);
}

// Waves 1 and 2 are skipped, and each brings the 700 hit points of its size 2 unit, while unit
// 20001 beside it adds nothing. The turn bonus doubles by wave, hence 2 + 4 times the full turn
// limit. The wave list must be replaced before Load.
TEST_F(BattleFlowTest, SkippedBossWavesCountAsWonWithAllTurnsLeft) {
    category = WORLD_BOSS;
    BattleInfo::CurrentBossRaidItem = std::make_shared<BossRaidItem>();
    BattleInfo::CurrentBossRaidItem->StartWave = 3;
    Arrange({{}}, {{kWeakling}, {kWeakling}, {kWeakling}});
    const int32_t boss = Build::UnitRow({.hp_lv1 = 700}).unit_rsc_id;
    Game::RSC().wave_detail->tDic.Set(
        7, WaveDetail{.tUnitList = {{.rsc_id = 20001, .lv = 1, .size = 1}, {.rsc_id = boss, .lv = 1, .size = 2}}});
    BattleInfo::CurrentStage->waveList = {7, 7, 7};
    Load();
    Start();

    const GeneralProtocol& general = *Game::RSC().general;
    EXPECT_EQ(TheBattle().BossScore(), 2 * 700 + (2 + 4) * general.turn_limit_boss_raid * general.nest_score_cons);
    EXPECT_TRUE(TheBattle().display.FindInKindHUD("03ScoreUIGroup/SkippedWaves")->ActiveSelf());
    RunTo(ENEMY_APPEARANCE, 4);  // Without the warnings of a first wave.
    EXPECT_EQ(TheBattle().wave_num, 3);
}

TEST_F(BattleFlowTest, TheRuneBossWipesTheHeroesOutWhenItsClockHasRunDown) {
    category = RUNE;
    KeepTheFinishWaiting();
    Fight({{.speed = 1}}, {{.speed = 1, .row = {.purpose = static_cast<int32_t>(Unit::PurposeType::RUNE_BOSS)}}});
    GiveBuff(Enemy(0), Game::RSC().general->runedungeon_buff_id);
    EXPECT_EQ(TheBattle().queries.GetRuneBossRemainTurn(), BattleQueries::GetRuneBossTotalTurn() - 1);
    EXPECT_FALSE(TheBattle().DecideBattle());

    // Taking the buff away stands for a clock that has run out, since the remaining turns are read
    // from it. The blow then equals the hero's whole 1000 hit points.
    Enemy(0).buffDish.InitBuffs();
    EXPECT_EQ(RunTo(LOSE, 2), Events({"H0 -1000", "H0 falls"}));
}

TEST_F(BattleFlowTest, AGuildBattleBringsANewDeckForEachWaveAndTakesLifeFromTheBase) {
    category = GUILD;
    const GuildBattleUniStageInfo row{.flag_count = 2, .defence_count = 25, .wave1_score = 5, .wave2_score = 12};
    GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList.baseList = {{row, /*gate=*/false}};
    Arrange({kChampion}, {{kWeakling}, {kWeakling}, {kWeakling}});
    // Moves the second deck's hero to place 4, so the place where a hero stands tells which deck
    // is fighting.
    std::swap(BattleLineup::StoredParty(1)->partySlotList[0], BattleLineup::StoredParty(1)->partySlotList[4]);
    Load();
    Start();
    Battle::AutoBattleStart = AutoStartState::FullAuto;

    // Each bar holds 10 lives and its name ends in its number. A life of 25 is bar 3 at 0.5: (3 -
    // 1) * 10 + 5. A life of 8 is bar 1 at 0.8.
    const auto lifeShown = [] {
        const GameObject& bars = *TheBattle().display.FindInKindHUD("BattleInterResult_Win/ProgressBar");
        const auto* bar = bars.GetComponentInChildren<ProgressBar>();
        return (bar->Object().name.back() - '1') * 10 + RoundToInt(bar->value * 10);
    };
    // The waves take their own scores from the base: 25 - 5 = 20, then 20 - 12 = 8. The old value
    // is read first, the fall of the bar gets its time, and the tap moves on to the next wave.
    for (const auto& [place, before, after] : {std::tuple(0, 25, 20), std::tuple(4, 20, 8)}) {
        RunTo(WAVE_JUDGE);
        EXPECT_TRUE(Hero(place).IsExistLivingUnit());
        EXPECT_EQ(lifeShown(), before);
        RunFor(4);
        EXPECT_EQ(lifeShown(), after);
        Finger::TapAt({400, 300});
    }
    RunTo(FIGHTING);
    // One opening for each of the three waves, the first included.
    EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqBattleGuildWaveOpen"), 3);
    RunTo(WIN);
}

// The limit of 4 is used up after two blows from each side, which leaves both at 1000 - 200 = 800.
TEST_F(BattleFlowTest, AGuildBattleCountsBothSidesTurnsAgainstItsLimit) {
    category = GUILD;
    BeginInFullAuto({{}}, {{{}}});
    TheBattle().global_turn_limit_per_wave = 4;
    RunTo(FIGHTING);
    // Set only now because the server also has to open a guild wave, and the delay would hold up
    // that answer as well.
    KeepTheFinishWaiting();
    RunTo(LOSE);
    EXPECT_EQ(std::pair(Hero(0).HP(), Enemy(0).HP()), std::pair(800, 800));
    EXPECT_EQ(Waiting("QFReqBattleFinishGuild"), 1);
}

TEST_F(BattleFlowTest, APracticeWaveCanBeSkippedAndIsNeitherJudgedNorOpenedByTheServer) {
    category = VIRTUAL_GUILD;
    Begin({{}}, {{{}}, {{}}});
    RunTo(WAVE_MOVE_STANDBY);
    Tap("VS/Skip");
    EXPECT_THAT(StatesUntil(ENEMY_APPEARANCE), testing::Not(testing::Contains(WAVE_JUDGE)));
    EXPECT_EQ(TheBattle().wave_num, 2);
    EXPECT_THAT(TakeSentApis(), testing::Not(testing::Contains("QFReqBattleGuildWaveOpen")));
}

// The hero needs five blows of 200 to win but may ask for a draw after 2 turns. The later win must
// neither send a second finish nor replace the draw on the screen.
TEST_F(BattleFlowTest, ADrawIsSentOnceAlthoughTheFightGoesOnUntilTheReply) {
    category = PVP;
    BeginInFullAuto({{.atk = 200}}, {{{.speed = 1}}});
    Opponents::PreparePVP(TheBattle());
    TheBattle().global_turn_limit_per_wave = 2;
    RunTo(FIGHTING);
    ASSERT_TRUE(RunUntil([] { return CanTap("VS/Draw"); }, 30));
    KeepTheFinishWaiting();
    Tap("VS/Draw");
    EXPECT_EQ(TheBattle().battleResultState, BATTLE_RESULT_STATE::DRAW);

    RunTo(WIN, 20);
    EXPECT_EQ(Waiting("QFReqBattleFinishPVP"), 1);
    // The reply is still being held back, so the judgement is entered by hand.
    TheBattle().SetState(JUDGE);
    RunFor(1.5);
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"DRAW", "Tap to go on"}));
}

// --- Losing

TEST_F(BattleFlowTest, AContinueRevivesTheHeroesAndGivesTheEnemiesATenth) {
    Fight({{.hp = 50, .speed = 1}}, {{.hp = 1005, .speed = 1}, {}, {.speed = 1}});
    Enemy(0).KillUnit();
    Enemy(1).SetHP_DIR(990);
    Enemy(2).SetHP_DIR(500);
    RunTo(LOSE);
    EXPECT_EQ(TopPopup(), Game::BATTLE_CONTINUE);
    EXPECT_THAT(TakeSentApis(), testing::Each(testing::Not(testing::StartsWith("QFReqBattleFinish"))));

    Game::ClearSubGameState();
    TheBattle().SetState(REBIRTH);
    RunTo(WAVE_MOVE_STANDBY);
    EXPECT_EQ(std::vector({Hero(0).HP(), Enemy(0).HP(), Enemy(1).HP(), Enemy(2).HP()}),
              std::vector({50, 100, 1000, 600}));
    TheBattle().StartFighting();
    RunTo(FIGHTING);
    // The hero has only 50 hit points, so the blow of 100 is noted as 50.
    EXPECT_EQ(Play(1), Events({"E1 attacks", "H0 -50", "H0 falls"}));
}

// The count starts two below the limit. The first loss stays under it, so the finish is sent and
// the repeating goes on; the second reaches it, so the player is asked, nothing is sent and the
// count returns to 0.
TEST_F(BattleFlowTest, AutoRepeatShrugsOffLossesUpToItsLimit) {
    KeepTheFinishWaiting();
    UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::CONTINUE_AUTO_REPEAT_BATTLE, true,
                                                 false);
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::Active);
    UserStat::MyStat().LoseCount = UserStat::AutoRepeatContinueLimit - 2;

    for (const bool asks : {false, true}) {
        Begin({kWeakling}, {{kChampion}});
        BattleInfo::CurrentStage->SetStageClear(3);
        RunTo(LOSE);
        EXPECT_EQ(TopPopup() == Game::BATTLE_CONTINUE, asks);
        EXPECT_EQ(BattleSpeed::IsRepeating(), !asks);
        EXPECT_EQ(QFNetwork::PacketQueue.empty(), asks);
        // A finish left over from the first round would make the second look as if it had sent
        // one.
        QFNetwork::ClearQueue();
    }
    EXPECT_EQ(UserStat::MyStat().LoseCount, 0);
}

TEST_F(BattleFlowTest, NobodyLeavesWhileTheJudgementOpensEvenInChina) {
    Fight({{}}, {{}});
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    UserDataManager::CommonData().currentLanguage.Set("CHI");
    TheBattle().result.winner = 1;
    TheBattle().SetState(JUDGE);
    RunFor(0.1f);
    PressBackKey();
    EXPECT_EQ(TheBattle().state, JUDGE);
}

// Hero 1 wears a weapon and a piece with one empty socket, and the advice on jewels must pick out
// that piece. The judgement stays underneath, so its other buttons work again once the popup is
// closed.
TEST_F(BattleFlowTest, ALossShowsTheWaysToGrowAndATapLeadsThere) {
    Game::gameGuideDB().Init();
    Fight({{}, {}}, {{}});
    const auto shield = Build::Piece(Equipment::EQUIPMENT_TYPE::ARMOR);
    shield->jewel_socket.resize(1);
    Hero(1).Unit()->SetEquipment(Build::Piece(Equipment::EQUIPMENT_TYPE::WEAPON), true);
    Hero(1).Unit()->SetEquipment(shield, true);
    TheBattle().result.winner = 2;
    TheBattle().SetState(JUDGE);
    RunFor(3);
    const GameObject& buttons = TheBattle().hud.ContentsGuideObject->Get("ContentsGuideGroup/Buttons");
    EXPECT_TRUE(buttons.Get("Hero01/notiIcon").ActiveSelf());
    EXPECT_TRUE(buttons.Get("Hero04/Black_Disabled").ActiveSelf());

    Finger::Tap(buttons.Get("Hero06"));
    EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
    EXPECT_EQ(InventoryInfo::Instance().Select_Unit_Equiped_Equipment, shield);  // Its socket is empty.
    EXPECT_EQ(TheBattle().state, JUDGE);

    Game::ClearSubGameState();
    RunFor(1);
    Tap("Buttons/GameGuide");
    EXPECT_EQ(TopPopup(), Game::GAME_GUIDE_POPUP_STATE);
}

// Its scene stays until the next one is loaded, which may wait for the server.
TEST_F(BattleFlowTest, AWarningThatEndsAfterTheBattleStartsNothing) {
    category = WORLD_BOSS;
    Arrange({kChampion}, {{SampleBoss(20102)}});
    Load();
    Start();
    RunTo(WAVE_MOVE);
    // The boss warning is still running here; when it ends, it must not move the battle out of
    // FINISH.
    TheBattle().SetState(FINISH);
    RunFor(10);
    EXPECT_EQ(TheBattle().state, FINISH);
}

// --- Around the fight

TEST_F(BattleFlowTest, TheFirstThreeDropsGetAFrameAndTheFourthNoIcon) {
    Arrange({kChampion}, {{kWeakling, kWeakling}, {kWeakling, kWeakling}, {kWeakling}});
    // The drops of wave 2 are listed before those of wave 1, so they have to be found by wave and
    // not by their order. Units -1 and -2 are the two enemies of a wave.
    for (const auto& [unit, wave] : {std::pair(-1, 2), {-2, 2}, {-1, 1}, {-2, 1}})
        BattleInfo::Instance().AddLoot(
            {.unitid = unit, .type = BattleLoot::DROP_TYPE::GOLD_BOX, .wave_num = wave, .count = 5});
    Load();
    Start();
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    const size_t roots = GameObject::Roots().size();

    for (const int looted : {2, 4}) {
        RunTo(WAVE_END);
        RunTo(WAVE_READY);
        EXPECT_EQ(BattleLootFrames::LootedCount(), looted);
    }
    for (const int frame : {0, 1, 2}) EXPECT_EQ(TheBattle().loot.GetLootsTrans(frame)->ChildCount(), 1);
    // An icon made for the fourth drop and never put in a frame would show up as an extra root
    // object.
    EXPECT_EQ(GameObject::Roots().size(), roots);
}

TEST_F(BattleFlowTest, RunningBoostersShowTheirRatioAndTime) {
    Begin({{}}, {{{}}});
    UserStat& stat = UserStat::MyStat();
    for (const auto& [type, ratio] : {std::pair(QFGoodsType::Type::BOOSTER_EXPERIENCE, 10),
                                      {QFGoodsType::Type::BOOSTER_GOLD, 15},
                                      {QFGoodsType::Type::BOOSTER_EFARMING, 20}}) {
        stat.SetBoosterRatio(type, ratio);
        // 599 seconds are 9 minutes 59. The timer is updated directly, with no time run in
        // between, so the text can be compared exactly.
        stat.SetBoosterFinishTime(type, QFNetwork::EstimatedCurrentServerTime() + 599);
    }
    TheBattle().notices.BoosterUpdateTimer();

    const BattleHUD& hud = TheBattle().hud;
    EXPECT_FALSE(hud.expBooster.object->ActiveSelf());
    EXPECT_FALSE(hud.efarmingBooster.object->ActiveSelf());
    EXPECT_EQ(hud.goldBooster.ratio->Text(), "X1.5");
    EXPECT_EQ(hud.goldBooster.time->Text(), "[#f00000]00:09:59");
    EXPECT_EQ(hud.goldBooster.object->localPosition.y, -470);
}

// The same full auto battle waits in standby or goes on to FIGHTING, depending on the setting
// alone.
TEST_F(BattleFlowTest, FullAutoStopsForABonusMonsterWhenThePlayerWantsIt) {
    for (const bool stops : {true, false}) {
        UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::STAGE_STOP_BY_BONUS_MONSTER, stops,
                                                     false);
        BeginInFullAuto({{}}, {{{.bonusTurns = 5}}});
        SkipToStandby();
        EXPECT_EQ(TheBattle().state, stops ? WAVE_MOVE_STANDBY : FIGHTING);
    }
}

TEST_F(BattleFlowTest, ABattleWithoutItsMapStillEnds) {
    KeepTheFinishWaiting();
    Arrange({kChampion}, {{kWeakling}});
    BattleInfo::CurrentStage->background = 999;
    Load();
    Start();
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    RunTo(WIN);
    EXPECT_EQ(std::ranges::count_if(Logged(), [](auto& line) { return line.find("map 999") != std::string::npos; }), 1);
}

TEST_F(BattleFlowTest, ALostSessionEndsTheBattleAndWhatItHasLeftWaitingDoesNoHarm) {
    BeginInFullAuto({kChampion}, {{kWeakling}});
    RunTo(WAVE_MOVE);
    QFNetwork::BreakOffAndLogout(false, false);
    EXPECT_TRUE(RunUntil([] { return !Battle::Instance(); }));
    EXPECT_EQ(Time::TimeScale(), 1);
    // Gives whatever the battle had still scheduled the time to come due after the battle is gone.
    RunFor(5);
}

// --- Tutorials

TEST_F(BattleFlowTest, ADungeonsClosingPageIsShownOnceAndHoldsItsWave) {
    Begin({{}}, {{{}}, {{}}, {{}}});
    // The current stage is put second in dungeon 2, which is the place that DungeonEvent2_2
    // belongs to.
    Dungeon& second = Game::RSC().dungeon->dic.Set(
        2, Dungeon{.dungeon_id = 2, .list = {Stage{.stage_id = 201}, *BattleInfo::CurrentStage}});
    SetTutorialCleared(TutorialType::DungeonEvent2_2, false);
    BattleTutorial& tutorial = TheBattle().tutorial;

    // Only the last of the three waves has a page. On the second visit the wave still counts as
    // having one, but the page does not open again.
    for (const auto& [wave, isShown] : {std::pair{2, false}, {3, true}, {3, false}}) {
        TheBattle().wave_num = wave;
        tutorial.CheckWaveTutorial();
        EXPECT_EQ(tutorial.IsContainsWaveTutorial(), wave == 3);
        EXPECT_EQ(TopPopup() == Game::EXPLAIN_POPUP, isShown);
        Game::ClearSubGameState();
    }
    EXPECT_EQ(UserDataManager::CurrentUserData()->last_stage_tutorial(), second.dungeon_id);
}

TEST_F(BattleFlowTest, ThePrologueIsFoughtWithLentHeroesAndCanBeSkipped) {
    category = WORLD_BOSS;
    for (const auto tutorial : {TutorialType::MaxLevelBattle, TutorialType::AfterMaxLevelBattle,
                                TutorialType::Second_Clear, TutorialType::NicknameSetting})
        SetTutorialCleared(tutorial, false);
    Begin({}, {{kWeakling}});
    // The party passed in is empty, so these five are lent: places 0, 2, 4, 6 and 8 hold units 1
    // to 5, as in 4 / 2 + 1 = 3.
    for (const int place : {0, 2, 4, 6, 8}) EXPECT_EQ(Hero(place).unit_id, place / 2 + 1);
    RunTo(WAVE_MOVE);
    EXPECT_NEAR(TheBattle().lineup.heroCampObject->localPosition.x, -200, 10);

    RunFor(1);
    EXPECT_FALSE(TheBattle().tutorial.IsClickedSkipButton());
    Tap("Skip");
    EXPECT_TRUE(TheBattle().tutorial.IsClickedSkipButton());
    EXPECT_TRUE(QFNetwork::IsExistPacketQueue<QFReqTutorialAction>());
}

}  // namespace

}  // namespace gh
