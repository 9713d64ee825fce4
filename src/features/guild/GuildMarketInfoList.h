#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "engine/text/JSONRecord.h"
#include "features/guild/GuildPacketInfo.h"

namespace gh {

// An offer of the guild's shop.
struct GuildMarketItem {
    enum class PeriodType : int32_t { None, Daily, Weekly, Monthly, LifeTime = 5 };

    int32_t goods_id = 0;
    int32_t open_guild_level = 0;
    QFGoodsType::Type cost_type{};
    int32_t cost_amount = 0;
    QFGoodsType::Type goods_type{};
    int32_t goods_amount = 0, goods_rsc_id = 0;
    PeriodType period_type{};  // Of the limit.
    int32_t purchase_limit = 0;
    int32_t img_id = 0;
    int32_t list_index = 0;  // Its place in the shop.
    int32_t buy_count = 0;   // In the present period.

    bool IsSoldOut() const { return period_type != PeriodType::None && buy_count >= purchase_limit; }
    bool operator==(const GuildMarketItem&) const = default;
    void Fields(auto&& f) {
        f("id", goods_id), f("open_guild_level", open_guild_level), f("cost_type", cost_type);
        f("cost_amount", cost_amount), f("goods_type", goods_type), f("goods_amount", goods_amount);
        f("goods_rsc_id", goods_rsc_id), f("period_type", period_type), f("purchase_limit", purchase_limit);
        f("img_id", img_id), f("list_index", list_index);
    }
};

// What the guild's shop offers.
class GuildMarketInfoList : public GuildPacketInfo {
public:
    using PeriodType = GuildMarketItem::PeriodType;

    GuildMarketInfoList();

    std::vector<GuildMarketItem> itemList;

    void Init();
    void SetMarketInfo(JSONRef reply);
    bool NEW() const;                             // Some of it should have been renewed by now.
    int64_t REFRESH_TIME(PeriodType type) const;  // 0 for what is never renewed.

private:
    std::map<PeriodType, int64_t> refreshTimes_;
};

}  // namespace gh
