/*
 * Runs the turn order of a fight, frame by frame. Update starts something new only when the log
 * manager has finished the last action, and then takes the first that is ready: a queued action,
 * the rest of a turn already begun, an active skill, a normal attack. For normal attacks one
 * routine gathers speed until somebody is due and another times the pause before a due turn; both
 * report through their Phase fields, which Trigger_NORMAL_SKILL polls. InitForSquads has to run
 * first to load the balance values.
 */
#include "battle/loop/BattleATB.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleWaves.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "core/SaturatingAdd.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"

namespace gh {

namespace {

void SpendTurn(BattleSquadSlot& slot) {
    if (slot.buffDish.IsNormalSkillSealed())
        slot.actions.SealedNormal();
    else
        slot.actions.HitNormal();
}

bool CanFight(const BattleSquad& squad) {
    return !squad.IsEmptySquad() && !squad.IsHPTotalZero();
}

}  // namespace

BattleATB::BattleATB(Battle& owner, BattleSquad& heroSquad, BattleSquad& enemySquad)
    : BattleMember(owner),
      choice(owner, heroSquad, enemySquad),
      heroPanel(owner, heroSquad),
      enemyPanel(owner, enemySquad),
      bossIcons(owner),
      press(owner) {}

bool BattleATB::IsEnemySkillUI() {
    return Battle::Category() == DUNGEON_CATEGORY::WORLD_RAID;
}

SkillPanel& BattleATB::PanelOf(const BattleSquad& squad) {
    return squad.type == SquadSide::HERO ? heroPanel : enemyPanel;
}

void BattleATB::SetSkillButtonIcons() {
    Init();
    heroPanel.SetSkillButtonIcons();
    enemyPanel.SetSkillButtonIcons();
}

// The panels are built before Init and EnemyInit, which blank them. The enemy's is built for a
// world raid alone.
void BattleATB::InitForSquads() {
    const GeneralData& general = GeneralData::GetGeneralData();
    turn_delay_val = general.BATTLE_TURN_DELAY_VALUE;
    turn_delay_time = general.BATTLE_TURN_DELAY_TIME();
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad})
        choice.GetGlobalCoolTime(*squad).Init(general.BATTLE_GLOBAL_DELAY_TIME(), Battle::timeScale1X);

    heroPanel.InitSkillButtons();
    if (IsEnemySkillUI()) enemyPanel.InitSkillButtons();
    conBuffSys.Init();
    Init();
    EnemyInit();
}

void BattleATB::Init() {
    Clear();
    choice.preveHeroSel = {};
    heroPanel.UnmarkReservedSkill();
    heroPanel.Blank();
}

void BattleATB::Reset(bool bStart) {
    Clear();
    heroPanel.HideGlobalGaugeAll(true);
    enemyPanel.HideGlobalGaugeAll(true);
    if (bStart) return;
    heroPanel.UnmarkReservedSkill();
    enemyPanel.UnmarkStartedSkill();
}

void BattleATB::EnemyInit() {
    enemyPanel.Blank();
    enemyPanel.UnmarkStartedSkill();
}

void BattleATB::Clear() {
    STOP_NORMAL_SKILL();
    // STOP_NORMAL_SKILL leaves FINISH as it is, so both phases are put back here; a finished phase
    // would otherwise outlive the emptied queue.
    m_normalSkillSpeedState = m_normalSkillDelayState = Phase::READY;
    livingSlotList.clear();
    reservedNormalSkillQueue.clear();
    SaveSelectedNormalSkillIno = nullptr;
    choice.Clear();
    queues.Clear();
}

// Cool times run on even while an action plays. Once one side has fallen nothing more is triggered
// here. Whatever goes ahead of normal attacks breaks off the gathering and the pause, which start
// anew afterwards.
void BattleATB::Update() {
    choice.UpdateGlobalCoolTimes();
    if (!battle.logManager.IsFinished()) return;
    choice.SelectActiveSkill();
    if (!CanFight(battle.heroSquad) || !CanFight(battle.enemySquad)) return;

    if (TriggerWaitingAction() || choice.Trigger_ACTIVE_SKILL())
        STOP_NORMAL_SKILL();
    else
        Trigger_NORMAL_SKILL();
}

// The order of the operands decides, and at most one of the three starts in a call. Ticking buffs
// come before the saved attack, so a unit that dies of them loses its turn.
bool BattleATB::TriggerWaitingAction() {
    return queues.Trigger() || Trigger_CONTINUOUS_BUFF() || Trigger_NORMAL_SKILL_SAVED();
}

// The routines end too: one that slept on would wake inside its successor and give an extra step or a short pause.
void BattleATB::STOP_NORMAL_SKILL() {
    speedRoutine_.Stop();
    delayRoutine_.Stop();
    for (Phase* phase : {&m_normalSkillSpeedState, &m_normalSkillDelayState}) {
        // FINISH is kept: turns that are already due stay in the queue and need no new gathering.
        if (*phase == Phase::STANDBY) *phase = Phase::READY;
    }
}

// --- A unit's turn

bool BattleATB::Trigger_CONTINUOUS_BUFF() {
    if (conBuffSys.State() != ContinuousBuffSys::STATE::GO || !SaveSelectedNormalSkillIno) return false;
    SaveSelectedNormalSkillIno->actions.HitConBuffs();
    return true;
}

