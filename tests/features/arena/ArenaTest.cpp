#include <gmock/gmock.h>

#include <set>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleFinish.h"
#include "data/GeneralData.h"
#include "engine/base/Time.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/GameUIArena.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqBattleStartPVP.h"
#include "features/arena/requests/QFReqCommonPVPRankStateTop.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/requests/QFReqPVPRankStateFriend.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/arena/requests/QFReqRankRewardPVP.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/social/UserDB.h"
#include "player/UserStat.h"
#include "standin/people/Ladder.h"
#include "standin/people/People.h"
#include "standin/rules/Arena.h"
#include "support/AsWritten.h"
#include "support/DeedWatch.h"
#include "support/ModeTest.h"
#include "support/ScreenClips.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::SizeIs;
using Outcome = RankerInfo::ArenaResultState;
using Grade = RankerInfo::ArenaGrade;

RankData& TheArena() {
    return RankData::Instance();
}

class ArenaTest : public SeasonedTest {
protected:
    void AskForNames() {
        TakeSentApis();
        CommonArenaServerManager::UpdateSendRoutine();
        for (int frame = 0; frame < 5; ++frame) Step(), RunRequests();
    }
    StandIn::Arena& Record(StandIn::Player& player) { return StandIn::ArenaOf(player); }
};

TEST_F(ArenaTest, SomebodyWhoWasBeatenStrikesBackOvernight) {
    Send<QFReqPVPMatchLogList>();
    EXPECT_THAT(TheArena().ArenaDefenceLogList, SizeIs(3));
    Time::SetWallClock(Time::WallClock() + 24 * 60 * 60);
    for (int again = 0; again < 2; ++again) {
        Send<QFReqPVPMatchLogList>();
        EXPECT_THAT(TheArena().ArenaDefenceLogList, SizeIs(4));
    }
}

