#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

enum class GachaType;

// Mixes two heroes: into the first one at a higher grade (GachaType::Mix), or into a new one by chance (RandomMix). The
// hall's action gets the hero that comes of it, as a std::shared_ptr<QFUnitInstance>.
struct QFReqUnitEvolution : IProtocol {
    static constexpr std::string_view kNeeds[] = {"gacha_unit", "gacha_unit.unit_id"};

    static void MakePacket(JSONObject& json, GachaType type, int32_t nextQuality, int64_t target, int64_t material);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
