// What the client knows of the guild battle, as the stand-in server tells the seasoned player.

#include <gmock/gmock.h>

#include <set>

#include "data/schema/GuildBattleRows.h"
#include "engine/base/Time.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleAttempts.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/parties/PartyDB.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "features/social/UserDB.h"
#include "net/Refusals.h"
#include "player/UserStat.h"
#include "standin/player/Mailbox.h"
#include "standin/rules/Guild.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;
using DetailState = QFGuild::GUILD_BATTLE_DETAIL_STATE;
using BaseState = QFGuild::GUILD_BATTLE_BASE_STATE;

class GuildBattleDataTest : public SeasonedTest {
protected:
    GuildBattleDataTest() {
        if (!Own().IsDataCompleted()) QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
        RunRequests();
    }

    static GuildBattleDataManager& Battle() { return GuildDataManager::guildBattleInfo(); }
    static GuildBattleMyData& Own() { return Battle().guild_my_info; }
    static GuildBattleEnemyInfoData& Enemy() { return Battle().guild_enemy_info; }
};

TEST_F(GuildBattleDataTest, TheScheduleTellsWhenGuildsFight) {
    using enum QFGuild::GUILD_BATTLE_STATE;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    const auto scheduleAt = [now](int64_t hour, int32_t week, int32_t day) {  // The day's battles begin at hour 0.
        const int64_t start = now - hour * 3600;
        GuildBattleTimeInfoData times;
        times.guild_battle_weekly_schedule_state = week;
        times.guild_battle_daily_schedule_state = day;
        times.guild_battle_weekly_battle_start = start - 3600;
        times.guild_battle_daily_battle_start = start;
        times.guild_battle_daily_battle_finish = start + 10 * 3600;
        times.guild_battle_daily_account_start = start + 12 * 3600;
        times.guild_battle_daily_account_finish = start + 13 * 3600;
        times.guild_battle_weekly_block_start = times.guild_battle_weekly_battle_finish = start + 20 * 3600;
        times.guild_battle_weekly_account_finish = start + 22 * 3600;
        return times.GetState();
    };
    EXPECT_EQ(GuildBattleTimeInfoData().GetState(), CALCULATE);
    const std::tuple<int64_t, int32_t, int32_t, QFGuild::GUILD_BATTLE_STATE> cases[] = {
        {-2, 0, 0, CALCULATE},          {-1, 0, 0, BLOCK_GUILD_BATTLE}, {0, 0, 0, BATTLE},
        {10, 0, 0, BLOCK_GUILD_BATTLE}, {12, 0, 0, CALCULATE},          {13, 0, 0, BLOCK_GUILD_BATTLE},
        {20, 0, 0, CALCULATE},          {5, 15, 0, BLOCK_GUILD_BATTLE}, {5, 0, 4, BLOCK_GUILD_BATTLE},
        {5, 1, 0, BLOCK_GUILD_BATTLE},  {21, 1, 0, CALCULATE},          {5, 0, 1, BLOCK_GUILD_BATTLE},
        {12, 0, 1, CALCULATE},
    };
    for (const auto& [hour, week, day, state] : cases)
        EXPECT_EQ(scheduleAt(hour, week, day), state) << hour << " " << week << " " << day;
}

TEST_F(GuildBattleDataTest, WhatIsKnownGrowsOldWithTheDay) {
    GuildBattleTimeInfoData& times = Battle().guild_battle_time;
    EXPECT_FALSE(times.IsRefreshTime());
    EXPECT_FALSE(Own().IsRefresh());
    times.guild_battle_daily_account_finish = QFNetwork::EstimatedCurrentServerTime();
    EXPECT_TRUE(times.IsRefreshTime());
    QFNetwork::RequestPacket<QFReqAccountTimeInfo>();
    RunRequests();
    EXPECT_FALSE(times.IsRefreshTime());
    EXPECT_TRUE(Own().isNeedUpdate);
    EXPECT_TRUE(Own().IsRefresh());
}

