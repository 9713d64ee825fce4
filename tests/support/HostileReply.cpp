/*
 * Damages server replies in controlled ways, to test how the client copes with them. Changed
 * unpacks an encrypted answer, hands its data to a given change and packs it again; the changes
 * put in a single fault, drop one member, make amounts huge or scatter odd values. The dice are
 * passed in by the caller, so the choices follow from them. MembersOf lists the paths that Without
 * accepts.
 */
#include "support/HostileReply.h"

#include <algorithm>
#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

#include "net/PacketSecurity.h"
#include "net/QFSecManager.h"

namespace gh::HostileReply {
namespace {

void CollectNodes(JSONObject& node, std::vector<JSONObject*>& nodes) {
    // The node itself goes in first, so the list is never empty, which the pick in WithFault
    // relies on.
    nodes.push_back(&node);
    if (node.IsObject()) {
        for (const std::string& key : node.Keys()) CollectNodes(*node.GetField(key), nodes);
    } else if (node.IsArray() && node.Count() > 0) {
        // The first element stands for the others, so long lists do not crowd out the other nodes.
        CollectNodes(*node.GetElement(0), nodes);
    }
}

// Of a list, each element loses it.
void TakeAway(JSONObject& node, std::string_view path, bool leavesNull) {
    for (int i = 0; node.IsArray() && i < node.Count(); ++i) TakeAway(*node.GetElement(i), path, leavesNull);
    const size_t dot = path.find('.');
    // Of "hero.items.id" this takes "hero", and "items.id" is left for the next call. Without a
    // dot, substr up to npos is the whole path.
    JSONObject* member = node.GetField(path.substr(0, dot));
    if (!member) return;
    if (dot != path.npos)
        TakeAway(*member, path.substr(dot + 1), leavesNull);
    else if (leavesNull)
        member->Clear();
    else
        node.RemoveField(path);
}

void MakeHuge(JSONObject& node, std::string_view name) {
    constexpr std::string_view kAmounts[] = {"point",  "experience", "qty",    "quantity",
                                             "amount", "core_",      "reset_", "_time"};
    // Two entries let sums overflow as well: twice INT32_MAX is 4,294,967,294. Copied before the
    // loop, so that the copy is made huge too.
    if (node.IsArray() && node.Count() == 1) node.Add(JSONObject(*node.GetElement(0)));
    // Elements of a list go by the list's own name, so each number in "qty": [1, 2] counts as an
    // amount.
    for (int i = 0; i < node.Count(); ++i) MakeHuge(*node.GetElement(i), node.IsObject() ? node.Keys()[i] : name);
    const bool isAmount =
        std::ranges::any_of(kAmounts, [name](std::string_view part) { return name.find(part) != name.npos; });
    if (isAmount && node.Type() == JSONType::Number) node = INT32_MAX;
}

void MakeOdd(JSONObject& node, Dice& dice) {
    constexpr int kValuesPerOdd = 25;
    for (int i = 0; i < node.Count(); ++i) MakeOdd(*node.GetElement(i), dice);
    const bool isNumber = node.Type() == JSONType::Number;
    // The dice are rolled only for numbers and texts, of which about one in 25 changes; objects
    // and lists use up no roll.
    if ((!isNumber && node.Type() != JSONType::String) || !dice.OneIn(kValuesPerOdd)) return;
    if (isNumber) {
        constexpr int kUnknownId = 999'999, kHuge = 100'000'000;
        node = dice.Pick({-1, 0, kUnknownId, kHuge, -kHuge});
    } else {
        constexpr std::string_view kTexts[] = {"",         "\xEC\x99",   "\x01\x7F\r\n\t", "{0}{9}%s%n",
                                               "[#FF0000", "9999-99-99", "2147483647,-1,x"};
        node = dice.OneIn(8) ? std::string(100'000, 'W') : std::string(dice.Pick(kTexts));
    }
}

}  // namespace

JSONObject WithFault(JSONObject reply, Dice& dice) {
    std::vector<JSONObject*> nodes;
    CollectNodes(reply, nodes);
    // Points into reply, so only one change is made before it is returned.
    JSONObject& node = *nodes[dice.Between(0, static_cast<int>(nodes.size()) - 1)];
    // An object or list that is empty, or whose roll fails, falls through to the last branch and
    // is replaced as a whole.
    if (node.IsObject() && node.Count() > 0 && dice.OneIn(2)) {
        const auto keys = node.Keys();
        node.RemoveField(keys[dice.Between(0, static_cast<int>(keys.size()) - 1)]);
    } else if (node.IsArray() && node.Count() > 0 && dice.OneIn(2)) {
        constexpr int kMany = 1000;
        // A copy, because the list it comes from grows in the loop. A list of 3 ends up with 1003
        // entries.
        const JSONObject entry = *node.GetElement(0);
        for (int i = 0; i < kMany; ++i) node.Add(entry);
    } else {
        const JSONObject values[] = {JSONObject(), "x", -1, 0, INT32_MAX, INT64_MAX, JSONObject::Array()};
        node = dice.Pick(values);
    }
    return reply;
}

std::vector<std::string> MembersOf(JSONRef reply) {
    std::vector<std::string> paths;
    const auto visit = [&](auto& self, JSONRef node, const std::string& path) -> void {
        for (const auto [key, member] : node.Members()) {
            paths.push_back(path + key);
            self(self, member, path + key + ".");
        }
        // A list adds no step to the path: {"a": [{"b": 1}]} gives "a" and "a.b". TakeAway follows
        // the same rule and removes the member from each element.
        if (node->IsArray()) self(self, node[0], path);
    };
    visit(visit, reply, "");
    return paths;
}

JSONObject Without(std::string_view member, JSONObject reply, Dice& dice) {
    // Rolled once for the call, so all elements of a list lose the member in the same way, by null
    // or by absence.
    TakeAway(reply, member, /*leavesNull=*/dice.OneIn(2));
    return reply;
}

JSONObject WithHugeAmounts(JSONObject reply) {
    MakeHuge(reply, "");
    return reply;
}

JSONObject WithOddValues(JSONObject reply, Dice& dice) {
    MakeOdd(reply, dice);
    return reply;
}

std::string RequestOf(const HttpCall& call) {
    // Needs the key that QFSecManager::LoadKey sets up, as GameTest does at its start.
    const auto text = PacketSecurity::Decrypt(ToText(call.body), QFSecManager::aes_key);
    return JSONObject::Parse(text.value_or(""))["api"].Str();
}

HttpAnswer Changed(HttpAnswer answer, const std::function<JSONObject(JSONObject)>& change) {
    const auto text = PacketSecurity::Decrypt(ToText(answer.body), QFSecManager::aes_key);
    auto reply = JSONObject::Parse(text.value_or(""));
    JSONObject* data = reply.GetField("retdata");
    // An answer without data goes back just as it came, still with its first encryption.
    if (!data) return answer;
    *data = change(std::move(*data));
    // Encrypted with the same key, so the client can unpack it and meets the change in its own
    // handling. Whatever stands beside "retdata" is kept.
    answer.body = ToBytes(PacketSecurity::Encrypt(reply.Print(), QFSecManager::aes_key));
    return answer;
}

}  // namespace gh::HostileReply
