/*
 * Turns league numbers into names, winning flag counts and maps, and flag counts into text.
 */
#include "features/guildbattle/GuildUtil.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildDataManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using QFGuild::LEGUE_CATEGORY;
using QFGuild::LEGUE_GRADE;

int32_t OwnLeague() {
    return GuildDataManager::guildBattleMyInfo().guild_battle_guild.league;
}

}  // namespace

std::string GuildUtil::GetGuildLeagueName(int32_t league) {
    const auto word = [](std::string_view name) {
        return LocalizedText::Get("Common_GuildBattleLeague_" + std::string(name));
    };
    // The grade is one of the four in kGradeNames, so the search finds an entry and can be
    // dereferenced. A new grade must be added to both places.
    const auto& grade = *std::ranges::find(kGradeNames, GetGuildBattleLeagueGrade(league),
                                           &std::pair<LEGUE_GRADE, std::string_view>::first);
    // League 4 has the grade SILVER, which is 3; as the two differ, it is MAJOR, while league 3 is
    // MINOR.
    const bool isMajor = GetGuildBattleLeagueCategory(league) == LEGUE_CATEGORY::MAJOR;
    return LocalizedText::Get("GuildLeagueName_Text", word(grade.second), word(isMajor ? "MAJOR" : "MINOR"));
}

std::string GuildUtil::FlagText(int32_t count, bool isTaken) {
    std::string flags;
    for (int32_t flag = 0; flag < count; ++flag) flags += isTaken ? "🏳" : "🚩";
    return flags;
}

int32_t GuildUtil::GetGuildBattleWinFlag() {
    const GuildBattleInfoProtocol& flags = *Game::RSC().guild_battle_info;
    switch (GetGuildBattleLeagueGrade(OwnLeague())) {
        case LEGUE_GRADE::SILVER: return flags.guild_battle_silver_league_winning_flag;
        case LEGUE_GRADE::GOLD: return flags.guild_battle_gold_league_winning_flag;
        case LEGUE_GRADE::PLATINUM: return flags.guild_battle_platium_league_winning_flag;
        // Covers BRONZE, the grade of every league below 3, including 0.
        default: return flags.guild_battle_bronze_league_winning_flag;
    }
}

const std::vector<GuildBattleUniStageInfo>* GuildUtil::GetGuildBattleStageInfoList() {
    const auto* maps = Game::RSC().guild_battle_uni_stage_info.Get();
    // A league of 0 uses the map of league 1. Callers must check for null, which also stands for a
    // table that is not there.
    return maps ? maps->dic.Find(std::max(OwnLeague(), 1)) : nullptr;
}

}  // namespace gh
