/*
 * Reads a prize's figures from the static exchange table at every call, so that an entry stores
 * just its index and count.
 */
#include "features/items/TicketChangeInfo.h"

#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

const ShopTicketUnitChange* TicketChangeInfo::RSC() const {
    // An index of 0, the default, means no row and skips the lookup.
    return index == 0 ? nullptr : FindGoodsRow(&GhRSC::shop_ticket_unit_change, index);
}

int32_t TicketChangeInfo::Type() const {
    return RSC() ? RSC()->type : 0;
}

int32_t TicketChangeInfo::RSC_ID() const {
    return RSC() ? RSC()->rsc_id : 0;
}

int32_t TicketChangeInfo::AllAmount() const {
    return RSC() ? RSC()->all_amount : 0;
}

int32_t TicketChangeInfo::BlessRate() const {
    return RSC() ? RSC()->bless_rate : 0;
}

}  // namespace gh
