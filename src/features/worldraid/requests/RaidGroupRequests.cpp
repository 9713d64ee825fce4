#include "features/worldraid/requests/RaidGroupRequests.h"

#include "app/Game.h"
#include "features/social/UserDB.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/WorldRaidUIPopupState.h"
#include "net/QFNetResult.h"
#include "net/QFServerManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

int64_t MyGroup() {
    return Game::worldRaidManager().worldRaidUserInfo.group_id;
}

void ReadOwnGroup(JSONRef block) {
    if (block.IsNull()) return;
    Game::worldRaidManager().worldRaidGroupInfo.ForgetStanding();
    ReadJSON(block, Game::worldRaidManager().worldRaidGroupInfo);
}

}  // namespace

QFNetResultPtr QFReqCommonRaidGroupInfo::AskForMine() {
    return QFNetwork::RequestPacketByServerId<QFReqCommonRaidGroupInfo>(QFServerManager::GetCurrentGuildServer(),
                                                                        MyGroup());
}

QFNetResultPtr QFReqCommonRaidGroupInfo::AskForMineQuietly() {
    return QFNetwork::RequestPacketByUnLockServerId<QFReqCommonRaidGroupInfo>(QFServerManager::GetCurrentGuildServer(),
                                                                              MyGroup());
}

void QFReqCommonRaidGroupInfo::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    WorldRaidManager& raid = Game::worldRaidManager();
    const int64_t asked = netResult.RequestJSONData()["reqdata"]["target_group_id"].Int64();
    const JSONRef members = json["raid_group_score_user"];
    if (asked == MyGroup()) {
        if (!members.IsNull()) raid.worldRaidGroupDB.worldRaidGroupMembers = ReadRaidGroup(members);
        ReadOwnGroup(json["raid_group_score"]);
    }
    if (const auto ranked = raid.worldRankDB.Find(asked); ranked && !members.IsNull())
        ranked->groupMembers = ReadRaidGroup(members);
}

QFNetResultPtr QFReqCommonRaidRankStateTop::AskQuietly() {
    return QFNetwork::RequestPacketByUnLockServerId<QFReqCommonRaidRankStateTop>(
        QFServerManager::GetCurrentGuildServer());
}

void QFReqCommonRaidRankStateTop::MakePacket(JSONObject& json) {
    json.AddField("group_id_user", MyGroup());
}

void QFReqCommonRaidRankStateTop::ReceivePacket(JSONRef json, QFNetResult&) {
    Game::worldRaidManager().worldRankDB.SetJsonToData(json["raid_rank_info_top"]);
    ReadOwnGroup(json["raid_rank_info_user"]);
    if (Game::IsStackedSubGameState(WorldRaidUIPopupState::kId)) Game::Popup<WorldRaidUIPopupState>().UpdateRankUI();
}

QFNetResultPtr QFReqCommonRaidMemberInfoUpdate::Ask(bool isShared) {
    return QFNetwork::RequestPacketByServerId<QFReqCommonRaidMemberInfoUpdate>(QFServerManager::GetCurrentGuildServer(),
                                                                               UserDB::MyServerId(), isShared);
}

void QFReqCommonRaidMemberInfoUpdate::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef block = json["common_raid_member_info"];
    if (block.IsNull()) return;
    const auto member = Game::worldRaidManager().worldRaidGroupDB.GetGroupMemberInfo(block["user_id"].Int64(),
                                                                                     block["server_id"].Int32());
    if (!member) return;
    member->open_state_log = block["open_state_log"].Int32() > 0;
    GameUI::ToastPopupMessegeWithTextID("QFReqCommonRaidMemberInfoUpdate_Save");
}

QFNetResultPtr QFReqOpenRaidMemberLogUnitInfo::AskAbout(int64_t userId, int32_t serverId) {
    return QFNetwork::RequestPacketByServerId<QFReqOpenRaidMemberLogUnitInfo>(
        QFServerManager::ConvertServerTypeToClientType(GS_SEVER_TYPE{serverId}), userId);
}

void QFReqOpenRaidMemberLogUnitInfo::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const JSONRef log = json["battle_raid_member_log"];
    if (log.IsNull()) return;
    const int64_t userId = netResult.RequestJSONData()["reqdata"]["target_user_id"].Int64();
    Game::worldRaidManager().worldRaidGroupDB.SetJsonToTryInfo(log, userId, json["server_id"].Int32());
}

}  // namespace gh
