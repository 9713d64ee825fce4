#pragma once

#include "battle/loop/BattleMember.h"
#include "engine/scene/Routine.h"

namespace gh {

// How a battle ends: the win, the loss, the continue and the give-up, and the one request that tells the server.
class BattleFinish : public BattleMember {
public:
    using BattleMember::BattleMember;

    // --- The entries of WIN, LOSE, REBIRTH and FINISH
    void Win();
    void Lose();
    void Continue();
    void Release();

    void PlayLoseJudgeAndSendPacket();
    void BattlePauseExitButton();  // Gives up.

    void SendBattleFinish();     // With the boss score.
    void RequestBattleFinish();  // Nothing while a request is on its way.
    void LeaveUnjudged();        // For the village, without a result.

private:
    bool OffersContinue();
    void CheerEnemies();
    Routine RequestBattleFinishCoroutine();

    RoutineHandle m_RequestBattleFinishCoroutine;
};

}  // namespace gh
