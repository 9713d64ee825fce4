#include "player/requests/QFReqClientSaveState.h"

#include <optional>

#include "core/UtilText.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "features/growth/UnitPowerupSettingInfo.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// None for a text that is absent or spoiled: that record stays as it is, and the other still loads.
std::optional<JSONObject> Decode(JSONRef stored) {
    if (stored.IsNull()) return std::nullopt;
    try {
        return JSONObject::TryParse(Util::Base64Decode(stored.Str()));
    } catch (const FormatError&) {
        Log::Warning("A setting that the server keeps for the client cannot be read");
        return std::nullopt;
    }
}

}  // namespace

void QFReqClientSaveState::MakePacket(JSONObject& json) {
    json.AddField("save_key_list", JSONObject::Array({1, 2}));
}

void QFReqClientSaveState::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef texts = json["save_data_list"];
    if (texts.IsNull()) return;
    if (!texts["1"]) UserDataManager::UnitPowerupSetting().Init();  // An account that has never stored any.
    if (const auto powerup = Decode(texts["1"])) UserDataManager::LoadUnitPowerupSetting(*powerup);
    if (const auto decks = Decode(texts["2"])) UserDataManager::LoadDeck(*decks);
}

}  // namespace gh
