#pragma once

#include "data/schema/ArtifactRows.h"
#include "ui/PopupState.h"

namespace gh {

// The artifacts of the account, on four tabs, and the honor points that raise them.
class ArtifactPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARTIFACT_POPUP_STATE;
    enum class ARTIFACT_TAB_TYPE { NONE, BATTLE, GROWTH, LEGEND, CONSUME };  // By their categories.

    void Start() override;
    void OnTop() override { UpdateData(); }  // A level may have been bought.

private:
    struct ArtifactListItemContainer : ScreenComponent<> {
        void Show(Artifact::ArtifactType type) const;
    };

    void UpdateData() const;
    void OnTab(ARTIFACT_TAB_TYPE tab);
    void SetArtifactList() const;

    ARTIFACT_TAB_TYPE selectedTabIndex = ARTIFACT_TAB_TYPE::NONE;
};

}  // namespace gh
