#include "features/runes/screens/ArtifactLevelUpPopupState.h"

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/screens/ArtifactView.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<ArtifactLevelUpPopupState> registered("Popup_ArtifactLevelUp");

}  // namespace

void ArtifactLevelUpPopupState::OpenPopup(Artifact::ArtifactType type) {
    Game::Push<ArtifactLevelUpPopupState>({type});
}

void ArtifactLevelUpPopupState::Start() {
    const int32_t level = Game::artifact().GetCurrentArtifactLevel(given.m_type);
    SetText("Popup/01Text_ArtifactLevel", ArtifactView::LevelText(level));
    SetText("Popup/01Text_ArtifactName", ArtifactInfo::GetArtifactName(given.m_type).value_or(""));
    SetText("Popup/Text_Info", ArtifactInfo::GetArtifactDetailAfterSetLevelMax(given.m_type, level).value_or(""));
    ArtifactView::ShowPicture(Get("Popup/Icon"), given.m_type, 156);
    QFSound::PlaySE("General_PopUp_Good");
    BindTap("BACK_CLICK", [this] {
        if (!Get<Animation>("Popup").IsPlaying("ArtifactLevelUP_ON")) Close();
    });
}

}  // namespace gh
