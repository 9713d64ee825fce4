/*
 * Builds heroes from the records of a reply and links them to their gear. A record names gear only
 * by id, so the pieces must already be in the dictionaries of the given GearSources when the hero
 * is read. The hero's own values are filled first, then the slots, the costume and the runes. The
 * list readers put the result either into a user's store, through GainUnit, or into a dictionary
 * of the caller.
 */
#include "net/replies/Heroes.h"

#include <string>
#include <string_view>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/runes/RuneManager.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh::CommonPacket {

namespace {

// Handles one of a hero's two extra options. Without a capacity the rates stay as they are, and a
// function other than the two skill rates is ignored.
void ReadSkillEnhancement(JSONRef type, JSONRef capacity, QFUnitInstance& unit) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    if (capacity.IsNull()) return;
    const auto function = type.Enum<EquipmentOption::OPTION_FUNCTION_TYPE>();
    if (function == EXTRA_SKILL_1_RATE) unit.SetExtra_Skill1_Rate(capacity.Int32());
    if (function == EXTRA_SKILL_2_RATE) unit.SetExtra_Skill2_Rate(capacity.Int32());
}

// A slot that the record does not call mounted stays as it is.
template <class Gear>
void Mount(JSONRef state, JSONRef id, const InstanceDic<Gear>* dic, std::shared_ptr<Gear>& slot,
           const std::shared_ptr<QFUnitInstance>& unit) {
    if (state.Int64() == 0) return;
    // A slot that is called mounted is always overwritten: if there is no dictionary, it ends up
    // empty instead of keeping the old piece.
    slot = dic ? dic->Item(id.Int64()) : nullptr;
    if (slot) slot->Equip(unit);
}

}  // namespace

GearSources GearSources::OfUser(int64_t userId) {
    // These are plain pointers that own nothing, so a GearSources must not outlive the
    // dictionaries it points to.
    return {EquipmentManager::GetEquipmentDic(userId), Game::costumeManager().GetCostumeDBByUserId(userId),
            RuneManager::GetRuneDic(userId), CardManager::GetCardDic(userId)};
}

GearSources GearSources::OfPlayer() {
    return OfUser(UserStat::MyStat().Userid);
}

GearSources GearSources::OfEnemies() {
    return {&Battle::equipmentInstanceDic, &Battle::costumeDB, &Battle::runeInstanceDic, &Battle::cardInstanceDic};
}

void ReadUnitValues(JSONRef json, QFUnitInstance& unit) {
    unit.id = json["unit_id"].Int64();
    unit.SetRSC_ID(json["unit_rsc_id"].Int32());
    unit.exp = json["exp"].Int32();
    unit.lv = json["level_now"].Int32();
    unit.max_lv = json["level_max"].Int32();
    unit.powerup_bonus_rate = json["powerup_bonus_rate"].Int32();
    unit.powerup_lv = json["powerup_lv"].Int32();
    unit.SetBreakout_Cnt(json["breakout_cnt"].Int32());
    unit.isLock = Flag(json["missing_lock"]);
    unit.working_state = json["working_state"].Enum<Unit::UnitState>();
    // This key and the two for bless are optional. If one is missing, a hero that is read again
    // keeps the earlier value.
    if (const JSONRef advanced = json["awaken"]; !advanced.IsNull()) unit.isAdvanced = Flag(advanced);

    const int32_t quality = json["quality_now"].Int32();
    // A quality below 1 counts as not given: 3 stays 3, while 0 is replaced by quality_init().
    unit.quality_now = quality >= 1 ? quality : unit.quality_init();
    if (const JSONRef bless = json["bless"]; !bless.IsNull()) unit.SetBless_Cnt(bless.Int32());
    if (const JSONRef active = json["bless_active"]; !active.IsNull()) unit.SetBless_Active_Cnt(active.Int32());
    ReadSkillEnhancement(json["extra_option1_type"], json["extra_option1_capacity"], unit);
    ReadSkillEnhancement(json["extra_option2_type"], json["extra_option2_capacity"], unit);
}

void ParserSub__unit_instance(JSONRef json, std::shared_ptr<QFUnitInstance>& unit, const GearSources& gear) {
    // Has to come first, since GivenOrNew sees to it that there is a hero for the lines below to
    // work on.
    ReadUnitValues(json, GivenOrNew(unit));

    Mount(json["atk_mount_state"], json["atk_equipment_id"], gear.equipment, unit->equiped_weapon, unit);
    Mount(json["def_mount_state"], json["def_equipment_id"], gear.equipment, unit->equiped_armor, unit);
    Mount(json["acc_mount_state"], json["acc_equipment_id"], gear.equipment, unit->equiped_accessory, unit);
    Mount(json["card_mount_state"], json["card_id"], gear.cards, unit->equiped_card, unit);
    // The costume has no mount state, so every record replaces it, and without a costume source it
    // is cleared.
    unit->costume =
        gear.costumes ? gear.costumes->GetCostumeInstanceById(unit->rsc_id, json["costume_id"].Int64()) : nullptr;

    // An empty date leaves the cooltime as it was.
    if (const JSONRef end = json["date_secret_cooltime"]; !end.Str().empty())
        unit->secretDungeonCooltime = TimeStamp(end);
    unit->RuneSpaces().SetJsonToData(json);
    unit->SetEquipedRunes(gear.runes);
}

void ParserSub__unit_instance_list_array(JSONRef list, int64_t userId, const GearSources& gear) {
    // Leaves before BeginUnitList, which would otherwise clear the collection's list for nothing.
    if (list.IsNull()) return;
    BeginUnitList();
    for (const JSONRef json : ElementsWith("unit_id", list)) GainUnit(json, userId, gear);
    // For another user GainUnit notes no heroes, so the list handed over here is empty. The heroes
    // read this way do not count for summon missions.
    EndUnitList(userId, false);
}

void ParserSub__unit_instance_list_array_log(JSONRef list, InstanceDic<QFUnitInstance>& unitDic,
                                             const GearSources& gear) {
    for (const JSONRef json : ElementsWith("unit_id", list)) {
        // A second copy is not even read, since it would take the gear from the first.
        const int64_t id = json["unit_id"].Int64();
        if (!unitDic.ContainsKey(id)) unitDic.Add(id, ReadNew(ParserSub__unit_instance, json, gear));
    }
}

void ParserSub__deleted_sub_unit_list(JSONRef ids) {
    for (const int64_t id : Ids(ids)) UnitManager::RemoveUnit(id);
}

}  // namespace gh::CommonPacket