TEST_F(GuildBattleDataTest, BothGuildsAreKnownWithTheirBasesAndParties) {
    EXPECT_EQ(Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK), DetailState::BATTLE);
    EXPECT_EQ(Own().guild_battle_member.offence_count, 3);
    EXPECT_EQ(Own().rank_rewarded, 0);
    EXPECT_EQ(Enemy().enemyGuildInfo.guild_name, "Tidewrights");

    const GuildBattleBaseListData& bases = Enemy().attackStageList;
    ASSERT_EQ(bases.baseList.size(), 12u);
    EXPECT_EQ(bases.GetBaseData(1)->base_state, BaseState::OCCUPY);
    EXPECT_EQ(bases.GetBaseData(3)->base_state, BaseState::NORMAL);
    EXPECT_EQ(bases.GetBaseData(4)->GetLife(), 2);
    EXPECT_EQ(bases.GetBaseData(4)->occupy_state, 2);
    EXPECT_EQ(bases.GetBaseState(5), BaseState::LOCK);
    EXPECT_TRUE(bases.IsBaseBattle(3));
    EXPECT_EQ(bases.GetOpenMap(), QFGuild::GUILD_BATTLE_OPEN_MAP::FIRST);
    EXPECT_EQ(Own().defenceStageList.GetBaseState(5), BaseState::NORMAL);

    const auto heroesAt = [](const GuildBattleDeckListData& decks, QFGuild::DEFENCE_TYPE type) {
        return decks.GetDeckInfoToBattleIndex(4).GetSimplePartyUnitList(type).size();
    };
    for (const GuildBattleDeckListData* decks : {&Own().defenceDeckInfo, &Enemy().enemyDeckInfo}) {
        EXPECT_EQ(heroesAt(*decks, QFGuild::DEFENCE_TYPE::DEFENCE_3VS3), 3u);
        EXPECT_EQ(heroesAt(*decks, QFGuild::DEFENCE_TYPE::DEFENCE_5VS5), 5u);
        EXPECT_TRUE(decks->GetDeckInfoToBattleIndex(4).GetSimplePetSlotToDefenctType({}).pet);
    }
    EXPECT_EQ(Enemy().baseScoreList.GetAmbrelPlatformId(1).size(), 1u);
    const GuildBattleBaseScoreData& attack = Enemy().baseScoreList.GetBattleBaseScoreDataToBattleIndex(4).front();
    EXPECT_EQ(attack.opened_wave, 1);
    EXPECT_EQ(attack.offence_party.at(11).memberRscIds.size(), 3u);
}

// The first two bases are open; the second opens two more, and the last of these the others.
TEST_F(GuildBattleDataTest, EachGateOpensItsAreaOnceTheOneBeforeHasFallen) {
    using enum QFGuild::GUILD_BATTLE_OPEN_MAP;
    std::vector<GuildBattleUniStageInfo> rows;
    for (const int32_t gate : {0, 0, 2, 2, 4, 4})
        rows.push_back(
            {.position_index = static_cast<int32_t>(rows.size()) + 1, .open_condition = gate, .defence_count = 10});
    auto& maps = Game::RSC().guild_battle_uni_stage_info;
    maps.Reset();
    maps.Ensure().dic.Add(1, rows);
    Own().guild_battle_guild.league = 1;

    GuildBattleBaseListData& bases = Enemy().attackStageList;
    const auto lookAfter = [&](const std::set<int32_t>& fallen) {
        auto defence = JSONObject::Array();
        for (int32_t base = 1; base <= std::ssize(rows); ++base)
            defence.Add(JSONObject::Object(
                {{"battle_index", base}, {"defence_user_id", 901}, {"occupy_count", fallen.contains(base) ? 10 : 9}}));
        bases.SetJsonToData(QFGuild::BASE_OWNER::ENEMY, JSONObject::Object({{"guild_battle_defence", defence}}));
        std::string states;
        for (const GuildBattleBaseData& base : bases.baseList) states += "-LO"[static_cast<int>(base.base_state)];
        return std::pair(states, bases.GetOpenMap());
    };
    EXPECT_EQ(lookAfter({1}), std::pair(std::string("O-LLLL"), FIRST));
    EXPECT_EQ(lookAfter({2}), std::pair(std::string("-O--LL"), SECOND));
    EXPECT_EQ(lookAfter({4}), std::pair(std::string("--LO--"), FIRST));
    EXPECT_EQ(lookAfter({2, 4}), std::pair(std::string("-O-O--"), THIRD));
}

// The next login may bring other tables, and each base points into them.
TEST_F(GuildBattleDataTest, ALogoutForgetsTheBases) {
    ASSERT_GT(Own().defenceStageList.GetLoseFlagCount(), 0);
    GuildDataManager::Clear();
    EXPECT_EQ(Own().defenceStageList.GetLoseFlagCount(), 0);
    EXPECT_EQ(Enemy().attackStageList.GetLoseFlagCount(), 0);
}

