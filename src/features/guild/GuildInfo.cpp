/*
 * Derives a guild's level and the texts about its progress from its experience, and fills the
 * guild's data from JSON or from single values. The level is not stored: Lv looks it up in the
 * level table each time, and the other figures build on that. At the highest level they show a
 * fixed word or a full bar, as there is no next level to measure against.
 */
#include "features/guild/GuildInfo.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "engine/base/Random.h"
#include "engine/text/JSONRecord.h"
#include "lobby/VillageRules.h"
#include "net/QFServerManager.h"
#include "ui/LocalizedText.h"

namespace gh {

// The drawn mark is stored, so later calls return the same one until Init or new data sets it back
// to 0 or less.
int32_t GuildInfo::GuildMark() {
    if (guild_mark <= 0) {
        const auto& general = *Game::RSC().general;
        guild_mark = Random::Int(general.basic_mark_start_index, general.basic_mark_end_index + 1);
    }
    return guild_mark;
}

namespace {

bool IsHighest(int32_t level) {
    return level >= Game::RSC().general->guild_max_lv;
}

std::string HighestText(std::string_view word) {
    return QFServerManager::IsChinaServerAndLanguage() ? LocalizedText::Get("Common_MaxForVorad") : std::string(word);
}

// Levels count from 1 and the list from 0; a level beyond the table makes at() throw.
const GuildLevel& RowOfLevel(int32_t level) {
    return Game::RSC().guild_level->list.at(level - 1);
}

}  // namespace

// Takes the first row whose end lies above the experience. With rows of floor 0 needing 100 and
// floor 100 needing 200, 99 gives level 1 and 100 gives level 2. Past the last row the search ends
// one too high, which the clamp brings down to the maximum. The sum is widened to 64 bits so that
// it cannot overflow.
int32_t GuildInfo::Lv() const {
    const auto& levels = Game::RSC().guild_level->list;
    const auto row = std::ranges::find_if(levels, [this](const GuildLevel& level) {
        return int64_t{level.exp_floor_this_level} + level.exp_for_next_level > guild_experience;
    });
    return std::clamp(static_cast<int32_t>(row - levels.begin()) + 1, 1, Game::RSC().general->guild_max_lv);
}

std::string GuildInfo::LvText() const {
    return VillageRules::LevelText(Lv(), QFServerManager::IsChinaServerAndLanguage());
}

std::string GuildInfo::ExpText() const {
    if (IsHighest(Lv())) return HighestText("MAX");
    const GuildLevel& row = RowOfLevel(Lv());
    return Format("{0}/{1}", guild_experience - row.exp_floor_this_level, row.exp_for_next_level);
}

// A little less than it is, so that the rounded figure never tells a level that is still to be reached.
float GuildInfo::ExpPercent() const {
    constexpr float kLess = 0.0005f;
    if (IsHighest(Lv())) return 1;
    const GuildLevel& row = RowOfLevel(Lv());
    const auto gained = static_cast<float>(guild_experience - row.exp_floor_this_level);
    // At the very start of a level the subtraction would give -0.0005, hence the lower bound of 0.
    return std::max(gained / static_cast<float>(row.exp_for_next_level) - kLess, 0.f);
}

std::string GuildInfo::ExpPercentText() const {
    if (IsHighest(Lv())) return HighestText("Max");
    const GuildLevel& row = RowOfLevel(Lv());
    const auto gained = static_cast<double>(guild_experience - row.exp_floor_this_level);
    // Cuts to tenths instead of rounding: 2999 of 3000 gives 999.67, then 999, and so 99.9%, where
    // rounding would show 100.0%.
    return Format("{0:F1}%", std::max(std::floor(gained * 1000 / row.exp_for_next_level), 0.0) / 10);
}

void GuildInfo::Init() {
    guild_id = guild_experience = guild_mark = 0;
    guild_name.clear();
    member_join_type = GuildState::GUILD_JOIN_TYPE::LEVEL_NONE;
}

void GuildInfo::SetJsonToData(JSONRef json, std::string_view field) {
    ReadJSON(json[field], *this);
}

// The values are assigned by position, so their order must stay that of the fields in the class.
void GuildInfo::SetChatToData(int32_t id, std::string name, std::string introduce, std::string notice,
                              int32_t experience, int32_t mark, GuildState::GUILD_JOIN_TYPE joinType,
                              int32_t leagueOfGuild) {
    *this = {id, std::move(name), std::move(introduce), std::move(notice), experience, mark, joinType, leagueOfGuild};
}

// The other guild is not const because GuildMark may draw and store a mark there; both then carry
// the same one.
void GuildInfo::Update(GuildInfo& other) {
    SetChatToData(other.guild_id, other.guild_name, other.guild_introduce, other.guild_notice, other.guild_experience,
                  other.GuildMark(), other.member_join_type, league);
}

}  // namespace gh
