#pragma once

#include <cstdint>

#include "data/QFElementSO.h"
#include "data/schema/GrowthRows.h"
#include "player/GoodsRows.h"

namespace gh {

// Souls of one kind, as goods to be shown.
class QFAdvancesSoulInstance : public QFElementSO {
public:
    int32_t amount = 0;

    const AdvancesSoul* RSC() const { return FindGoodsRow(&GhRSC::advances_soul, rsc_id); }
};

}  // namespace gh
