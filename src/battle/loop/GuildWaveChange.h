#pragma once

#include "battle/loop/BattleMember.h"
#include "battle/loop/BattleStates.h"
#include "engine/scene/Routine.h"
#include "net/QFNetResult.h"

namespace gh {

struct POINTER_INFO;

// Each wave of a guild battle has its own decks, and the server opens it. From a won wave to the next:
//
//     WAVE_JUDGE, RESOURCE_RELEASE_IN_WAVE_MOVE, CHAR_LOAD_IN_WAVE_MOVE, WAVE_MOVE_FOR_GUILD_BATTLE,
//     REWARD_WAVE_OPEN_BONUS, ENEMY_APPEARANCE
//
// A practice battle is not judged and asks no server.
class GuildWaveChange : public BattleMember {
public:
    using BattleMember::BattleMember;

    bool charLoadingCoroutineLock = false;  // Raised by a loader when it is done.

    void BeginFirstWave();
    void LeaveWonWave();
    void OnVirtualGuildBattleSkip(const POINTER_INFO& pointer);
    void HideWaveLoadingProgressForGuild(bool bHide, bool progress);
    Routine CheatGuildBattleWaveOpenCoroutine();  // The wave's banner and its enemies, without asking the server.

    // --- The entries and frame steps of its states
    void JudgeWave();
    void AwaitTap();
    void ReleaseWave();
    void LoadNextWave();
    void MoveOn();
    void OpenWave();

private:
    void QuietField();
    void SweepField();
    void SendSquadsOff();
    void EnterUnlessJudged(BATTLE_STATE next);
    Routine CharLoadingInWaveMovingCoroutine();
    Routine RequestBattleWaveOpenCoroutine();

    QFNetResultPtr opening_;  // Of the wave after the one that has just been won.
};

}  // namespace gh
