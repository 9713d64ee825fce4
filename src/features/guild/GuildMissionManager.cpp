#include "features/guild/GuildMissionManager.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {

using enum QFGuild::CONDITION_CATEGORY;

GuildMissionManager::ConditionValue::ConditionValue(QFUnitInstance& hero)
    : condition_category(HERO_CONDITION), condition_obj(hero.shared_from_this()) {}

GuildMissionManager::ConditionValue::ConditionValue(QFJewelInstance& jewel)
    : condition_category(JEWEL_CONDITION), condition_obj(jewel.shared_from_this()) {}

GuildMissionManager::ConditionValue::ConditionValue(QFEquipmentInstance& piece)
    : condition_category(EQUIP_CONDITION), condition_obj(piece.shared_from_this()) {}

}  // namespace gh
