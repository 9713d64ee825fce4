#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"
#include "engine/text/JSONObject.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFRuneInstance;

// Gear names other gear by id, so a reply is read in the order jewels, equipment, runes and cards, heroes.
namespace CommonPacket {

// --- One record. Jewels and equipment must be there, and come out unmounted until their holder is read.

void ParserSub__jewel(JSONRef json, std::shared_ptr<QFJewelInstance>& jewel);
void ParserSub__equipment(JSONRef json, std::shared_ptr<QFEquipmentInstance>& equipment,
                          const InstanceDic<QFJewelInstance>* jewelDic);
void ParserSub__Rune(JSONRef json, std::shared_ptr<QFRuneInstance>& rune);
void ParserSub__Card(JSONRef json, std::shared_ptr<QFCardInstance>& card);

// --- Lists, into a dictionary that must be there. A known card is updated in place; other known gear stays as it is.

void ParserSub__jewel_list_array(JSONRef list, InstanceDic<QFJewelInstance>* jewelDic);
void ParserSub__equipment_list_array(JSONRef list, InstanceDic<QFEquipmentInstance>* equipmentDic,
                                     const InstanceDic<QFJewelInstance>* jewelDic);
void ParserSub__rune_list_array(JSONRef list, InstanceDic<QFRuneInstance>* runeDic);
void ParserSub__card_list_array(JSONRef list, InstanceDic<QFCardInstance>* cardDic);

// Replaces the artifact levels of the opponent in the coming battle.
void ParserSub__artifact_list_array(JSONRef list);

// --- Lists of the ids of gear that the player no longer has

void ParserSub__delete_sub_equipment_list(JSONRef ids);
void ParserSub__delete_sub_jewel_list(JSONRef ids);
void ParserSub__delete_sub_rune_list(JSONRef ids);
void ParserSub__delete_sub_card_list(JSONRef ids);

}  // namespace CommonPacket

}  // namespace gh
