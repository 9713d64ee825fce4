#pragma once

#include <string>
#include <string_view>

#include "battle/hero/UnitAction.h"
#include "data/schema/HeroRows.h"

namespace gh {

// Which kinds of heroes each action accepts, and the text keys that tell the player of a refusal.
class UnitPurposeTable {
public:
    static bool Accepts(UnitAction action, Unit::PurposeType purpose);

    // The purpose's own key where the action has one for it, or else the action's default.
    static std::string RefusalKey(UnitAction action, Unit::PurposeType purpose);
    static std::string OwnKey(UnitAction action, Unit::PurposeType purpose);
    static std::string DefaultKey(UnitAction action);
    static std::string_view NameOf(UnitAction action);  // As the keys spell it.
};

}  // namespace gh
