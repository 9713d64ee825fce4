/*
 * Tells in text what has changed between two copies of a player's record. Only the fields and
 * things that differ are made into trees, once from each side, and ChangesAt walks both trees
 * together and writes a line where their texts differ. Tell appends those lines to the ledger and
 * then takes a new copy, from which the next deed is counted.
 */
#include "support/Ledger.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "engine/text/JSONRecord.h"
#include "standin/player/Player.h"

namespace gh {
namespace {

using Parts = std::map<std::string, JSONRef>;

// What tells a list's element from the others; empty when only its place does.
std::string KeyOf(JSONRef element) {
    // An id wins. Otherwise type 3 with rsc_id 12 gives "3/12".
    if (element.HasField("id")) return element["id"].Print();
    return element.HasField("rsc_id") ? element["type"].Print() + "/" + element["rsc_id"].Print() : "";
}

// A single element without a key makes the whole list go by places. An empty list counts as keyed,
// so that its first elements show up one by one instead of as one changed list.
bool HasKeys(JSONRef node) {
    const bool isKeyedList =
        node->IsArray() && std::ranges::none_of(node, [](JSONRef element) { return KeyOf(element).empty(); });
    return node->IsObject() || isKeyedList;
}

Parts PartsOf(JSONRef node) {
    // When a record was renewed last is left out: any question does that, also one that the client asks by itself.
    const auto isPeriod = [](std::string_view key, JSONRef member) {
        return key == "day" || (key == "league" && member.Int64() > Time::WallClock() / 2);  // It also numbers leagues.
    };
    Parts parts;
    for (const auto [key, member] : node.Members()) {
        if (!isPeriod(key, member)) parts[key] = member;
    }
    if (!node->IsArray()) return parts;
    // Without keys the size before the insertion is the place: "0", "1", "2". Of two elements with
    // the same key the later one stays.
    for (const JSONRef element : node) parts[HasKeys(node) ? KeyOf(element) : std::to_string(parts.size())] = element;
    return parts;
}

// An empty list is told as "{}" too, as is a thing in which all parts are empty.
bool IsEmpty(std::string_view told) {
    return told == "0" || told == "false" || told == "\"\"" || told == "{}" || told == "null";
}

// Moments count from this one, as in content/accounts/. What is empty in a thing is left out.
std::string Told(JSONRef node) {
    constexpr int64_t kYear = 365 * 86400;
    const int64_t later = node.Int64() - Time::WallClock();
    // A number less than a year away from the clock is taken for a moment. One that lies 90
    // seconds ahead rounds to "now+2m", one 90 seconds ago to "now-2m". Whole minutes keep the
    // text mostly steady while a test runs.
    if (node.Type() == JSONType::Number && std::abs(later) < kYear) {
        const int64_t minutes = std::lround(static_cast<double>(later) / 60);
        return Format("now{0}{1}m", minutes < 0 ? "" : "+", minutes);
    }
    if (!node->IsObject() && !node->IsArray()) return node.Print();
    std::string told;
    for (const auto& [key, part] : PartsOf(node)) {
        if (const std::string value = Told(part); !IsEmpty(value)) told += " " + key + ":" + value;
    }
    return "{" + told + "}";
}

std::string ChangesAt(const std::string& path, JSONRef before, JSONRef after) {
    constexpr size_t kLongest = 1000;  // The reply that a battle keeps tells its whole enemy.
    if (HasKeys(before) && HasKeys(after)) {
        std::string changes;
        // The union of both key sets is walked. For a part that one side lacks, the subscript puts
        // in a default JSONRef, so things gained and lost take the same path as changed ones.
        Parts had = PartsOf(before), has = PartsOf(after), all = had;
        all.insert(has.begin(), has.end());
        for (const auto& [key, part] : all) changes += ChangesAt(path + key + "/", had[key], has[key]);
        return changes;
    }
    const std::string was = Told(before), is = Told(after);
    // Zero on one side and nothing on the other is no change.
    if (was == is || (IsEmpty(was) && IsEmpty(is))) return "";
    // From 100 to 150 is told as "+50"; a loss brings its own minus sign. The slash at the path's
    // end is cut off.
    if (path.starts_with("purse/")) {  // How much there was is the matter of the deeds before.
        const int64_t gain = after.Int64() - before.Int64();
        return Format("    {0}: {1}{2}\n", path.substr(0, path.size() - 1), gain > 0 ? "+" : "", gain);
    }
    return Format("    {0}: {1} -> {2}\n", path.substr(0, path.size() - 1), was.substr(0, kLongest),
                  is.substr(0, kLongest));
}

// --- What differs from the same field of another record. Trees of all that a player has would take long.

template <class Field>
JSONObject Differing(Field& field, Field& other) {
    return field == other ? JSONObject() : ToJSON(field);
}

// Works in one direction: it holds what is new or different in the first collection. A thing that
// is gone appears only when the arguments are swapped, which is why Changes calls this both ways.
template <class Thing>
JSONObject Differing(StandIn::Belongings<Thing>& things, StandIn::Belongings<Thing>& others) {
    auto tree = JSONObject::Array();
    for (const Thing& thing : things) {
        const Thing* other = others.Find(thing.id);
        if (!other || *other != thing) tree.Add(ToJSON(thing));
    }
    return tree;
}

JSONObject Differing(StandIn::AsTrees& features, StandIn::AsTrees& others) {
    auto tree = JSONObject::Object();
    for (const auto& [name, feature] : features.field) {
        const auto other = others.field.find(name);
        if (other == others.field.end() || other->second != feature) tree.AddField(name, feature.Get());
    }
    return tree;
}

JSONObject Differing(StandIn::PlayerRecord& record, StandIn::PlayerRecord& other) {
    auto tree = JSONObject::Object();
    record.Fields([&]<class Field>(std::string_view name, Field&& field) {
        if (name == "chance" || name == "next_id") return;
        other.Fields([&]<class Other>(std::string_view otherName, Other&& otherField) {
            // The inner visit meets fields of other types too, for which no comparison would
            // compile. The type picks the candidates at compile time, and the name then picks the
            // one field.
            if constexpr (std::same_as<Field, Other>) {
                if (otherName == name) tree.AddField(name, Differing(field, otherField));
            }
        });
    });
    return tree;
}

}  // namespace

StandIn::PlayerRecord Ledger::Record() const {
    StandIn::PlayerRecord record;
    server_.WithPlayer([&](const StandIn::PlayerRecord& player) { record = player; });
    return record;
}

std::string Ledger::Lines(JSONRef reply, const std::string& indent) {
    constexpr size_t kWidth = 200;
    std::string lines;
    for (int i = 0; i < reply.Count(); ++i) {
        const std::string told = Told(reply[i]);
        // Empty elements of a list are kept, since leaving them out would hide how many there are.
        if (reply->IsObject() && IsEmpty(told)) continue;
        lines += indent + (reply->IsObject() ? reply->Keys()[i] + ":" : "-");
        // What is longer than 200 characters is opened up into lines of its own, four spaces
        // further in, and so on down.
        lines += told.size() > kWidth ? "\n" + Lines(reply[i], indent + "    ") : " " + told + "\n";
    }
    return lines;
}

std::string Ledger::Changes() const {
    return Changes(record_, Record());
}

std::string Ledger::Changes(StandIn::PlayerRecord before, StandIn::PlayerRecord after) {
    return ChangesAt("", Differing(before, after), Differing(after, before));
}

void Ledger::Tell(const std::string& deed) {
    text_ += deed + "\n" + Changes();
    Skip();
}

}  // namespace gh
