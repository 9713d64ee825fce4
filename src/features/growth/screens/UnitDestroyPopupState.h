#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct HeroLoss {
    enum class DestroyType {
        Unit_Sale,
        Unit_Powerup,
        Unit_Transcend,
        Unit_Mix_Fix,
        Unit_Mix_Random,
        Unit_Advance,
        Unit_Seal_Crystal,
        Unit_Seal_Diamond,
        Unit_AdvanceCancel,
        Unit_SkillEnhance,
        Unit_RuneSpaceOpen,
        Unit_AdvancesSelect,
    };

    std::vector<std::shared_ptr<QFUnitInstance>> items;  // One or two.
    DestroyType tType = DestroyType::Unit_Sale;
    int32_t nValue = 0;  // What it costs, or brings.
    std::function<void()> onCallBack;
    QFGoodsType::Type goodsType = QFGoodsType::Type::GOLD;
};

// Shows the heroes whom the player is about to lose, with all that goes with them, and asks.
class UnitDestroyPopupState : public PopupWith<HeroLoss> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_DESTROY_POPUP_STATE;
    using DestroyType = HeroLoss::DestroyType;

    static bool IsNeedView(const QFUnitInstance& hero);  // It wears something.
    // Asks if the hero wears something, and otherwise does it at once.
    static void AskIfNeeded(HeroLoss loss);

    void Start() override;

private:
    void ShowLost() const;
    void OnConfirmButton();
};

}  // namespace gh
