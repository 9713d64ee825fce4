#pragma once

#include <cstdint>
#include <memory>

#include "net/IProtocol.h"

namespace gh {

class QFUnitInstance;

// What an enhancement, or a purchase after it, has done to one of a hero's first two active skills.
struct SkillGain {
    std::shared_ptr<QFUnitInstance> hero;
    int32_t order = 0;  // 0 or 1.
    int32_t gain = 0;   // 0 when nothing has risen.
    int32_t open = 0;   // Points that can be bought now.
};

// Enhances a hero's skills by using another up. The hall's action gets a SkillGain.
struct QFReqUnitSkillPowerup : IProtocol {
    static void MakePacket(JSONObject& json, int64_t target, int64_t material);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Buys points that the last enhancement has left open.
struct QFReqUnitSkillPowerupRevision : IProtocol {
    static void MakePacket(JSONObject& json, int64_t hero, int32_t option, int32_t points);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
