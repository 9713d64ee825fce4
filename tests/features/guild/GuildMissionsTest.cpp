#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/RowTexts.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "engine/base/Time.h"
#include "features/guild/ConditionInfoInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/heroes/UnitManager.h"
#include "net/Refusals.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/rules/Guild.h"
#include "support/OneTruth.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using Detail = QFGuild::CONDITION_TYPE;
using enum QFGuild::MISSION_TYPE;
using State = QFGuild::MISSION_STATE;
using Menu = QFGuild::MENU_INDEX_VALUE;
using testing::ElementsAre;
using testing::HasSubstr;

// The first block of the board has the mission that a test is about.
class GuildMissionsTest : public SeasonedTest {
protected:
    void Play(int32_t missionId) {
        ChangePlayer([missionId](StandIn::Player& player) {
            player.Of<StandIn::OwnGuild>().known[501].missions.board[0] = {.id = missionId, .done = 2};
        });
        Game::GameState = Game::PLAY_STATE;
    }
    static MissionInfoInstance& Mission() { return GuildDataManager::myGuildInfo().mission_info_list[0]; }
    static int64_t Sum() {
        for (const auto& condition : Mission().conditionList) {
            if (condition->IsProgrss()) return condition->continue_value;
        }
        return 0;
    }
    static void Report(QFGuild::MISSION_TYPE type, GuildMissionManager::ConditionValues details) {
        GuildMissionManager::ReportDeed(type, std::move(details));
    }
    static QFUnitInstance& HeroOf(int32_t grade) {
        for (const auto& entry : *UnitManager::GetUnitDic(UserStat::MyStat().Userid)) {
            if (entry.Value->quality_now == grade) return *entry.Value;
        }
        throw ArgumentError("no such hero");
    }
};

TEST_F(GuildMissionsTest, OneDeedMustMeetAllThatAMissionAsksFor) {
    Play(1003);  // A hero of five stars or more, with a scroll.
    Report(GET_HERO, {HeroOf(5), {Detail::MENU_INDEX, Menu::HERO_NORMAL_SUMMON}});
    EXPECT_EQ(Mission().mission_state, State::NONE);
    Report(GET_HERO, {HeroOf(3), {Detail::MENU_INDEX, Menu::HERO_TICKET_SUMMON}});
    EXPECT_EQ(Mission().mission_state, State::NONE) << "the hero of before does not count";
    Report(GET_EQUIPMENT, {HeroOf(5), {Detail::MENU_INDEX, Menu::HERO_TICKET_SUMMON}});
    EXPECT_EQ(Mission().mission_state, State::NONE);
    Report(GET_HERO, {HeroOf(5), {Detail::MENU_INDEX, Menu::HERO_TICKET_SUMMON}});
    EXPECT_EQ(Mission().mission_state, State::COMPLETED);
    EXPECT_EQ(GuildMissionManager::guildMissionBannerQue.size(), 0U);
}

TEST_F(GuildMissionsTest, EachSumSaysWhenItIsForgotten) {
    FillRowTexts(Game::RSC(), "ENG");
    for (const auto& [id, row] : Game::RSC().guild_mission_info->tDic_mission) {
        MissionInfoInstance mission;
        mission.CreateMissionInfo(0, id, 1, 0, 0);
        if (std::ranges::any_of(mission.conditionList, [](const auto& condition) { return condition->IsSum(); }))
            EXPECT_THAT(row.summary_text, HasSubstr(", before you ")) << id;
    }
}

TEST_F(GuildMissionsTest, SumsAddUpUntilTheStreakIsBroken) {
    Play(1010);  // 1000 honor points.
    const auto pay = [](int32_t amount, int32_t goods = 6) {
        Report(GOODS_CONSUME, {{Detail::GOODS_CONSUME_TYPE, goods}, {Detail::GOODS_CONSUME_AMOUNT, amount}});
    };
    pay(400);
    ASSERT_FALSE(GuildMissionManager::guildMissionBannerQue.empty());
    EXPECT_THAT(GuildMissionManager::guildMissionBannerQue.front().missionTitle, HasSubstr("(400/1000)"));
    GuildMissionManager::ClearMissionInfoInstance(GOODS_CONSUME);
    EXPECT_EQ(Sum(), 0);
    pay(400);
    constexpr int32_t kGold = 2;
    pay(600, kGold);
    EXPECT_EQ(Sum(), 400);
    pay(600);
    EXPECT_EQ(Mission().mission_state, State::COMPLETED);
}

