#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct MasterUnitReward {
    std::shared_ptr<QFUnitInstance> master_unit;
    QFGoodsType::Type reward_type = QFGoodsType::Type::NONE;
    int32_t reward_quantity = 0;
    bool fast_reward_ani = false;
};

// Hands over what a hero has earned by reaching its top level. While battles repeat and change the heroes by
// themselves, it closes by itself, unless the player stops the repetition there.
class MasterUnitRewardPopupState : public PopupWith<MasterUnitReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::MASTER_UNIT_REWARD_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFUnitInstance> hero, QFGoodsType::Type type, int32_t quantity, bool isFast);

    void Start() override;
    void OnPressBackKey() override { OnClose(); }

private:
    void ShowReward() const;
    void UpdateButton();
    void OnClose();

    bool bCanClose = false;  // Not before the effect has been seen.
};

}  // namespace gh
