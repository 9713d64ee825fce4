/*
 * Thins out a reply in two steps: unchanged goods blocks may go first, then a recursive walk may
 * blank or drop members that say nothing. Names that had a value are gathered in telling_ and join
 * told_ only at the end, so a reply is judged by earlier ones alone. BeginSession empties the
 * memory of goods and names, but the random sequence runs on.
 */
#include "standin/PlainSpeech.h"

#include <algorithm>
#include <utility>

#include "engine/text/Parse.h"
#include "net/RequestKind.h"

namespace gh::StandIn {
namespace {

// Without them the client passes over an event, and takes the reward of a season for claimed.
constexpr std::string_view kAlwaysTold[] = {"free", "target", "guild_battle_rank_rewarded"};

constexpr std::string_view kAsksForGoods = "QFReqGoodsState";

bool SaysNothing(const JSONObject& value) {
    return value.Int64() == 0 && value.Double() == 0 && !value.Bool() && value.Str().empty() && value.Count() == 0;
}

// {"1": 0, "2": 5} is a list, which is read up to its length.
bool MustBeTold(std::string_view key) {
    return TryParseNumber<int32_t>(key).has_value() || std::ranges::count(kAlwaysTold, key) > 0;
}

}  // namespace

void PlainSpeech::BeginSession() {
    goods_.clear();
    told_.clear();
}

void PlainSpeech::Shorten(std::string_view request, JSONObject& reply) {
    for (const std::string_view key : {"user_goods_state", "user_goods_resource_state"}) {
        const JSONRef goods = reply[key];
        if (!goods) continue;
        const std::string text = goods.Print();
        // The new text is stored in the same step as it is compared with the last one. This must
        // precede the thinning below, or chance would make equal goods look different.
        const bool isKnown = std::exchange(goods_[std::string(key)], text) == text;
        if (isKnown && chance_() % 2 == 0 && request != kAsksForGoods) reply.RemoveField(key);
    }
    Shorten(reply, "", RequestKind::Named(request).needs);
    told_.merge(std::exchange(telling_, {}));
}

void PlainSpeech::Shorten(JSONObject& node, const std::string& path, std::span<const std::string_view> needs) {
    // Elements add no index to the path, so one entry in needs covers the member in every element
    // of a list.
    for (int i = 0; node.IsArray() && i < node.Count(); ++i) Shorten(*node.GetElement(i), path, needs);
    // The keys are gathered beforehand because the loop removes fields from the node.
    const auto keys = node.Keys();
    for (const std::string& key : keys) {
        JSONObject& member = *node.GetField(key);
        Shorten(member, path + key + ".", needs);
        if (!SaysNothing(member)) telling_.insert(key);
        if (!SaysNothing(member) || told_.contains(key) || MustBeTold(key) || std::ranges::count(needs, path + key) > 0)
            continue;
        enum { kTold, kNull, kLeftOut };
        const auto way = chance_() % 3;
        if (way == kNull) member.Clear();
        // The last member stays, so an object that had members never becomes an empty one, which
        // would itself say nothing to its parent.
        if (way == kLeftOut && node.Count() > 1) node.RemoveField(key);
    }
}

}  // namespace gh::StandIn
