#include "features/social/requests/QFReqBattleStartVirtualPVP.h"

#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "features/guild/GuildMissionManager.h"

namespace gh {

void QFReqBattleStartVirtualPVP::MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities) {
    json.AddField("stage_id", stageId);
    json.AddField("pvp_user_id", BattleInfo::Instance().CurrentPVPUID);
    json.AddField("unit_check", abilities);
}

void QFReqBattleStartVirtualPVP::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::BATTLE_START,
                                    {{QFGuild::CONDITION_TYPE::BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::VIRTUAL_PVP}});
    Read({json, netResult}, {OpponentAndDrops, EnemyPets});
}

}  // namespace gh
