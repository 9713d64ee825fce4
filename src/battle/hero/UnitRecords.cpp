/*
 * Turns a hero into the records that leave it, and reads one of them back. For chat, the hero is
 * first copied into a plain CommonChat::UnitData, and one list of fields then serves both writing
 * and reading the JSON. Reading goes the other way: check the required keys, fill a record, then
 * apply it to the hero. The ability record is written only, from the hero's base stats.
 */
#include "battle/hero/QFUnitInstance.h"
#include "engine/base/Error.h"
#include "engine/text/JSONRecord.h"
#include "features/costumes/CostumeManager.h"

namespace gh {
namespace {

// A chat record under the keys that its JSON form has.
struct ChatHeroJSON : CommonChat::UnitData {
    // ToJSON and ReadJSON both work from this list, so a key changed here changes what is sent and
    // what is understood alike.
    void Fields(auto&& f) {
        f("unit_id", id);
        f("unit_rsc_id", unit_rsc_id);
        f("unit_lv", unit_lv);
        f("unit_powerup_lv", unit_powerup_lv);
        f("unit_quality_now", unit_quality_now);
        f("unit_isadvanced", unit_isadvanced);
        f("unit_breakout_cnt", unit_breakout_cnt);
        f("unit_max_lv", unit_max_lv);
        f("unit_bless", unit_bless);
        f("unit_bless_active", unit_bless_active);
        f("costume_rsc_id", costume_rsc_id);
        f("unit_enhanced_skill1", unit_enhanced_skill1);
        f("unit_enhanced_skill2", unit_enhanced_skill2);
    }
};

}  // namespace

JSONObject QFUnitInstance::GetJSONForChatData() const {
    return ToJSON(ChatHeroJSON{GetChat()});
}

void QFUnitInstance::SetJSONForChatData(JSONRef json) {
    // Checked before anything is assigned, so a record that lacks one of these keys throws and
    // leaves the hero as it was.
    for (const char* required : {"unit_id", "unit_rsc_id", "unit_lv", "unit_powerup_lv", "unit_quality_now"}) {
        if (!json.HasField(required)) throw NullReferenceError(std::string("The chat's hero lacks ") + required);
    }
    // The record starts out with the hero's present values rather than with zeros, and the JSON is
    // read over them.
    ChatHeroJSON data{GetChat()};
    ReadJSON(json, data);

    // SetChat looks the costume up anew by its id and replaces the one held. When the JSON names
    // no costume, the one worn before is put back.
    const auto worn = costume;
    SetChat(data);
    if (!json.HasField("costume_rsc_id")) costume = worn;
}

// Must stay the counterpart of SetChat: a field added to only one of them is lost on the way
// through chat.
CommonChat::UnitData QFUnitInstance::GetChat() const {
    return {
        .id = id,
        .unit_rsc_id = rsc_id,
        .unit_lv = lv,
        .unit_powerup_lv = powerup_lv,
        .unit_quality_now = quality_now,
        .unit_bless = Bless_Cnt(),
        .unit_bless_active = Bless_Active_Cnt(),
        .unit_isadvanced = isAdvanced,
        .unit_breakout_cnt = Breakout_Cnt(),
        .unit_max_lv = max_lv,
        .costume_rsc_id = CostumeRscId(),
        .unit_enhanced_skill1 = Extra_Skill1_Rate(),
        .unit_enhanced_skill2 = Extra_Skill2_Rate(),
    };
}

// Overwrites every field of the record on the hero, the costume included, so a caller with partial
// data has to fill in the rest beforehand.
void QFUnitInstance::SetChat(const CommonChat::UnitData& data) {
    id = data.id;
    SetRSC_ID(data.unit_rsc_id);
    lv = data.unit_lv;
    powerup_lv = data.unit_powerup_lv;
    quality_now = data.unit_quality_now;
    SetBless_Cnt(data.unit_bless);
    SetBless_Active_Cnt(data.unit_bless_active);
    isAdvanced = data.unit_isadvanced;
    SetBreakout_Cnt(data.unit_breakout_cnt);
    max_lv = data.unit_max_lv;
    costume = CostumeManager::GetCostumeInstanceByRscId(data.costume_rsc_id);
    SetExtra_Skill1_Rate(data.unit_enhanced_skill1);
    SetExtra_Skill2_Rate(data.unit_enhanced_skill2);
}

// Attack, defence, hit points and speed are worked out by the base tier at the time of the call,
// not read from stored numbers.
JSONObject QFUnitInstance::GetAbilityInfo() const {
    const UnitAbility::Base& base = ability.baseAbility;
    return JSONObject::Object({
        {"unit_id", id},
        {"rsc_id", rsc_id},
        {"lv", lv},
        {"attack", base.ATK()},
        {"defence", base.DEF()},
        {"hp", base.FULL_HP()},
        {"speed", base.ATB_SPEED()},
    });
}

}  // namespace gh
