#pragma once

#include <cstdint>
#include <vector>

#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

struct SecretReward {
    std::vector<QFGoodsTypeInstance> goods_list;
    int32_t contributer = 0;  // How many have fought.
};

// Presents what a closed secret dungeon has paid.
class SecretDungeonRewardPopupState : public PopupWith<SecretReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SECRET_DUNGEON_REWARD_POPUP_STATE;

    static void Open(std::vector<QFGoodsTypeInstance> goods_list, int32_t contributer);

    void Start() override;

private:
    void ShowBonus(const ScreenPart& gain, const QFGoodsTypeInstance& goods) const;
    void OnClose();
};

}  // namespace gh
