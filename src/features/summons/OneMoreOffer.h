#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>

#include "features/summons/SummonLimit.h"

namespace gh {

// What a summoned hero's display offers: one more in the same way, at the same price.
struct OneMoreOffer {
    // None for what was free, or is paid otherwise than in crystals or friendship points.
    static std::optional<OneMoreOffer> OfShop(const Shop& good);
    // By the hero tickets or the fragments that ClassUpUIPopupState::oneMore tells of; none when it tells of none.
    static std::optional<OneMoreOffer> OfTicket();

    QFGoodsType::Type goods{};
    int32_t rscId = 0;  // Of a ticket, or of its fragments.
    int32_t price = 0, owned = 0;
    SummonLimit::Action limit{};
    int32_t limitedId = 0;
    std::string_view reasonAgainst = {};  // The key of a text. Empty when nothing stands in the way.
    std::function<void()> summon;
};

}  // namespace gh
