#pragma once

#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

struct CollectedRewards {
    std::vector<QFGoodsTypeInstance> goods;
};

// Presents what a complete collection has paid. The goods wait in the mailbox.
class UnitCollectRewardPopupState : public PopupWith<CollectedRewards> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_COLLECTION_REWARD_POPUP_STATE;

    static void OnOpen(std::vector<QFGoodsTypeInstance> goods);  // Nothing without any.

    void Start() override;
    void OnPressBackKey() override { Close(false); }
};

}  // namespace gh
