#include "standin/PlainSpeech.h"

#include <algorithm>

#include "net/RequestKind.h"

namespace gh::StandIn {
namespace {

// The client keeps these as they were when a reply lacks them, so it must be told that there is nothing.
constexpr std::string_view kKeptWhenMissing[] = {"powerup_stone"};

bool SaysNothing(const JSONObject& value) {
    return value.Int64() == 0 && value.Double() == 0 && !value.Bool() && value.Str().empty() && value.Count() == 0;
}

}  // namespace

void PlainSpeech::Shorten(std::string_view request, JSONObject& reply) {
    for (const std::string_view key : {"user_goods_state", "user_goods_resource_state"}) {
        const JSONRef goods = reply[key];
        if (!goods) continue;
        const std::string text = goods.Print();
        const bool isKnown = std::exchange(told_[std::string(key)], text) == text;
        if (isKnown && chance_() % 2 == 0) reply.RemoveField(key);
    }
    Shorten(reply, "", RequestKind::Named(request).needs);
}

void PlainSpeech::Shorten(JSONObject& node, const std::string& path, std::span<const std::string_view> needs) {
    for (int i = 0; node.IsArray() && i < node.Count(); ++i) Shorten(*node.GetElement(i), path, needs);
    const auto keys = node.Keys();
    for (const std::string& key : keys) {
        JSONObject& member = *node.GetField(key);
        Shorten(member, path + key + ".", needs);
        if (!SaysNothing(member) || std::ranges::count(kKeptWhenMissing, key) > 0 ||
            std::ranges::count(needs, path + key) > 0)
            continue;
        enum { kTold, kNull, kLeftOut };
        const auto way = chance_() % 3;
        if (way == kNull) member.Clear();
        if (way == kLeftOut && node.Count() > 1) node.RemoveField(key);
    }
}

}  // namespace gh::StandIn
