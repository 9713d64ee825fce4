#pragma once

#include "data/schema/ArtifactRows.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Tells that an artifact has risen by a level.
class ArtifactLevelUpPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARTIFACT_LEVELUP_POPUP_STATE;

    static void OpenPopup(Artifact::ArtifactType type) { Pending("ArtifactLevelUpPopupState::OpenPopup", type); }
};

inline const PopupClass<ArtifactLevelUpPopupState> kArtifactLevelUpPopupClass;

}  // namespace gh
