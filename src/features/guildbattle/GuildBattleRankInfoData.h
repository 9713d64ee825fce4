#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "features/guildbattle/GuildBattleSimpleData.h"

namespace gh {

// A guild in a ranking.
struct GuildBattleRankData {
    int32_t rank = 0, score = 0;
    int32_t server_id = 0;  // Server-side.
    int32_t guild_id = 0, guild_mark = 0;
    std::string guild_name = "-";
    int32_t league = 0;

    void Fields(auto&& f) {
        f("rank", rank), f("score", score), f("server_id", server_id), f("guild_id", guild_id);
        f("guild_mark", guild_mark), f("guild_name", guild_name), f("league", league);
    }
};

// Where guilds stand.
class GuildBattleRankInfoData : public GuildBattleSimpleData {
public:
    using Ranks = std::vector<GuildBattleRankData>;

    Ranks top_guild_rank_data;                              // Of all leagues.
    Ranks group_guild_rank_data;                            // Those whom the player's guild meets this week.
    Ranks top_group_guild_rank_data;                        // Of its league.
    std::optional<GuildBattleRankData> my_guild_rank_data;  // Itself, there.
    // The last place there that rises, and the first that descends; 0 for none.
    int32_t grade_up_rank = 0, grade_down_rank = 0;

    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;

protected:
    std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) override;
    void SetJsonToData(JSONRef json) override;
    void SetUI() override;
};

}  // namespace gh
