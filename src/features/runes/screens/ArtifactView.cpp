#include "features/runes/screens/ArtifactView.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "features/runes/ArtifactInfo.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

std::string ArtifactView::LevelText(int32_t level) {
    return QFServerManager::IsChinaServerAndLanguage() ? LocalizedText::Get("Common_LevelForVorad", level)
                                                       : Format("LV.{0}", level);
}

void ArtifactView::ShowPicture(GameObject& slot, Artifact::ArtifactType type, float size) {
    if (const Artifact* artifact = Game::RSC().artifact->tDic.Find(type))
        ZORIconCreater::SetForcedZORIcon(ZORIconCreater::ZOR_TYPE::ARTIFACT_ICON, &slot, artifact->img_id, size, size);
}

int32_t ArtifactView::CostOf(Artifact::ArtifactType type) {
    ArtifactInfo::SetLevelMax(type);  // Up to which there is a price.
    return Game::artifact().GetCurrentLevelUpCost(type);
}

bool ArtifactView::HasHonor(int32_t cost, std::string_view noticeKey) {
    const int32_t missing = cost - UserStat::MyStat().HonorPoint();
    if (missing <= 0) return true;
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), LocalizedText::Get(noticeKey, missing));
    return false;
}

}  // namespace gh