bool BattleATB::Trigger_NORMAL_SKILL_SAVED() {
    // Taken out before use, so the turn is spent once or, if its unit has died, dropped.
    BattleSquadSlot* slot = std::exchange(SaveSelectedNormalSkillIno, nullptr);
    if (!slot || !slot->IsExistLivingUnit()) return false;
    SpendTurn(*slot);
    return true;
}

// Moves on by one step in each call: gather, pause, take the front turn, and back to gathering
// when the queue is empty. A dead unit's turn is dropped without using up the pause, so the next
// unit does not wait again.
void BattleATB::Trigger_NORMAL_SKILL() {
    if (m_normalSkillSpeedState != Phase::FINISH) {
        if (!speedRoutine_.IsRunning()) speedRoutine_ = Game::Instance()->StartRoutine(NormalSkillSpeedProc());
        return;
    }
    if (!reservedNormalSkillQueue.empty()) {
        if (m_normalSkillDelayState == Phase::FINISH) {
            BattleSquadSlot& slot = *reservedNormalSkillQueue.front().slot;
            reservedNormalSkillQueue.erase(reservedNormalSkillQueue.begin());
            if (slot.IsExistLivingUnit()) BeginTurn(slot);
            if (SaveSelectedNormalSkillIno) return;
        } else if (!delayRoutine_.IsRunning()) {
            delayRoutine_ = Game::Instance()->StartRoutine(DelayProc());
        }
    }
    if (reservedNormalSkillQueue.empty()) m_normalSkillSpeedState = Phase::READY;
}

// What the start of a turn sets off plays before its attack, and takes the place of the next unit's pause.
void BattleATB::BeginTurn(BattleSquadSlot& slot) {
    // Both calls have effects and are made before the test: joined by || the buffs' durations
    // would not pass in a turn that sets off an awakened skill.
    const bool awakens = Trigger_TURN_START_AWAKENEDSKILL(slot);
    const bool ticks = Check_CONTINUOUS_BUFF(slot);
    if (awakens || ticks) {
        SaveSelectedNormalSkillIno = &slot;
    } else {
        SpendTurn(slot);
        m_normalSkillDelayState = Phase::READY;
    }
}

bool BattleATB::Trigger_TURN_START_AWAKENEDSKILL(BattleSquadSlot& slot) {
    if (!battle.waves.ApplayCheckTimingAwakenedSkill_TURN_START(slot)) return false;
    slot.actions.HitSingleAwakenedSkills();
    return true;
}

bool BattleATB::Check_CONTINUOUS_BUFF(BattleSquadSlot& slot) {
    slot.buffDish.PassDurationBuffCycles();
    conBuffSys.Reset();
    conBuffSys.SetContinuousBuff(slot);
    return conBuffSys.State() == ContinuousBuffSys::STATE::GO;
}

Routine BattleATB::DelayProc() {
    m_normalSkillDelayState = Phase::STANDBY;
    co_await Seconds(Game::RSC().general->Normal_Skill_time);
    m_normalSkillDelayState = Phase::FINISH;
}

// --- Gathering speed

Routine BattleATB::NormalSkillSpeedProc() {
    m_normalSkillSpeedState = Phase::STANDBY;
    // A snapshot for the whole gathering; GatherSpeed skips slots whose unit has gone since.
    livingSlotList = battle.queries.Living();
    for (GatherSpeed(); reservedNormalSkillQueue.empty(); GatherSpeed()) co_await Seconds(turn_delay_time);

    OrderTurns();
    for (const SelectedNormalSkillInfo& turn : reservedNormalSkillQueue) turn.slot->bar.StartActionSpeedGaugeAni();
    m_normalSkillSpeedState = Phase::FINISH;
}

// A gain is speed times turn_delay_val times the time scale: 100 by 300 by 1.5 gives 45,000, so
// from zero the unit is due at step 23, with 1,035,000. The whole list is credited before the
// queue is tested, so several units can become due in one step.
void BattleATB::GatherSpeed() {
    for (BattleSquadSlot* slot : livingSlotList) {
        const QFUnitInstance* unit = slot->Unit();
        if (!unit) continue;
        const float gain =
            static_cast<float>(unit->ability.fEnvAbility.ATB_SPEED()) * turn_delay_val * Time::TimeScale();
        slot->SetADDED_ACTION_SPEED(SaturatingAdd(slot->ADDED_ACTION_SPEED(), FloorToInt(gain)));
        if (slot->ADDED_ACTION_SPEED() >= ACTION_SPEED_MAX)
            reservedNormalSkillQueue.push_back({slot, slot->ADDED_ACTION_SPEED()});
    }
}

// The highest sum goes first, so 1,040,000 acts before 1,010,000; ties fall to the faster unit,
// then to side and board index. Unit() is not tested for null, because GatherSpeed has just found
// one in each queued slot, with no wait in between.
void BattleATB::OrderTurns() {
    if (reservedNormalSkillQueue.size() < 2) return;
    for (SelectedNormalSkillInfo& turn : reservedNormalSkillQueue)
        turn.battleSpeed = turn.slot->Unit()->ability.fEnvAbility.ATB_SPEED();
    std::ranges::sort(reservedNormalSkillQueue, {}, [](const SelectedNormalSkillInfo& turn) {
        return std::tuple(-turn.added_action_speed_when_queued, -turn.battleSpeed, turn.slot->squad_type,
                          turn.slot->GetSlotCampBoardIndex());
    });
}

}  // namespace gh
