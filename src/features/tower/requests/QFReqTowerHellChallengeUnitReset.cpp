#include "features/tower/requests/QFReqTowerHellChallengeUnitReset.h"

#include "app/Game.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerDungeonUnitSelectPopupState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "net/QFNetResult.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {

void QFReqTowerHellChallengeUnitReset::MakePacket(JSONObject& json, int32_t floor) {
    json.AddField("floor", floor);
}

void QFReqTowerHellChallengeUnitReset::ReceivePacket(JSONRef json, QFNetResult&) {
    HellModeInfo& hell = UserStat::MyStat().tower_info->Hell();
    hell.SetChallengeUnitJsonToData(json, "user_challenge_unit_list");
    hell.SetHellModeInfoJsonToData(json);
    if (auto& tower = Game::Popup<TowerOfTreasureUIPopupState>(); tower.IsOpen()) tower.StartProcess();
}

void QFReqTowerHellChallengeUnitResetForced::MakePacket(JSONObject& json, int32_t resetType, int32_t slotId,
                                                        int32_t floor) {
    json.AddField("reset_type", resetType);
    json.AddField("reset_slot", slotId);
    json.AddField("floor", floor);
}

void QFReqTowerHellChallengeUnitResetForced::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    CommonPacket::ReadGoodsState(json);
    HellModeInfo& hell = UserStat::MyStat().tower_info->Hell();
    hell.SetChallengeUnitJsonToData(json, "user_challenge_unit_list");
    if (const JSONRef resets = json["user_challenge_reset_data_list"]; !resets.IsNull())
        hell.SetHellModeInfoJsonToData(resets);
    if (const JSONRef floors = json["floor_challenge_reset_info"]; !floors.IsNull()) hell.SetFloorChangeInfo(floors);

    auto& heroes = Game::Popup<TowerDungeonUnitSelectPopupState>();
    if (!heroes.IsOpen()) return;
    const JSONObject asked = netResult.GetJsonDataObj();
    const bool isAll =
        asked["reset_type"].Int32Or(1) == static_cast<int32_t>(HellModeInfo::CHALLENGE_UNIT_RESET_TYPE::ALL);
    heroes.StartEff(isAll ? 0 : TowerInfoDB::GetSlotIndexBySlotId(asked["reset_slot"].Int32()));
}

}  // namespace gh
