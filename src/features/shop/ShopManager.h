#pragma once

#include <cstdint>
#include <vector>

#include "features/summons/GainSequence.h"

namespace gh {

class QFGoodsTypeInstance;
class QFUnitInstance;
struct Shop;

// What a purchase has brought: its heroes, equipment and jewels, and the scrolls of an exchange. The reply starts it
// before it fills the player's purse, which has the summon points of the new heroes already.
class ShopManager final : public GainSequence {
public:
    // Begins anew; NextAction shows the first. An exchange has no offer.
    void Init(const std::vector<QFGoodsTypeInstance>& itemList, const Shop* good, int32_t unitMazePoint);
    void Clear() override;

    const Shop* CurrentSelectedGoods() const { return good_; }
    void CheckGuildMission() override;

private:
    void Show(const Gain& gain) override;
    void ShowHero(const std::shared_ptr<QFUnitInstance>& hero);
    template <class Display>
    void ShowThing(const Gain& gain);

    const Shop* good_ = nullptr;
    int32_t unitMazePoint_ = 0;  // With those of the heroes shown so far.
};

}  // namespace gh