TEST_F(GuildMissionsTest, OneCopyOfAPetIsEnoughForItsMission) {
    Play(1022);
    Report(PET_EXPERIENCE, {{Detail::NONE, 1}});
    EXPECT_EQ(Mission().mission_state, State::COMPLETED);
}

TEST_F(GuildMissionsTest, ARefreshKeepsWhatTheServerDoesNotKnowYet) {
    Play(1010);
    Report(GOODS_CONSUME, {{Detail::GOODS_CONSUME_TYPE, 6}, {Detail::GOODS_CONSUME_AMOUNT, 700}});
    Send<QFReqGuildMemberState>();
    EXPECT_EQ(Sum(), 700);

    // A report that has failed is made again after the next refresh, although another deed has followed it.
    Report(GOODS_CONSUME, {{Detail::GOODS_CONSUME_TYPE, 6}, {Detail::GOODS_CONSUME_AMOUNT, 300}});
    server.FailNext("QFReqGuildMemberMissionAction", ServerReturnCodes::FAILURE_GUILD_MISSION_UNIT_ALREADY_JOINED);
    GuildMissionManager::RequestCompletedMission();
    GuildMissionManager::ReportDeed(VISIT_FRIEND);
    EXPECT_EQ(Mission().mission_state, State::SEND);
    RunRequests();
    Time::SkipRealtime(61);
    Send<QFReqGuildMemberState>();
    EXPECT_EQ(Mission().mission_state, State::COMPLETED);
    GuildMissionManager::RequestCompletedMission();
    RunRequests();
    EXPECT_EQ(Mission().mission_state, State::CLEAR);
    EXPECT_EQ(Mission().mission_done_count, 3);
    ExpectSameAfterLogin();
}

TEST_F(GuildMissionsTest, MatesGoOnAllWeek) {
    const auto done = [] {
        int32_t sum = 0;
        for (const MissionInfoInstance& mission : GuildDataManager::myGuildInfo().mission_info_list)
            sum += mission.mission_done_count;
        return sum;
    };
    for (int day = 0; day < 3; ++day) {
        const int32_t before = done();
        Time::SetWallClock(Time::WallClock() + 86400);
        Restart();
        EXPECT_GT(done(), before) << day;
    }
    ExpectOneTruth(RunRequests);
}

// Some of them complete a mission when the player has just filled the first line.
TEST_F(GuildMissionsTest, TheMatesBringTheGuildExperienceOnce) {
    Time::SetWallClock(Time::WallClock() + StandIn::kMinute);  // The mates act on the full hour.
    int32_t experience = 0;
    const auto ask = [&] {
        QFNetwork::RequestPacket<QFReqGuildMemberState>();
        RunRequests();
        ChangePlayer([&](auto& player) { experience = player.template Of<StandIn::OwnGuild>().known[501].experience; });
        return experience;
    };
    ChangePlayer([](StandIn::Player& player) {
        auto& missions = player.Of<StandIn::OwnGuild>().known[501].missions;
        missions.begun = player.now - 10 * StandIn::kHour;
        for (int32_t block = 0; auto& mission : missions.board)
            mission = block++ < 5 ? StandIn::GuildMission{.id = 1001, .done = 7, .completed = player.now}
                                  : StandIn::GuildMission{.id = 1025, .done = 5};
    });
    const int32_t first = ask();
    EXPECT_EQ(ask(), first);
    Time::SetWallClock(Time::WallClock() + StandIn::kHour);
    const int32_t later = ask();
    EXPECT_GT(later, first);
    EXPECT_EQ(ask(), later);
}

TEST_F(GuildMissionsTest, ARefusedReportIsMadeAgainAfterAPause) {
    Play(1010);
    Report(GOODS_CONSUME, {{Detail::GOODS_CONSUME_TYPE, 6}, {Detail::GOODS_CONSUME_AMOUNT, 1000}});
    constexpr int32_t kAnyCode = 1181;
    for (const int32_t code : {ServerReturnCodes::FAILURE_GUILD_MODIFY_MISSION_UNIT_INFOMATION + 0, kAnyCode}) {
        server.FailNext("QFReqGuildMemberMissionAction", code);
        GuildMissionManager::RequestCompletedMission();
        RunRequests();
        if (ErrorDialogText()) ConfirmErrorDialog();
        TakeSentApis();
        GuildMissionManager::RequestCompletedMission();
        RunRequests();
        EXPECT_THAT(TakeSentApis(), testing::Not(testing::Contains("QFReqGuildMemberMissionAction"))) << code;
        Time::SkipRealtime(61);
    }
    GuildMissionManager::RequestCompletedMission();
    RunRequests();
    EXPECT_EQ(Mission().mission_state, State::CLEAR);
}

