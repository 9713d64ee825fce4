#include "features/guildbattle/GuildUtil.h"

#include <gtest/gtest.h>

#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildDataManager.h"
#include "support/GameTest.h"

namespace gh {
namespace {

class GuildUtilTest : public GameTest {
protected:
    static void JoinLeague(int32_t league) { GuildDataManager::guildBattleMyInfo().guild_battle_guild.league = league; }
};

TEST_F(GuildUtilTest, TwoLeaguesMakeAGrade) {
    const std::pair<int32_t, std::string> kNames[] = {
        {0, "Upper Bronze League"},   {1, "Lower Bronze League"},   {2, "Upper Bronze League"},
        {3, "Lower Silver League"},   {6, "Upper Gold League"},     {7, "Lower Platinum League"},
        {8, "Upper Platinum League"}, {9, "Upper Platinum League"},
    };
    for (const auto& [league, name] : kNames) EXPECT_EQ(GuildUtil::GetGuildLeagueName(league), name) << league;
    for (int32_t league = 1; league <= 8; ++league) {
        EXPECT_EQ(GuildUtil::GetGuildBattleLeague(GuildUtil::GetGuildBattleLeagueGrade(league),
                                                  GuildUtil::GetGuildBattleLeagueCategory(league)),
                  league);
    }
}

TEST_F(GuildUtilTest, TheLeagueSettlesTheFlagsAndTheMap) {
    auto& maps = Game::RSC().guild_battle_uni_stage_info;
    maps.Reset();
    maps.Ensure().dic.Add(1, {{.position_index = 7}});
    JoinLeague(0);
    EXPECT_EQ(GuildUtil::GetGuildBattleWinFlag(),
              Game::RSC().guild_battle_info->guild_battle_bronze_league_winning_flag);
    ASSERT_TRUE(GuildUtil::GetGuildBattleStageInfoList());
    EXPECT_EQ(GuildUtil::GetGuildBattleStageInfoList()->front().position_index, 7);
    JoinLeague(5);
    EXPECT_EQ(GuildUtil::GetGuildBattleWinFlag(), Game::RSC().guild_battle_info->guild_battle_gold_league_winning_flag);
    EXPECT_FALSE(GuildUtil::GetGuildBattleStageInfoList());
    maps.Reset();
    EXPECT_FALSE(GuildUtil::GetGuildBattleStageInfoList());
}

}  // namespace
}  // namespace gh
