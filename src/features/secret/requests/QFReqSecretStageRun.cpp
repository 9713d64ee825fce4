#include "features/secret/requests/QFReqSecretStageRun.h"

#include "features/achievements/AchievementManager.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretDB.h"
#include "features/secret/screens/SecretDungeonBattlePopupState.h"
#include "features/social/UserDB.h"
#include "net/QFNetwork.h"
#include "net/replies/CommonPacket.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

namespace {

void PayForAttack(JSONRef json) {
    using Purpose = Achievement::PURPOSE_TYPE;
    UserStat& player = UserStat::MyStat();
    const int32_t before = player.Energy();
    CommonPacket::ReadGoodsState(json);
    if (player.Energy() < before) AchievementManager::DoAchievement(Purpose::USAGE_ENERGY, before - player.Energy());
    AchievementManager::DoAchievement(Purpose::SECRET_DUNGEON_PLAY, 1);
    player.EnergyAddMachine();
}

}  // namespace

void QFReqSecretStageRun::MakePacket(JSONObject& json, int64_t ownerId, int64_t stageId, const SecretAttack& attack) {
    json.AddField("ss_user_id", ownerId);
    json.AddField("ss_stage_id", stageId);
    attack.Write(json);
}

// The heroes and the pet must rest now, which their lists tell. All this holds even if a new list has dropped the
// dungeon meanwhile.
void QFReqSecretStageRun::ReceivePacket(JSONRef json, QFNetResult&) {
    PayForAttack(json);
    QFNetwork::RequestPacket<QFReqUnitList>();
    QFNetwork::RequestPacket<QFReqPetList>();
    const JSONRef record = json["secret_stage"];
    const SecretDB::Dungeon dungeon = SecretDB::Instance().GetByID(record["secret_stage_id"].Int64());
    if (!dungeon) return;
    const int64_t hitPointsBefore = dungeon->boss_hp;
    dungeon->SetByJson(record);
    dungeon->myInfo = dungeon->ReadParticipant(json["secret_stage_user"], dungeon->GetByID(UserStat::MyStat().Userid));
    dungeon->myInfo->SetLastDamage(json["damage"].Int64());
    SecretDungeonBattlePopupState::Open(dungeon, hitPointsBefore);
}

void QFReqSecretStageEventRun::MakePacket(JSONObject& json, int64_t eventId, const SecretAttack& attack) {
    json.AddField("event_id", eventId);
    attack.Write(json);
}

void QFReqSecretStageEventRun::ReceivePacket(JSONRef json, QFNetResult&) {
    std::vector<QFGoodsTypeInstance> reward;
    CommonPacket::ParserSub__goods_itemlist(reward, json["turn_reward"], /*isSummonMission=*/false);
    PayForAttack(json);
    const JSONRef record = json["secret_stage_event"];
    const SecretDB::EventDungeon event = SecretDB::Instance().GetByEventID(record["event_id"].Int64());
    if (!event) return;
    const int64_t hitPointsBefore = event->boss_hp;
    event->SetByJson(record);
    event->myInfo = event->ReadParticipant(json["secret_stage_event_user"],
                                           event->GetByServerAndID(UserDB::MyServerId(), UserStat::MyStat().Userid));
    event->myInfo->IsZededDungeon = true;
    event->myInfo->SetLastDamage(json["damage"].Int64());
    SecretDungeonBattlePopupState::Open(event, hitPointsBefore, std::move(reward));
}

}  // namespace gh
