/*
 * Follows the guild that the player's guild attacks, by a state reply from that guild's server.
 * FollowMatch sends the request once an attack is possible, and SetJsonToData makes sure that the
 * reply names the player's guild as the attacker before it reads bases, scores and defenders. If
 * it does not, the player's own state is asked for once more, and that reply leads back to
 * FollowMatch. A second mismatch in a row disowns the opponent until the day's account is
 * finished.
 */
#include "features/guildbattle/GuildBattleEnemyInfoData.h"

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/social/UserDB.h"
#include "net/Refusals.h"

namespace gh {

void GuildBattleEnemyInfoData::Init(SERVER_TYPE server) {
    ForgetOpponent(server);
    disownedUntil_ = 0;
}

// Leaves disownedUntil_ alone, so that dropping the opponent on the way does not end a disowning;
// Init does.
void GuildBattleEnemyInfoData::ForgetOpponent(SERVER_TYPE server) {
    GuildBattleData::Init(server);
    hasLookedAgain_ = false;
    enemyGuildBattleGuild.Init();
    enemyGuildInfo.Init();
    attackStageList.baseList.clear();
    baseScoreList.Init();
    enemyDeckInfo.Init();
}

std::shared_ptr<QFNetResult> GuildBattleEnemyInfoData::Ask(SERVER_TYPE server, bool isLocked) {
    return AskServer<QFReqGuildBattleOffenceState>(server, isLocked);
}

void GuildBattleEnemyInfoData::FollowMatch() {
    if (GuildDataManager::guildBattleInfo().IsAttackPossible()) {
        // The opponent may live on another server, so the server has to be set before the request
        // goes out.
        SetServerType(GuildDataManager::guildBattleInfo().OpponentsServer());
        return SendPacketByUnLock();
    }
    ForgetOpponent(SERVER_TYPE::DEFAULT_SERVER);
    ClearAttackStageList();
    // Nothing is asked on this path, so no reply will complete the data.
    ForcedDataCompleted();
}

void GuildBattleEnemyInfoData::ClearAttackStageList() {
    attackStageList.Init(QFGuild::BASE_OWNER::ENEMY);
    attackStageList.SetDeleteGuildBaseData();
    baseScoreList.Init();
    enemyDeckInfo.OnNoResponse();
}

// It tells who attacks that guild, and if it is the player's, who defends it.
bool GuildBattleEnemyInfoData::IsAnswer(JSONRef json) const {
    const JSONRef attacker = json["guild_battle_guild"]["guild_id_defence"];
    const int64_t own = GuildDataManager::myGuildInfo().guildInfo.guild_id;
    // Another guild's id is enough of an answer without any bases, since SetJsonToData turns to
    // LookAgain before it would read them.
    return !attacker.IsNull() && (attacker.Int64() != own || GuildBattleBaseListData::IsTold(json));
}

void GuildBattleEnemyInfoData::SetJsonToData(JSONRef json) {
    // Before the player's own match is known again, nobody can say whether this is still the opponent.
    if (!GuildDataManager::guildBattleMyInfo().IsKnown()) return ForgetOpponent(SERVER_TYPE::DEFAULT_SERVER);
    GuildBattleData::SetJsonToData(json);
    enemyGuildBattleGuild.SetJsonToData(json, "guild_battle_guild");
    if (!IsOpponentOfPlayer()) return LookAgain();
    hasLookedAgain_ = false;

    enemyGuildInfo.SetJsonToData(json, "guild_guild_info");
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    attackStageList.SetJsonToData(QFGuild::BASE_OWNER::ENEMY, json);
    // Without an attack or without defenders there are no parties to ask for, and what was just
    // read of the bases is replaced by the cleared state.
    if (!battle.IsAttackPossible() || !attackStageList.IsDefended()) return ClearAttackStageList();
    baseScoreList.SetJsonToData(json);
    enemyDeckInfo.FetchFor(attackStageList, battle.OpponentsServer(),
                           battle.guild_my_info.guild_battle_guild.guild_id_offence);
}

bool GuildBattleEnemyInfoData::IsOpponentOfPlayer() const {
    // Server and id must both match: for guild 7 on server 2, an attacker 7 on server 3 is
    // somebody else.
    return static_cast<int32_t>(enemyGuildBattleGuild.server_id_defence) == UserDB::MyServerId() &&
           enemyGuildBattleGuild.guild_id_defence == GuildDataManager::myGuildInfo().guildInfo.guild_id;
}

bool GuildBattleEnemyInfoData::IsDisowned() const {
    // With the initial 0 this is false at any positive server time. Once disowned, it holds up to
    // the finish, but no longer at that very second.
    return QFNetwork::EstimatedCurrentServerTime() < disownedUntil_;
}

void GuildBattleEnemyInfoData::LookAgain() {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    // The second mismatch: the flag is taken back so that a later one starts over with a fresh
    // look, and the time of the finish keeps this opponent disowned until then.
    if (hasLookedAgain_) {
        hasLookedAgain_ = false;
        disownedUntil_ = battle.guild_battle_time.guild_battle_daily_account_finish;
        ForcedDataCompleted();
        return ClearAttackStageList();
    }
    battle.Init();
    Refusals::Instance().EndPauses();
    // Set after the reset, because Init of this class clears the flag. It stays until a matching
    // reply arrives, the opponent is forgotten or a second mismatch uses it up.
    hasLookedAgain_ = true;
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
}

void GuildBattleEnemyInfoData::SetUI() {
    if (!Game::IsStackedSubGameState(GuildBattleMapUIPopupState::kId)) return;
    auto& map = Game::Popup<GuildBattleMapUIPopupState>();
    if (map.IsLoad()) return;
    // The attack map is drawn anew as a whole, while the defence map takes only its guild marks
    // from here.
    if (map.GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK) map.SetUI(map.GuildWarMap);
    if (map.GuildWarMap == GUILD_BATTLE_MAP_TYPE::DEFENCE) map.SetDefenceGuildMarkUI();
}

}  // namespace gh
