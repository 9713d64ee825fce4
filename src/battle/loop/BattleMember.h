#pragma once

#include "engine/base/Ref.h"

namespace gh {

class Battle;

// Base of the members to which the battle hands its work. Their routines and input handlers end with them.
class BattleMember : public Referable {
public:
    explicit BattleMember(Battle& owner) : battle(owner) {}

protected:
    Battle& battle;
};

}  // namespace gh