TEST_F(GuildBattleDataTest, AnOpponentWhoKnowsNothingOfTheMatchIsAskedTwiceAndThenThereIsNone) {
    server.SetSample("QFReqGuildBattleOffenceState", JSONObject::Object());
    TakeSentApis();
    for (int i = 0; i < 2; ++i) {
        server.ReplyNext("QFReqGuildBattleOffenceState",
                         JSONObject::Object({{"guild_battle_guild", JSONObject::Object({{"guild_id_defence", 7}})}}));
    }
    Enemy().AutoRefreshTimeInit();
    Enemy().SendPacketByUnLock();
    RunRequests();
    RunRequests();
    EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqGuildBattleDefenceState"), 1);
    EXPECT_EQ(Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK), DetailState::NOT_MATCHED_TODAY);
    EXPECT_EQ(Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::DEFENCE), DetailState::BATTLE);
}

TEST_F(GuildBattleDataTest, AnOpponentWhomItsServerDoesNotKnowIsAskedForTwiceToo) {
    TakeSentApis();
    for (int i = 0; i < 4; ++i)
        server.FailNext("QFReqGuildBattleOffenceState", ServerReturnCodes::FAILURE_NOT_EXIST_GUILD_INFO);
    Enemy().AutoRefreshTimeInit();
    Enemy().SendPacketByUnLock();
    for (int i = 0; i < 5; ++i) RunRequests();
    EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqGuildBattleOffenceState"), 2);
    EXPECT_EQ(Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK), DetailState::NOT_MATCHED_TODAY);
    EXPECT_TRUE(Enemy().IsDataCompleted());
}

TEST_F(GuildBattleDataTest, BasesStayUntilTheServerTellsThemAnewAndAnEmptyListSaysThatNobodyDefends) {
    const auto flagsTakenAfter = [&](std::string_view bases) {
        const auto match = JSONObject::Object({{"guild_id_defence", GuildDataManager::myGuildInfo().guildInfo.guild_id},
                                               {"server_id_defence", UserDB::MyServerId()},
                                               {"league", Own().guild_battle_guild.league}});
        JSONObject reply = JSONObject::Parse(bases);
        reply.AddField("guild_battle_guild", match);
        server.ReplyNext("QFReqGuildBattleOffenceState", reply);
        Enemy().AutoRefreshTimeInit();
        Enemy().SendPacketByUnLock();
        RunRequests();
        return Enemy().attackStageList.GetLoseFlagCount();
    };
    const GuildBattleBaseListData& known = Enemy().attackStageList;
    const int32_t flags = known.GetLoseFlagCount(), ofThird = known.GetBaseData(3)->stageInfo->flag_count;
    int32_t all = 0;
    for (const GuildBattleBaseData& base : known.baseList) all += base.stageInfo->flag_count;
    const std::pair<std::string_view, int32_t> cases[] = {
        {"{}", flags},
        {R"({"guild_battle_defence": [{"battle_index": 1}, {"battle_index": 3}]})", flags},
        {R"({"guild_battle_defence": [{"battle_index": 2, "defence_user_id": 902},
                                      {"battle_index": 3, "defence_user_id": 0}]})",
         ofThird},
        {R"({"guild_battle_defence": []})", all},
    };
    for (const auto& [bases, taken] : cases) EXPECT_EQ(flagsTakenAfter(bases), taken) << bases;
}

TEST_F(GuildBattleDataTest, AReplyWithoutBasesLeavesThoseOfTheDayButNotYesterdays) {
    JSONObject reply = *Ask("QFReqGuildBattleDefenceState", {})["retdata"];
    reply.RemoveField("guild_battle_defence");
    const auto isDefendedAfterReply = [&] {
        server.ReplyNext("QFReqGuildBattleDefenceState", reply);
        Send<QFReqGuildBattleDefenceState>();
        return Own().defenceStageList.IsDefended();
    };
    EXPECT_TRUE(isDefendedAfterReply());
    Time::SetWallClock(Time::WallClock() + 86400);
    Send<QFReqAccountTimeInfo>();
    EXPECT_FALSE(isDefendedAfterReply());
}

TEST_F(GuildBattleDataTest, YesterdaysDefendersAreGoneAlsoWhenTodaysAreRefused) {
    const auto defenders = [] {
        return Own().defenceDeckInfo.GetDeckInfoToBattleIndex(1).GetSimplePartySlotToDefenceType({}).size();
    };
    EXPECT_GT(defenders(), 0);
    Time::SetWallClock(Time::WallClock() + 86400);
    Send<QFReqAccountTimeInfo>();
    server.GoOnRefusing("QFReqOpenGuildBattleStateParty", 7777);
    Send<QFReqGuildBattleDefenceState>();
    EXPECT_TRUE(Own().defenceStageList.IsDefended());
    EXPECT_EQ(defenders(), 0);
}

