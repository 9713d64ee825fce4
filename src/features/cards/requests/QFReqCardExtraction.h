#pragma once

#include <cstdint>
#include <vector>

#include "features/cards/screens/CardExtractionPopupState.h"
#include "net/IProtocol.h"

namespace gh {

// Turns cards into card cores. The heroes are those who wear one of them.
struct QFReqCardExtraction : IProtocol {
    static CardExtractionPopupState::EXTRACTION_TYPE extractionType;  // Where it was asked for.

    static void MakePacket(JSONObject& json, const std::vector<int64_t>& cardIds, const std::vector<int64_t>& unitIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
