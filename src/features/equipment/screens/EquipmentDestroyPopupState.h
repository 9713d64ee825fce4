#pragma once

#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFElementSO;

struct DestroyQuestion {
    enum class DestroyType { Equipment_Change, Jewel_Change, Equipment_Sell, Rune_Change };

    std::shared_ptr<QFElementSO> item;
    DestroyType type = DestroyType::Equipment_Change;
    std::function<void()> onYes;
};

// Shows what the player is about to lose, with the jewels in it, and asks.
class EquipmentDestroyPopupState : public PopupWith<DestroyQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_DESTROY_POPUP_STATE;
    using DestroyType = DestroyQuestion::DestroyType;

    static void OpenPopup(const std::shared_ptr<QFElementSO>& item, DestroyType type, std::function<void()> onYes);
    static bool CheckCondition(const QFElementSO* item);  // Selling it would also destroy jewels.

    void Start() override;
};

}  // namespace gh
