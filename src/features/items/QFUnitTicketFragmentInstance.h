#pragma once

#include "data/QFElementSO.h"
#include "data/schema/HeroRows.h"
#include "player/GoodsRows.h"

namespace gh {

// Fragments of a hero scroll, as goods to be shown.
class QFUnitTicketFragmentInstance : public QFElementSO {
public:
    const UnitTicketFragment* RSC() const { return FindGoodsRow(&GhRSC::unit_ticket_fragment, rsc_id); }
};

}  // namespace gh
