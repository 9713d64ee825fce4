#include "features/jewels/requests/QFReqJewelCombination.h"

#include "features/achievements/AchievementManager.h"
#include "features/items/GearReplies.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelReplies.h"
#include "features/jewels/screens/JewelCombinePage.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqJewelCombination::MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds) {
    json.AddField("jewel_info", JewelReplies::BaseAndMaterials(baseId, materialIds));
}

void QFReqJewelCombination::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    const JSONRef result = json["jewel_combination_info"];
    if (result.IsNull()) return;

    const auto jewel = JewelReplies::UseUpMaterials(result);
    if (jewel) {
        jewel->extra_option.type =
            static_cast<QFJewelInstance::OptionType>(result["jewel_combination_option_type_current"].Int32());
        jewel->extra_option.value = static_cast<float>(result["jewel_combination_option_capacity_current"].Int32());
    }
    if (auto* page = JewelReplies::WaitingPage<JewelCombinePage>(JewelManagePopupState::JEWEL_MANAGE_STATE_COMBINE))
        page->EffectPlayOnCombineEnded();
    GearReplies::TellChanged(jewel.get());
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::JEWEL_COMBINE, 1);
}

}  // namespace gh
