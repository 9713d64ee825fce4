/*
 * Holds the state of the player's own guild and sets off the requests that depend on it. A reply
 * updates the schedule, the player's part, the match and the bases in turn; only then are the
 * defenders asked for, and last the opponent is followed. That order lets the later steps work on
 * the new match instead of the one before. The screen is redrawn separately, and only where this
 * reply matters to the open map.
 */
#include "features/guildbattle/GuildBattleMyData.h"

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFServerManager.h"

namespace gh {

using DetailState = QFGuild::GUILD_BATTLE_DETAIL_STATE;

void GuildBattleMyData::Init(SERVER_TYPE server) {
    GuildBattleData::Init(server);
    guild_battle_member = {};
    guild_battle_guild.Init();
    defenceStageList.baseList.clear();
    baseScoreList.Init();
    defenceDeckInfo.Init();
    guild_battle_join_member_list.Init();
    // No reward counts as waiting until a reply says 0.
    rank_rewarded = 1;
}

std::shared_ptr<QFNetResult> GuildBattleMyData::Ask(SERVER_TYPE server, bool isLocked) {
    return AskServer<QFReqGuildBattleDefenceState>(server, isLocked);
}

// It tells whom the guild attacks and who attacks it, or that there is nobody.
bool GuildBattleMyData::IsAnswer(JSONRef json) const {
    const JSONRef match = json["guild_battle_guild"];
    const auto tells = [match](std::string_view state, std::string_view guild, std::string_view server) {
        // A state other than NORMAL, which is 0, tells enough by itself: NO_MATCHED, 2, comes
        // without a guild. With 0, both the guild and its server must be named.
        return match[state].Int32() != 0 || (!match[guild].IsNull() && !match[server].IsNull());
    };
    // Both directions must be told, as the guild attacked and the attacker may be different ones.
    return tells("state_offence", "guild_id_offence", "server_id_offence") &&
           tells("state_defence", "guild_id_defence", "server_id_defence");
}

void GuildBattleMyData::SetJsonToData(JSONRef json) {
    // Asked before the base class takes in the reply, while IsKnown still speaks of the state
    // before it.
    if (!IsKnown()) {  // They are yesterday's.
        defenceStageList.baseList.clear();
        defenceDeckInfo.Init();
    }
    GuildBattleData::SetJsonToData(json);
    GuildDataManager::myGuildInfo().guildBattleServerLogin = true;
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    // The schedule belongs to the shared battle data and is read before the detail state is asked
    // for below.
    ReadJSON(json["guild_battle_daily_schedule_state"], battle.guild_battle_time.guild_battle_daily_schedule_state);
    ReadJSON(json["guild_battle_rank_rewarded"], rank_rewarded);
    guild_battle_member.SetJsonToData(json, "guild_battle_member");
    guild_battle_guild.SetJsonToData(json, "guild_battle_guild");
    defenceStageList.SetJsonToData(QFGuild::BASE_OWNER::MY, json);
    if (defenceStageList.baseList.empty()) InitData();  // Who defends is to be asked for again.
    // Comes after the bases have been read, since it adds to that same list from another part of
    // the reply.
    defenceStageList.SetJsonToDataGuildBattlePartyOK(json);
    baseScoreList.SetJsonToData(json);

    // The defenders are fetched from the player's own server, and only while the defence is in
    // battle; at other times nobody counts as defending.
    if (battle.GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::DEFENCE) == DetailState::BATTLE)
        defenceDeckInfo.FetchFor(defenceStageList, QFServerManager::GetCurrentServer(),
                                 GuildDataManager::myGuildInfo().guildInfo.guild_id);
    else
        defenceDeckInfo.OnNoResponse();
    // Has to stay last: it decides by the match read above whether there is an opponent to fetch,
    // and on which server.
    battle.guild_enemy_info.FollowMatch();
}

void GuildBattleMyData::SetUI() {
    using enum VillageNotificationMarkCenter::NotificationType;
    // The mark in the village is set at each reply during play, whether or not the map is open.
    if (Game::GameState == Game::PLAY_STATE) VillageNotificationMarkCenter::Instance().SetMarkByType(GuildBattle, 1);
    if (!Game::IsStackedSubGameState(GuildBattleMapUIPopupState::kId)) return;
    auto& map = Game::Popup<GuildBattleMapUIPopupState>();
    // A map that is still loading is left alone.
    if (map.IsLoad()) return;
    const bool isEnemyGone = GuildDataManager::guildBattleInfo().GuildBattleDetailState(
                                 GUILD_BATTLE_MAP_TYPE::ATTACK) == DetailState::DELETE_BATTLE;
    // The opponent's own reply draws the other map.
    if (map.GuildWarMap == GUILD_BATTLE_MAP_TYPE::DEFENCE || isEnemyGone) map.SetUI(map.GuildWarMap);
}

}  // namespace gh
