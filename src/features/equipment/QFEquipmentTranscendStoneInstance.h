#pragma once

#include "data/QFElementSO.h"
#include "data/schema/EquipmentRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A stone for transcending equipment, as goods to be shown.
class QFEquipmentTranscendStoneInstance : public QFElementSO {
public:
    const EquipmentTranscendStone* RSC() const { return FindGoodsRow(&GhRSC::equipment_transcend_stone, rsc_id); }
};

}  // namespace gh
