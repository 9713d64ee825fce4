/*
 * Applies a reply to a piece of gear and keeps its former state beside it for comparison.
 */
#include "features/equipment/PieceChange.h"

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/JewelManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {

PieceChange::PieceChange(JSONRef equipmentBlock)
    : before(std::make_shared<QFEquipmentInstance>()),
      after(EquipmentManager::GetEquipment(equipmentBlock["equipment_id"].Int64(), kAnyOwner)) {
    // Has to come before the parsing, which fills the same object.
    if (after) before->Copy(*after);
    CommonPacket::ParserSub__equipment(equipmentBlock, after, JewelManager::GetJewelDic(UserStat::MyStat().Userid));
    // The copy still knows whether and by whom the piece was worn.
    if (before->isMounted) after->Equip(before->parentUnit.lock());
}

}  // namespace gh
