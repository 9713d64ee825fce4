/*
 * Holds the static rows that say what boxes, invitations and friend gifts give out. A box table
 * nests three levels: the table lists groups, a group lists its possible rewards, and Fields on
 * each level leads a visitor to the next. Boxes are looked up by group and index through GetGroup,
 * and friend gifts by the key of a RowMap.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RowMap.h"

namespace gh {

struct RewardDataInfo {
    // Kept as the enum itself, not as an int32_t with an accessor, so a visitor of this row must
    // be able to handle an enum member as well as numbers.
    QFGoodsType::Type type = QFGoodsType::Type::NONE;
    int32_t minimum = 0;
    int32_t maximum = 0;
    int32_t rsc_id = 0;

    void Fields(auto& f) {
        f(1, "type", type);
        f(2, "minimum", minimum);
        f(3, "maximum", maximum);
        f(4, "rsc_id", rsc_id);
    }
};

// The rewards that a box can yield.
struct RewardDataGroup {
    int32_t group = 0;
    int32_t index = 0;
    std::vector<RewardDataInfo> tList;

    void Fields(auto& f) {
        f(1, "group", group);
        f(2, "index", index);
        f(3, "tList", tList);
    }
};

struct RewardDataProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1061;

    // A vector and not a RowMap, because the same pair of group and index may occur more than
    // once. Growing it can move the groups, so pointers into it do not survive an insertion.
    std::vector<RewardDataGroup> tList;

    const RewardDataGroup* GetGroup(int32_t group, int32_t index) const;  // Of several, the last.

    void Fields(auto& f) { f(1, "tList", tList); }
};

// The reward for a number of invited friends.
struct RewardInvite {
    int32_t cnt = 0;
    int32_t type = 0;
    int32_t qty = 0;

    void Fields(auto& f) {
        f(1, "cnt", cnt);
        f(2, "type", type);
        f(3, "qty", qty);
    }
};

struct RewardInviteProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1013;

    std::vector<RewardInvite> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct FriendGiftInfo {
    int32_t type = 0;
    int32_t rsc_id = 0;
    int32_t amount = 0;

    void Fields(auto& f) {
        f(1, "type", type);
        f(2, "rsc_id", rsc_id);
        f(3, "amount", amount);
    }
};

struct FriendGiftInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1133;

    // One key leads to a list of gifts. Find returns null for a key without a value, but an empty
    // vector for a list without gifts.
    RowMap<int32_t, std::vector<FriendGiftInfo>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
