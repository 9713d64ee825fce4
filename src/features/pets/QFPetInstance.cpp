#include "features/pets/QFPetInstance.h"

#include "core/UtilTime.h"
#include "data/schema/PetRows.h"
#include "engine/text/JSONObject.h"
#include "player/GoodsRows.h"

namespace gh {

const Pet* QFPetInstance::RSC() const {
    return FindGoodsRow(&GhRSC::pet_info, rsc_id);
}

void QFPetInstance::SetJsonData(JSONRef json) {
    id = json["pet_id"].Int64Or(id);
    rsc_id = json["pet_rsc_id"].Int32Or(rsc_id);
    m_lv = json["level"].Int32Or(m_lv);
    Exp = json["experience"].Int32Or(Exp);
    m_exceed_count = json["exceed_count"].Int32Or(m_exceed_count);
    if (const JSONRef end = json["date_secret_cooltime"]) secretDungeonCooltime = Util::StringToTimeStamp(end.Str());
}

}  // namespace gh
