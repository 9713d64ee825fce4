#pragma once

#include "data/QFElementSO.h"
#include "data/schema/CardRows.h"
#include "player/GoodsRows.h"

namespace gh {

// An instant card, as goods to be shown.
class QFCardInstantInstance : public QFElementSO {
public:
    const CardInstant* RSC() const { return FindGoodsRow(&GhRSC::card_instant, rsc_id); }
};

}  // namespace gh
