#pragma once

#include <cstdint>

namespace gh {

struct ShopTicketUnitChange;

// One prize of the exchange of hero tickets. Without a row its numbers read 0.
struct TicketChangeInfo {
    int32_t index = 0;
    int32_t count = 0;  // So many have been taken.

    const ShopTicketUnitChange* RSC() const;
    int32_t Type() const;
    int32_t RSC_ID() const;
    int32_t AllAmount() const;
    int32_t BlessRate() const;
};

}  // namespace gh