TEST_F(GuildMissionsTest, AsManyMembersAsAreToldHaveCompletedAMission) {
    constexpr int64_t kAway = 931, kNew = 935;
    ChangePlayer([](StandIn::Player& player) {
        auto& mates = player.Of<StandIn::OwnGuild>().known[501].mates;
        mates.push_back({.id = kAway});
        mates.push_back({.id = kNew, .joined = player.now});
    });
    const MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    for (int32_t slot = 0; slot < std::ssize(guild.mission_info_list); ++slot) {
        const auto done = std::ranges::count_if(
            guild.MemberList, [&](const auto& member) { return member->GetMissionUnitInfo(slot + 1) != nullptr; });
        EXPECT_EQ(done, guild.mission_info_list[slot].mission_done_count) << slot;
    }
}

TEST_F(GuildMissionsTest, WhatIsNotTakenInTimeComesByMail) {
    int64_t points = 0;
    ChangePlayer([&](StandIn::Player& player) {
        auto& missions = player.Of<StandIn::OwnGuild>().known[501].missions;
        missions.begun = player.now - StandIn::GuildMissions::kWeek;
        missions.board[0].completed = player.now;
        missions.board[0].rewarded = false;
    });
    Send<QFReqGuildMemberState>();
    server.WithPlayer([&](StandIn::Player& player) {
        for (const StandIn::Letter& letter : player.Of<StandIn::Mailbox>().letters)
            points += letter.goods.type == StandIn::GUILD_POINT ? letter.goods.amount : 0;
    });
    EXPECT_GT(points, 0);
}

TEST_F(GuildMissionsTest, ADeedAfterThePeriodsEndCountsForTheNextOne) {
    ChangePlayer([](StandIn::Player& player) {
        auto& missions = player.Of<StandIn::OwnGuild>().known[501].missions;
        missions.begun = player.now + 1 - StandIn::GuildMissions::kWeek;
    });
    Game::GameState = Game::PLAY_STATE;
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    guild.guildMissionData.mission_next_update_time = QFNetwork::EstimatedCurrentServerTime();
    server.FailNext("QFReqGuildMemberState", ServerReturnCodes::FAILURE_NOT_EXIST_GUILD_INFO);
    GuildMissionManager::ReportDeed(VILLAGE_BELL_ACTION);
    RunRequests();
    if (ErrorDialogText()) ConfirmErrorDialog();
    TakeSentApis();
    GuildMissionManager::ReportDeed(VISIT_FRIEND);
    EXPECT_TRUE(GuildMissionManager::IsDeedHeld()) << "until the server has told";
    Time::SkipRealtime(2);
    Refusals::Instance().AskNext();
    RunRequests();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqGuildMemberState"));
    EXPECT_FALSE(GuildMissionManager::IsDeedHeld());
    bool isOnBoard = false;
    for (const MissionInfoInstance& mission : guild.mission_info_list) {
        const auto type = QFGuild::MISSION_TYPE{mission.mission_info->mission_type};
        isOnBoard |= type == VILLAGE_BELL_ACTION;
        if (type == VILLAGE_BELL_ACTION) EXPECT_EQ(mission.mission_state, State::COMPLETED);
        if (type == VISIT_FRIEND) EXPECT_NE(mission.mission_state, State::COMPLETED);
    }
    EXPECT_TRUE(isOnBoard) << "another chance draws it";
}

TEST_F(GuildMissionsTest, TheBlowsOfABattleAreRemembered) {
    using enum GuildDataManager::BATTLE_CHECK_TYPE;
    const auto told = [] {
        return std::tuple(GuildDataManager::GetBattleDamage(DAMAGE_OVER), GuildDataManager::GetBattleDamage(DAMAGE_ACC),
                          GuildDataManager::GetBattleDamage(SPECIFIC_DAMAGE_777));
    };
    for (const int32_t damage : {100, 777, 50}) GuildDataManager::AddBattleDamage(damage);
    EXPECT_EQ(told(), std::tuple(777, 927, 777));
    GuildDataManager::AddBattleDamage(INT32_MAX);
    EXPECT_EQ(GuildDataManager::GetBattleDamage(DAMAGE_ACC), INT32_MAX);
    GuildDataManager::ClearBattleCheck();
    EXPECT_EQ(told(), std::tuple(0, 0, 0));
}

}  // namespace
}  // namespace gh
