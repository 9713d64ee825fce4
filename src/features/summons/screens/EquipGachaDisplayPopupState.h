#pragma once

#include "engine/base/Pending.h"
#include "features/summons/screens/Reveal.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Reveals a piece of equipment.
class EquipGachaDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_GACHA_DISPLAY_POPUP_STATE;

    static void OnOpen(const Reveal& reveal) { Pending("EquipGachaDisplayPopupState::OnOpen", reveal); }
};

inline const PopupClass<EquipGachaDisplayPopupState> kEquipGachaDisplayPopupClass;

}  // namespace gh
