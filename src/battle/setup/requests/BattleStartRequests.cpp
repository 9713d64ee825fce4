#include "battle/setup/requests/BattleStartRequests.h"

#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "features/achievements/AchievementManager.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/tower/TowerInfoDB.h"
#include "net/QFNetwork.h"
#include "net/RequestKind.h"
#include "net/replies/SmallStates.h"
#include "player/UserStat.h"

namespace gh {

// --- The steps of the replies

namespace BattleReplies {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;
using Line = BeginnerQuest::CATEGORY;

void ContinueCount(const Reply& reply) {
    const JSONRef count = reply.json["continue_count"];
    if (count.IsNull()) return;
    BattleInfo::Instance().continue_count = count.Int32();
    BattleInfo::Instance().continue_packet = false;
}

void FriendCredit(const Reply&) {
    const Party& party = PartyDB::Instance().partySet.CurParty();
    const auto lender = party.IsExistFriendUnit() ? QFSocial::Instance().getByUID(party.friend_userid) : nullptr;
    if (!lender) return;
    lender->last_help = QFNetwork::EstimatedCurrentServerTime();
    AchievementManager::DoAchievement(Purpose::BATTLE_WITH_FRIEND_HERO, 1);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::BATTLE_WITH_FRIEND, 1);
}

void GoodsAndEnergySpent(const Reply& reply) {
    const int32_t before = UserStat::MyStat().Energy();
    Goods(reply);
    if (const int32_t spent = before - UserStat::MyStat().Energy(); spent > 0)
        AchievementManager::DoAchievement(Purpose::USAGE_ENERGY, spent);
}

void GrowBattlePoints(const Reply&) {
    UserStat::MyStat().BPAddMachine();
}

void GrowPoints(const Reply& reply) {
    UserStat::MyStat().EnergyAddMachine();
    GrowBattlePoints(reply);
}

void UsedHeroes(const Reply& reply) {
    CommonPacket::ParserSub_UsedUnitIDList(reply.json["used_unit_id_list"]);
}

void NobodyHasDied(const Reply&) {
    UserStat::MyStat().tower_info->SetHellMissionCondition(true);
}

template <TowerInfoDB::TOWER_MODE mode>
void NotePerfectClear(const Reply&) {
    TowerInfoDB& tower = *UserStat::MyStat().tower_info;
    tower.SetPerfectClearByTowerMode(mode, tower.CheckTowerPerfectClearByTowerMode(mode));
}

template <Purpose purpose, int32_t quantity = 1>
void Achieve(const Reply&) {
    AchievementManager::DoAchievement(purpose, quantity);
}

template <Line line>
void ResetBeginnerQuest(const Reply&) {
    if (BeginnerGuideInstance* guide = BeginnerGuideManager::CurrentGuide(line)) guide->ConditionCheckInit();
}

template <class Request>
void AskFor(const Reply&) {
    QFNetwork::RequestPacket<Request>();
}

}  // namespace
}  // namespace BattleReplies

// --- The story

void QFReqBattleStartNormal::MakePacket(JSONObject& json, int32_t stageId, bool autoStart,
                                        const JSONObject& unitCheck) {
    json.AddField("stage_id", stageId);
    json.AddField("auto_start", autoStart ? 1 : 0);
    json.AddField("unit_check", unitCheck);
}

void QFReqBattleStartNormal::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {ContinueCount, EnemiesAndDrops, FloraGift, FriendCredit, GoodsAndEnergySpent,
                             GrowBattlePoints, Periodic, EnemyPets, ResetBeginnerQuest<Line::HeroGrowing>});
}

// --- The farming dungeons

void FloorStartRequest::MakePacket(JSONObject& json, int32_t stageId, int32_t floor, bool autoStart,
                                   const JSONObject& unitCheck) {
    json.AddField("stage_id", stageId);
    json.AddField("floor", floor);
    json.AddField("auto_start", autoStart ? 1 : 0);
    json.AddField("unit_check", unitCheck);
}

void QFReqBattleStartEquipment::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult},
         {EnemiesAndDrops, FloraGift, FriendCredit, Goods, GrowPoints, Achieve<Purpose::EQUIPMENT_DUNGEON_CLEAR>,
          Periodic, EnemyPets, ResetBeginnerQuest<Line::EquipmentDungeon>});
}

