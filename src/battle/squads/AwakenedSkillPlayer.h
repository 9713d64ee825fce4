#pragma once

#include <memory>

#include "battle/squads/SquadTypes.h"

namespace gh {

class AwakenedBurst;
class BattleLog;
class BattleLogManager;

// Plays the awakened skills that have been queued, all in one burst: sorted by what they do, phase after phase, with
// waits for the numbers, the buffs and the revived between them.
class AwakenedSkillPlayer {
public:
    enum class STATE { START = 0, PLAY = 1, END = 2 };

    explicit AwakenedSkillPlayer(BattleLogManager& player);
    ~AwakenedSkillPlayer();

    STATE AWAKENDSKILL_STATE = STATE::START;
    bool IsAwakenedPlaying() const { return AWAKENDSKILL_STATE == STATE::PLAY; }
    static bool IsHaveAwakendActiveSkill();  // Whether any is queued.

    void Play(BattleLog& log);  // As a part of that action.
    // Between actions, on a record of its own, which the second gives back.
    void StartAwakenedSkillProc();
    void StopAwakenedSkillProc();
    void ResetAwakendProc();

    // Whether a skill of this burst keeps that slot from dying.
    bool CheckHaveCantDie(const BattleSquadSlot* slot) const;

private:
    BattleLogManager& player_;
    std::unique_ptr<BattleLog> startLog;
    std::unique_ptr<AwakenedBurst> burst_;
};

}  // namespace gh
