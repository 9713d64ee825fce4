#pragma once

#include <cstdint>
#include <string>

#include "data/QFElementSO.h"
#include "data/schema/EquipmentRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A stone for transcending equipment, as goods to be shown.
class QFEquipmentTranscendStoneInstance : public QFElementSO {
public:
    const EquipmentTranscendStone* RSC() const { return FindGoodsRow(&GhRSC::equipment_transcend_stone, rsc_id); }
    int32_t ImgId() const { return RSC() ? RSC()->stone_img_id : 0; }
    std::string GetName() const { return RSC() ? RSC()->field_name : ""; }
    std::string GetDetail() const { return RSC() ? RSC()->field_detail : ""; }
};

}  // namespace gh
