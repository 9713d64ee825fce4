#pragma once

#include "engine/base/Math.h"

namespace gh {

class BattleLog;

// Carries the acting unit to where it strikes and back, and its skill's picture onto the grid.
class ActionMovement {
public:
    // --- Requests of the attack clips

    void SetJumpSatrt(bool start) { bJumpStart = start; }
    void SetASERowSatrt(bool start) { shifts_.row = start; }
    void SetASEColSatrt(bool start) { shifts_.column = start; }
    void SetASEFrontSatrt(bool start) { shifts_.front = start; }
    void SetASEHeroCenterSatrt(bool start) { shifts_.ownCenter = start; }
    void SetASEHeroSatrt(bool start) { shifts_.ownBoard = start; }
    void SetASEEnemyCenterSatrt(bool start) { shifts_.opposingCenter = start; }

    // --- The way there, by a run or a jump, and back

    void SetMeleeForwardPos(const BattleLog& log);
    Vector3 ForwardPosition() const { return forwardPosition; }
    bool IsMovingToForwardMelee(const BattleLog& log) const;
    void AttackerForwardForMelee(const BattleLog& log) const;
    void SetVauleForJump(const BattleLog& log);
    void UpdateJump(const BattleLog& log) const;
    bool IsMovingToBackwardMelee(const BattleLog& log) const;  // Lands the unit when it is near enough.
    void AttackerBackwardForMelee(const BattleLog& log) const;
    void SendHome(const BattleLog& log) const;  // At once.

    // --- The skill's picture

    void ForgetTargetShifts();
    void UpdateUnitASE(const BattleLog& log);
    void UnitASE_Return(const BattleLog& log) const;

private:
    struct Shifts {
        bool row = false, column = false, front = false, ownCenter = false, ownBoard = false, opposingCenter = false;
    };

    void MoveForward(const BattleLog& log, float distance) const;

    Vector3 forwardPosition;
    float moveDelta = 0;  // Of a jump, in each step.
    bool bJumpStart = false;
    Shifts shifts_;
};

}  // namespace gh
