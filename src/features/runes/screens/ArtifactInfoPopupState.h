#pragma once

#include "data/schema/ArtifactRows.h"
#include "ui/PopupState.h"

namespace gh {

struct ShownArtifact {
    Artifact::ArtifactType m_type = Artifact::ArtifactType::None;
};

// What an artifact does now and at its next level, which can be bought here.
class ArtifactInfoPopupState : public PopupWith<ShownArtifact> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARTIFACT_INFO_POPUP_STATE;

    static void OpenPopup(Artifact::ArtifactType type);

    void Start() override;
    void OnTop() override { UpdateData(); }
    void End() override;

private:
    void UpdateData() const;
    void OnUpgrade() const;
};

}  // namespace gh
