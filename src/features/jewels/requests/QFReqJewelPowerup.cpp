#include "features/jewels/requests/QFReqJewelPowerup.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "features/achievements/AchievementManager.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelReplies.h"
#include "features/jewels/screens/JewelBatchPowerUpResultPopupState.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/jewels/screens/JewelPowerUpPage.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const ResetAtRunEnd resetQFReqJewelPowerup(QFReqJewelPowerup::powerUpType);

constexpr float kPowerUpReportDelay = 3;  // Seconds, so that no banner covers the effect.
constexpr int32_t kGuideQuestLevel = 4, kBeginnerQuestLevel = 5;

QFReqJewelPowerup::ReqJewelPowerUpInfo ReadPowerUp(JSONRef json) {
    std::vector<int64_t> materials;
    for (const JSONRef id : json["jewel_id_material"]) materials.push_back(id.Int64());
    materials.resize(std::max<size_t>(materials.size(), JewelManagePopupState::PowerupJewelMaterialCount));
    return {json["jewel_id_base"].Int64(), materials, json["jewel_powerup_level"].Int32(),
            json["jewel_powerup_skill"].Int32()};
}

void ReportToBeginnerGuide(const QFJewelInstance& jewel) {
    constexpr auto kQuest = BeginnerQuest::QUEST_TYPE::CREATE_5LV_JEWEL;
    BeginnerGuideInstance* guide = BeginnerGuideManager::CurrentGuide(BeginnerQuest::CATEGORY::JewelDungeon);
    if (!guide) return;
    guide->ConditionCheckInit();
    guide->ConditionCheck(0, 0, 0, 0);
    const BeginnerQuest* quest = guide->RSC();
    if (quest && static_cast<BeginnerQuest::QUEST_TYPE>(quest->quest_type) == kQuest &&
        jewel.powerup_lv == kBeginnerQuestLevel)
        BeginnerGuideManager::DoQuest(kQuest, 1, 0);
}

void ReportRaisedJewel(QFJewelInstance& jewel) {
    if (jewel.powerup_lv == kGuideQuestLevel)
        GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::GOT_LEVEL4_JEWEL_AT_JEWEL_POWERUP, 1);
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::JEWEL_POWER_UP, {jewel});
    if (jewel.IsLegend()) AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::GET_LEGEND_JEWEL_COUNT, 1);
    ReportToBeginnerGuide(jewel);
}

}  // namespace

QFReqJewelPowerup::JEWEL_POWERUP_TYPE QFReqJewelPowerup::powerUpType = JEWEL_POWERUP_TYPE::NORMAL;

void QFReqJewelPowerup::MakePacket(JSONObject& json, const std::vector<JewelBatchInfoManager::JewelPowerUpInfo>& plan) {
    JSONObject& steps = json.AddField("jewel_info_list", JSONObject::Array());
    for (const JewelBatchInfoManager::JewelPowerUpInfo& step : plan) {
        std::vector<int64_t> materialIds;
        for (const auto& material : step.material_jewel) {
            if (material) materialIds.push_back(material->id);
        }
        if (step.base_jewel && materialIds.size() == step.material_jewel.size())
            steps.Add(JewelReplies::BaseAndMaterials(step.base_jewel->id, materialIds));
    }
}

void QFReqJewelPowerup::MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds) {
    json.AddField("jewel_info_list", JSONObject::Array({JewelReplies::BaseAndMaterials(baseId, materialIds)}));
}

void QFReqJewelPowerup::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    std::vector<ReqJewelPowerUpInfo> results;
    for (const JSONRef result : CommonPacket::Elements(json["jewel_powerup_info"]))
        results.push_back(ReadPowerUp(result));

    if (powerUpType == JEWEL_POWERUP_TYPE::BATCH) {
        JewelBatchPowerUpResultPopupState::OnOpen(results);
        return;
    }
    if (results.empty()) return;
    if (auto* page = JewelReplies::WaitingPage<JewelPowerUpPage>(JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP))
        page->EffectPlayOnPowerupEnded(results.front().jewel_powerup_level, results.front().jewel_powerup_skill);
    CheckJewelPowerup(results);
}

void QFReqJewelPowerup::CheckJewelPowerup(const std::vector<ReqJewelPowerUpInfo>& results) {
    for (const ReqJewelPowerUpInfo& result : results) {
        for (const int64_t id : result.jewel_id_material) JewelManager::RemoveJewel(id);
        GameUI::DelayedAction([] { AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::JEWEL_POWERUP, 1); },
                              kPowerUpReportDelay);

        const auto jewel = JewelManager::GetJewel(result.jewe_id_base, kAnyOwner);
        if (!jewel) continue;
        jewel->powerup_lv = result.jewel_powerup_level;
        jewel->extend_skill_group_id = result.jewel_powerup_skill;
        jewel->RefreshWearer();
        ReportRaisedJewel(*jewel);
    }
}

}  // namespace gh
