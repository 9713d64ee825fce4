#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"
#include "engine/text/JSONObject.h"

namespace gh {

class CostumeDB;
class QFCardInstance;
class QFEquipmentInstance;
class QFRuneInstance;
class QFUnitInstance;

namespace CommonPacket {

// Where the gear that a hero's record names is looked up. What is not found there, the hero does not wear.
struct GearSources {
    const InstanceDic<QFEquipmentInstance>* equipment = nullptr;
    const CostumeDB* costumes = nullptr;
    const InstanceDic<QFRuneInstance>* runes = nullptr;
    const InstanceDic<QFCardInstance>* cards = nullptr;

    static GearSources OfUser(int64_t userId);
    static GearSources OfPlayer();
    static GearSources OfEnemies();  // Of the wave that is being read.
};

// One hero, whose record must be there, with the gear that the hero wears.
void ParserSub__unit_instance(JSONRef json, std::shared_ptr<QFUnitInstance>& unit, const GearSources& gear);
// Only the hero's own values: identity, growth, lock and skill enhancements.
void ReadUnitValues(JSONRef json, QFUnitInstance& unit);

// Into the user's store, where a known hero is replaced. The player's heroes also go into the collection books.
void ParserSub__unit_instance_list_array(JSONRef list, int64_t userId, const GearSources& gear);
// Into the dictionary only, where a known hero stays.
void ParserSub__unit_instance_list_array_log(JSONRef list, InstanceDic<QFUnitInstance>& unitDic,
                                             const GearSources& gear);

// The ids of heroes that the player no longer has.
void ParserSub__deleted_sub_unit_list(JSONRef ids);

}  // namespace CommonPacket

}  // namespace gh
