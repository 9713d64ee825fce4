/*
 * Extends the packet of QFReqClientSaveState, so the key list sent names the same keys as the two
 * texts.
 */
#include "player/requests/QFReqClientSaveUpdate.h"

#include "player/requests/QFReqClientSaveState.h"

namespace gh {

void QFReqClientSaveUpdate::MakePacket(JSONObject& json, std::string_view powerupSetting, std::string_view decks) {
    QFReqClientSaveState::MakePacket(json);
    json.AddField("save_data_list", JSONObject::Object({{"1", powerupSetting}, {"2", decks}}));
}

}  // namespace gh
