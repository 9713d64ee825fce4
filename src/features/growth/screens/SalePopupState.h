#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct HeroSale {
    std::shared_ptr<QFUnitInstance> targetUnit;
    std::function<void()> m_yesCB = {};  // Once the hero is sold.
};

// Asks before a hero is sold.
class SalePopupState : public PopupWith<HeroSale> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SALE_POPUP;

    // Frees the hero from where it stands, and sells it.
    static void ProcessSell(int64_t heroId, const std::function<void()>& onSold);

    void Start() override;

private:
    void OnSaleButton();
};

}  // namespace gh
