#pragma once

#include "battle/setup/BattlePrepareState.h"

namespace gh {

// The way into a battle of the sky castle. The party screen has closed by then, so a refusal closes nothing. It has no
// id yet, because nobody fights there.
class SkyCastleBattleStartState : public BattlePrepareState {
protected:
    const BattleStartMode& Mode() const override;
};

}  // namespace gh
