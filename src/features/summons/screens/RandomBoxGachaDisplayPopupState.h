#pragma once

#include <cstdint>
#include <vector>

#include "features/summons/screens/RevealPopupState.h"

namespace gh {

// Reveals what a random box has held. Its goods are added one by one, and then it is pushed.
class RandomBoxGachaDisplayPopupState : public RevealPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RANDOMBOX_GACHA_DISPLAY_POPUP_STATE;

    RandomBoxGachaDisplayPopupState();

    static void Add(int32_t type, int32_t rscId, int32_t amount);

    void End() override;

protected:
    void ShowGain() override;
    std::string_view ResultClip() const override { return "RandomBoxGacha_Good"; }

private:
    std::vector<QFGoodsTypeInstance> rewardList;
};

}  // namespace gh