TEST_F(GuildBattleDataTest, AManualRefreshHasToWait) {
    Own().ForcedPacket();
    EXPECT_NE(ToastText(), "");
    EXPECT_GT(Own().GetRefreshTime(), 0);
    Own().RefreshTimeInit();
    Own().ForcedPacket();
    EXPECT_TRUE(Own().IsSendPacket());
    RunRequests();
    EXPECT_TRUE(Own().IsDataCompleted());
}

TEST_F(GuildBattleDataTest, TheLeaderChoosesWhoDefendsTomorrow) {
    auto& members = Own().guild_battle_join_member_list;
    members.SendPacketByUnLock();
    RunRequests();
    ASSERT_EQ(members.joinMemberDataList.size(), 13u);  // One mate and the player have set none.
    EXPECT_GE(members.joinMemberDataList[0].past_score, members.joinMemberDataList[1].past_score);
    std::vector<int64_t> chosen;
    for (const auto& member : members.joinMemberDataList) chosen.push_back(member.user_id);
    chosen.erase(chosen.begin());
    std::ranges::reverse(chosen);
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceMemberSelect>(chosen);
    RunRequests();
    EXPECT_EQ(Own().guild_battle_guild.next_defence_members, chosen);

    Time::SetWallClock(Time::WallClock() + 86400);
    Restart();
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
    RunRequests();
    std::vector<int64_t> defenders;
    for (const auto& base : Own().defenceStageList.baseList) defenders.push_back(base.defence_userId);
    EXPECT_THAT(defenders, testing::UnorderedElementsAreArray(chosen));
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleDataTest, AMateBorrowsLentHeroesAndPaysForThem) {
    const auto letters = [this] {
        int64_t count = 0;
        server.WithPlayer([&](StandIn::Player& player) {
            count = std::ranges::count(player.Of<StandIn::Mailbox>().letters, PostMessage::GuildBattleWithGuildMember,
                                       &StandIn::Letter::kind);
        });
        return count;
    };
    for (const bool lends : {false, true}) {
        ChangePlayer([lends](StandIn::Player& player) {
            player.parties[StandIn::kGuildLent].members = {lends ? player.representative : 0};
        });
        const int64_t before = letters();
        Time::SetWallClock(Time::WallClock() + 86400);
        Restart();
        EXPECT_EQ(letters() - before, lends ? 1 : 0);
    }
}

TEST_F(GuildBattleDataTest, ADayPaysForBothOfItsSides) {
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::Mailbox>().letters = {}; });
    Time::SetWallClock(Time::WallClock() + 86400);
    Restart();
    std::vector<int32_t> kinds;
    server.WithPlayer([&](StandIn::Player& player) {
        for (const auto& letter : player.Of<StandIn::Mailbox>().letters) kinds.push_back(letter.kind);
    });
    EXPECT_THAT(kinds,
                IsSupersetOf({PostMessage::GuildBattleDailyOffenceLose, PostMessage::GuildBattleDailyDefenceWin}));
}

TEST_F(GuildBattleDataTest, GuildsAlsoFightOnTheDaysBefore1970) {
    server.WithPlayer([](StandIn::Player& player) {
        const auto& own = player.Of<StandIn::OwnGuild>();
        StandIn::GuildBattleDay day = own.known.at(own.id).battles.days.front();
        day.day = -3;
        day.seen = StandIn::StartOfGuildDay(-2);
        EXPECT_FALSE(StandIn::AttackMap(player, day).attacks.empty());
    });
}

TEST_F(GuildBattleDataTest, AGuildWithNobodyToFightIsNeitherPaidNorRanked) {
    server.WithPlayer([](StandIn::Player& player) {
        auto& own = player.Of<StandIn::OwnGuild>();
        own.known[own.id].mates = {};
        auto& battles = player.Of<StandIn::OwnGuild>().known[501].battles;
        battles.days.clear();
        battles.owed.clear();
    });
    Time::SetWallClock(Time::WallClock() + 7 * 86400);
    Restart();
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
    RunRequests();
    EXPECT_EQ(Battle().GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK), DetailState::NOT_MATCHED_WEEKLY);
    EXPECT_EQ(Own().rank_rewarded, 1);
    Battle().guild_rank_info.SendPacketByUnLock();
    RunRequests();
    EXPECT_FALSE(Battle().guild_rank_info.my_guild_rank_data.has_value());
}

