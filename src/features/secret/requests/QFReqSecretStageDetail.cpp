#include "features/secret/requests/QFReqSecretStageDetail.h"

#include "features/secret/SecretDB.h"
#include "features/secret/SecretDungeonInfo.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqSecretStageDetail::MakePacket(JSONObject& json, int64_t ownerId, int64_t stageId) {
    json.AddField("user_id_owner", ownerId);
    json.AddField("secret_stage_id", stageId);
}

void QFReqSecretStageDetail::ReceivePacket(JSONRef json, QFNetResult&) {
    SecretDB& secrets = SecretDB::Instance();
    const SecretDB::Dungeon dungeon = secrets.GetByID(json["secret_stage"]["secret_stage_id"].Int64());
    if (!dungeon) return;
    dungeon->SetByJson(json["secret_stage"]);
    dungeon->userInfoList.clear();
    for (const JSONRef record : CommonPacket::Elements(json["secret_stage_detail"])) {
        const auto participant = dungeon->ReadParticipant(record, nullptr);
        if (participant->IsPlayer()) dungeon->myInfo = participant;
    }
    dungeon->AskForProfiles();
    secrets.SetExist(SecretDB::SubDB::ListDetail);
    secrets.NotifyViewObserver(SecretDB::SubDB::ListDetail);
}

}  // namespace gh
