#include "standin/rules/UsageLimits.h"

#include <map>

#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

using Action = VoradSummonLimit::ACTION_TYPE;

struct UsesOfTheDay {
    static constexpr std::string_view kName = "uses_of_the_day";

    int64_t day = 0;
    std::map<int32_t, int64_t> of;  // By the limit's row.

    void Fields(auto&& f) { f("day", day), f("of", of); }
};

std::map<int32_t, int64_t>& UsesOf(Player& player) {
    auto& uses = player.Of<UsesOfTheDay>();
    const int64_t today = DayOf(player.now);
    if (uses.day != today) uses = {.day = today};
    return uses.of;
}

int32_t RefusalFor(Action action) {
    switch (action) {
        case Action::SUMMON_AT_STORE: return Code::FAILURE_CHINA_SUMMON_PURCHASE_COUNT_IS_FULL;
        case Action::BLACKMARKET_REFRESH: return Code::FAILURE_CHINA_BLACK_MARKET_REFRESH_COUNT_IS_FULL;
        case Action::EQUIPMENT_POWERUP: return Code::FAILURE_CHINA_EQUIPMENT_POWERUP_COUNT_IS_FULL;
        case Action::RUNE_POWERUP: return Code::FAILURE_CHINA_RUNE_POWERUP_COUNT_IS_FULL;
        default: return Code::FAILURE_CHINA_SUMMON_TICKET_COUNT_IS_FULL;
    }
}

JSONObject UseBlock(const VoradSummonLimit& limit, int64_t uses) {
    return JSONObject::Object({{"limit_type", limit.action_id}, {"rsc_id", limit.rsc_id}, {"count", uses}});
}

const StandInReply tellUses("QFReqChinaLimitState", [](StandInExchange& exchange) {
    const auto& uses = UsesOf(exchange.player);
    auto list = JSONObject::Array();
    for (const VoradSummonLimit& limit : exchange.tables.vorad_summon_limit->list) {
        const auto used = uses.find(limit.id);
        list.Add(UseBlock(limit, used == uses.end() ? 0 : used->second));
    }
    exchange.Answer("vorad_limit", list);
});

}  // namespace

void CountUse(StandInExchange& exchange, Action action, int32_t rscId, int64_t times) {
    if (exchange.server != GS_SEVER_TYPE::_CHINA) return;
    const VoradSummonLimit* limit = exchange.tables.vorad_summon_limit->GetLimitInfo(action, rscId);
    if (!limit) return;
    int64_t& uses = UsesOf(exchange.player)[limit->id];
    uses += times;
    Require(uses <= limit->limit_count, RefusalFor(action));
    auto changed = JSONObject::Array();
    changed.Add(UseBlock(*limit, uses));
    exchange.Answer("vorad_limit_changed", changed).Answer("vorad_limit_changed_list", changed);
}

}  // namespace gh::StandIn
