#pragma once

#include <cstdint>
#include <vector>

#include "battle/buffs/ContinuousBuffSys.h"
#include "battle/loop/ActionQueues.h"
#include "battle/loop/ActiveSkillChoice.h"
#include "battle/loop/BattleMember.h"
#include "battle/loop/SkillButtonPress.h"
#include "battle/loop/SkillPanel.h"
#include "battle/loop/WorldBossSkillView.h"
#include "engine/scene/Routine.h"

namespace gh {

class BattleSquad;
class BattleSquadSlot;

// Decides who acts next. Every living unit gathers action speed in small steps and gets a normal attack when it has
// enough. Before that come the actions that other actions have queued, and then the active skills of the two sides.
class BattleATB : public BattleMember {
public:
    static constexpr int32_t ACTION_SPEED_MAX = 1'000'000;

    BattleATB(Battle& owner, BattleSquad& heroSquad, BattleSquad& enemySquad);

    ActionQueues queues;
    ActiveSkillChoice choice;
    ContinuousBuffSys conBuffSys;  // The ticking buffs of the unit whose turn it is.

    // --- The buttons. Only a world raid shows the enemy's; in other battles that panel does nothing.
    SkillPanel heroPanel, enemyPanel;
    WorldBossSkillView bossIcons;
    SkillButtonPress press;
    static bool IsEnemySkillUI();
    SkillPanel& PanelOf(const BattleSquad& squad);
    void SetSkillButtonIcons();  // Begins with Init.

    void InitForSquads();      // At the start: reads the balance values and builds the panels.
    void Init();               // Forgets all that was chosen, queued or due.
    void Reset(bool bStart);   // The same, but a skill chosen for the next wave stays.
    void EnemyInit();          // Blanks the enemy's panel.
    void Update();             // One frame of the fight.
    void STOP_NORMAL_SKILL();  // Abandons the gathering and the pause. What was gathered stays.

    // Two steps of Update.
    bool TriggerWaitingAction();  // One that is queued, or the rest of a turn that has begun.
    void BeginTurn(BattleSquadSlot& slot);

private:
    // Of the gathering of speed, and of the pause before a due attack.
    enum class Phase { READY, STANDBY, FINISH };

    struct SelectedNormalSkillInfo {
        BattleSquadSlot* slot;
        int32_t added_action_speed_when_queued;
        int32_t battleSpeed = 0;
    };

    void Clear();
    bool Trigger_CONTINUOUS_BUFF();
    bool Trigger_NORMAL_SKILL_SAVED();
    void Trigger_NORMAL_SKILL();
    bool Trigger_TURN_START_AWAKENEDSKILL(BattleSquadSlot& slot);
    bool Check_CONTINUOUS_BUFF(BattleSquadSlot& slot);

    Routine NormalSkillSpeedProc();
    Routine DelayProc();
    void GatherSpeed();
    void OrderTurns();

    int32_t turn_delay_val = 300;    // What one point of speed gains in a step.
    float turn_delay_time = 0.002f;  // Game seconds between two steps.
    Phase m_normalSkillSpeedState = Phase::READY, m_normalSkillDelayState = Phase::READY;
    RoutineHandle speedRoutine_, delayRoutine_;

    SlotList livingSlotList;
    std::vector<SelectedNormalSkillInfo> reservedNormalSkillQueue;  // The turns that are due, the next first.
    BattleSquadSlot* SaveSelectedNormalSkillIno = nullptr;          // A turn that waits for what its start has set off.
};

}  // namespace gh
