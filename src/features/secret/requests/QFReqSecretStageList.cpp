#include "features/secret/requests/QFReqSecretStageList.h"

#include "features/secret/SecretDB.h"
#include "features/secret/SecretDungeonInfo.h"
#include "features/secret/SecretDungeonMarks.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

namespace {

SecretDB::Dungeons ReadSecretStages(JSONRef list, const std::string& owner) {
    SecretDB::Dungeons dungeons;
    for (const JSONRef record : CommonPacket::Elements(list)) {
        const auto dungeon = std::make_shared<SecretDungeonInfo>();
        dungeon->SetByJson(record);
        dungeon->owner_name = owner;
        dungeon->myInfo->SetTotalHP(dungeon->boss_max_hp);
        dungeons.push_back(dungeon);
    }
    return dungeons;
}

// The first name that is told of a finder stays.
void NameFinders(JSONRef finders) {
    for (const JSONRef finder : CommonPacket::Elements(finders)) {
        for (const SecretDB::Dungeon& dungeon : SecretDB::Instance().stageList) {
            if (dungeon->owner_name.empty() && dungeon->owner_id == finder["user_id"].Int64())
                dungeon->owner_name = finder["nickname"].Str();
        }
    }
}

}  // namespace

void QFReqSecretStageList::ReqSecretStageList(JSONRef json, QFNetResult&) {
    SecretDB& secrets = SecretDB::Instance();
    secrets.SetExist(SecretDB::SubDB::State);
    secrets.myStageList = ReadSecretStages(json["secret_stage_list"], PlayerInfo::username);
    secrets.stageList = ReadSecretStages(json["secret_stage_list_friend"], "");
    NameFinders(json["secret_stage_friend_list"]);
    for (const JSONRef record : CommonPacket::Elements(json["secret_stage_detail_mine"])) {
        const SecretDB::Dungeon dungeon = secrets.GetByID(record["secret_stage_id"].Int64());
        if (dungeon) dungeon->myInfo = dungeon->ReadParticipant(record, dungeon->GetByID(UserStat::MyStat().Userid));
    }
    secrets.UpdateNotChallengedStageList();
    secrets.NotifyViewObserver(SecretDB::SubDB::State);
    SecretDungeonMarks::Renew();
}

}  // namespace gh
