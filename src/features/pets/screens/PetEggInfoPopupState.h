#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct PetEggInfoOpening {
    int32_t m_eggRscId = 0;
};

// What an egg is, and the way into a hatching slot.
class PetEggInfoPopupState : public PopupWith<PetEggInfoOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_EGG_INFO_POPUP_STATE;

    static void OnOpen(int32_t eggRscId);  // Only over the pet screen.

    void Start() override;

private:
    void OnHatch();
    void PlaceEgg();
};

}  // namespace gh
