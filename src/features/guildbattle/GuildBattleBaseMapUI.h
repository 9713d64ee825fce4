#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The bases on the guild battle map.
class GuildBattleBaseMapUI {
public:
    // Closes the panel of the chosen base.
    void SetCurrentBaseInit() { Pending("GuildBattleBaseMapUI::SetCurrentBaseInit"); }
};

}  // namespace gh
