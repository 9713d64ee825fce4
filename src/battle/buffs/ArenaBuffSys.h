#pragma once

#include <optional>
#include <string>

#include "data/schema/ArenaRows.h"
#include "data/schema/HeroRows.h"

namespace gh {

// The arena's buffs: the cap on single hits, and the advantage of the day's attribute.
class ArenaBuffSys {
public:
    struct Values {
        float value1 = 0, value2 = 0;
    };

    // None without a row.
    static const ArenaBuffInfo* GetArenaBuffInfo(ArenaBuffInfo::BUFF_TYPE type);
    static const ArenaBuffInfo* GetArenaBuffInfoAttribute(Unit::AttributeType attribute);
    static std::optional<Values> GetBuffValue(ArenaBuffInfo::BUFF_TYPE type);

    static float GetAttributeAdvantageValue(Unit::AttributeType attribute);  // A share; 0 without a row.

    // Text keys; empty without a row.
    static std::string GetStrBuffName(ArenaBuffInfo::BUFF_TYPE type);
    static std::string GetStrBuffDesc(ArenaBuffInfo::BUFF_TYPE type);
};

}  // namespace gh
