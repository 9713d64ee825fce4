/*
 * Declares the equipment variant of RevealPopupState, whose protected overrides supply the
 * content, the result's clip and the repeat.
 */
#pragma once

#include "features/summons/screens/RevealPopupState.h"

namespace gh {

class QFEquipmentInstance;

// Reveals a piece of equipment.
class EquipGachaDisplayPopupState : public RevealPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_GACHA_DISPLAY_POPUP_STATE;

    EquipGachaDisplayPopupState();

    void Start() override;

protected:
    void ShowGain() override;
    std::string_view ResultClip() const override;
    // Empty when there is nothing to repeat.
    std::function<void()> OneMore() override;

private:
    const QFEquipmentInstance& Piece() const;
    void ShowOptions() const;
    void OnInputItemInfo() const;
};

}  // namespace gh
