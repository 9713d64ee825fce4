#include "app/startup/GameTexts.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/setup/requests/BattleStartRequests.h"
#include "features/dungeons/SkyCastleBattleStartState.h"
#include "features/dungeons/SkyCastleDB.h"
#include "features/dungeons/requests/QFReqFortressStageState.h"
#include "features/dungeons/screens/SkyCastlePartySelectPopupState.h"
#include "features/parties/PartyDB.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "standin/player/Refusal.h"
#include "support/StageTest.h"

namespace gh {
namespace {

using State = SkyCastleData::DungeonState;

class SkyCastleTest : public StageTest {
protected:
    static constexpr int32_t kFirstStage = 180101;

    static SkyCastleData& Castle() { return SkyCastleDB::Instance().data; }
    static JSONObject Window(int64_t from, int64_t to, State opens, int32_t day) {
        const int64_t now = QFNetwork::EstimatedCurrentServerTime();
        const auto text = [=](int64_t offset) {
            return DateTime::FromStamp(now + offset).ToString("yyyy-MM-dd HH:mm:ss");
        };
        return JSONObject::Object({{"day_time_start", text(from)},
                                   {"day_time_finish", text(to)},
                                   {"fortress_type", opens},
                                   {"fortress_index", day}});
    }
    void FightInTheSky() {
        LoadGameTexts("ENG");
        Choose(kFirstStage);
        Begin(StartRequest::Of<QFReqBattleStartFortress>(kFirstStage, 0));
        AwaitBattle();
        PlayByItself();
        RunTo(BATTLE_STATE::FIGHTING);
    }
    static void Read(const JSONObject& windows) {
        QFReqFortressStageState::ReqFortressStageState(
            JSONObject::Object({{"fortress_schedule", JSONObject::Object({{"fortress_time_schedule", windows}})}}));
    }
};

TEST_F(SkyCastleTest, TheCurrentWindowOpensItsAreaAndTheOneAfterItIsNext) {
    Read(JSONObject::Object({{"1", Window(-200, -100, State::Area_1, 1)},
                             {"2", JSONObject::Object({{"fortress_index", 9}})},  // It is passed over.
                             {"3", Window(-50, 50, State::Area_2, 2)},
                             {"4", Window(-90, -80, State::Area_3, 3)}}));
    EXPECT_EQ(Castle().State, State::Area_2);
    EXPECT_EQ(std::pair(Castle().day_index, Castle().next_day_index), std::pair(2, 3));
    EXPECT_EQ(Castle().CurrentArea(), Castle().GetArea(2));
    EXPECT_TRUE(Castle().GetArea(2)->CurrentStage());
    EXPECT_FALSE(Castle().GetArea(1)->CurrentStage());
    EXPECT_FALSE(Castle().GetArea(4));

    QFReqFortressStageState::ReqFortressStageState(JSONObject::Object());
    EXPECT_EQ(Castle().State, State::Area_2) << "a reply without a schedule changes nothing";
    Read(JSONObject::Object({{"2", Window(-50, 50, State::All_Area, 2)}}));
    EXPECT_EQ(std::pair(Castle().State, Castle().update_time), std::pair(State::Close, int64_t{0}));
    AbstractDB::InitAll();
    EXPECT_TRUE(Castle().area_list.empty()) << "they belong to the static data of the last login";
}

TEST_F(SkyCastleTest, TheLevelsOfAnAreaArePlayedInOrder) {
    Read(JSONObject::Object({{"1", Window(0, 50, State::All_Area, 1)}}));
    SkyCastleArea& area = *Castle().GetArea(3);
    for (int32_t level = 1; level <= 3; ++level) {
        EXPECT_EQ(area.CurrentDungeonLv(), level);
        EXPECT_EQ(area.CurrentStage(), area.GetStage(level, 1));
        for (Stage& stage : area.GetDungeon(level)->list) stage.SetStageClear(1);
        area.GetDungeon(level)->Cleared = true;
    }
    EXPECT_EQ(area.CurrentDungeonLv(), 3);
    EXPECT_EQ(area.CurrentStage(), nullptr);
}

TEST_F(SkyCastleTest, ARefusedStartClosesNoScreen) {
    EnterVillage();
    SkyCastlePartySelectPopupState::OpenPopup(&Choose(kFirstStage));
    server.FailNext("QFReqBattleStartFortress", StandIn::kBadRequest);
    TakeSentApis();
    const SkyCastleBattleStartState start;
    Game::Instance()->StartRoutine(start.InitNet(StartRequest::Of<QFReqBattleStartFortress>(kFirstStage, 0)));
    RunFor(1);
    ConfirmErrorDialog();
    RunRequests();
    EXPECT_THAT(TakeSentApis(), testing::IsSupersetOf({"QFReqBattleStartFortress", "QFReqGoodsState"}));
    EXPECT_TRUE(Game::IsStackedSubGameState(SkyCastlePartySelectPopupState::kId));
}

TEST_F(SkyCastleTest, TheLastStageOfALevelOpensTheNextAndPays) {
    FightInTheSky();
    SkyCastleDB::Instance().SetExist(SkyCastleDB::SubDB::State);
    const int32_t gold = UserStat::MyStat().Gold();
    Send<QFReqBattleFinishFortress>(kFirstStage, BATTLE_RESULT_STATE::WIN);
    EXPECT_EQ(LastSent("QFReqBattleFinishFortress")["cleared_wave"].Int32(), 1);
    EXPECT_TRUE(Castle().IsNewArriveLevel);
    EXPECT_TRUE(SkyCastleDB::Instance().IsbNeedUpdate(SkyCastleDB::SubDB::State));
    ShowWholeResult();
    EXPECT_EQ(TopPopup(), Game::TOWER_REWARD_POPUP);
    Tap("OneButton/Button");
    AwaitVillage();
    EXPECT_GT(UserStat::MyStat().Gold(), gold);

    constexpr auto kParty = PartySet::ServerParty::Type::SkyCastle;  // Each login empties it.
    PartyDB::Instance().partySet.GetPartyByPartyType(kParty).Clear();
    server.WithPlayer([](StandIn::Player& player) { player.parties.erase(PartySet::IdOf(kParty)); });
    ExpectSameAfterLogin();
}

TEST_F(SkyCastleTest, WhoGivesUpLeavesWithoutAReward) {
    FightInTheSky();
    TheBattle().battleResultState = BATTLE_RESULT_STATE::GIVEUP;
    Send<QFReqBattleFinishFortress>(kFirstStage, BATTLE_RESULT_STATE::GIVEUP);
    const JSONObject finish = LastSent("QFReqBattleFinishFortress");
    EXPECT_EQ(std::pair(finish["giveup"].Int32(), finish["winner"].Int32()), std::pair(1, 2));
    AwaitVillage();
    EXPECT_FALSE(Castle().IsNewArriveLevel);
}

}  // namespace
}  // namespace gh
