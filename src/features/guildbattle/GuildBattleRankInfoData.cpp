/*
 * Reads the guild rankings from one reply: the top guilds, the week's group, the league, and the
 * own place in it with the limits for rising and descending. A reply replaces all of them, and the
 * ranking screen is redrawn if it is open.
 */
#include "features/guildbattle/GuildBattleRankInfoData.h"

#include "app/Game.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildBattleRankUniPopupState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

GuildBattleRankData RankIn(JSONRef row) {
    auto rank = FromJSON<GuildBattleRankData>(row);
    // An empty name in the reply would override the default, so it is turned back into the dash.
    if (rank.guild_name.empty()) rank.guild_name = "-";
    return rank;
}

GuildBattleRankInfoData::Ranks RanksIn(JSONRef list) {
    GuildBattleRankInfoData::Ranks ranks;
    for (const JSONRef row : CommonPacket::Elements(list)) ranks.push_back(RankIn(row));
    return ranks;
}

}  // namespace

void GuildBattleRankInfoData::Init(SERVER_TYPE server) {
    GuildBattleSimpleData::Init(server);
    // Reading an empty object empties the lists, the own place and the limits by the same path as
    // a reply, so a new field needs to be handled only there.
    SetJsonToData(JSONObject());
}

std::shared_ptr<QFNetResult> GuildBattleRankInfoData::Ask(SERVER_TYPE server, bool isLocked) {
    return AskServer<QFReqGuildBattleRankStateTop>(server, isLocked);
}

void GuildBattleRankInfoData::SetJsonToData(JSONRef json) {
    top_guild_rank_data = RanksIn(json["guild_battle_rank_info_top"]);
    group_guild_rank_data = RanksIn(json["guild_battle_rank_info_group"]);
    top_group_guild_rank_data = RanksIn(json["guild_battle_rank_info_league"]);

    // A guild without a place has "false" for one.
    my_guild_rank_data.reset();
    for (const JSONRef row : CommonPacket::ElementsWith("rank", json["guild_battle_rank_info_league_my_guild"])) {
        // The type is tested before the row is read, as a number would no longer tell "false" from
        // a rank. If several rows have a place, the last one counts.
        if (row["rank"].Type() != JSONType::Bool) my_guild_rank_data = RankIn(row);
    }

    const JSONRef limits = json["guild_battle_rank_info_league_up_down"];
    grade_up_rank = limits["grade_up_rank"].Int32();
    grade_down_rank = limits["grade_down_rank"].Int32();
}

void GuildBattleRankInfoData::SetUI() {
    using Screen = GuildBattleRankUniPopupState;
    if (Game::IsStackedSubGameState(Screen::kId)) Game::Popup<Screen>().SetUI();
}

}  // namespace gh
