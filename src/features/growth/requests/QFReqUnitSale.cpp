#include "features/growth/requests/QFReqUnitSale.h"

#include "features/growth/UsedUpHeroes.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqUnitSale::MakePacket(JSONObject& json, const std::vector<int64_t>& heroes) {
    json.AddField("sale_unit_id_list", heroes);
}

void QFReqUnitSale::ReceivePacket(JSONRef json, QFNetResult&) {
    for (const int64_t id : CommonPacket::Ids(json["sale_unit_id_list"])) UsedUpHeroes::Remove(id);
    UsedUpHeroes::RemoveGear(json);
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
