#include "features/items/TicketFragments.h"

#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

bool TicketFragments::CompleteTicket(const QFGoodsTypeInstance& gained) {
    if (gained.GoodsType != QFGoodsType::Type::UNIT_TICKET_FRAGMENT || gained.GoodsQty < 1) return false;
    const UnitTicketFragment* row = FindGoodsRow(&GhRSC::unit_ticket_fragment, gained.GoodsRSCID);
    return row && UserStat::MyStat().GetFragment(gained.GoodsType, gained.GoodsRSCID) >= row->quantity;
}

}  // namespace gh
