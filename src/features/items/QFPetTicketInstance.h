#pragma once

#include "data/QFElementSO.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

// An egg from which a pet hatches.
class QFPetTicketInstance : public QFElementSO {
public:
    const TicketPet* RSC() const { return FindGoodsRow(&GhRSC::ticket_pet, rsc_id); }
};

}  // namespace gh
