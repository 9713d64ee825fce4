/*
 * Answers requests that store or read the player's settings. Push settings and client texts are
 * held in StoredSettings within the exchange's state, so a later read finds them; the last two
 * replies only send back what the request held.
 */
#include <optional>

#include "standin/StandInReply.h"

// What the client stores on the server comes back as it was stored.

namespace gh {
namespace {

struct StoredSettings {
    // Empty until the first store, which tells "never stored" apart from stored settings without
    // content.
    std::optional<JSONObject> push;
    JSONObject clientTexts = JSONObject::Object();
};

StoredSettings& Stored(StandInExchange& exchange) {
    return exchange.state.Of<StoredSettings>();
}

const StandInReply storePush("QFReqPushSetting", [](StandInExchange& exchange) {
    // The new settings replace the old ones whole, and emplace returns the stored object, which
    // also becomes the reply.
    exchange.retdata = Stored(exchange).push.emplace(*exchange.reqdata);
});

const StandInReply readPush("QFReqPushSettingInfo", [](StandInExchange& exchange) {
    if (const auto& push = Stored(exchange).push) exchange.retdata = *push;
});

const StandInReply storeTexts("QFReqClientSaveUpdate", [](StandInExchange& exchange) {
    // Merged rather than replaced, so texts that this request does not name are kept.
    Stored(exchange).clientTexts.Merge(*exchange.reqdata["save_data_list"]);
});

const StandInReply readTexts("QFReqClientSaveState", [](StandInExchange& exchange) {
    exchange.retdata.SetField("save_data_list", Stored(exchange).clientTexts);
});

const StandInReply storeFriendlyMatch("QFReqVirtualBattleUpdate", [](StandInExchange& exchange) {
    exchange.retdata.SetField("virtual_battle", *exchange.reqdata);
});

const StandInReply storeVillage("QFReqUnitBossSetting", [](StandInExchange& exchange) {
    JSONObject& placed = exchange.retdata.SetField("unit_boss_list", JSONObject::Array());
    // The ids arrive bare and go back as objects: [7, 9] becomes [{"unit_id": 7}, {"unit_id": 9}].
    for (const JSONRef id : exchange.reqdata["unit_id_list_town_party"])
        placed.Add(JSONObject::Object({{"unit_id", id.Int64()}}));
});

}  // namespace
}  // namespace gh
