// The whole client, when it is killed in a battle, and when the server's replies make no sense.

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleKind.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/GameUIBattle.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "features/events/AttendanceDB.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/stages/DungeonDB.h"
#include "net/QFNetErrorCode.h"
#include "player/UserStat.h"
#include "standin/player/Blocks.h"
#include "support/StageTest.h"
#include "support/StartupTest.h"

namespace gh {

namespace {

using Steps = StageTest;
using Phase = BattleResult::RESULT_ANI_STATE;
constexpr int32_t kStory = 101, kTower = 110101, kJewels = 160101;

class BattleMishapsTest : public StartupTest {
protected:
    static void LogIn() {
        RunToTitle();
        TouchAndRunToVillage();
    }

    // With the story's party, as that is the only one that a new player has.
    static void Begin(int32_t stageId) {
        BattleInfo::Instance().SetStageInfoWithFloor(DungeonDB::Instance().dungeonSet.GetDungeonStage(stageId), 1);
        PartySet& parties = PartyDB::Instance().partySet;
        parties.currentType = Battle::Kind().party;
        parties.CurParty().partySlotList =
            parties.GetPartyByPartyType(PartySet::ServerParty::Type::NormalDungeon).partySlotList;
        Steps::Begin();
    }

    static void Await(const std::function<bool()>& moment) { ASSERT_TRUE(RunUntil(moment, 120)) << ScreenText(); }
    static void AwaitPhase(Phase phase) {
        Await([=] { return Steps::TheBattle().result.ani_state == phase; });
    }
    void AwaitRequest(std::string_view api) {
        Await([&] { return std::ranges::count(servers->game.Seen(), api, &StandInGameServer::SeenRequest::api) > 0; });
    }

    // Through a new login.
    static void ExpectMessageAndVillage() {
        EXPECT_THAT(RunToDialog(), testing::Not(testing::IsEmpty()));
        RunFor(1);
        Tap("OK");
        Await([] { return Game::GameState == Game::TITLE_STATE; });
        RunToVillage();
    }

