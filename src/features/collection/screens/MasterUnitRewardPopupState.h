#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// Hands over what a hero has earned by reaching its top level.
class MasterUnitRewardPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::MASTER_UNIT_REWARD_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFUnitInstance> hero, QFGoodsType::Type type, int32_t quantity, bool isFast) {
        Pending("MasterUnitRewardPopupState::OpenPopup", hero, type, quantity, isFast);
    }
};

inline const PopupClass<MasterUnitRewardPopupState> kMasterUnitRewardPopupClass;

}  // namespace gh
