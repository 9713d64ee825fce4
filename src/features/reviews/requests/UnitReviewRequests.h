#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

// What players write about heroes. A hero's board that is open shows what has changed.
namespace gh {

// A page of the others' reviews in both orders, beginning after so many, with the player's own and the best.
struct QFReqBoardUnitReviewList : IProtocol {
    static void MakePacket(JSONObject& json, int32_t unitRscId, int32_t startRecently, int32_t startRecommend);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardUnitReviewWrite : IProtocol {
    static void MakePacket(JSONObject& json, int32_t unitRscId, std::string_view text, bool reveal);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardUnitReviewEdit : IProtocol {
    enum class REVIEW_MODIFY_TYPE : int32_t { ALL = 0, REVEAL_UNIT = 1 };

    static void MakePacket(JSONObject& json, int32_t unitRscId, std::string_view text, bool reveal,
                           REVIEW_MODIFY_TYPE type);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardUnitReviewDelete : IProtocol {
    static void MakePacket(JSONObject& json, int32_t unitRscId) { json.AddField("unit_rsc_id", unitRscId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardUnitReviewRecommend : IProtocol {
    enum class RECOMMEND_REVIEW_TYPE : int32_t { NONE = 0, GOOD = 1 };

    static void MakePacket(JSONObject& json, int32_t unitRscId, int64_t writerId, RECOMMEND_REVIEW_TYPE type);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The hero of that kind whom the writer of a review has grown most, with all that it wears.
struct QFReqBoardUnitReviewUnitInfo : IProtocol {
    static void MakePacket(JSONObject& json, int64_t writerId, int32_t unitRscId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