    static void WinAtOnce() {
        Steps::RunTo(BATTLE_STATE::WAVE_READY, 30);
        Steps::TheBattle().SetState(BATTLE_STATE::WIN);
    }
};

TEST_F(BattleMishapsTest, AfterAKillTheVillageComesAndTheRewardWasPaidOnceOrNotAtAll) {
    const auto enter = Steps::AwaitBattle;
    const auto judge = [=] { enter(), WinAtOnce(), Steps::RunTo(BATTLE_STATE::JUDGE, 10); };
    const auto result = [=](Phase phase) { judge(), Steps::TheBattle().GoToResultState(), AwaitPhase(phase); };
    const auto loseReply = [&] { servers->game.BreakNext(StandInGameServer::Mishap::Drop); };
    const struct {
        std::string_view moment;
        std::function<void()> playUpToIt;
        bool isPaid;
    } kCases[] = {
        {"paying", [&] { AwaitRequest("QFReqBattleStartNormal"); }, false},
        {"loading", [] { Await([] { return Battle::Instance() != nullptr; }); }, false},
        {"fighting", [=] { enter(), Steps::PlayByItself(), Steps::RunTo(BATTLE_STATE::FIGHTING), RunFor(2); }, false},
        {"paused", [=] { enter(), Steps::RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY), GameUI::BattlePauseButton(); }, false},
        {"beaten", [=] { enter(), Steps::LoseByForce(); }, false},
        {"reporting", [&] { enter(), WinAtOnce(), loseReply(), AwaitRequest("QFReqBattleFinishNormal"); }, true},
        {"judged", judge, true},
        {"filling the gauges", [=] { result(Phase::STAR_2); }, true},
        {"at the end", [=] { result(Phase::END); }, true},
    };
    const auto riches = [] {
        return std::pair(UserStat::MyStat().Gold(), UnitManager::GetUnit(101, UserStat::MyStat().Userid)->exp);
    };
    LogIn();
    for (const auto& [moment, playUpToIt, isPaid] : kCases) {
        SCOPED_TRACE(moment);
        servers->game.WithPlayer([](StandIn::Player& player) { player.Grant({StandIn::ACTION_POINT, 3}); });
        servers->game.TakeSeen();
        const auto [gold, exp] = riches();
        Begin(kStory);
        playUpToIt();

        Restart();
        LogIn();
        EXPECT_EQ(riches(), isPaid ? std::pair(gold + 300, exp + 40) : std::pair(gold, exp));
    }
}

TEST_F(BattleMishapsTest, AWinWhoseReplyIsLostIsShownOrElseEndsInTheVillageWithItsReward) {
    const auto riches = [] {
        return std::pair(UserStat::MyStat().Gold(), UnitManager::GetUnit(101, UserStat::MyStat().Userid)->exp);
    };
    LogIn();
    for (const bool isRefused : {true, false}) {
        const auto [gold, exp] = riches();
        Begin(kStory);
        Steps::AwaitBattle();
        Steps::RunTo(BATTLE_STATE::WAVE_READY, 30);
        servers->game.BreakNext(StandInGameServer::Mishap::CutShort);
        Steps::TheBattle().SetState(BATTLE_STATE::WIN);
        RunToDialog();  // Whether to try again.
        RunFor(1);
        if (isRefused) servers->game.FailNext("QFReqBattleFinishNormal", QFNetErrorCode::FAILURE_BATTLE_IS_NOT_STARTED);
        Tap("Yes");
        if (isRefused) {
            ExpectMessageAndVillage();
        } else {
            Await([] { return ScreenText().find("WIN") != std::string::npos; });
            Restart();
            LogIn();
        }
        EXPECT_EQ(riches(), std::pair(gold + 300, exp + 40));
    }
}

// --- Hostile replies. Each is a sound one in which one text is replaced.

constexpr std::string_view kEnemy =
    R"({"unit_id":ID,"unit_rsc_id":20001,"exp":0,"level_now":1,"level_max":30,"quality_now":1,"powerup_lv":0,)"
    R"("powerup_bonus_rate":0,"breakout_cnt":0,"missing_lock":0,"working_state":0})";

std::string SoundStart(int enemies) {
    auto units = JSONObject::Array(), places = JSONObject::Array();
    for (int number = 1; number <= enemies; ++number) {
        units.Add(JSONObject::Parse(Strings::Replace(std::string(kEnemy), "ID", std::to_string(-number))));
        places.Add(JSONObject::Object(
            {{"unit_id", -number}, {"pos", (number - 1) % 9 + 1}, {"size", 1}, {"bonus_num", 0}, {"bonus_type", 0}}));
    }
    const auto wave = JSONObject::Object({{"wave_id", 1}, {"unit_state_list", units}, {"unit_info_list", places}});
    return R"({"battle_reward":[{"unit_id":-1,"wave_num":1,"type":31,"rsc_id":10007,"drop_count":1,"bonus_num":0}],)"
           R"("battle_enemy":)" +
           JSONObject::Array({wave, wave, wave}).Print() + "}";
}

const std::string kSoundFinish =
    R"({"winner":1,"star":3,"level":1,"level_up":0,"next_floor":2,"next_stage_id":110102,"secret_stage_info":{"open":0},)"
    R"("master":[],"unit_experience":{"101":40},"reward":{"user_exp":35,"unit_exp":40,"drop_gold":[{"qty":300}],"unit":[)" +
    Strings::Replace(std::string(kEnemy), "ID", "5000") + "]}}";

class HostileRepliesTest : public BattleMishapsTest {
protected:
    HostileRepliesTest() {
        LogIn();
        Game::attendanceDB().Clear();  // No board of daily rewards greets whoever comes home.
    }

    void Script(std::string_view api, const std::string& sound, std::string_view from, std::string_view to) {
        ASSERT_THAT(sound, testing::HasSubstr(std::string(from)));
        JSONObject reply = JSONObject::Parse(from.empty() ? sound : Strings::Replace(sound, from, to));
        servers->game.WithPlayer([&](StandIn::Player& player) {
            player.Grant({StandIn::ACTION_POINT, 10});
            player.Grant({StandIn::FARMING_POINT, 10});
            reply.AddField("user_goods_state", GoodsStateBlock(player));
        });
        servers->game.ReplyNext(api, reply);
    }

    void ExpectComplaint(std::string_view complaint) {
        ExpectMessageAndVillage();
        EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr(std::string(complaint))));
    }
};

