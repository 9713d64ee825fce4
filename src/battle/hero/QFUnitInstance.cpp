#include "battle/hero/QFUnitInstance.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"

namespace gh {

const Unit* QFUnitInstance::RSC() const {
    return UnitSys::GetRSC(rsc_id);
}

void QFUnitInstance::SetRSC_ID(int32_t rscId) {
    rsc_id = rscId;
    const Unit* row = RSC();
    advancedSkillType =
        row ? static_cast<Unit::AdvancedSkillType>(row->advanced_skill_type) : Unit::AdvancedSkillType::NONE;
}

void QFUnitInstance::Clear() {
    id = 0;
    displayName.clear();
    SetRSC_ID(0);

    exp = lv = max_lv = powerup_bonus_rate = powerup_lv = quality_now = 0;
    breakout_cnt = bless_cnt = bless_active_cnt = 0;
    isAdvanced = false;
    enhancedActiveSkill = {};

    working_state = Unit::UnitState::NONE;
    IsUsedRuneDungeon = false;
    secretDungeonCooltime = 0;

    equiped_weapon = equiped_armor = equiped_accessory = nullptr;
    equiped_card = nullptr;
    costume = nullptr;
    rune_spaces.reset();
    equipedRuneList.clear();
}

void QFUnitInstance::SetBreakout_Cnt(int32_t count) {
    breakout_cnt = std::min(count, Game::RSC().general->max_breakout_cnt);
}

void QFUnitInstance::SetBless_Cnt(int32_t count) {
    bless_cnt = std::min(count, Game::RSC().general->max_bless_cnt);
}

void QFUnitInstance::SetBless_Active_Cnt(int32_t count) {
    bless_active_cnt = std::min(count, Game::RSC().general->max_bless_cnt);
}

UnitRuneSpace& QFUnitInstance::RuneSpaces() const {
    if (!rune_spaces) rune_spaces.emplace().Init(rsc_id);
    return *rune_spaces;
}

void QFUnitInstance::SetEquipedRunes(const InstanceDic<QFRuneInstance>* runeDic) {
    equipedRuneList.clear();
    for (const QFRuneSpace& space : RuneSpaces().GetRuneSpaces()) {
        if (space.RuneId != 0) equipedRuneList.push_back(runeDic ? runeDic->Item(space.RuneId) : nullptr);
    }
}

int32_t QFUnitInstance::RealActiveSkillCount() const {
    const Unit* row = RSC();
    return row ? row->GetActiveSkillCount() : 0;
}

int32_t QFUnitInstance::RealAwakenedSkillCount() const {
    const Unit* row = RSC();
    return row ? row->GetAwakenedSkillCount() : 0;
}

ActiveSkill* QFUnitInstance::GetRealActiveSkill(int32_t, bool) const {
    Pending("QFUnitInstance::GetRealActiveSkill");
    return nullptr;
}
const AwakenedSkill* QFUnitInstance::GetRealAwakendSkill(int32_t) const {
    Pending("QFUnitInstance::GetRealAwakendSkill");
    return nullptr;
}
int32_t QFUnitInstance::GetSummonUnitCount() const {
    Pending("QFUnitInstance::GetSummonUnitCount");
    return 0;
}
void QFUnitInstance::SetLegendAwakendSkill() {
    Pending("QFUnitInstance::SetLegendAwakendSkill");
}
void QFUnitInstance::UpdateAwakendSkill() {
    Pending("QFUnitInstance::UpdateAwakendSkill");
}

}  // namespace gh
