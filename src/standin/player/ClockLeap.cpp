#include "standin/player/ClockLeap.h"

#include <string>

#include "engine/text/JSONRecord.h"
#include "engine/text/Strings.h"

namespace gh::StandIn {
namespace {

// Lists that others have made longer or shorter stay as the player has left them.
JSONObject WithoutWaiting(JSONRef record, JSONRef before, JSONRef waited) {
    if (*record == *waited) return *before;
    const int count = record.Count();
    if (record->IsArray() && before.Count() == count && waited.Count() == count) {
        auto list = JSONObject::Array();
        for (int i = 0; i < count; ++i) list.Add(WithoutWaiting(record[i], before[i], waited[i]));
        return list;
    }
    if (!record->IsObject()) return *record;
    auto right = JSONObject::Object();
    for (const auto [key, member] : record.Members()) {
        if (before.HasField(key))
            right.AddField(key, WithoutWaiting(member, before[key], waited[key]));
        else if (*member != *waited[key])
            right.AddField(key, member);
    }
    return right;
}

// Only goods may be as many as a moment has seconds.
void MoveBack(JSONObject& node, const std::string& before, int64_t firstAhead, int64_t ahead) {
    const int64_t moment = node.Int64();
    if (moment >= firstAhead && !Strings::Contains(before, std::to_string(moment))) node.SetNumber(moment - ahead);
    for (int i = 0; i < node.Count(); ++i) {
        const bool isGoods = node.IsObject() && (node.Keys()[i] == "purse" || node.Keys()[i] == "amount");
        if (!isGoods) MoveBack(*node.GetElement(i), before, firstAhead, ahead);
    }
}

}  // namespace

bool HasOnlyWaited(PlayerRecord before, PlayerRecord after) {
    for (PlayerRecord* record : {&before, &after}) {
        for (const auto& [key, since] : record->growing_since) record->purse.erase(key);
        record->growing_since.clear(), record->parties.clear(), record->features.clear();
        record->next_id = record->chance = 0;
    }
    return before == after;
}

PlayerRecord SetRight(const PlayerRecord& record, const PlayerRecord& before, const PlayerRecord& waited,
                      int64_t firstAhead, int64_t ahead) {
    if (record == waited) return before;
    const JSONObject known = ToJSON(before);
    JSONObject right = WithoutWaiting(ToJSON(record), known, ToJSON(waited));
    MoveBack(right, known.Print(), firstAhead, ahead);
    right.SetField("next_id", record.next_id);  // Some of its ids are in use.
    return FromJSON<PlayerRecord>(right);
}

}  // namespace gh::StandIn
