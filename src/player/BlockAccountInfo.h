#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

// One reason for which the player's account is blocked, and for how long.
struct BlockAccountInfo {
    enum class BLOCK_TYPE { LOGIN = 1 };
    enum class BLOCK_REASON {
        USE_ILLEGAL_PROGRAM = 1,
        DO_RUDE_ACT = 2,
        NAMING_POLICY_VIOLATION = 3,
        DO_MISREPRESENT = 4,
        DO_FRAUD = 5,
        ACCOUNT_TRANSACTION = 6,
        DO_ADVERTISING = 7,
        DO_ABUSING = 8,
        SPILL_PRIVACY = 9,
        DO_BUG_PLAY = 10,
        USE_PAYMENT_OTHERS = 11,
        PAYING_IN_MINOR = 12,
        ILLEGAL_PAYMENT = 13,
        ILLEGAL_JOIN = 14,
        ETC = 99,
    };

    int64_t uid = 0;
    BLOCK_TYPE block_type{};
    BLOCK_REASON block_reason{};
    int64_t start_time = 0, end_time = 0;

    std::string GetStringBlockReason() const;

    void Fields(auto&& f) {
        f("block_type", block_type), f("block_reason", block_reason);
        f("start_date", AsDate(start_time)), f("end_date", AsDate(end_time));
    }
};

}  // namespace gh