void QFReqBattleStartJewel::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult},
         {EnemiesAndDrops, FloraGift, FriendCredit, Goods, GrowPoints, Achieve<Purpose::JEWEL_DUNGEON_CLEAR>, Periodic,
          EnemyPets, ResetBeginnerQuest<Line::JewelDungeon>});
}

void QFReqBattleStartPet::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, FloraGift, FriendCredit, Achieve<Purpose::PET_DUNGEON_CLEAR>, Goods,
                             GrowPoints, Periodic, EnemyPets});
}

void QFReqBattleStartMythologyEquipment::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, FriendCredit, Goods, GrowPoints, FloraGift, Periodic, EnemyPets,
                             Achieve<Purpose::USAGE_MYTHOLOGY_EQUIPMENT_FARMING>});
}

void QFReqBattleStartRune::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, FloraGift, Goods, GrowPoints, Periodic, EnemyPets, UsedHeroes,
                             Achieve<Purpose::BATTLE_START_RUNE, 0>});
}

void QFReqBattleStartEvent::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult},
         {EnemiesAndDrops, Goods, GrowPoints, FloraGift, Periodic, EnemyPets, AskFor<QFReqFarmingEventState>});
}

void QFReqBattleStartAdvances::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAfterDoppelgangersAndDrops, FloraGift, Achieve<Purpose::ADVANCE_DUNGEON_ENTERANCE>,
                             Goods, GrowPoints, Periodic, AskFor<QFReqFarmingAdvancesState>});
}

// --- The tower

namespace {

void AskForTowerFloor(JSONObject& json, TowerInfoDB::TOWER_MODE mode, int32_t stageId, int32_t floor, bool autoStart,
                      const JSONObject& unitCheck) {
    FloorStartRequest::MakePacket(json, stageId, floor, autoStart, unitCheck);
    TowerInfoDB& tower = *UserStat::MyStat().tower_info;
    if (tower.GetFloorIdByTowerMode(mode) >= floor) return;
    tower.SetStageIdByTowerMode(mode, stageId);
    tower.SetFloorByTowerMode(mode, floor);
}

}  // namespace

void QFReqBattleStartTower::MakePacket(JSONObject& json, int32_t stageId, int32_t floor, bool autoStart,
                                       const JSONObject& unitCheck) {
    AskForTowerFloor(json, TowerInfoDB::NORMAL, stageId, floor, autoStart, unitCheck);
}

void QFReqBattleStartTower::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, EnemyPets, FloraGift, GoodsAndEnergySpent, GrowPoints});
}

void QFReqBattleStartTowerHard::MakePacket(JSONObject& json, int32_t stageId, int32_t floor, bool autoStart,
                                           const JSONObject& unitCheck) {
    AskForTowerFloor(json, TowerInfoDB::HARD, stageId, floor, autoStart, unitCheck);
}

void QFReqBattleStartTowerHard::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, FloraGift, GoodsAndEnergySpent, NotePerfectClear<TowerInfoDB::HARD>});
}

void QFReqBattleStartTowerHell::MakePacket(JSONObject& json, int32_t stageId, int32_t floor,
                                           const JSONObject& unitCheck) {
    AskForTowerFloor(json, TowerInfoDB::HELL, stageId, floor, false, unitCheck);
    json.RemoveField("auto_start");
}

void QFReqBattleStartTowerHell::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult},
         {EnemiesAndDrops, FloraGift, GoodsAndEnergySpent, NobodyHasDied, NotePerfectClear<TowerInfoDB::HELL>});
}

// --- The sky castle

namespace {
const RegisteredRequest<QFReqBattleStartFortress> fortressStart;
}

void QFReqBattleStartFortress::MakePacket(JSONObject& json, int32_t stageId, int32_t startCostType) {
    json.AddField("stage_id", stageId);
    json.AddField("start_cost_type", startCostType);
}

void QFReqBattleStartFortress::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    Read({json, netResult}, {EnemiesAndDrops, EnemyPets, Goods});
}

}  // namespace gh
