#pragma once

#include "ui/PopupState.h"

namespace gh {

// The choice between the two equipment dungeons, with the points that each costs.
class EquipmentDungeonSelectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE;

    void Start() override;
    void OnTop() override { UpdateAsset(); }
    void UpdateAsset() const;
    static void OnNormalButton();

private:
    static void OnSpecialButton();
};

}  // namespace gh