TEST_F(HostileRepliesTest, AStartThatCannotBeFoughtEndsInAMessageAndTheVillage) {
    const struct {
        int enemies;
        std::string_view from, to, complaint;
    } kCases[] = {
        {0, "", "", "without enemies"},
        {10, "", "", "can't take their places"},
        {2, R"("pos":2)", R"("pos":10)", "can't take their places"},
        {2, R"(-2,"pos")", R"(-7,"pos")", "can't take their places"},
        {2, R"("unit_id":-2)", R"("unit_id":101)", "a hero's id"},
        {2, "20001", "999", "enemy of an unknown kind"},
        {2, R"("level_now":1)", R"("level_now":2000000000)", "absurd strength"},
        {2, R"("wave_id")", R"("id")", "lacks \"battle_enemy.wave_id\""},
    };
    for (const auto& [enemies, from, to, complaint] : kCases) {
        SCOPED_TRACE(Format("{0} {1}", complaint, to));
        Script("QFReqBattleStartNormal", SoundStart(enemies), from, to);
        Begin(kStory);
        ExpectComplaint(complaint);
    }

    Script("QFReqBattleStartNormal", SoundStart(9), R"("size":1)", R"("size":77)");
    Begin(kStory);
    Steps::AwaitBattle();
    Steps::RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);
}

TEST_F(HostileRepliesTest, AFinishThatCannotBeShownEndsInAMessageAndTheVillage) {
    const struct {
        int32_t stage;
        std::string_view request, from, to, complaint;
    } kCases[] = {
        {kStory, "Normal", R"("star":3)", R"("star":4)", "star"},
        {kStory, "Normal", R"("level":1)", R"("level":2000000000)", "level"},
        {kStory, "Normal", R"("unit_exp":40)", R"("unit_exp":2147483647)", "unit_exp"},
        {kStory, "Normal", R"("101":40)", R"("101":-1)", "101"},
        {kStory, "Normal", R"("master":[])", R"("master":[{"unit_id":9,"type":1,"qty":1}])", "unknown hero"},
        {kStory, "Normal", R"("winner")", R"("won")", "winner"},
        {kTower, "Tower", R"("next_floor":2)", R"("next_floor":2000000000)", "next_floor"},
        {kJewels, "Jewel", R"("qty":300)", R"("qty":-300)", "absurd amount"},
    };
    for (const auto& [stage, request, from, to, complaint] : kCases) {
        SCOPED_TRACE(to);
        const int32_t gold = UserStat::MyStat().Gold();
        Script(Format("QFReqBattleFinish{0}", request), kSoundFinish, from, to);
        Begin(stage);
        Steps::AwaitBattle();
        WinAtOnce();
        ExpectComplaint(complaint);
        EXPECT_EQ(UserStat::MyStat().Gold(), gold);
    }
}

TEST_F(HostileRepliesTest, AHeroMayHaveGatheredAnyExperience) {
    Script("QFReqBattleFinishNormal", kSoundFinish, R"("101":40)", R"("101":2147483647)");
    Begin(kStory);
    Steps::AwaitBattle();
    WinAtOnce();
    Steps::RunTo(BATTLE_STATE::JUDGE, 10);
}

TEST_F(HostileRepliesTest, WhatHasNoIdIsPassedOver) {
    const std::string start = Strings::Replace(SoundStart(2), R"([{"unit_id")", R"([{"unit_id":null},{"unit_id")");
    Script("QFReqBattleStartNormal", start, R"([{"wave_id")", R"([{"name":"Ash"},{"wave_id")");
    Begin(kStory);
    Steps::AwaitBattle();
}

TEST_F(HostileRepliesTest, ThingsThatTheDataDoNotKnowYetAreWonAllTheSame) {
    Script("QFReqBattleStartNormal", SoundStart(2), "10007", "999");
    const std::string things = R"("equipment":[{"equipment_id":6001,"equipment_rsc_id":999}],)"
                               R"("jewel":[{"jewel_id":6002,"jewel_rsc_id":999}],)"
                               R"("rune":[{"rune_id":6003,"rune_rsc_id":999}],"unit":[)";
    Script("QFReqBattleFinishNormal", Strings::Replace(kSoundFinish, "20001", "999"), R"("unit":[)", things);
    servers->game.ReplyNext("QFReqUnitCollectionSetting", JSONObject::Object());
    Begin(kStory);
    Steps::AwaitBattle();
    WinAtOnce();
    Steps::RunTo(BATTLE_STATE::JUDGE, 10);
    Steps::TheBattle().GoToResultState();
    AwaitPhase(Phase::END);
    EXPECT_EQ(Steps::TheBattle().result.reward.RewardItems().size(), 5u);
}

}  // namespace

}  // namespace gh
