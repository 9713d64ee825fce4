#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Pages through the costumes of one hero.
class HeroCostumePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HERO_COSTUME_POPUP_STATE;

    void SetUI() { Pending("HeroCostumePopupState::SetUI"); }
};

inline const PopupClass<HeroCostumePopupState> kHeroCostumePopupClass;

}  // namespace gh
