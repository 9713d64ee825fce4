#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "battle/squads/ActionCasting.h"
#include "battle/squads/ActionEffects.h"
#include "battle/squads/ActionMovement.h"
#include "battle/squads/AwakenedSkillPlayer.h"
#include "battle/squads/BattleLog.h"
#include "core/ObjectPool.h"

namespace gh {

// The action player: it takes one record at a time through its play steps, at most one step a frame. A step applies
// a part of the skill, or waits for something on the screen. The scheduler rests until the player is finished.
class BattleLogManager {
public:
    using AWAKENED_SKILL_STATE = AwakenedSkillPlayer::STATE;

    ActionMovement movement;              // SetJumpSatrt and the other requests of clips
    ActionCasting casting;                // poses, highlights, the close-up
    ActionEffects effects;                // effects, bolts and hits
    AwakenedSkillPlayer awakened{*this};  // AWAKENDSKILL_STATE, StartAwakenedSkillProc ...

    // Those whom a buff has revived during this action. Awakened skills pass them over.
    std::vector<BattleSquadSlot*> haveRevivalBuffList;

    // --- Records

    std::unique_ptr<BattleLog> GetEmptyLog(SquadUse use);
    void ReturnLog(std::unique_ptr<BattleLog> log);
    void Request(std::unique_ptr<BattleLog> log);
    BattleLog* GetCurLog() const { return curLog.get(); }

    // --- Playing

    void Start();  // Plays the next requested record.
    void Update();
    bool IsFinished() const { return !isPlay; }
    void Skip();      // Stops where it is.
    void WaveSkip();  // Winds the current action up as far as that goes at once, then Init.
    void Init();      // Drops everything.
    void InitLog();

    // --- For the skills and buffs

    // Runs when the action's last hit has landed.
    void SetFinalAttackAction(std::function<void()> action);
    bool IsHaveFinalAttackAction() const { return !finalAttackActionList.empty(); }
    void DoFinalAttackAction();
    bool CheckHaveCantDie(const BattleSquadSlot* slot) const { return awakened.CheckHaveCantDie(slot); }

    static void StartUpdateBuffs();  // Of the living for whom buffs are queued.
    static void StartBattleDamageAndBuff();
    static bool FinishBattleDamageAndBuff();  // No number plays and no buff icon moves.
    static bool IsFinishedBattleLog();        // Nor does anybody reel or fall.

private:
    enum class LOG_SET_STATE { LOG_SET_START, LOG_SET_PLAY, LOG_SET_END };
    using PLAY_STATE = BattleLog::PLAY_STATE;

    void TakeNextLog();
    void PlayUpdate();
    void RunStep(BattleLog& log);
    void Abandon();
    void Release();
    void BSUIUpdate();

    // The play steps (BattleLogManagerSteps.cpp). One that leaves playST as it is runs again.
    void ForwardStart(BattleLog& log);
    void SkillCastStart(BattleLog& log);
    void SkillCastInterruptStart(BattleLog& log);
    void SkillCastInterrupt(BattleLog& log);
    void SkillCastEnd(BattleLog& log);
    void ForwardingMelee(BattleLog& log);
    void Attack(BattleLog& log);
    void AttackEffect(BattleLog& log);
    void Bolt(BattleLog& log);
    void BoltSplash(BattleLog& log);
    void Main(BattleLog& log);
    void MainEffect(BattleLog& log);
    void PatternTarget1(BattleLog& log);
    void PatternTargetEffect1(BattleLog& log);
    void PatternTarget2(BattleLog& log);
    void PatternTargetEffect2(BattleLog& log);
    void BackwardStart(BattleLog& log);
    void BackwardingMelee(BattleLog& log);
    void Finish(BattleLog& log);
    void ContinuousBuffStart(BattleLog& log);
    void ContinuousBuff(BattleLog& log);
    void ContinuousBuffFinish(BattleLog& log);
    void SingleAwakenedSkillFinish(BattleLog& log);
    void AwaitAwakenedSkills(BattleLog& log, PLAY_STATE origin);

    int32_t GetSkillInterruptPattern(const BattleLog& log) const;
    bool IsSkillIntrrupt(const BattleLog& log) const { return GetSkillInterruptPattern(log) != 0; }
    void BeginAwakenedSkills(BattleLog& log, PLAY_STATE step);
    bool IsPassOver(BattleLog& log);
    void LandBolt(BattleLog& log);
    void StartHits(BattleLog& log);
    bool WindUpCast(BattleLog& log);
    void EndTurn(BattleLog& log);
    void ClearField(BattleLog& log);

    MemoryManagement::ObjectPool<BattleLog> logPool{2};
    std::deque<std::unique_ptr<BattleLog>> logQueue;
    std::unique_ptr<BattleLog> curLog;
    std::vector<std::function<void()>> finalAttackActionList;

    LOG_SET_STATE log_set_state = LOG_SET_STATE::LOG_SET_START;
    bool isPlay = false;
    float interval = 0, loadTime = 0;  // The pause before the next step, and how much of it has passed.
    int32_t targetSkillCount = 0;      // The hit that is being shown, from 1.
    int32_t skillCountMax = 0;
    bool bFinishedCastActiveSkill = true;
    bool bCheckedDuration = false;  // The end of the turn has been worked off.
    bool interruptTried_ = false;
};

}  // namespace gh
