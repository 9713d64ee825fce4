#pragma once

#include "features/runes/screens/ArtifactInfoPopupState.h"

namespace gh {

// Asks before honor points are spent on an artifact's next level.
class ArtifactUpgradePopupState : public PopupWith<ShownArtifact> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARTIFACT_UPGRADE_POPUP_STATE;

    static void OpenPopup(Artifact::ArtifactType type);

    void Start() override;

private:
    void OnUpgrade();
};

}  // namespace gh
