#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The arena's tab for the party that defends the player's rank.
class ArenaDefencePartyPanel : public AbstractTabPanel {
public:
    void update() override { Pending("ArenaDefencePartyPanel::update"); }
};

}  // namespace gh
