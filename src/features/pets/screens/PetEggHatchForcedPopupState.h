#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

class QFPetHatch;

struct PetEggHatchForcedOpening {
    int32_t m_hatchIndex = 0;
};

// Finishes a hatching egg at once, for crystals or hatching stones.
class PetEggHatchForcedPopupState : public PopupWith<PetEggHatchForcedOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_EGG_HATCH_FORCED_POPUP_STATE;

    static void OnOpen(int32_t hatchIndex);

    void Start() override;
    void GameLoop() override { ShowPrices(); }  // They fall while the player is thinking.

private:
    void ShowPrices() const;
    const QFPetHatch* Slot() const;
    void OnCrystal();
    void OnHatcingStone();
    void Pay(QFGoodsType::Type goods);
    bool IsFinished();
};

}  // namespace gh
