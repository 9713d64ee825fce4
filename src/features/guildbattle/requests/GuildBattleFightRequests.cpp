#include "features/guildbattle/requests/GuildBattleFightRequests.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/guildbattle/screens/GuildVirtualBattlePartySelectPopupState.h"
#include "features/parties/PartyDB.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using BattleReplies::Reply;
using PartyType = PartySet::ServerParty::Type;

constexpr PartyType kAttackParties[] = {PartyType::GuildBattle_Attack1, PartyType::GuildBattle_Attack2,
                                        PartyType::GuildBattle_Attack3};

GuildBattleBaseListData& AttackedBases() {
    return GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList;
}

void NameAttackedGuild(const Reply&) {
    BattleInfo::Instance().EnermyGuildName =
        GuildDataManager::guildBattleInfo().guild_enemy_info.enemyGuildInfo.guild_name;
}

// They stand in the parties for this fight alone. What the reply doesn't say of them is as the player has asked for it.
void TakeLentHeroes(const Reply& reply) {
    const JSONRef told = reply.json["guild_battle_dispatch"], asked = reply.netResult.RequestJSONData()["reqdata"];
    const auto loan = [&](std::string_view key) { return told[key].IsNull() ? asked[key] : told[key]; };
    User lender;
    lender.userid = loan("dispatch_user_id").Int64();
    if (lender.userid <= 0) return;
    if (const JSONRef heroes = told["dispatch_unit_info"]; !heroes.IsNull()) lender.SetHeroesByJSON(heroes);
    for (const JSONRef place : CommonPacket::Elements(loan("dispatch_info"))) {
        const auto party = std::ranges::find(kAttackParties, place["party_type"].Int32(), PartySet::IdOf);
        const int32_t position = place["position"].Int32();
        const int64_t hero = place["unit_id"].Int64();
        if (party != std::end(kAttackParties) && position > 0 && hero > 0)
            PartyDB::Instance().partySet.GetPartyByPartyType(*party).SetDispatchUnit(lender.userid, hero, position);
    }
}

void ReadBattleOfGuilds(const Reply& reply) {
    GuildDataManager::guildBattleMyInfo().guild_battle_member.SetJsonToData(reply.json, "guild_battle_member");
    AttackedBases().SetJsonToDataGuildBattleDefence(reply.json);
}

}  // namespace

// --- The start

void QFReqBattleStartGuild::MakePacket(JSONObject& json, int32_t stageId, int64_t lenderId,
                                       const JSONObject& lentHeroes) {
    const BattleInfo& info = BattleInfo::Instance();
    json.AddField("guild_battle_stage_index", info.CurrentDefGuildStageIndex);
    json.AddField("dispatch_user_id", lenderId);
    json.AddField("dispatch_info", lentHeroes);
    json.AddField("stage_id", stageId);
    json.AddField("defence_guild_id", info.CurrentDefGuildID);
    json.AddField("defence_user_id", info.CurrentDefGuildUserID);
    json.AddField("battle_index", info.CurrentDefGuildPosition);
    json.AddField("defence_server_id", info.CurrentDefGuildServerID);
    JSONObject& fighters = json.AddField("unit_check", JSONObject::Array());
    for (const PartyType type : kAttackParties) {
        const JSONObject party = PartyDB::Instance().partySet.GetPartyByPartyType(type).GetPartyAbilityInfo();
        for (const JSONRef fighter : party) fighters.Add(fighter);
    }
}

void QFReqBattleStartGuild::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult},
         {OpponentAndDrops, NameAttackedGuild, TakeLentHeroes, FloraGift, EnemyPets, ReadBattleOfGuilds});
}

// --- A further wave

void QFReqBattleGuildWaveOpen::MakePacket(JSONObject& json, int32_t wave) {
    const BattleInfo& info = BattleInfo::Instance();
    json.AddField("guild_battle_stage_index", info.CurrentDefGuildStageIndex);
    json.AddField("defence_server_id", info.CurrentDefGuildServerID);
    json.AddField("defence_guild_id", info.CurrentDefGuildID);
    json.AddField("defence_user_id", info.CurrentDefGuildUserID);
    json.AddField("battle_index", info.CurrentDefGuildPosition);
    json.AddField("opened_wave", wave);
}

void QFReqBattleGuildWaveOpen::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    if (Battle* battle = Battle::Instance()) ReadJSON(json["add_guild_point"], battle->result.reward.guild_point);
}

// --- The finish

void QFReqBattleFinishGuild::MakePacket(JSONObject& json, BATTLE_RESULT_STATE result, int32_t waveIndex) {
    using enum BATTLE_RESULT_STATE;
    const BattleInfo& info = BattleInfo::Instance();
    json.AddField("guild_battle_stage_index", info.CurrentDefGuildStageIndex);
    json.AddField("defence_server_id", info.CurrentDefGuildServerID);
    json.AddField("giveup", result == GIVEUP ? 1 : 0);
    json.AddField("winner", result == GIVEUP ? LOSE : result);
    json.AddField("wave", result == WIN ? waveIndex + 1 : waveIndex);  // Those that are won.
}

