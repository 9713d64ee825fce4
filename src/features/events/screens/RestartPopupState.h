#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "features/events/RestartPrice.h"
#include "ui/PopupState.h"

namespace gh {

struct RestartOffer {
    std::function<int32_t()> secondsLeft;  // Until it would begin anew for nothing.
    int32_t highestPrice = RestartPrice::kUsual;
    std::string_view textKey;
    std::function<void(QFGoodsType::Type currency)> restart;  // The player agrees to the price.
};

// Base of the popups that offer to begin an event anew before its time, for diamonds or for crystals.
class RestartPopupState : public PopupWith<RestartOffer> {
public:
    void Start() override;
    void GameLoop() override { ShowPrice(); }  // It falls while the player is thinking.
    void OnPressBackKey() override { Close(false); }

private:
    RestartPrice Price() const { return RestartPrice::For(given.secondsLeft(), given.highestPrice); }
    void ShowPrice() const;
    void OnResetByDiamond() const;
    void OnResetByCrystal();
    void AskToReset(QFGoodsType::Type currency) const;
};

}  // namespace gh
