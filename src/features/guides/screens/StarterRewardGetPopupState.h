/*
 * Carries a received pack and its goods from the opener to the popup that presents them.
 */
#pragma once

#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

struct BeginnerPack;

struct ReceivedPack {
    // May be null: the goods are then shown without the pack's name.
    const BeginnerPack* targetPack = nullptr;
    std::vector<QFGoodsTypeInstance> goodsList;
};

// Presents what a beginner's pack has brought.
class StarterRewardGetPopupState : public PopupWith<ReceivedPack> {
public:
    static constexpr auto kId = SUB_GAME_STATE::STARTER_REWARD_POPUP_GET_STATE;

    void Start() override;
    void End() override;
};

}  // namespace gh