std::string_view QFReqBattleFinishGuild::GetKeyByWaveIndex(int32_t winner) {
    constexpr int32_t kLost = 2;
    constexpr std::string_view kLostIn[] = {"QFChatUI_GuildBattleNotiFinishBattle4",
                                            "QFChatUI_GuildBattleNotiFinishBattle3",
                                            "QFChatUI_GuildBattleNotiFinishBattle2"};
    const auto wave = static_cast<size_t>(Battlefield::Running().WaveIndex());
    return winner == kLost && wave < std::size(kLostIn) ? kLostIn[wave] : "QFChatUI_GuildBattleNotiFinishBattle1";
}

namespace {

void ReportAttack(int32_t flags, int32_t points) {
    using enum QFGuild::CONDITION_TYPE;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::DUNGEON_CLEAR,
                                    {{BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::GUILD_BATTLE},
                                     {CHECK_BASE_FLAG, flags},
                                     {CHECK_DEFENCE_POINT, points}});
    for (int32_t point = 0; point < points; ++point)
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::DEFENSE_POINT_AT_GUILDBATTLE, 1);
}

void TellGuildOfResult(int32_t winner, int32_t flags, bool isDayWon) {
    const GuildBattleBaseData* base =
        AttackedBases().GetBaseData(static_cast<int32_t>(BattleInfo::Instance().CurrentDefGuildPosition));
    QFChatUI* chat = base ? QFChatUI::Instance() : nullptr;
    if (!chat) return;
    if (flags < 1) {
        return chat->SendGuildBattleNoti_V2(
            base->isGate ? "QFChatUI_GuildBattleNotiFinishBattleGate" : "QFChatUI_GuildBattleNotiFinishBattleNotGate",
            base->battle_index, PlayerInfo::username, "", 0, false, QFReqBattleFinishGuild::GetKeyByWaveIndex(winner));
    }
    const bool isNews = UserDataManager::CurrentUserData()->guild_battle_user_data_info->IsWinGuildBattleNoti();
    chat->SendGuildBattleNoti_V2(
        base->isGate ? "QFChatUI_GuildBattleNotiFinishBattleWinGate" : "QFChatUI_GuildBattleNotiFinishBattleWinNotGate",
        base->battle_index, PlayerInfo::username, "", flags, isDayWon && isNews);
}

}  // namespace

void QFReqBattleFinishGuild::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    constexpr int32_t kMostPoints = 1000;  // A base has thirty, and each is reported by itself.
    BattleReplies::RequireWithin(json, "winner", 1, 3);
    BattleReplies::RequireWithin(json, "add_guild_point", 0, INT32_MAX);
    for (const std::string_view gain : {"add_flag_count", "add_occupy_count"})
        BattleReplies::RequireWithin(json, gain, 0, kMostPoints);

    Battle& battle = Battlefield::Running();
    const int32_t flags = json["add_flag_count"].Int32();
    battle.result.winner = json["winner"].Int32();
    battle.result.reward.guild_point = json["add_guild_point"].Int32();
    battle.result.reward.guild_flag = flags;
    ReadBattleOfGuilds({json, netResult});
    CommonPacket::ReadGoodsState(json);
    ReportAttack(flags, json["add_occupy_count"].Int32());
    battle.SetState(BATTLE_STATE::JUDGE);
    TellGuildOfResult(battle.result.winner, flags, json["win_noti"].Int32() > 0);
}

// --- Practice

namespace {

void AddPractice(JSONObject& json, int64_t mateId) {
    json.AddField("defence_user_id", mateId);
    json.AddField("stage_id", GuildVirtualBattlePartySelectPopupState::virutalBattleStageId);
}

void ReportPractice(const Reply&) {
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::BATTLE_START, {{QFGuild::CONDITION_TYPE::BATTLE_TYPE,
                                                                           QFGuild::BATTLE_TYPE_VALUE::VIRTUAL_GUILD}});
}

}  // namespace

void QFReqBattleVirtualGuildState::MakePacket(JSONObject& json, int64_t mateId) {
    AddPractice(json, mateId);
}

void QFReqBattleVirtualGuildState::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildVirtualBattleData& practice = GuildDataManager::guildBattleInfo().guild_virtual_battle;
    practice.SetJsonToData(json);
    if (practice.enemyMemberInfo) Game::PushSubGameState(GuildVirtualBattlePartySelectPopupState::kId);
}

void QFReqBattleStartVirtualGuild::MakePacket(JSONObject& json, int64_t mateId) {
    AddPractice(json, mateId);
}

void QFReqBattleStartVirtualGuild::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {ReportPractice, OpponentAndDrops, EnemyPets});
}

}  // namespace gh
