#include "features/equipment/requests/QFReqEquipmentTranscendState.h"

#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

void QFReqEquipmentTranscendState::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqEquipmentTrascendState(json, netResult);
}

void QFReqEquipmentTranscendState::ReqEquipmentTrascendState(JSONRef json, QFNetResult&) {
    for (const JSONRef rate : CommonPacket::Elements(json["equipment_transcend_info_data_list"]))
        UserStat::MyStat().SetEquipTrascendBonusRate(rate);
}

}  // namespace gh
