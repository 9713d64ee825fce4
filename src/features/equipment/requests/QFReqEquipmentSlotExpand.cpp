#include "features/equipment/requests/QFReqEquipmentSlotExpand.h"

#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqEquipmentSlotExpand> registered;

}  // namespace

void QFReqEquipmentSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat::MyStat().PaidEquipmentSlotCount = json["cur_equipment_total_slot"].Int32();
    CommonPacket::ReadGoodsState(json);
    if (auto* tab = ShownSubTab<EquipmentTabPanel>()) {
        tab->UpdateItemList();
        tab->update();
    }
}

}  // namespace gh
