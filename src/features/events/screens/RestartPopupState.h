#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "features/events/RestartPrice.h"
#include "ui/PopupState.h"

namespace gh {

struct RestartOffer {
    int32_t leftSeconds = 0;  // Until it would begin anew for nothing.
    RestartPrice price;
    std::string_view textKey;
    std::function<void(QFGoodsType::Type currency)> restart;  // The player agrees to the price.
};

// Base of the popups that offer to begin an event anew before its time, for diamonds or for crystals.
class RestartPopupState : public PopupWith<RestartOffer> {
public:
    void Start() override;
    void OnPressBackKey() override { Close(false); }

private:
    void OnResetByDiamond() const;
    void OnResetByCrystal();
    void AskToReset(QFGoodsType::Type currency, std::string_view nameKey, int32_t price) const;
};

}  // namespace gh
