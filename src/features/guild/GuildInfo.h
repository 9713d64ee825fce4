#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "features/guild/GuildState.h"

namespace gh {

class JSONRef;

// One guild.
class GuildInfo {
public:
    int32_t guild_id = 0;  // 0 for none.
    std::string guild_name, guild_introduce, guild_notice;
    int32_t guild_experience = 0;
    int32_t guild_mark = 0;
    GuildState::GUILD_JOIN_TYPE member_join_type{};
    int32_t league = 0;

    int32_t GuildMark();  // Without one, it draws a basic mark and keeps it.

    // --- The level, which follows from the experience
    int32_t Lv() const;
    std::string LvText() const;
    std::string ExpText() const;  // What is gained of this level, and what it needs.
    float ExpPercent() const;     // From 0 to 1.
    std::string ExpPercentText() const;

    void Init();                                               // The introduction, the notice and the league stay.
    void SetJsonToData(JSONRef json, std::string_view field);  // What the block in that field does not name stays.
    void SetChatToData(int32_t id, std::string name, std::string introduce, std::string notice, int32_t experience,
                       int32_t mark, GuildState::GUILD_JOIN_TYPE joinType, int32_t leagueOfGuild);
    void Update(GuildInfo& other);  // All but the league.

    void Fields(auto&& f) {
        f("guild_id", guild_id), f("guild_name", guild_name), f("guild_introduce", guild_introduce);
        f("guild_notice", guild_notice), f("guild_experience", guild_experience), f("guild_mark", guild_mark);
        f("user_join_type", member_join_type), f("league", league);
    }
};

}  // namespace gh
