#pragma once

#include <cstdint>
#include <string>

#include "core/Base64Text.h"
#include "engine/text/JSONRecord.h"

namespace gh {

// What a player has written about a kind of hero. One player writes once about each.
struct UnitReviewUserData {
    int32_t unit_rsc_id = 0;
    int64_t writer_user_id = 0;  // 0 for no review.
    int32_t writer_lv = 0;
    std::string writer_nickname;
    std::string comment;
    int32_t like = 0;              // Players who recommend it,
    bool state_remommend = false;  // among them the one who plays here.
    bool reveal_unit_info = true;  // Others may look at the writer's own hero.
    int64_t write_date = 0;        // -1 for a date that cannot be read.
    bool isBest = false;

    // A best one keeps that mark only with enough recommendations.
    void SetJsonToData(JSONRef json, bool asBest);
    bool IsMine() const;
    bool IsSameAs(const UnitReviewUserData& other) const {
        return writer_user_id == other.writer_user_id && isBest == other.isBest;
    }

    void Fields(auto&& f) {
        f("unit_rsc_id", unit_rsc_id), f("writer_id", writer_user_id), f("writer_level", writer_lv);
        f("writer_nickname", writer_nickname), f("comment", AsBase64(comment)), f("write_time", AsDate(write_date));
        f("like", like), f("reveal_unit_info", AsFlag(reveal_unit_info)), f("state_recommend", AsFlag(state_remommend));
    }
};

}  // namespace gh