TEST_F(GuildBattleDataTest, TheGuildRisesAndFallsWithItsRanksAndEachSeasonIsPaidOnce) {
    std::vector<StandIn::GuildSeason> owed;
    const auto look = [&](StandIn::Player& player) { owed = player.Of<StandIn::OwnGuild>().known[501].battles.owed; };
    std::vector<int32_t> leagues;
    Time::SetWallClock(Time::WallClock() + 5 * 86400);  // Most of the week is over.
    Restart();
    for (int week = 0; week < 4; ++week) {
        QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
        RunRequests();
        server.WithPlayer([week](StandIn::Player& player) {
            for (auto& day : player.Of<StandIn::OwnGuild>().known[501].battles.days) {
                if (week % 2 == 1) day.defenders.clear();
                for (int32_t base = 1; base <= 12; ++base)
                    day.attacks.push_back({.base = base, .won = 3, .time = day.seen});
            }
        });
        leagues.push_back(Own().guild_battle_guild.league);
        EXPECT_EQ(Enemy().enemyGuildBattleGuild.league, leagues.back());
        Time::SetWallClock(Time::WallClock() + 7 * 86400);
        Restart();
    }
    server.WithPlayer(look);
    ASSERT_GE(owed.size(), leagues.size());
    for (size_t week = 1; week < leagues.size(); ++week) {
        const int32_t rank = owed[week].rank;
        EXPECT_EQ(leagues[week] - leagues[week - 1], rank <= 3 ? 1 : rank >= 9 ? -1 : 0) << rank;
    }
    EXPECT_NE(std::set(leagues.begin(), leagues.end()).size(), 1u);
}

TEST_F(GuildBattleDataTest, FlagsRaiseTheGuildInEveryRankingThatShowsIt) {
    const auto ask = [] {
        Battle().guild_rank_info.InitData();
        Battle().guild_rank_info.SendPacketByUnLock();
        RunRequests();
        return *Battle().guild_rank_info.my_guild_rank_data;
    };
    const GuildBattleRankData before = ask();
    server.WithPlayer([](StandIn::Player& player) {
        for (const int32_t base : {3, 4, 5, 6, 7})
            player.Of<StandIn::OwnGuild>().known[501].battles.days[0].attacks.push_back(
                {.base = base, .won = 3, .time = player.now});
    });
    const GuildBattleRankData after = ask();
    EXPECT_EQ(after.score, before.score + 11);
    EXPECT_LT(after.rank, before.rank);
    const auto& ranks = Battle().guild_rank_info;
    for (const auto* list :
         {&ranks.top_guild_rank_data, &ranks.group_guild_rank_data, &ranks.top_group_guild_rank_data}) {
        EXPECT_TRUE(std::ranges::is_sorted(*list, std::greater(), &GuildBattleRankData::score));
        const auto own = std::ranges::find(*list, after.guild_id, &GuildBattleRankData::guild_id);
        if (list != &ranks.top_guild_rank_data) EXPECT_EQ(own->score, after.score);
    }
}

TEST_F(GuildBattleDataTest, TheHistoryIsSortedByTimeOrWithThePlayerFirst) {
    Battle().record_Info.SendPacketByUnLock();
    RunRequests();
    auto& history = Battle().record_Info;
    ASSERT_GE(history.recordListData.size(), 8u);
    EXPECT_GE(history.recordListData[0].daily_id, history.recordListData[2].daily_id);
    EXPECT_EQ(history.recordListData[0].log_type, GuildBattleRecordData::RECORD_LOG_TYPE::ATTACK);
    ASSERT_GE(history.attackListData.recordList.size(), 6u);
    EXPECT_TRUE(std::ranges::is_sorted(history.attackListData.recordList, std::greater(),
                                       &GuildBattleBaseScoreData::date_add_time));
    history.attackListData.SortRecord(GuildBattleRecordDataList::RECORD_SORT_TYPE::USER);
    EXPECT_TRUE(
        std::ranges::is_sorted(history.attackListData.recordList, {}, &GuildBattleBaseScoreData::offence_nickname));
    EXPECT_EQ(history.memberDataList.size(), 15u);
    EXPECT_EQ(history.memberDataList[0].userId, UserStat::MyStat().Userid);
    EXPECT_EQ(history.memberDataList[0].GetOffenceCount(), 3);
    EXPECT_GE(history.memberDataList[1].contribution, history.memberDataList[2].contribution);
}

