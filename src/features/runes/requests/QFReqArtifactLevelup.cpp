#include "features/runes/requests/QFReqArtifactLevelup.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/QFGoodsType.h"
#include "features/achievements/AchievementManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/requests/QFReqArtifactState.h"
#include "features/runes/screens/ArtifactLevelUpPopupState.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

void ReportSpentHonor(int32_t cost) {
    using enum QFGuild::CONDITION_TYPE;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GOODS_CONSUME,
                                    {{GOODS_CONSUME_TYPE, QFGoodsType::Type::HONORS_POINT},
                                     {GOODS_CONSUME_AMOUNT, cost},
                                     {MENU_INDEX, QFGuild::MENU_INDEX_VALUE::ARTIFACT_UPGRADE}});
}

}  // namespace

void QFReqArtifactLevelup::MakePacket(JSONObject& json, Artifact::ArtifactType type) {
    json.AddField("artifact_id", type);
}

void QFReqArtifactLevelup::ReceivePacket(JSONRef json, QFNetResult&) {
    if (json.IsNull()) return;
    auto artifactType = Artifact::ArtifactType::None;
    int32_t cost = 0, lv = 0;
    if (const JSONRef raised = json["artifact_level_up_info"]; raised->IsObject()) {
        artifactType = raised["artifact_id"].Enum<Artifact::ArtifactType>();
        ArtifactInfo::SetLevelMax(artifactType);
        cost = Game::artifact().GetCurrentLevelUpCost(artifactType);  // What was paid, while the old level stands.
        QFReqArtifactState::ReadLevel(raised);
        lv = Game::artifact().GetCurrentArtifactLevel(artifactType);
    }
    CommonPacket::ReadGoodsState(json);

    ArtifactLevelUpPopupState::OpenPopup(artifactType);
    ReportSpentHonor(cost);
    if (lv >= GeneralData::GetGeneralData().ARTIFACT_MAX_LEVEL)
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::MAX_ARTIFACT_COUNT, 1);
}

}  // namespace gh
