#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "battle/setup/BattleLoot.h"
#include "battle/setup/DungeonUnit.h"
#include "engine/base/Math.h"
#include "engine/base/PerRun.h"

namespace gh {

class BattleEnemy;
class BossRaidItem;
class DungeonCategory;
struct ActiveSkillPatternInfo;
struct Dungeon;
struct Stage;

// What the coming or running battle is about. It carries that from the screen that picks the stage to the result, and
// remembers the stage before, to which a party screen returns when the player backs out.
class BattleInfo {
public:
    // Reserve: the player has switched it on. Active: this battle repeats an earlier one, and costs a point.
    enum class AutoRepeatPlayState { None, Reserve, Active };
    enum class EventDungeonType { None = -1, Gold, PowerupStone, BlessedUnit, TypeCount };

    static BattleInfo& Instance() { return PerRun<BattleInfo>(); }

    // --- The stage
    static inline Stage *PrevStage = nullptr, *CurrentStage = nullptr;
    static inline Dungeon *PrevDungeon = nullptr, *CurrentDungeon = nullptr;
    static inline DungeonCategory *PrevCategory = nullptr, *CurrentCategory = nullptr;
    static inline std::shared_ptr<BossRaidItem> CurrentBossRaidItem;  // It may outlast the league.
    static inline EventDungeonType CurrentEventDungeonType = EventDungeonType::Gold;

    static void SetStageInfo(Stage* stage);  // Also forgets the opponent.
    void SetStageInfoWithFloor(Stage* stage, int32_t floor);
    // These two leave the previous stage as it is.
    void SetStageInfoPVP(Stage* stage, int64_t userId, int32_t serverId, int64_t revengeIndex);
    void SetStageInfoGuild(Stage* stage, int64_t guildId, int64_t userId, int32_t position, int32_t serverId,
                           int32_t stageIndex);
    static void UnsetStageInfo();
    void ReturnToPreviousStage();  // With its floor. Nothing when that is the current one.

    // --- The floor of each mode that has floors
    int32_t PrevTowerFloor = 0, CurrentTowerFloor = 0;
    int32_t PrevEquipFloor = 0, CurrentEquipFloor = 0;
    int32_t PrevJewelFloor = 0, CurrentJewelFloor = 0;
    int32_t PrevPetFloor = 0, CurrentPetFloor = 0;
    int32_t PrevMythlogyEquipmentFloor = 0, CurrentMythlogyEquipmentFloor = 0;
    int32_t PrevRuneFloor = 0, CurrentRuneFloor = 0;
    int32_t PrevUnitAdvanceFloor = 0, CurrentUnitAdvanceFloor = 0;
    int32_t PrevGoldFloor = 0, CurrentGoldFloor = 0;
    int32_t PrevPowerupStoneFloor = 0, CurrentPowerupStoneFloor = 0;
    int32_t PrevBlessedUnitFloor = 0, CurrentBlessedUnitFloor = 0;
    int32_t CurrentFloor() const;  // Of the current dungeon's mode; 0 in one without floors.

    // --- The opponent in the arena or in a guild battle
    int64_t CurrentPVPUID = 0;
    int64_t CurrentPVPRevengeIDX = 0;  // The entry of the defence log that is avenged; 0 for an ordinary match.
    int32_t CurrentPVPAttribute = 0;   // The Unit::AttributeType that the arena favours today.
    int32_t EnermyServer = 0;
    int64_t CurrentDefGuildID = 0, CurrentDefGuildUserID = 0, CurrentDefGuildPosition = 0;
    int32_t CurrentDefGuildServerID = 0, CurrentDefGuildStageIndex = 0;
    std::string EnemyName, EnermyGuildName;

    // --- Playing on
    AutoRepeatPlayState AutoRepeatPlay() const { return m_bAutoRepeatPlay; }
    void SetAutoRepeatPlay(AutoRepeatPlayState state);  // The open screens, the battle's button and the sleep follow.
    int32_t continue_count = 0;                         // As the server counts them.
    bool continue_packet = true;                        // The server has not acknowledged a continue.
    bool towerReplay = false;                           // The tower floor is restarted from the pause screen.

    // --- The enemies
    static std::span<BattleEnemy> StageWaves();  // Those of Game::BEnemy that the current stage has.
    std::vector<DungeonUnit> BattleDungeonUnitList;
    void MakeBattleDungeonUnitList();                                 // Each kind, as often as any one wave has it.
    void MakeBattleDungeonUnitListForGuildBattle(int32_t waveIndex);  // Each image of that one wave.
    static bool IsEnemyHaveSkillPatternSUMMON() { return SearchEnemySPIByPatternSUMMON() != nullptr; }
    static const ActiveSkillPatternInfo* SearchEnemySPIByPatternSUMMON();

    // --- Where the camps stand, by the shape of the screen and BattleKind::campLayout (BattleInfoCamps.cpp)
    struct CampPos {
        Vector3 hero_camp, hero_unit, hero_pet, enemy_camp, enemy_unit, enemy_pet;
    };
    struct CampInfo {
        std::array<CampPos, 11> _3x2, _16x9, _4x3, _2x1;
        void Read(std::string_view text);  // What the text does not set stays.
    };
    CampInfo campInfo;
    void ParserCampData();

    // --- The drops
    std::vector<BattleLoot> m_battle_loot_list;
    void ClearLoots() { m_battle_loot_list.clear(); }
    void AddLoot(const BattleLoot& loot) { m_battle_loot_list.push_back(loot); }

private:
    void ForgetArenaOpponent();

    AutoRepeatPlayState m_bAutoRepeatPlay = AutoRepeatPlayState::None;
};

}  // namespace gh
