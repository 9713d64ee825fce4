#pragma once

#include <cstdint>
#include <string>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

struct PresentedReward {
    std::string title, product, info;  // Product names the goods and tells their amount.
    QFGoodsType::Type type = QFGoodsType::Type::NONE;
    int32_t rscId = 0;
};

// Base of the popups that present one reward on the template "Popup_Reward". They close by a touch, or by themselves
// after three seconds:
//
//     Game::Push<AchieveRewardPopupState>({.title = row.achievement_name, .product = "Gold x500", .type = GOLD});
class RewardPopupState : public PopupWith<PresentedReward> {
public:
    void Start() override;
    void InputListener() override;
    void GameLoop() override;
    void End() override;

private:
    bool bPressed = false;
    int32_t closeDelay = 0;  // The seconds that it has been in front.
};

}  // namespace gh
