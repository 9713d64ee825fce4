#pragma once

#include "engine/base/Pending.h"
#include "features/summons/GainSequence.h"

namespace gh {

struct Shop;

// What a purchase has brought.
class ShopManager final : public GainSequence {
public:
    // The offer that was bought; none for an exchange.
    const Shop* CurrentSelectedGoods() const {
        Pending("ShopManager::CurrentSelectedGoods");
        return nullptr;
    }
    void CheckGuildMission() override { Pending("ShopManager::CheckGuildMission"); }

private:
    void Show(const Gain& gain) override { Pending("ShopManager::Show", gain); }
};

}  // namespace gh
