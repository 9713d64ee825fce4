#pragma once

#include "data/QFElementSO.h"
#include "data/schema/GrowthRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A box of souls, as goods to be shown.
class QFAdvancesSoulBoxInstance : public QFElementSO {
public:
    const AdvancesSoulBox* RSC() const { return FindGoodsRow(&GhRSC::advances_soul_box, rsc_id); }
};

}  // namespace gh