TEST_F(GuildBattleDataTest, TheHistoryCountsTheWholeWeek) {
    std::map<int64_t, int32_t> points;
    for (int day = 1; day <= 3; ++day) {
        Battle().record_Info.SendPacketByUnLock();
        RunRequests();
        for (const GuildBattleRecordMemberInfoData& member : Battle().record_Info.memberDataList)
            EXPECT_GE(member.contribution, std::exchange(points[member.userId], member.contribution)) << day;
        Time::SetWallClock(Time::WallClock() + 86400);
        Restart();
    }
}

TEST_F(GuildBattleDataTest, AServerThatIsADayAheadIsFollowed) {
    using Code = ServerReturnCodes;
    const std::pair<int32_t, std::string> updates[] = {
        {Code::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_DAY, "QFReqGuildUpdateBattleGuild"},
        {Code::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_MEMBER_WEEK, "QFReqGuildUpdateBattleMember"},
        {Code::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_DAY_OFFENCE, "QFReqGuildUpdateBattleGuildOffence"},
    };
    for (const auto& [code, update] : updates) {
        TakeSentApis();
        server.FailNext("QFReqGuildBattleOffenceState", code);
        Enemy().RefreshTimeInit();
        Enemy().ForcedPacket();
        RunRequests();
        EXPECT_THAT(TakeSentApis(), Contains(update));
        Time::SkipRealtime(2);
        Refusals::Instance().AskNext();
        RunRequests();
        EXPECT_TRUE(Own().IsDataCompleted() && Enemy().IsDataCompleted()) << code;
        EXPECT_EQ(QFNetwork::LockCount(), 0);
    }
}

TEST_F(GuildBattleDataTest, AMemberHasJoinedOnceTheThreePartiesAreFull) {
    using Joined = QFGuild::GUILD_BATTLE_REGIST;
    PartySet& parties = PartyDB::Instance().partySet;
    const std::vector<int64_t> heroes[] = {{101, 102, 103}, {104, 105, 111, 117}, {118, 141, 142, 144, 145}};
    std::vector<const Party*> set;
    for (size_t wave = 0; wave < std::size(heroes); ++wave) {
        EXPECT_EQ(Own().guild_battle_member.battle_join_check, Joined::NOT_JOIN);
        Party& party = parties.GetPartyByPartyType(PartySet::ServerParty::Type{
            static_cast<int32_t>(PartySet::ServerParty::Type::GuildBattle_Set1) + static_cast<int32_t>(wave)});
        for (size_t i = 0; i < heroes[wave].size(); ++i) party.partySlotList[i].unit_id = heroes[wave][i];
        set.push_back(&party);
        QFNetwork::RequestPacket<QFReqPartyListSetting>(set);
        RunRequests();
    }
    EXPECT_EQ(Own().guild_battle_member.battle_join_check, Joined::JOIN);
    EXPECT_EQ(GuildDataManager::myGuildInfo().GetMemberInfoByUserId(UserStat::MyStat().Userid)->guild_battle_party_ok,
              1);
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleDataTest, EveryTryIsARecordOfItsOwn) {
    GuildBattleAttempts tries(GuildBattleAttempts::Side::DEFENCE);
    const JSONObject reply = JSONObject::Parse(R"({"guild_battle_log_defence_data_list": [
        {"defence_user_id": 7, "defence_user_nickname": "Wren", "battle_index": 3, "history": [
            {"try_count": 1, "date_add_time": "2020-01-01 10:00:00"},
            {"try_count": 2, "date_add_time": "2020-01-01 12:00:00"}]},
        {"defence_user_id": 8, "defence_user_nickname": "Ash", "history": [
            {"try_count": 1, "date_add_time": "2020-01-01 11:00:00"}]}]})");
    tries.SetJsonToData(reply);
    const auto told = [&] {
        std::string text;
        for (const auto& one : tries.list) text += one.defence_user_nickname + std::to_string(one.try_count) + " ";
        return text;
    };
    EXPECT_EQ(told(), "Wren2 Ash1 Wren1 ");
    EXPECT_EQ(tries.list[0].battle_index, 3);
    tries.SortRecord(GuildBattleAttempts::Order::USER);
    EXPECT_EQ(told(), "Ash1 Wren2 Wren1 ");
    UserStat::MyStat().Userid = 7;
    tries.SetJsonToData(reply);
    EXPECT_EQ(told(), "Wren2 Wren1 Ash1 ");
}

}  // namespace
}  // namespace gh
