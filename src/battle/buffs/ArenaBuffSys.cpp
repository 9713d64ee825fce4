#include "battle/buffs/ArenaBuffSys.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"

namespace gh {

const ArenaBuffInfo* ArenaBuffSys::GetArenaBuffInfo(ArenaBuffInfo::BUFF_TYPE type) {
    return Game::RSC().arenaBuff->dic.Find(static_cast<int32_t>(type));
}

const ArenaBuffInfo* ArenaBuffSys::GetArenaBuffInfoAttribute(Unit::AttributeType attribute) {
    if (attribute < Unit::AttributeType::FIRE || attribute > Unit::AttributeType::DARK) return nullptr;
    return GetArenaBuffInfo(static_cast<ArenaBuffInfo::BUFF_TYPE>(static_cast<int>(attribute) + 1));
}

std::optional<ArenaBuffSys::Values> ArenaBuffSys::GetBuffValue(ArenaBuffInfo::BUFF_TYPE type) {
    const ArenaBuffInfo* row = GetArenaBuffInfo(type);
    if (!row) return std::nullopt;
    return Values{static_cast<float>(row->arena_buff_value1), static_cast<float>(row->arena_buff_value2)};
}

float ArenaBuffSys::GetAttributeAdvantageValue(Unit::AttributeType attribute) {
    const ArenaBuffInfo* row = GetArenaBuffInfoAttribute(attribute);
    return row ? static_cast<float>(row->arena_buff_value1) / 100 : 0;
}

std::string ArenaBuffSys::GetStrBuffName(ArenaBuffInfo::BUFF_TYPE type) {
    const ArenaBuffInfo* row = GetArenaBuffInfo(type);
    return row ? row->arena_buff_name.value_or("") : "";
}

std::string ArenaBuffSys::GetStrBuffDesc(ArenaBuffInfo::BUFF_TYPE type) {
    const ArenaBuffInfo* row = GetArenaBuffInfo(type);
    return row ? row->arena_buff_desc.value_or("") : "";
}

}  // namespace gh
