/*
 * Ties a hero to its static row through rsc_id and answers basic questions about it. The row is
 * looked up at each question: RSC answers null for an unknown hero while Row raises an error, so
 * code that may meet such a hero tests RSC first.
 */
#include "battle/hero/QFUnitInstance.h"

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Error.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {

const Unit* QFUnitInstance::RSC() const {
    return UnitSys::GetRSC(rsc_id);
}

const Unit& QFUnitInstance::Row() const {
    return RowOf(*this);
}

void QFUnitInstance::SetRSC_ID(int32_t rscId) {
    rsc_id = rscId;
    const Unit* row = RSC();
    // This copy of the row's value is set along with rsc_id; writing rsc_id directly would leave
    // the previous kind's advancement type behind.
    advancedSkillType =
        row ? static_cast<Unit::AdvancedSkillType>(row->advanced_skill_type) : Unit::AdvancedSkillType::NONE;
}

std::string QFUnitInstance::GetName() const {
    // From one blessing on, the text starts with a colour tag, so it is for display and does not
    // equal field_name.
    return Bless_Cnt() < 1 ? Row().field_name : "[#FFFA5AFF]" + Row().field_name;
}

bool QFUnitInstance::MyUnit() const {
    return user_id == UserStat::MyStat().Userid;
}

bool QFUnitInstance::IsBoss() const {
    const Unit& row = Row();
    return row.IsWorldBoss() || row.IsRuneBoss() || row.IsPetBoss() || row.IsTowerHellBoss() ||
           row.IsMyEquipmenBoss() || row.IsAdvanceBoss() || row.IsWorldRaidBoss();
}

void QFUnitInstance::Clear() {
    id = 0;
    displayName.clear();
    SetRSC_ID(0);

    exp = lv = max_lv = powerup_bonus_rate = powerup_lv = quality_now = 0;
    breakout_cnt = bless_cnt = bless_active_cnt = 0;
    isAdvanced = false;
    enhancedActiveSkill.Init();

    working_state = Unit::UnitState::NONE;
    IsUsedRuneDungeon = IsDoppelganger = false;
    secretDungeonCooltime = 0;

    equiped_weapon = equiped_armor = equiped_accessory = nullptr;
    equiped_card = nullptr;
    costume = nullptr;
    // The spaces are made anew at the next question, so the next use of this object does not
    // inherit them.
    rune_spaces.reset();
    equipedRuneList.clear();

    legendAwakenSkillList.clear();
    battleAwakenSkillList.clear();
    battleUniqueAwakenSkillList.clear();
}

const AwakenedSkill* QFUnitInstance::SkillAt(const SkillList& skills, int32_t index) {
    if (index < 0 || index >= std::ssize(skills))
        throw ArgumentError("The hero has no such skill: " + std::to_string(index));
    return skills[index];
}

bool QFUnitInstance::IsFightingMonsters() {
    const Stage* stage = BattleInfo::CurrentStage;
    // A skill preview can be open while a stage is still chosen, so it is tested apart from the
    // stage; without a stage the answer is false before a category is read.
    if (!stage || Game::IsStackedSubGameState(Game::SKILL_PREVIEW_POPUP_STATE)) return false;
    return stage->DungeonCategory() != DUNGEON_CATEGORY::PVP &&
           stage->DungeonCategory() != DUNGEON_CATEGORY::VIRTUAL_PVP;
}

}  // namespace gh
