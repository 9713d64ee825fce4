/*
 * Turns the shop's reply, which has one list for each period, into a single list in shop order,
 * and remembers when each period ends. NEW compares those ends with the server's time to tell
 * whether the offers are out of date.
 */
#include "features/guild/GuildMarketInfoList.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

#include "features/guild/requests/GuildMarketRequests.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"

namespace gh {

GuildMarketInfoList::GuildMarketInfoList()
    : GuildPacketInfo([] { return QFNetwork::RequestPacketByUnLock<QFReqMarketGuildMarketList>(); }) {}

void GuildMarketInfoList::Init() {
    GuildPacketInfo::Init();
    itemList.clear();
    refreshTimes_.clear();
}

// How often each was bought is told in the order of its list.
void GuildMarketInfoList::SetMarketInfo(JSONRef reply) {
    using enum PeriodType;
    constexpr std::pair<PeriodType, std::string_view> kLists[] = {
        {Daily, "daily"}, {Weekly, "weekly"}, {Monthly, "monthly"}, {LifeTime, "once"}};
    if (reply.Count() == 0) return;  // The offers always have an end.
    Init();
    ReceivePacket();
    for (const auto& [period, name] : kLists) {
        // For Daily the keys become daily_goods_update_time, daily_goods_bought_list and
        // daily_goods_list.
        const std::string stem = std::string(name) + "_goods_";
        // LifeTime gets no entry, so REFRESH_TIME gives 0 for it and NEW never counts it as due.
        if (period != LifeTime) refreshTimes_[period] = CommonPacket::TimeStamp(reply[stem + "update_time"]);
        const JSONRef bought = reply[stem + "bought_list"];
        for (int32_t place = 0; const JSONRef block : CommonPacket::ElementsWith("id", reply[stem + "list"])) {
            GuildMarketItem& item = itemList.emplace_back();
            ReadJSON(block, item);
            // A purchase list shorter than the offers leaves the rest at 0 bought.
            if (place < bought.Count()) item.buy_count = bought[place].Int32();
            ++place;
        }
    }
    // Stable, so offers with the same list_index stay in the order daily, weekly, monthly, once.
    std::ranges::stable_sort(itemList, {}, &GuildMarketItem::list_index);
}

// Also true before the first reply, when no end is known; an end equal to the present second
// counts as passed.
bool GuildMarketInfoList::NEW() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return refreshTimes_.empty() ||
           std::ranges::any_of(refreshTimes_, [now](const auto& end) { return end.second <= now; });
}

int64_t GuildMarketInfoList::REFRESH_TIME(PeriodType type) const {
    const auto time = refreshTimes_.find(type);
    return time == refreshTimes_.end() ? 0 : time->second;
}

}  // namespace gh
