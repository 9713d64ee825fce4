#include "features/guildbattle/requests/GuildBattleRequests.h"

#include "app/Game.h"
#include "features/achievements/AchievementManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildUtil.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildBattleRankRewardPreviewPopupState.h"
#include "features/guildbattle/screens/GuildBattleRewardPopupState.h"
#include "features/social/UserDB.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// Guilds take part every day, so no screen offers the switch.
const RegisteredRequest<QFReqGuildBattleJoinAutoGuild> registeredGuildSwitch;
const RegisteredRequest<QFReqGuildBattleJoinAutoMember> registeredMemberSwitch;

GuildBattleMyData& OwnBattle() {
    return GuildDataManager::guildBattleMyInfo();
}

}  // namespace

void QFReqGuildBattleDefenceMemberSelect::MakePacket(JSONObject& json, const std::vector<int64_t>& userIds) {
    json.AddField("guild_id", GuildDataManager::myGuildInfo().guildInfo.guild_id);
    json.AddField("user_id_list", userIds);
}

void QFReqGuildBattleDefenceMemberSelect::ReceivePacket(JSONRef json, QFNetResult&) {
    OwnBattle().guild_battle_guild.SetJsonToData(json, "guild_battle_guild");
}

void QFReqGuildBattleDispatchInfo::ReceivePacket(JSONRef json, QFNetResult&) {
    User lender;
    lender.userid = json["dispatch_user_id"].Int64();
    if (lender.userid <= 0) return;
    lender.SetHeroesByJSON(json);
    std::vector<int64_t> heroes;
    for (const JSONRef hero : CommonPacket::ElementsWith("unit_id", json["unit_list"])) {
        const int64_t id = hero["unit_id"].Int64();
        if (std::ranges::count(heroes, id) == 0) heroes.push_back(id);
    }
    for (GuildBattleBaseData& base : OwnBattle().defenceStageList.baseList) {
        if (base.defence_userId == lender.userid) base.SetJsonToBaseUnitInfoData(heroes);
    }
}

void QFReqGuildBattleRankStateGuild::MakePacket(JSONObject& json) {
    json.AddField("my_server_id", UserDB::MyServerId());
    json.AddField("guild_id", GuildDataManager::myGuildInfo().guildInfo.guild_id);
}

// A guild without a league is shown the lowest.
void QFReqGuildBattleRankStateGuild::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef guild = json["guild_battle_rank_info_guild"];
    GuildBattleRankRewardPreviewPopupState::OnOpen(std::max(guild["league"].Int32(), 1), guild["rank"].Int32());
}

void QFReqRankRewardGuild::ReceivePacket(JSONRef json, QFNetResult&) {
    using enum Achievement::PURPOSE_TYPE;
    OwnBattle().rank_rewarded = 1;
    GuildSeasonReward reward;
    ReadJSON(json["rank_reward_type"], reward.reward_type);
    ReadJSON(json["rank_reward_quantity"], reward.reward_quantity);
    ReadJSON(json["rank_league"], reward.rank_league);
    ReadJSON(json["rank_reward_bonus"], reward.reward_bonus);
    ReadJSON(json["rank_past_record_league"], reward.rank_past);
    ReadJSON(json["league"], reward.league);

    if (GuildUtil::GetGuildBattleLeagueGrade(reward.league) == QFGuild::LEGUE_GRADE::PLATINUM) {
        AchievementManager::DoAchievement(GET_REWARD_GUILDBATTLE_PLATINUM_MINOR, 1);
        if (GuildUtil::GetGuildBattleLeagueCategory(reward.league) == QFGuild::LEGUE_CATEGORY::MAJOR)
            AchievementManager::DoAchievement(GET_REWARD_GUILDBATTLE_PLATINUM_MAJOR, 1);
    }
    GuildBattleRewardPopupState::Open(std::move(reward));
    CommonPacket::ReadGoodsState(json);
}

void QFReqGuildBattleJoinAutoGuild::MakePacket(JSONObject& json) {
    json.AddField("guild_id", GuildDataManager::myGuildInfo().guildInfo.guild_id);
}

void QFReqGuildBattleJoinAutoGuild::ReceivePacket(JSONRef json, QFNetResult&) {
    OwnBattle().guild_battle_guild.SetJsonToData(json, "guild_battle_guild");
}

void QFReqGuildBattleJoinAutoMember::ReceivePacket(JSONRef json, QFNetResult&) {
    const GuildBattleInfoData& guild = OwnBattle().guild_battle_guild;
    const auto before = guild.battle_join_check;
    OwnBattle().guild_battle_member.SetJsonToData(json, "guild_battle_member");
    OwnBattle().guild_battle_guild.SetJsonToData(json, "guild_battle_guild");
    if (!Game::IsStackedSubGameState(GuildBattleMapUIPopupState::kId)) return;
    Game::Popup<GuildBattleMapUIPopupState>().UpdateAutoRegister();
    if (guild.battle_join_check == before) return;
    GameUI::ToastPopupMessegeWithTextID(guild.battle_join_check == QFGuild::GUILD_BATTLE_REGIST::JOIN
                                            ? "QFReqGuildBattleJoinAutoMember_JoinCheckIsJoinByUser"
                                            : "QFReqGuildBattleJoinAutoMember_JoinCheckIsNotJoinByUser");
}

}  // namespace gh
