#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFEquipmentInstance;
class QFUnitInstance;

// Proposes the jewels that suit a piece of equipment and its hero.
class RecommendJewelPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RECOMMEND_JEWEL_POPUP_STATE;

    static void OnOpen(const std::shared_ptr<QFEquipmentInstance>& piece, const std::shared_ptr<QFUnitInstance>& hero) {
        Pending("RecommendJewelPopupState::OnOpen", piece, hero);
    }
};

inline const PopupClass<RecommendJewelPopupState> kRecommendJewelPopupClass;

}  // namespace gh
