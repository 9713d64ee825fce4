#include "battle/setup/BattleInfo.h"

#include <algorithm>
#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "data/schema/DungeonRows.h"
#include "engine/device/Application.h"
#include "features/arena/ArenaDay.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/tower/screens/TowerRewardPopupState.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const ResetAtRunEnd battleInfoReset(BattleInfo::CurrentStage, BattleInfo::CurrentDungeon, BattleInfo::CurrentCategory);
// All but where the camps stand.
void ForgetPlayer() {
    BattleInfo& info = BattleInfo::Instance();
    info.SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    const BattleInfo::CampInfo camps = info.campInfo;
    info = {};
    info.campInfo = camps;
}
const AtLogout registered(BattleInfo::PrevStage, BattleInfo::PrevDungeon, BattleInfo::PrevCategory,
                          BattleInfo::CurrentBossRaidItem, BattleInfo::CurrentEventDungeonType,
                          BattleInfo::UnsetStageInfo, ForgetPlayer);

struct FloorPair {
    DUNGEON_CATEGORY category;
    int32_t BattleInfo::* previous;
    int32_t BattleInfo::* current;
    BattleInfo::EventDungeonType event = BattleInfo::EventDungeonType::None;
};

// None in a mode without floors.
const FloorPair* CurrentFloorPair() {
    using enum DUNGEON_CATEGORY;
    using Event = BattleInfo::EventDungeonType;
    static constexpr FloorPair kPairs[] = {
        {TOWER_OF_TREASURE, &BattleInfo::PrevTowerFloor, &BattleInfo::CurrentTowerFloor},
        {EQUIPMENT, &BattleInfo::PrevEquipFloor, &BattleInfo::CurrentEquipFloor},
        {JEWEL, &BattleInfo::PrevJewelFloor, &BattleInfo::CurrentJewelFloor},
        {PET, &BattleInfo::PrevPetFloor, &BattleInfo::CurrentPetFloor},
        {GOD_EQUIPMENT, &BattleInfo::PrevMythlogyEquipmentFloor, &BattleInfo::CurrentMythlogyEquipmentFloor},
        {RUNE, &BattleInfo::PrevRuneFloor, &BattleInfo::CurrentRuneFloor},
        {ADVANCE, &BattleInfo::PrevUnitAdvanceFloor, &BattleInfo::CurrentUnitAdvanceFloor},
        {EVENT, &BattleInfo::PrevGoldFloor, &BattleInfo::CurrentGoldFloor, Event::Gold},
        {EVENT, &BattleInfo::PrevPowerupStoneFloor, &BattleInfo::CurrentPowerupStoneFloor, Event::PowerupStone},
        {EVENT, &BattleInfo::PrevBlessedUnitFloor, &BattleInfo::CurrentBlessedUnitFloor, Event::BlessedUnit},
    };
    if (!BattleInfo::CurrentDungeon) return nullptr;
    for (const FloorPair& pair : kPairs) {
        if (pair.category != BattleInfo::CurrentDungeon->DungeonCategory()) continue;
        if (pair.category != EVENT || pair.event == BattleInfo::CurrentEventDungeonType) return &pair;
    }
    return nullptr;
}

void KeepStageAsPrevious() {
    BattleInfo::PrevStage = BattleInfo::CurrentStage;
    BattleInfo::PrevDungeon = BattleInfo::CurrentDungeon;
    BattleInfo::PrevCategory = BattleInfo::CurrentCategory;
}

void ResolveStage(Stage* stage) {
    DungeonSet& dungeons = DungeonDB::Instance().dungeonSet;
    Dungeon* dungeon = stage ? dungeons.GetDungeon(stage->dungeon_id) : nullptr;
    BattleInfo::CurrentStage = stage;
    BattleInfo::CurrentDungeon = dungeon;
    BattleInfo::CurrentCategory = dungeon ? &dungeons.categoryList.at(dungeon->type) : nullptr;
}

template <class Popup>
void IfOpen(void (Popup::*operation)()) {
    if (Game::IsStackedSubGameState(Popup::kId)) (Game::Popup<Popup>().*operation)();
}

}  // namespace

// --- The stage

void BattleInfo::SetStageInfo(Stage* stage) {
    KeepStageAsPrevious();
    ResolveStage(stage);
    BattleInfo& info = Instance();
    info.ForgetArenaOpponent();
    info.CurrentDefGuildID = info.CurrentDefGuildUserID = info.CurrentDefGuildPosition = 0;
}

void BattleInfo::SetStageInfoWithFloor(Stage* stage, int32_t floor) {
    KeepStageAsPrevious();
    ResolveStage(stage);
    if (const FloorPair* pair = CurrentFloorPair()) this->*pair->previous = std::exchange(this->*pair->current, floor);
}

void BattleInfo::ReturnToPreviousStage() {
    if (!PrevStage || (CurrentStage && CurrentStage->stage_id == PrevStage->stage_id)) return;
    ResolveStage(PrevStage);
    if (const FloorPair* pair = CurrentFloorPair()) this->*pair->current = this->*pair->previous;
}

