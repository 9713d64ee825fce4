#pragma once

#include "features/runes/screens/ArtifactInfoPopupState.h"

namespace gh {

// Tells that an artifact has risen by a level. Once it has appeared, a tap anywhere closes it.
class ArtifactLevelUpPopupState : public PopupWith<ShownArtifact> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARTIFACT_LEVELUP_POPUP_STATE;

    static void OpenPopup(Artifact::ArtifactType type);

    void Start() override;
};

}  // namespace gh
