#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "data/schema/QFGoodsType.h"

namespace gh::StandIn {

using GoodsType = QFGoodsType::Type;
using enum QFGoodsType::Type;

// A price or a reward: {GOLD, 500}, {UNIT_APPOINT, 1, 10001}, {GoodsType{row.asset_type}, row.cost}.
struct Goods {
    GoodsType type = NONE;
    int64_t amount = 0;
    int32_t rsc_id = 0;  // The row, for goods of which there are several kinds.
    int64_t id = 0;      // Of a gain that is one thing.

    bool operator==(const Goods&) const = default;
    void Fields(auto&& f) { f("type", type), f("rsc_id", rsc_id), f("amount", amount); }
};

// Goods that the block "user_goods_state" counts.
struct Currency {
    GoodsType type;
    std::string_view key;  // In that block, and in the player's purse.
    int32_t shortage;      // The code for a price that the player cannot pay.

    static std::span<const Currency> All();
    static const Currency* Of(GoodsType type);  // None for other goods.
};

bool IsTicket(GoodsType type);
bool IsFragment(GoodsType type);
bool IsBooster(GoodsType type);
int32_t ShortageCode(GoodsType type);

}  // namespace gh::StandIn
