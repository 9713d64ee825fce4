#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Does the next step towards an advanced hero, who comes with the last one.
struct QFReqUnitAdvancesStepUp : IProtocol {
    static void MakePacket(JSONObject& json, int32_t advancedHeroRscId, int64_t usedUpHero);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
