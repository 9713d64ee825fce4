#include "features/jewels/requests/QFReqJewelAlchemy.h"

#include "features/achievements/AchievementManager.h"
#include "features/items/GearReplies.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelReplies.h"
#include "features/jewels/screens/JewelAlchemyPage.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {

void QFReqJewelAlchemy::MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds) {
    json.AddField("jewel_info", JewelReplies::BaseAndMaterials(baseId, materialIds));
}

void QFReqJewelAlchemy::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    const bool isSuccess = json["jewel_alchemy_success"].Bool();
    if (const JSONRef bonus = json["jewel_alchemy_bonus_rate"]; !bonus.IsNull())
        UserStat::MyStat().SetJewelAlchemyBonusRate(bonus.Int32());
    const JSONRef result = json["jewel_alchemy_info"];
    if (result.IsNull()) return;

    const auto jewel = JewelReplies::UseUpMaterials(result);
    if (jewel) {
        jewel->extend_skill_group_id = result["jewel_alchemy_skill_current"].Int32();
        if (isSuccess) AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::GET_LEGEND_JEWEL_COUNT, 1);
    }
    using enum JewelAlchemyPage::ALCHEMY_STATE;
    if (auto* page = JewelReplies::WaitingPage<JewelAlchemyPage>(JewelManagePopupState::JEWEL_MANAGE_STATE_ALCHEMY))
        page->EffectPlayOnAlchemyEnded(isSuccess ? SUCCESS : FAIL);
    if (isSuccess) {
        if (jewel) jewel->RefreshWearer();
        GearReplies::TellChanged(jewel.get());
    }
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::JEWEL_ALCHEMY, 1);
}

}  // namespace gh
