#pragma once

#include "data/QFElementSO.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A scroll that makes a rune.
class QFRuneTicketInstance : public QFElementSO {
public:
    const TicketRune* RSC() const { return FindGoodsRow(&GhRSC::ticket_rune, rsc_id); }
};

}  // namespace gh