TEST_F(ArenaTest, ADefenceHoldsAgainstTheWeakerAndFallsToTheStronger) {
    const auto outcome = [&](int32_t stars, int32_t levelOfGear) {
        server.WithPlayer([&](StandIn::Player& player) {
            for (StandIn::OwnedHero& hero : player.heroes) hero.quality = stars;
            player.equipment.At(1002).powerup = levelOfGear;  // One of the defenders wears it.
            Record(player).matches.clear();
            Record(player).matches.push_back({.id = 919, .outcome = StandIn::WON});
        });
        Send<QFReqPVPMatchUserList>(1);
        int32_t last = 0;
        server.WithPlayer([&](StandIn::Player& player) { last = Record(player).attacks.front().outcome; });
        return last;
    };
    for (int again = 0; again < 5; ++again) {
        EXPECT_EQ(outcome(1, 0), StandIn::LOST);
        EXPECT_EQ(outcome(100, 0), StandIn::WON);
        EXPECT_EQ(outcome(1, 10'000), StandIn::WON);
    }
}

TEST_F(ArenaTest, ListsTellWhoIsInThemAndTheServersThenTellTheRest) {
    Send<QFReqPVPMatchUserList>(0);
    const auto& opponents = TheArena().ArenaVersusList;
    ASSERT_THAT(opponents, SizeIs(10));
    EXPECT_EQ(TheArena().arenaWinCountForThisList(), 6);
    EXPECT_EQ(TheArena().arenaBattleCountForThisList(), 6);
    EXPECT_TRUE(opponents[0]->username.empty() || opponents[0]->rankerInfo.unitList.empty());

    AskForNames();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqCommonPVPRankInfo", "QFReqOpenPVPUserInfo", "QFReqOpenPVPUserInfo"));
    for (const auto& opponent : opponents) {
        EXPECT_FALSE(opponent->username.empty());
        EXPECT_THAT(opponent->rankerInfo.unitList, SizeIs(5));
        EXPECT_TRUE(opponent->rankerInfo.petInfo);
        EXPECT_GT(opponent->rankerInfo.rank * opponent->rankerInfo.score, 0);
    }
    AskForNames();
    EXPECT_THAT(TakeSentApis(), SizeIs(0));
}

TEST_F(ArenaTest, TheRankingsHaveThePlayerInThem) {
    Send<QFReqPVPUserState>();
    Send<QFReqCommonPVPRankStateTop>();
    Send<QFReqPVPRankStateFriend>();
    AskForNames();
    const auto& top = TheArena().ArenaRankerList;
    ASSERT_THAT(top, SizeIs(41));
    for (size_t place = 0; place < top.size(); ++place) {
        const RankerInfo& ranker = top[place]->rankerInfo;
        EXPECT_EQ(ranker.rank, place + 1);
        EXPECT_FALSE(top[place]->username.empty());
        EXPECT_EQ(static_cast<int32_t>(ranker.grade), StandIn::Ladder::GradeAt(Game::RSC(), ranker.rank));
    }
    const RankerInfo& mine = TheArena().arenaMyInfo->rankerInfo;
    EXPECT_EQ(top.at(mine.rank - 1)->userid, TheArena().arenaMyInfo->userid);
    EXPECT_EQ(TheArena().ArenaPrevRankerList.at(mine.prev_rank - 1)->userid, TheArena().arenaMyInfo->userid);
    EXPECT_THAT(TheArena().ArenaFriendRankList, SizeIs(6));
}

TEST_F(ArenaTest, APlayerWhoHasAttackedTwiceHasARecordForEachAttackAndOneForEverythingElse) {
    server.WithPlayer(
        [this](StandIn::Player& player) { Record(player).attacks.push_back({.id = 77, .attacker = 907}); });
    Send<QFReqPVPMatchLogList>();
    const int32_t home = UserDB::MyServerId();
    const auto count = [home](int32_t lists) { return TheArena().GetRankerInfo(home, 907, lists).size(); };
    EXPECT_EQ(count(RankData::kUserRecord), UserDB::Instance().Get(home, 907, false) ? 1 : 0);
    const auto shared = UserDB::Instance().Get(home, 907, /*create=*/true);
    EXPECT_EQ(count(RankData::kDefenceLog), 3);
    EXPECT_EQ(TheArena().GetRankerInfo(home, 907).front(), shared);
    EXPECT_EQ(TheArena().GetRankerInfo(home, 907).back()->rankerInfo.defence_log_index, 77);
}

TEST_F(ArenaTest, ABetterGradeIsKeptForItsCelebrationAndAWorseOneIsNot) {
    const auto read = [](int32_t rank, int32_t grade, int32_t score) {
        TheArena().ReadMyStanding(JSONObject::Object({{"rank", rank}, {"group", grade}, {"score", score}}));
        return TheArena().arenaPrevGrade;
    };
    EXPECT_EQ(read(20, 9, 1900), Grade::Gold1);
    EXPECT_EQ(read(18, 8, 1950), Grade::Gold1);
    EXPECT_EQ(read(25, 10, 1700), Grade::Gold2);

    using enum RankData::SubDB;
    TheArena().ArenaRankerList.resize(20);
    for (const auto& [rank, isStale] : {std::pair(24, false), {3, true}, {24, true}, {30, false}}) {
        TheArena().SetExist(RankTop);
        TheArena().SetExist(MatchingLogList);
        read(rank, 10, 1700);
        EXPECT_EQ(TheArena().IsbNeedUpdate(RankTop), isStale) << rank;
        EXPECT_FALSE(TheArena().IsbNeedUpdate(MatchingLogList));
    }
}

TEST_F(ArenaTest, NewOpponentsCostCrystalsUntilSomeMinutesHavePassed) {
    const auto price = [] {
        const int32_t before = UserStat::MyStat().Crystal();
        Send<QFReqPVPMatchUserList>(1);
        return before - UserStat::MyStat().Crystal();
    };
    Send<QFReqPVPUserState>();
    EXPECT_EQ(price(), 10);
    EXPECT_EQ(TheArena().arenaBattleCountForThisList(), 0);
    server.WithPlayer([this](StandIn::Player& player) { Record(player).drawn -= 301; });
    EXPECT_EQ(price(), 0);
    ExpectSameAfterLogin();
}

TEST_F(ArenaTest, TwoListsBringTheSixteenNextToThePlayer) {
    server.WithPlayer([this](StandIn::Player& player) {
        Record(player).score = 1000;  // Below everybody else.
        Record(player).events.clear();
    });
    StandIn::People people(Game::RSC());
    std::set<int32_t> places;
    for (int list = 0; list < 2; ++list) {
        Send<QFReqPVPMatchUserList>(1);
        EXPECT_THAT(TheArena().ArenaVersusList, SizeIs(10));
        for (const auto& opponent : TheArena().ArenaVersusList) places.insert(people.At(opponent->userid).arena_place);
    }
    EXPECT_THAT(places, SizeIs(16));
    EXPECT_EQ(*places.begin(), 25);
}

TEST_F(ArenaTest, TheLogOfAttacksForgetsTheOldest) {
    server.WithPlayer([this](StandIn::Player& player) {
        while (Record(player).attacks.size() < 30) Record(player).attacks.push_back({.id = 77, .attacker = 907});
    });
    Send<QFReqPVPMatchUserList>(1);
    Send<QFReqPVPMatchLogList>();
    EXPECT_THAT(TheArena().ArenaDefenceLogList, SizeIs(30));
}

TEST_F(ArenaTest, TheLastLeagueIsPaidOnce) {
    const int32_t crystals = UserStat::MyStat().Crystal();
    Send<QFReqPVPUserState>();
    EXPECT_FALSE(TheArena().arenaLastRewareded);
    Send<QFReqRankRewardPVP>();
    EXPECT_TRUE(TheArena().arenaLastRewareded);
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals + 300);
    Send<QFReqPVPUserState>();
    EXPECT_TRUE(TheArena().arenaLastRewareded);
    ExpectSameAfterLogin();
}

TEST_F(ArenaTest, OnlyALeagueInWhichThePlayerHasFoughtIsPaidByItsOwnGrade) {
    std::vector<int32_t> paid;
    for (int week = 0; week < 3; ++week) {
        server.WithPlayer([&](StandIn::Player& player) {
            StandIn::Arena& arena = Record(player);
            paid.clear();
            for (const auto& reward : arena.rewards) paid.push_back(reward.grade);
            arena.league -= 1;  // Another has begun since.
        });
    }
    ASSERT_THAT(paid, SizeIs(2)) << "the one that waited, and the one with matches";
    EXPECT_EQ(paid.front(), 11);
    EXPECT_LT(paid.back(), 11);
}

TEST_F(ArenaTest, WhoWasTheFirstWasAlsoAmongTheFirstTenAndSoOn) {
    DeedWatch deeds;
    for (const auto& [place, grade, feats] : {std::tuple(1, 1, 4), {2, 2, 3}, {5, 3, 2}, {7, 4, 1}, {8, 5, 0}}) {
        server.WithPlayer(
            [&](StandIn::Player& player) { Record(player).rewards = {{.place = place, .grade = grade}}; });
        Send<QFReqRankRewardPVP>();
        EXPECT_THAT(deeds.Take(), SizeIs(feats)) << place;
    }
}

// --- Rule events

using Ids = std::vector<int64_t>;

Ids DefendersIn(ArenaDefence::Type type) {
    Ids ids;
    for (const PartySlot& slot : ArenaDefence::Get(type).partySlotList) {
        if (slot.unit_id != 0) ids.push_back(slot.unit_id);
    }
    return ids;
}

TEST_F(ArenaTest, AHeroWhomARuleBarsLeavesAllFormationsUnlessTheServerRefuses) {
    for (const bool isSaved : {false, true}) {
        Send<QFReqPVPUserState>();
        EXPECT_TRUE(ArenaDefence::Breaks(ArenaInfo::RuleEventType::BanUnit));
        if (!isSaved) server.FailNext("QFReqPartyListSetting", ServerReturnCodes::FAILURE_NOT_EXIST_PARTY);
        Game::Instance()->StartRoutine(QFReqPVPUserState::PVPEventProcess(ArenaInfo::RuleEventType::BanUnit));
        PartyDB::Instance().partySet.BackupToPreviousPartyList();  // As the arena does when it opens meanwhile.
        RunRequests();
        if (!isSaved) ConfirmErrorDialog();
        for (const auto type : ArenaDefence::kTypes)
            EXPECT_EQ(DefendersIn(type), isSaved ? Ids({103, 102}) : Ids({103, 109, 102}));
        EXPECT_THAT(PartyDB::Instance().partySet.GetChangedPartyListCompareToPreviousList(), SizeIs(0));
        EXPECT_EQ(ArenaUIPopupState::isForceChangedDefenceParty, isSaved);
    }
    ExpectSameAfterLogin();
}

TEST_F(ArenaTest, WhoHadNoDefenceYetIsNotToldThatHeroesHaveLeftIt) {
    for (const auto type : ArenaDefence::kTypes) ArenaDefence::Get(type).Clear();
    GameUI::CheckArenaDefence();
    RunRequests();
    EXPECT_FALSE(ArenaDefence::IsEmpty());
    EXPECT_FALSE(ArenaUIPopupState::isForceChangedDefenceParty);
}

TEST_F(ArenaTest, ADefenceWithMoreMythsThanAnEventAllowsIsMendedWhenTheServerRefusesIt) {
    constexpr int64_t kMyth = 107;
    ChangePlayer([](StandIn::Player& player) {
        for (const int32_t party : {8, 9, 10}) player.parties.at(party).members.at(0) = kMyth;
        StandIn::ArenaOf(player).events = {{.id = 2, .type = 1, .start = player.now - 1, .finish = player.now + 3600}};
    });
    Send<QFReqPVPUserState>();
    EXPECT_FALSE(ErrorDialogText());
    EXPECT_EQ(DefendersIn(ArenaDefence::Type::Arena_Defence1), Ids({103, 109, 102}));
    Send<QFReqPVPUserState>();
    EXPECT_TRUE(TheArena().IsbExist(RankData::SubDB::State));
    ExpectSameAfterLogin();
}

TEST_F(ArenaTest, AnEmptiedDefenceGetsTheFirstHeroWhomTheRuleAllows) {
    Send<QFReqPVPUserState>();
    ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    arena.currentBanUnitList = {10009, 10003, 10002, 10001};
    EXPECT_TRUE(ArenaDefence::Repair(ArenaInfo::RuleEventType::BanUnit));
    EXPECT_EQ(DefendersIn(ArenaDefence::Type::Arena_Defence3), Ids{104});

    arena.currentBanUnitList.clear();
    for (const auto& hero : *UnitManager::GetUnitDic(UserStat::MyStat().Userid))
        arena.currentBanUnitList.push_back(hero.Value->rsc_id);
    EXPECT_FALSE(ArenaDefence::Repair(ArenaInfo::RuleEventType::BanUnit));
    EXPECT_TRUE(ArenaDefence::IsDeserted());
    EXPECT_EQ(DefendersIn(ArenaDefence::Type::Arena_Defence3), Ids{104}) << "the server still has them";

    arena.currentBanUnitList.clear();
    EXPECT_FALSE(ArenaDefence::IsDeserted());
}

// --- The match

constexpr int32_t kArenaStage = 120101;

class ArenaMatchTest : public ModeTest {
protected:
    ArenaMatchTest() {
        Send<QFReqPVPUserState>();
        Send<QFReqPVPMatchUserList>(0);
        Send<QFReqPVPMatchLogList>();
    }

    static void Face(int64_t userId, int32_t serverId, int64_t revenge) {
        BattleInfo::Instance().SetStageInfoPVP(BattleInfo::CurrentStage, userId, serverId, revenge);
    }
    static void EndWith(BATTLE_STATE end) {
        AwaitBattle();
        RunTo(BATTLE_STATE::WAVE_READY, 30);
        TheBattle().SetState(end);
        RunTo(BATTLE_STATE::JUDGE, 30);
    }
    static void Leave() {
        ShowWholeResult();
        TheBattle().BattleEnd();
        AwaitVillage();
    }
    static StartRequest Ask() {
        return StartRequest::Of<QFReqBattleStartPVP>(
            kArenaStage, PartyDB::Instance()
                             .partySet.GetPartyByPartyType(PartySet::ServerParty::Type::Arena_Attack)
                             .GetPartyAbilityInfo());
    }
};

TEST_F(ArenaMatchTest, IsPaidForJudgedAndLeft) {
    auto next = TheArena().ArenaVersusList.begin() + 6;
    Prove({"PVP", kArenaStage,
           [next]() mutable {
               Face((*next)->userid, (*next)->server_id, 0);
               ++next;
           },
           Ask, "honors_point +45; "});  // The arena itself tells of the bonus for seven wins.
    EXPECT_EQ(LastSent("QFReqBattleFinishPVP")["winner"].Int32(), 1);
    EXPECT_EQ(TheArena().arenaWinCountForThisList(), 7);
    ExpectSameAfterLogin();
}

TEST_F(ArenaMatchTest, ARevengeLeavesTheOpponentsAsTheyAreAndCanBeHadOnce) {
    const auto attacker = TheArena().ArenaDefenceLogList.front();
    const auto face = [&] {
        Choose(kArenaStage);
        Face(attacker->userid, attacker->server_id, attacker->rankerInfo.defence_log_index);
        Begin(Ask());
    };
    face();
    EndWith(BATTLE_STATE::WIN);
    EXPECT_EQ(attacker->rankerInfo.state, Outcome::Won);
    EXPECT_EQ(TheArena().arenaBattleCountForThisList(), 6);
    Leave();

    face();
    RunFor(2);
    ConfirmErrorDialog();
    ExpectSameAfterLogin();
}

TEST_F(ArenaMatchTest, GivingUpIsADefeat) {
    const User& opponent = *TheArena().ArenaVersusList.back();
    const int32_t score = TheArena().arenaMyInfo->rankerInfo.score;
    Choose(kArenaStage);
    Face(opponent.userid, opponent.server_id, 0);
    Begin(Ask());
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);
    Tap("Button_Pause");
    Tap("Give up");
    EXPECT_THAT(ScreenText(), testing::HasSubstr("counts as a defeat"));
    Tap("Leave");
    RunTo(BATTLE_STATE::JUDGE, 30);
    Leave();
    EXPECT_EQ(opponent.rankerInfo.state, Outcome::Lost);
    EXPECT_EQ(TheArena().arenaMyInfo->rankerInfo.score, score - 5);
    ExpectSameAfterLogin();
}

