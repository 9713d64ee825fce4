/*
 * Owns the current burst of awakened skills and its state, and starts it either inside a running
 * action or between actions on a record borrowed from the log manager.
 */
#include "battle/squads/AwakenedSkillPlayer.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/squads/AwakenedBurst.h"
#include "battle/squads/BattleLogManager.h"

namespace gh {

AwakenedSkillPlayer::AwakenedSkillPlayer(BattleLogManager& player) : player_(player) {}

// Defined here because the unique_ptr needs the complete AwakenedBurst to delete it.
AwakenedSkillPlayer::~AwakenedSkillPlayer() = default;

bool AwakenedSkillPlayer::IsHaveAwakendActiveSkill() {
    const Battle* battle = Battle::Instance();
    return battle && !battle->ATB.queues.awakenedActiveSkillQueue.empty();
}

void AwakenedSkillPlayer::Play(BattleLog& log) {
    // Replaces an earlier burst, whose routines end with it.
    burst_ = std::make_unique<AwakenedBurst>(player_, log);
    AWAKENDSKILL_STATE = STATE::PLAY;
    Game::Instance()->StartRoutine(burst_->AwakenedSkillProc());
}

void AwakenedSkillPlayer::StartAwakenedSkillProc() {
    // Gives back the record of the previous pass before another is taken.
    StopAwakenedSkillProc();
    startLog = player_.GetEmptyLog(SquadUse::FOR_BATTLE);
    startLog->attackType = BattleLog::ATTACK_TYPE::NONE;
    Play(*startLog);
}

void AwakenedSkillPlayer::StopAwakenedSkillProc() {
    player_.ReturnLog(std::move(startLog));
}

void AwakenedSkillPlayer::ResetAwakendProc() {
    burst_.reset();
    // A state of START is left alone; only a burst cut short turns to END.
    if (IsAwakenedPlaying()) AWAKENDSKILL_STATE = STATE::END;
}

bool AwakenedSkillPlayer::CheckHaveCantDie(const BattleSquadSlot* slot) const {
    return burst_ && burst_->CheckHaveCantDie(slot);
}

}  // namespace gh