void BattleInfo::SetStageInfoPVP(Stage* stage, int64_t userId, int32_t serverId, int64_t revengeIndex) {
    ResolveStage(stage);
    CurrentPVPUID = userId;
    EnermyServer = serverId;
    CurrentPVPRevengeIDX = revengeIndex;
    CurrentPVPAttribute = static_cast<int32_t>(ArenaDay::Today().Element());
}

void BattleInfo::SetStageInfoGuild(Stage* stage, int64_t guildId, int64_t userId, int32_t position, int32_t serverId,
                                   int32_t stageIndex) {
    ResolveStage(stage);
    ForgetArenaOpponent();
    CurrentDefGuildID = guildId;
    CurrentDefGuildUserID = userId;
    CurrentDefGuildPosition = position;
    CurrentDefGuildServerID = serverId;
    CurrentDefGuildStageIndex = stageIndex;
}

void BattleInfo::UnsetStageInfo() {
    ResolveStage(nullptr);
}

void BattleInfo::ForgetArenaOpponent() {
    CurrentPVPUID = CurrentPVPRevengeIDX = 0;
    CurrentPVPAttribute = EnermyServer = 0;
}

int32_t BattleInfo::CurrentFloor() const {
    const FloorPair* pair = CurrentFloorPair();
    return pair ? this->*pair->current : 0;
}

// --- Playing on

void BattleInfo::SetAutoRepeatPlay(AutoRepeatPlayState state) {
    using enum Application::SleepTimeout;
    const bool isOff = state == AutoRepeatPlayState::None;
    const bool wasOff = std::exchange(m_bAutoRepeatPlay, state) == AutoRepeatPlayState::None;
    if (Battle* battle = Battle::Instance(); battle && isOff != wasOff) {
        battle->speed.SetAutoRepeat(!isOff);
        // Whatever has ended it: else the player would go on waiting for the next battle.
        if (isOff) GameUI::ToastPopupMessegeWithTextID("PartySelectUIPopupState_StopAutoPlay");
    }
    if (isOff) {
        IfOpen<PartySelectUIPopupState>(&PartySelectUIPopupState::StopAutoPlay);
        IfOpen<RunePartySelectPopupState>(&RunePartySelectPopupState::StopAutoPlay);
        IfOpen<TowerDungeonPartySelectPopupState>(&TowerDungeonPartySelectPopupState::StopAutoPlay);
        IfOpen<TowerRewardPopupState>(&TowerRewardPopupState::SetStop);
    }
    if (UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::NOT_SLEEP_DEVICE))
        Application::SetSleepTimeout(isOff ? SystemSetting : NeverSleep);
}

// --- The enemies

std::span<BattleEnemy> BattleInfo::StageWaves() {
    return Game::BEnemy().first(CurrentStage ? std::clamp(CurrentStage->wave_cnt, 0, Game::BattleEnemyMax) : 0);
}

void BattleInfo::MakeBattleDungeonUnitList() {
    BattleDungeonUnitList.clear();
    for (const BattleEnemy& wave : StageWaves()) {
        for (const QFUnitInstance* unit : wave.ListedUnits()) {
            const int32_t kind = unit->rsc_id;
            const int32_t image = wave.GetImgIDOfBattleNotSummonUnit_ByRscID(kind);
            if (image <= 0) continue;
            const int32_t count = wave.GetQuantityOfBattleNotSummonUnit_ByRscID(kind);
            const auto known = std::ranges::find(BattleDungeonUnitList, kind, &DungeonUnit::unit_rsc_id);
            if (known != BattleDungeonUnitList.end())
                known->max_qty = std::max(known->max_qty, count);
            else
                BattleDungeonUnitList.emplace_back(kind, count, image,
                                                   wave.GetIsDoppelgangerOfBattleNotSummonUnit_ByRscID(kind));
        }
    }
}

void BattleInfo::MakeBattleDungeonUnitListForGuildBattle(int32_t waveIndex) {
    if (waveIndex < 0 || waveIndex >= Game::BattleEnemyMax) throw ArgumentError("the battle has no such wave");
    BattleDungeonUnitList.clear();
    for (const QFUnitInstance* unit : Game::BEnemy()[waveIndex].ListedUnits()) {
        const int32_t kind = unit->RSC() ? unit->RSC()->unit_rsc_id : 0;
        if (kind == 0) continue;
        const auto known = std::ranges::find(BattleDungeonUnitList, unit->ImgId(), &DungeonUnit::img_id);
        if (known != BattleDungeonUnitList.end())
            ++known->max_qty;
        else
            BattleDungeonUnitList.emplace_back(kind, 1, unit->ImgId(), false);
    }
}

const ActiveSkillPatternInfo* BattleInfo::SearchEnemySPIByPatternSUMMON() {
    for (const BattleEnemy& wave : StageWaves()) {
        for (const int32_t pattern : ActivePattern::kSummons) {
            if (const ActiveSkillPatternInfo* found = wave.SearchSPIByPattern(pattern)) return found;
        }
    }
    return nullptr;
}

}  // namespace gh