TEST_F(ArenaMatchTest, ClosingTheGameIsADefeatToo) {
    const int64_t opponent = TheArena().ArenaVersusList.back()->userid;
    const int32_t score = TheArena().arenaMyInfo->rankerInfo.score, fought = TheArena().arenaBattleCountForThisList();
    Choose(kArenaStage);
    Face(opponent, TheArena().ArenaVersusList.back()->server_id, 0);
    Begin(Ask());
    AwaitBattle();
    Restart();
    Send<QFReqPVPUserState>();
    Send<QFReqPVPMatchUserList>(0);
    EXPECT_EQ(TheArena().arenaMyInfo->rankerInfo.score, score - 5);
    EXPECT_EQ(TheArena().arenaBattleCountForThisList(), fought + 1);
}

TEST_F(ArenaMatchTest, AnEventsLimitOfMythologyHeroesHoldsForTheMatch) {
    server.WithPlayer([](StandIn::Player& player) {
        constexpr int64_t kMyth = 107;
        StandIn::ArenaOf(player).events = {{.id = 2, .type = 1, .start = player.now - 1, .finish = player.now + 3600}};
        player.parties.at(StandIn::kArenaAttack).members.at(0) = kMyth;
    });
    const int32_t points = UserStat::MyStat().BP();
    const User& opponent = *TheArena().ArenaVersusList.back();
    Choose(kArenaStage);
    Face(opponent.userid, opponent.server_id, 0);
    Begin(Ask());
    RunFor(2);
    EXPECT_THAT(ErrorDialogText().value_or(""), testing::HasSubstr("too many mythic heroes"));
    EXPECT_EQ(UserStat::MyStat().BP(), points);
}

