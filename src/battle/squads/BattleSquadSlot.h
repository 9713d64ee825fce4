#pragma once

#include "features/parties/PartySlot.h"

namespace gh {

// One position of a squad in battle. Enemies have negative ids.
class BattleSquadSlot : public PartySlot {
public:
    enum class MEMBER_TYPE { MEMBER = 0, FRIEND = 1 };

    MEMBER_TYPE member_type = MEMBER_TYPE::MEMBER;

    bool IsExistUnit() const override { return unit_id != 0; }
};

}  // namespace gh
