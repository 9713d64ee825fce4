#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Opens a hero's second rune space by the sacrifice of other heroes.
class RuneSpacePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_SPACE_POPUP_STATE;

    void SetUnitOpen(bool isOpen, const std::vector<int32_t>& materialUnitRscIds) {
        Pending("RuneSpacePopupState::SetUnitOpen", isOpen, materialUnitRscIds);
    }
};

inline const PopupClass<RuneSpacePopupState> kRuneSpacePopupClass;

}  // namespace gh
