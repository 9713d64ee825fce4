// What the end of a tower floor brings, in each of the three modes.

#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "data/GeneralData.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/guides/GuideQuestManager.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tutorials/TutorialManager.h"
#include "net/replies/BattleRewards.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

namespace {
namespace towers {

using namespace BattleReplies;
using enum TowerInfoDB::TOWER_MODE;
using Purpose = Achievement::PURPOSE_TYPE;

constexpr int32_t kHighestFloor = 9999;  // Of any tower there may be: each floor is reported by itself.

// Dereferenced without a test: the player's tower_info has to be there before any tower reply
// arrives.
TowerInfoDB& Tower() {
    return *UserStat::MyStat().tower_info;
}

int32_t FoughtFloor() {
    return BattleInfo::Instance().CurrentTowerFloor;
}

void TellEverybody(ChatType type, std::string_view textKey) {
    // Without a chat there is nobody to tell, and the win goes on as usual.
    if (QFChatUI* chat = QFChatUI::Instance())
        chat->SendNormalNotify2(type, textKey, PlayerInfo::username, QFChatUI::GotType::None);
}

// --- A win. The tower's record still holds the floor and the stage from before the battle.

void Items(const Reply& reply) {
    CommonPacket::ParserSub__battle_result_reward_item(reply.json["reward"], Battlefield::Running().result, false);
}

void CatchUpFloors(const Reply& reply, Purpose purpose) {
    // The floors cleared are one less than the next floor: 5 gives 4. A next floor of 0 is raised
    // to 1 first, so the result is 0 and never negative.
    CatchUp(purpose, std::max(reply.json["next_floor"].Int32(), 1) - 1);
}

bool HasWonTopFloor(TowerInfoDB::TOWER_MODE mode, int32_t topStageId) {
    // Compares with the stored floor and stage, so repeating a lower floor is not announced.
    // Finish must not store the next floor before this has run.
    return FoughtFloor() == Tower().GetFloorIdByTowerMode(mode) && Tower().GetStageIdByTowerMode(mode) == topStageId;
}

bool HasBecomePerfect(TowerInfoDB::TOWER_MODE mode) {
    // True once: the first call judges by the clear states, the second reads the flag that the win
    // steps set straight afterwards.
    return Tower().CheckTowerPerfectClearByTowerMode(mode) && !Tower().IsPerfectClearByTowerMode(mode);
}

void WinNormal(const Reply& reply) {
    Items(reply);
    // Any win from the opening stage onwards opens hard mode, for as long as the tutorial for it
    // has not been cleared.
    if (Battle::CurrentStage().stage_id >= GeneralData::GetGeneralData().treasure_tower_hard_open_stage_id &&
        !TutorialManager::IsTutorialCleared(TutorialType::TreasureTowerHard))
        Tower().SetTowerOpenByTowerMode(HARD, true);
    CatchUpFloors(reply, Purpose::TREASURE_DUNGEON_CLEAR);
    // Floor 10 exactly; a win on floor 11 does not make up for it.
    if (FoughtFloor() == 10) GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::TREASURE_TOWER_10FLOOR_CLEAR, 1);
}

void WinHard(const Reply& reply) {
    const GeneralData& general = GeneralData::GetGeneralData();
    if (HasWonTopFloor(HARD, general.treasure_tower_hard_end_stage_id))
        TellEverybody(ChatType::TowerHardClear_V2, "QFChatUI_CongratulateClearTowerHard");
    // Unlike the opening of hard mode this needs the very stage, so a win beyond it does not open
    // hell.
    if (Battle::CurrentStage().stage_id == general.treasure_tower_hell_open_stage_id)
        Tower().SetTowerOpenByTowerMode(HELL, true);
    if (HasBecomePerfect(HARD)) {
        TellEverybody(ChatType::TowerHardPerfectClear_V2, "QFChatUI_CongratulatePerfectClearTowerHard");
        // Ends the announcements: from here on HasBecomePerfect is false for this mode.
        Tower().SetPerfectClearByTowerMode(HARD, true);
    }
    Items(reply);
    CatchUpFloors(reply, Purpose::TREASURE_DUNGEON_HARD_CLEAR);
}

void WinHell(const Reply& reply) {
    if (HasWonTopFloor(HELL, GeneralData::GetGeneralData().treasure_tower_hell_end_stage_id))
        TellEverybody(ChatType::TowerHellClear_V2, "QFChatUI_CongratulateClearTowerHell");
    if (HasBecomePerfect(HELL)) {
        TellEverybody(ChatType::TowerHellPerfectClear_V2, "QFChatUI_CongratulatePerfectClearTowerHell");
        Tower().SetPerfectClearByTowerMode(HELL, true);
        // Inside the test for the first perfect clear, so later wins do not count again.
        AchievementManager::DoAchievement(Purpose::TREASURE_DUNGEON_HELL_ALL_CLEAR, 1);
    }
    Items(reply);
    CatchUpFloors(reply, Purpose::TREASURE_DUNGEON_HELL_CLEAR);
}

// --- Any outcome

void ReadFloorState(JSONRef json, TowerInfoDB::TOWER_MODE mode) {
    const JSONRef state = json["clear_state"];
    if (mode == HELL) {
        // Hell details are read from every reply, with or without a clear state.
        Tower().Hell().SetHellModeInfoJsonToData(json);
        // Hell hands over the whole reply, whereas the other modes store a single number. A reply
        // without "clear_state" leaves the recorded state alone.
        if (!state.IsNull()) Tower().SetTowerClearStateJsonByTowerMode(HELL, FoughtFloor(), json);
    } else if (!state.IsNull()) {
        Tower().SetTowerClearStateByTowerMode(mode, FoughtFloor(), state.Int32());
    }
}

// Giving up is judged like a loss, unless the floor is given up only to be tried again.
void Finish(const Reply& reply, TowerInfoDB::TOWER_MODE mode, Step win) {
    // BattlePauseState::OnReplay raises the flag before the floor is tried again. Exchange lowers
    // it at once, so one reply is ignored entirely, goods included, and the next is handled as
    // usual.
    if (std::exchange(BattleInfo::Instance().towerReplay, false)) return;
    const JSONRef json = reply.json;
    Battle& battle = Battlefield::Running();
    // Next floor and level are checked before any of the reply is stored.
    RequireWithin(json, "next_floor", 0, kHighestFloor);
    RequireSoundLevel(json);

    // Comes before the win steps, so HasBecomePerfect already sees the state of the floor just
    // fought.
    ReadFloorState(json, mode);
    battle.result.winner = json["winner"].Int32();
    battle.result.reward.InitRewardItems();
    // Must stay above the two setters below: HasWonTopFloor compares the fought floor with the
    // stored one, which they replace by the next.
    if (battle.result.IsWon()) win(reply);
    // The win steps fill in the items, so the check follows them. After a loss it sees the freshly
    // initialised reward.
    RequireSoundItems(battle.result.reward);
    Tower().SetStageIdByTowerMode(mode, json["next_stage_id"].Int32());
    Tower().SetFloorByTowerMode(mode, json["next_floor"].Int32());
    RaisePlayerLevel(reply);
    battle.result.m_bLevelUp = CommonPacket::Flag(json["level_up"]);
    CatchUpPlayerLevel();
    battle.SetState(BATTLE_STATE::JUDGE);
    Read(reply, {Goods, BeLegend});
}

}  // namespace towers
}  // namespace

void QFReqBattleFinishTower::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    towers::Finish({json, netResult}, TowerInfoDB::NORMAL, towers::WinNormal);
}

void QFReqBattleFinishTowerHard::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    towers::Finish({json, netResult}, TowerInfoDB::HARD, towers::WinHard);
}

void QFReqBattleFinishTowerHell::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    towers::Finish({json, netResult}, TowerInfoDB::HELL, towers::WinHell);
}

}  // namespace gh
