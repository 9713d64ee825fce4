#pragma once

#include "data/QFElementSO.h"
#include "data/schema/ShopRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A booster, as goods to be shown.
class QFBoosterInstance : public QFElementSO {
public:
    const BoostItem* RSC() const { return FindGoodsRow(&GhRSC::boost, rsc_id); }
};

}  // namespace gh
