/*
 * Turns JSON records of jewels, equipment, runes and cards into instances, and lists of them into
 * entries of a dictionary that the caller passes in. A record reader fills one object and stores
 * it nowhere; the list readers decide whether an object is made and where it goes. Jewels must be
 * read before equipment, because each socket is given the jewel dictionary along with the id of
 * its jewel. Cards differ from the other gear in that a known one is updated and not skipped.
 */
#include "net/replies/Gear.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "battle/loop/Battle.h"
#include "engine/base/Error.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/replies/Reading.h"

namespace gh::CommonPacket {

namespace {

constexpr int kCardOptionCount = 3;

// Builds keys such as option1 or socket3; the callers count from 1.
JSONRef Numbered(JSONRef json, std::string_view stem, int number) {
    return json[std::string(stem) + std::to_string(number)];
}

// The capacity becomes a float, which holds every whole number exactly only up to 16,777,216;
// 16,777,217 comes out as 16,777,216. The attribute keeps its default.
EquipmentOption ReadOption(JSONRef json) {
    return {.type = json["type"].Enum<EquipmentOption::OPTION_FUNCTION_TYPE>(),
            .value = static_cast<float>(json["capacity"].Int64())};
}

EquipmentOption ReadOptionWithAttribute(JSONRef json) {
    EquipmentOption option = ReadOption(json);
    option.attribute = json["attribute"].Enum<EquipmentOption::OPTION_ATTRIBUTE>();
    return option;
}

// The server sends an unused option as null, or with 0 as its first member.
void AppendOptions(std::vector<EquipmentOption>& options, JSONRef json, std::string_view stem, int count,
                   EquipmentOption (*read)(JSONRef) = ReadOption) {
    for (int number = 1; number <= count; ++number) {
        const JSONRef option = Numbered(json, stem, number);
        // Unused options leave no gap: with only option1 and option3 in use the vector grows by
        // two, so an index in it does not tell the option's number.
        if (option[0].Int64() > 0) options.push_back(read(option));
    }
}

void ReadSockets(JSONRef json, QFEquipmentInstance& equipment, const InstanceDic<QFJewelInstance>* jewelDic) {
    // The count from the reply is capped, so keys beyond the last allowed socket are not read. A
    // count of 0 or less adds no socket.
    const int32_t count = std::min(json["equipment_socket_count"].Int32(), EquipmentSys::MAX_SOCKET_COUNT);
    for (int32_t index = 0; index < count; ++index) {
        const JSONRef socket = Numbered(json, "socket", index + 1);
        equipment.AddSocket(socket["mount_state"].Enum<Socket::SOCKET_STATE>(),
                            socket["jewel_shape"].Enum<Jewel::JEWEL_SHAPE>(), socket["jewel_id"].Int64(), jewelDic);
    }
}

template <class T>
InstanceDic<T>& Demand(InstanceDic<T>* dic) {
    // Reached only when there is an element to store, so an empty list with a null dictionary
    // raises nothing.
    if (!dic) throw NullReferenceError("A list of gear has no owner");
    return *dic;
}

// A known id is not even read: a second copy of a piece of equipment would take the jewels out of the first.
template <class T>
void AddUnknown(JSONRef list, std::string_view idKey, InstanceDic<T>* dic, auto read, const auto&... arguments) {
    for (const JSONRef json : ElementsWith(idKey, list)) {
        const int64_t id = json[idKey].Int64();
        // An addition counts at once, so of two elements with the same id in one list the first
        // stays.
        if (!Demand(dic).ContainsKey(id)) dic->Add(id, ReadNew(read, json, arguments...));
    }
}

}  // namespace

void ParserSub__jewel(JSONRef json, std::shared_ptr<QFJewelInstance>& jewel) {
    // Read before the object is made, so that a record without this key leaves the caller's
    // pointer as it was.
    const int32_t rscId = json["jewel_rsc_id"].Int32();
    GivenOrNew(jewel).rsc_id = rscId;
    jewel->powerup_lv = json["jewel_powerup_level"].Int32();
    jewel->id = json["jewel_id"].Int64();
    jewel->extend_skill_group_id = json["jewel_extend_skill"].Int32();
    const JSONRef option = json["jewel_option1"];
    // Assigned in both cases, so a jewel that is read again does not keep an option that it has
    // lost.
    jewel->extra_option = option.IsNull() ? EquipmentOption() : ReadOption(option);
    jewel->UnEquip();
}

void ParserSub__equipment(JSONRef json, std::shared_ptr<QFEquipmentInstance>& equipment,
                          const InstanceDic<QFJewelInstance>* jewelDic) {
    const int32_t rscId = json["equipment_rsc_id"].Int32();
    // Must precede the reads below, which append options and sockets. The static id is read before
    // it, so a record that lacks the id fails while the old contents are still there.
    GivenOrNew(equipment).Clear();
    equipment->rsc_id = rscId;
    equipment->id = json["equipment_id"].Int64();
    equipment->powerup_lv = json["equipment_powerup_level"].Int32();
    equipment->transcend_count = json["equipment_transcend"].Int32();
    if (const JSONRef lock = json["equipment_missing_lock"]; !lock.IsNull()) equipment->isLock = Flag(lock);
    equipment->UnEquip();

    // The base option goes in first and without the check for unused ones, so the numbered options
    // may fill only the remaining OPTION_MAX_COUNT - 1 places.
    equipment->option.push_back(ReadOption(json["base"]));
    AppendOptions(equipment->option, json, "option", EquipmentSys::OPTION_MAX_COUNT - 1);
    AppendOptions(equipment->extra_option, json, "extra_option", EquipmentSys::EXTRA_OPTION_COUNT,
                  ReadOptionWithAttribute);
    AppendOptions(equipment->transcend_option, json, "copy_option", EquipmentSys::TRANSCEND_OPTION_COUNT);
    ReadSockets(json, *equipment, jewelDic);
}

void ParserSub__Rune(JSONRef json, std::shared_ptr<QFRuneInstance>& rune) {
    if (json.IsNull()) return;
    GivenOrNew(rune).id = json["rune_id"].Int64();
    rune->rsc_id = json["rune_rsc_id"].Int32();
    rune->user_id = json["user_id"].Int64();
    rune->powerup_exp = json["rune_experience"].Int32();
    rune->powerup_lv = json["rune_powerup_level"].Int32();
    rune->isMounted = Flag(json["rune_mount_state"]);
    rune->quality = json["rune_quality"].Int32();
    rune->isLock = Flag(json["rune_missing_lock"]);
    rune->blessing_id = json["blessing1"]["type"].Int32();
    rune->blessing_lv = json["blessing1"]["capacity"].Int32();
    rune->curse_id = json["curse1"]["type"].Int32();
    rune->curse_lv = json["curse1"]["capacity"].Int32();
}

void ParserSub__Card(JSONRef json, std::shared_ptr<QFCardInstance>& card) {
    if (json.IsNull()) return;
    // A null work date becomes 0 and is not passed to TimeStamp.
    const auto workTime = [json](std::string_view key) { return json[key].IsNull() ? 0 : TimeStamp(json[key]); };
    GivenOrNew(card).id = json["card_id"].Int64();
    card->user_id = json["user_id"].Int64();
    card->UnitRSCID = json["unit_rsc_id"].Int32();
    card->Rarity = json["rarity"].Int32();
    card->isMounted = Flag(json["mount_state"]);
    card->isLock = Flag(json["missing_lock"]);
    card->DateWorkStart = workTime("date_work_start");
    card->DateWorkFinish = workTime("date_work_finish");
    card->RepairFragment = json["repair_card_fragment"].Int32();
    card->RepairKit = json["repair_card_kit"].Int32();
    card->SetSkillRSCID(json["awakened_skill"].Int32());

    // Emptied first, since AppendOptions only adds. The rarity below is the number of options in
    // use: with option2 null and the other two set it is 2.
    card->StatList.clear();
    AppendOptions(card->StatList, json, "option", kCardOptionCount);
    card->StatRarity = static_cast<int32_t>(card->StatList.size());
}

void ParserSub__jewel_list_array(JSONRef list, InstanceDic<QFJewelInstance>* jewelDic) {
    AddUnknown(list, "jewel_id", jewelDic, ParserSub__jewel);
}

void ParserSub__equipment_list_array(JSONRef list, InstanceDic<QFEquipmentInstance>* equipmentDic,
                                     const InstanceDic<QFJewelInstance>* jewelDic) {
    AddUnknown(list, "equipment_id", equipmentDic, ParserSub__equipment, jewelDic);
}

void ParserSub__rune_list_array(JSONRef list, InstanceDic<QFRuneInstance>* runeDic) {
    AddUnknown(list, "rune_id", runeDic, ParserSub__Rune);
}

void ParserSub__card_list_array(JSONRef list, InstanceDic<QFCardInstance>* cardDic) {
    for (const JSONRef json : ElementsWith("card_id", list)) {
        const auto card = ReadNew(ParserSub__Card, json);
        if (const auto& known = Demand(cardDic)[card->id]) {
            if (card->isMounted) card->parentUnit = known->parentUnit;  // A card's record does not name its wearer.
            // Copied into the known object instead of replacing it, so that whoever holds a
            // pointer to the card keeps a current one.
            known->Copy(*card);
        } else {
            cardDic->Add(card->id, card);
        }
    }
}

void ParserSub__artifact_list_array(JSONRef list) {
    if (list.IsNull()) return;
    // An empty list still clears the levels, while an absent one has returned above.
    Battle::artifact.Clear();
    for (const JSONRef json : Elements(list)) {
        Battle::artifact.SetCurrentArtifactLevel(json["artifact_id"].Enum<Artifact::ArtifactType>(),
                                                 json["artifact_level"].Int32());
    }
}

void ParserSub__delete_sub_equipment_list(JSONRef ids) {
    // The ids go to the player's own managers, here and in the three functions below, and not to a
    // dictionary from the caller as with the lists above.
    for (const int64_t id : Ids(ids)) EquipmentManager::RemoveEquipment(id);
}

void ParserSub__delete_sub_jewel_list(JSONRef ids) {
    for (const int64_t id : Ids(ids)) JewelManager::RemoveJewel(id);
}

void ParserSub__delete_sub_rune_list(JSONRef ids) {
    for (const int64_t id : Ids(ids)) RuneManager::RemoveRune(id);
}

void ParserSub__delete_sub_card_list(JSONRef ids) {
    for (const int64_t id : Ids(ids)) CardManager::RemoveCard(id);
}

}  // namespace gh::CommonPacket
