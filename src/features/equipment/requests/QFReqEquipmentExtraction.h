#pragma once

#include <cstdint>
#include <vector>

#include "features/equipment/ExtractionInfo.h"
#include "features/equipment/screens/EquipmentExtractionPopupState.h"
#include "net/IProtocol.h"

namespace gh {

// Breaks pieces of equipment down into cores and stones, and shows these.
struct QFReqEquipmentExtraction : IProtocol {
    using ExtractionInfo = gh::ExtractionInfo;
    using Type = EquipmentExtractionPopupState::EXTRACTION_TYPE;

    static Type extractionType;  // Of the last one: what its result closes, once it has been seen.

    // conditionalExtract is 1 when the player's conditions for a bulk extraction have picked the pieces.
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& pieces, Type type, int32_t conditionalExtract);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
