#include "features/guildbattle/requests/GuildBattleStateRequests.h"

#include "features/guild/GuildDataManager.h"
#include "features/social/UserDB.h"

namespace gh {
namespace {

GuildBattleDataManager& BattleData() {
    return GuildDataManager::guildBattleInfo();
}

const GuildBattleInfoData& OwnMatch() {
    return BattleData().guild_my_info.guild_battle_guild;
}

int32_t OwnGuildId() {
    return GuildDataManager::myGuildInfo().guildInfo.guild_id;
}

}  // namespace

// --- The two guilds

void QFReqGuildBattleDefenceState::MakePacket(JSONObject& json) {
    json.AddField("guild_id", OwnGuildId());
}

void QFReqGuildBattleDefenceState::ReceivePacket(JSONRef json, QFNetResult&) {
    BattleData().guild_my_info.OnResponse(json);
}

void QFReqGuildBattleOffenceState::MakePacket(JSONObject& json) {
    json.AddField("my_server_id", UserDB::MyServerId());
    json.AddField("defence_guild_id", OwnMatch().guild_id_offence);
}

void QFReqGuildBattleOffenceState::ReceivePacket(JSONRef json, QFNetResult&) {
    BattleData().guild_enemy_info.OnResponse(json);
}

void QFReqOpenGuildBattleStateParty::MakePacket(JSONObject& json, int64_t guildId, const JSONObject& defenders) {
    json.AddField("my_server_id", UserDB::MyServerId());
    json.AddField("guild_id", guildId);
    json.AddField("defence_user_list", defenders);
}

void QFReqOpenGuildBattleStateParty::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef server = json["party_server_id"], guild = json["guild_id"];
    if (server.IsNull() || guild.IsNull()) return;
    const bool isOwn = server.Int32() == UserDB::MyServerId() && guild.Int32() == OwnGuildId();
    (isOwn ? BattleData().guild_my_info.defenceDeckInfo : BattleData().guild_enemy_info.enemyDeckInfo).OnResponse(json);
}

// --- A new day or week

void QFReqGuildUpdateBattleGuild::ReceivePacket(JSONRef, QFNetResult&) {
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
}

void QFReqGuildUpdateBattleMember::ReceivePacket(JSONRef, QFNetResult&) {
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
}

void QFReqGuildUpdateBattleGuildOffence::MakePacket(JSONObject& json) {
    json.AddField("my_server_id", UserDB::MyServerId());
    json.AddField("guild_id", OwnMatch().guild_id_offence);
}

void QFReqGuildUpdateBattleGuildOffence::ReceivePacket(JSONRef, QFNetResult&) {
    QFNetwork::RequestPacketByServerId<QFReqGuildBattleOffenceState>(BattleData().OpponentsServer());
}

// --- For one screen each

void QFReqGuildBattleDefenceMemberTarget::ReceivePacket(JSONRef json, QFNetResult&) {
    BattleData().guild_my_info.guild_battle_join_member_list.OnResponse(json);
}

void QFReqGuildBattleLogList::ReceivePacket(JSONRef json, QFNetResult&) {
    BattleData().record_Info.OnResponse(json);
}

void QFReqGuildBattleRankStateTop::MakePacket(JSONObject& json) {
    json.AddField("my_server_id", UserDB::MyServerId());
    json.AddField("guild_id", OwnGuildId());
    json.AddField("league", OwnMatch().league);
    json.AddField("group_no", OwnMatch().group_no);
}

void QFReqGuildBattleRankStateTop::ReceivePacket(JSONRef json, QFNetResult&) {
    BattleData().guild_rank_info.OnResponse(json);
}

}  // namespace gh
