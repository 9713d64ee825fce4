#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "net/IProtocol.h"

namespace gh {

// Seals a hero into fragments, for crystals or diamonds. The hall's action gets a SealedHero.
struct QFReqUnitSeal : IProtocol {
    static void MakePacket(JSONObject& json, int64_t hero, QFGoodsType::Type price);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
