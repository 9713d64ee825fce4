#include "features/secret/requests/QFReqCommonSecretStageEventDetail.h"

#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretDB.h"
#include "features/social/UserDB.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqCommonSecretStageEventDetail::MakePacket(JSONObject& json, int64_t eventId) {
    json.AddField("server_id_user", UserDB::MyServerId());
    json.AddField("event_id", eventId);
}

// Whoever has left the top stays in the list.
void QFReqCommonSecretStageEventDetail::ReceivePacket(JSONRef json, QFNetResult&) {
    SecretDB& secrets = SecretDB::Instance();
    const SecretDB::EventDungeon event = secrets.GetByEventID(json["secret_stage"]["event_id"].Int64());
    if (!event) return;
    event->SetByJson(json["secret_stage"]);
    for (const JSONRef record : CommonPacket::Elements(json["pvp_rank_info_top"])) event->ReadRanked(record);
    if (const JSONRef mine = json["pvp_rank_info_me"]; mine.Count() > 0) event->myInfo = event->ReadRanked(mine);
    event->AskForProfiles();
    secrets.SetExist(SecretDB::SubDB::EventDetail);
    secrets.NotifyViewObserver(SecretDB::SubDB::EventDetail);
}

}  // namespace gh
