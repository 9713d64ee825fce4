#include "features/guild/GuildInfo.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "engine/text/JSONRecord.h"

namespace gh {

int32_t GuildInfo::GuildMark() {
    if (guild_mark <= 0) {
        const auto& general = *Game::RSC().general;
        guild_mark = Random::Int(general.basic_mark_start_index, general.basic_mark_end_index + 1);
    }
    return guild_mark;
}

void GuildInfo::Init() {
    guild_id = guild_experience = guild_mark = 0;
    guild_name.clear();
    member_join_type = GuildState::GUILD_JOIN_TYPE::LEVEL_NONE;
}

void GuildInfo::SetJsonToData(JSONRef json, std::string_view field) {
    ReadJSON(json[field], *this);
}

void GuildInfo::SetChatToData(int32_t id, std::string name, std::string introduce, std::string notice,
                              int32_t experience, int32_t mark, GuildState::GUILD_JOIN_TYPE joinType,
                              int32_t leagueOfGuild) {
    *this = {id, std::move(name), std::move(introduce), std::move(notice), experience, mark, joinType, leagueOfGuild};
}

void GuildInfo::Update(GuildInfo& other) {
    SetChatToData(other.guild_id, other.guild_name, other.guild_introduce, other.guild_notice, other.guild_experience,
                  other.GuildMark(), other.member_join_type, league);
}

}  // namespace gh
