#include "features/runes/screens/RunePowerUpPopupState.h"

#include "engine/text/JSONObject.h"

namespace gh {

void RunePowerUpPopupState::RunePowerUpInfo::SetInfo(int32_t level, JSONRef json) {
    powerUpLv = level;
    optionType = static_cast<QFRuneInstance::RUNE_OPTION>(json["option_up"].Int32Or(0));
    qualityUp = json["quality_up"].BoolOr(false);
    baseRscId = json["rune_rsc_id_base"].Int32Or(0);
    newRscId = json["rune_rsc_id_new"].Int32Or(0);
}

}  // namespace gh
