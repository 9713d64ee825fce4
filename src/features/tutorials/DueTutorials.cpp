// What is due to be taught: asked in the village, and at the end of a battle.

#include <algorithm>
#include <optional>
#include <utility>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/FirstStages.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldraid/WorldRaidManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

namespace due {

using enum TutorialType;

bool IsInBattle() {
    return Game::GameState == Game::BATTLE_STATE;
}

// --- Quests, which wait as icons until the player follows them

// One that opens with the level that the player has just reached is announced over the result.
void ListFeature(TutorialType feature) {
    if (!TutorialManager::IsDue(feature)) return;
    TutorialManager::StartTutorial(feature);
    if (UserStat::MyStat().Level() == TutorialManager::GetStartLevel(feature) && IsInBattle())
        TutorialManager::SetQuest(feature);
}

void ListQuests() {
    using Manager = TutorialManager;
    for (const TutorialType feature : {BlackMarket, Card, PointMarket, Artifact}) ListFeature(feature);
    if (Manager::IsTutorialCleared(DungeonEvent7_2) && Manager::IsAhead(HardMode)) {
        Manager::StartTutorial(HardMode);
        if (IsInBattle()) Manager::SetQuest(HardMode);
    }
    if (Manager::IsTutorialCleared(GuildMember) && Manager::IsAhead(GuildBattle_PartySetting))
        Manager::StartTutorial(GuildBattle);
    if (Manager::IsDue(AdvanceDungeon)) Manager::StartTutorial(AdvanceDungeon);
    if (Manager::IsAhead(Rune)) Manager::StartTutorial(Rune);
    if (Manager::IsStartLevelReached(RuneDungeon) && Manager::IsAhead(RuneParty)) Manager::StartTutorial(RuneDungeon);
}

bool AnnounceQuest() {
    AbstractTutorialProcess* quest = TutorialManager::CurrentQuest();
    if (!quest || !IsInBattle()) return false;
    if (quest->Step > 1) {  // Announced already.
        TutorialManager::PutDownQuest();
        return false;
    }
    quest->Step = 1;
    quest->Process(-1);
    return true;
}

// --- Forced tutorials, one at a time

bool IsHardTowerOpen() {
    const auto& tower = UserStat::MyStat().tower_info;
    return tower && tower->IsTowerOpenByTowerMode(TowerInfoDB::HARD);
}

// A battle tells of the hard tower only when it has opened it.
bool HasWonHardTower() {
    return Battle::CurrentStage().stage_id == GeneralData::GetGeneralData().treasure_tower_hard_open_stage_id &&
           !Battle::Instance()->result.reward.RewardItems().empty();
}

// These lead through the village. Over a result they would wait for it behind the lock that keeps the player from going
// there.
constexpr TutorialType kFirstDays[] = {OneYearEvent, DungeonClearReward, PartyManagement};

bool WaitsForVillage() {
    const AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess();
    return lesson && IsInBattle() && std::ranges::count(kFirstDays, lesson->TutorialType()) > 0;
}

std::optional<TutorialType> NextForced() {
    using Manager = TutorialManager;
    if (const auto* first = std::ranges::find_if(kFirstDays, Manager::IsAhead); first != std::end(kFirstDays))
        return IsInBattle() ? std::nullopt : std::optional(*first);
    for (const TutorialType feature : {UnitMixRandom, EquipmentDungeon, JewelDungeon, Arena, Explore, TreasureTower}) {
        if (Manager::IsDue(feature)) return feature;
    }
    if (WorldBossInfo::IsBossOpen() && Manager::IsAhead(Worldboss)) return Worldboss;
    if (IsHardTowerOpen() && Manager::IsAhead(TreasureTowerHard)) {
        if (IsInBattle() && !HasWonHardTower()) return {};
        return TreasureTowerHard;
    }
    if (Manager::IsDue(PetDungeon)) return PetDungeon;
    if (Game::worldRaidManager().worldRaidUserInfo.IsOpen() && Manager::IsAhead(WorldRaid)) return WorldRaid;
    return {};
}

// Before the player has a name, only these lead on. The first two are taught in a battle, and one that was lost there
// is fought again.
void LeadFirstPlay() {
    for (const TutorialType lesson : {First_Clear, Second_Clear, NicknameSetting}) {
        if (!TutorialManager::IsAhead(lesson)) continue;
        if (FirstStages::IsOne(lesson) && !IsInBattle()) return FirstStages::EnterFromVillage(lesson);
        TutorialManager::StartTutorial(lesson);
        if (IsInBattle() && FirstStages::IsElsewhere(lesson)) return;
        break;
    }
    TutorialManager::RunCurrentTutorial();
}

void HideNextStageArrow() {
    const Battle* battle = Battle::Instance();
    if (IsInBattle() && battle && battle->state == BATTLE_STATE::RESULT) battle->result.ShowToNextStageIndicator(false);
}

// --- The story

constexpr int32_t kStoryDungeons = 7;
constexpr TutorialType kEndings[kStoryDungeons] = {DungeonEvent1_2, DungeonEvent2_2, DungeonEvent3_2, DungeonEvent4_2,
                                                   DungeonEvent5_2, DungeonEvent6_2, DungeonEvent7_2};

// The last stage of the dungeon whose story the ending closes.
const Stage* LastStage(int32_t index) {
    const Dungeon* dungeon = Game::GetDungeonRSC(index + 1);
    return dungeon && !dungeon->list.empty() ? &dungeon->list.back() : nullptr;
}

// The third to the fifth stage go on with their story once they are won.
bool GoesOnAfterVictory() {
    constexpr std::pair<size_t, TutorialType> stories[] = {{2, Third_Clear}, {3, Fourth_Clear}, {4, Fifth_Clear}};
    const Dungeon* dungeon = Game::GetDungeonRSC(1);
    return dungeon && std::ranges::any_of(stories, [&](const auto& story) {
               return story.first < dungeon->list.size() &&
                      dungeon->list[story.first].stage_id == Battle::CurrentStage().stage_id &&
                      TutorialManager::IsAhead(story.second);
           });
}

}  // namespace due

}  // namespace

bool TutorialManager::TutorialCheckCondition() {
    if (PlayerInfo::isTutorial()) {
        due::LeadFirstPlay();
        return true;
    }
    due::ListQuests();
    const bool hasAnnounced = due::AnnounceQuest();
    if (const auto next = due::NextForced()) StartTutorial(*next);
    if (!IsTutorialPlaying() || due::WaitsForVillage()) return hasAnnounced;
    due::HideNextStageArrow();
    RunCurrentTutorial();
    return true;
}

void TutorialManager::StoryCheckCondition() {
    AbstractTutorialProcess* story = CurrentStoryProcess();
    if (story && due::GoesOnAfterVictory()) {
        story->StepProcess();
        return story->Process(-1);
    }
    for (int32_t index = 0; index < due::kStoryDungeons; ++index) {
        const Stage* last = due::LastStage(index);
        if (last && last->stage_id == Battle::CurrentStage().stage_id && IsAhead(due::kEndings[index]))
            StartTutorial(due::kEndings[index]);
    }
    if (CurrentStoryProcess()) CurrentStoryProcess()->Process(-1);
}

void TutorialManager::StoryAutoClear() {
    for (int32_t index = 0; index < due::kStoryDungeons; ++index) {
        const Stage* last = due::LastStage(index);
        if (last && last->ClearStage && IsAhead(due::kEndings[index])) SetTutorialClear(due::kEndings[index]);
    }
}

}  // namespace gh
