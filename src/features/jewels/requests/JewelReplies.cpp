#include "features/jewels/requests/JewelReplies.h"

#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/replies/Gear.h"

namespace gh::JewelReplies {

JSONObject BaseAndMaterials(int64_t baseId, const std::vector<int64_t>& materialIds) {
    return JSONObject::Object({{"jewel_id_base", baseId}, {"jewel_id_material", materialIds}});
}

std::shared_ptr<QFJewelInstance> UseUpMaterials(JSONRef result) {
    CommonPacket::ParserSub__delete_sub_jewel_list(result["jewel_id_material"]);
    return JewelManager::GetJewel(result["jewel_id_base"].Int64(), kAnyOwner);
}

}  // namespace gh::JewelReplies