TEST_F(ArenaMatchTest, AnOpponentWhomANewEventBarsCannotBeFought) {
    const User& opponent = *TheArena().ArenaVersusList.back();
    const int32_t points = UserStat::MyStat().BP();
    std::vector<int32_t> kinds;
    for (const auto& [kind, row] : Game::RSC().unit->dic) kinds.push_back(kind);
    const std::tuple<int32_t, std::vector<int32_t>, int32_t> cases[] = {{2, kinds, 3383},
                                                                        {3, {1, 2, 3, 4, 5, 6, 7}, 3385}};
    for (const auto& [type, barred, code] : cases) {
        server.WithPlayer([&](StandIn::Player& player) {
            StandIn::ArenaOf(player).events = {
                {.id = 3, .type = type, .barred = barred, .start = player.now - 1, .finish = player.now + 3600}};
            player.parties.at(StandIn::kArenaAttack).members = {};
        });
        Choose(kArenaStage);
        Face(opponent.userid, opponent.server_id, 0);
        Begin(Ask());
        RunFor(2);
        EXPECT_EQ(server.Seen().back().retcode, code);
        EXPECT_THAT(ErrorDialogText().value_or(""), testing::HasSubstr("opponent's party"));
        ConfirmErrorDialog();
        RunRequests();
    }
    EXPECT_EQ(UserStat::MyStat().BP(), points);
}

TEST_F(ArenaMatchTest, ADrawChangesNoScoreAndTheLastMatchBringsNewOpponents) {
    using enum RankData::SubDB;
    auto& opponents = TheArena().ArenaVersusList;
    opponents.resize(7);
    Choose(kArenaStage);
    Face(opponents.back()->userid, opponents.back()->server_id, 0);
    Begin(Ask());
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_READY, 30);
    TheBattle().battleResultState = BATTLE_RESULT_STATE::DRAW;
    TheBattle().finish.RequestBattleFinish();
    RunTo(BATTLE_STATE::JUDGE, 30);
    EXPECT_EQ(opponents.back()->rankerInfo.state, Outcome::Draw);
    EXPECT_FALSE(opponents.back()->rankerInfo.date_start.empty());
    EXPECT_FALSE(TheArena().IsbNeedUpdate(State));
    EXPECT_TRUE(TheArena().IsbNeedUpdate(MatchingList));
    Leave();
    ExpectAsWritten(TakeScreenClips());
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
