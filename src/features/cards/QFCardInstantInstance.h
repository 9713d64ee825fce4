#pragma once

#include <cstdint>
#include <string>

#include "data/QFElementSO.h"
#include "data/schema/CardRows.h"
#include "player/GoodsRows.h"

namespace gh {

// An instant card, as goods to be shown.
class QFCardInstantInstance : public QFElementSO {
public:
    const CardInstant* RSC() const { return FindGoodsRow(&GhRSC::card_instant, rsc_id); }
    int32_t ImgId() const { return RSC() ? RSC()->img_id : 0; }
    std::string GetName() const { return RSC() ? RSC()->field_name : ""; }
    std::string GetDetail() const { return RSC() ? RSC()->field_detail : ""; }
};

}  // namespace gh
