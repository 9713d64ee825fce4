/*
 * Counts the turns from a skill's use until it is ready again. The counter cool_time climbs from 0
 * to skill_cool_time while the state is FLOW: Go starts it, Pass adds a turn, and at full length
 * it comes to rest as FINISH. SetUseableSkill, ReduceCoolTime and ExtendCoolTime move it out of
 * turn. These methods also redraw the number on the button, while Set and Unset leave that to a
 * later call.
 */
#include "battle/skills/SkillCoolTime.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/Required.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Math.h"
#include "engine/controls/SpriteText.h"

namespace gh {
namespace {

int32_t CoolTimeLength(const ActiveSkill* skill, const QFUnitInstance* unit) {
    constexpr int32_t kShortest = 2;
    const float reduction = Required(unit, "The owner of a skill").ability.midEnvAbility.ACTIVESKILL_COOLTIME_RATE();
    // A default of 5 with a reduction of 1.9 gives 5 - 1 = 4, and one of 3 with a reduction of 2
    // is held at 2.
    return std::max(Required(skill, "The skill").cooltime_default_cypher - TruncateToInt(reduction), kShortest);
}

}  // namespace

// --- Binding

void SkillCoolTime::Set(const ActiveSkill* row, const QFUnitInstance* unit) {
    constexpr int32_t PRIORITY_VALUE = 9999;
    skill_cool_time = CoolTimeLength(row, unit);
    skill = row;
    isPriority_ = row->init_coolval == PRIORITY_VALUE;
    // The unit's reduction does not shorten the wait at the start.
    const int32_t headStart = std::max(row->init_coolval + skill_cool_time - row->cooltime_default_cypher, 0);
    // With a default of 5, an init_coolval of 3 and a length cut to 4, headStart is 3 + 4 - 5 = 2.
    // That leaves 2 turns to wait, the same as 5 - 3 without the cut.
    cool_time = isPriority_ ? skill_cool_time : headStart;
    state = cool_time != skill_cool_time ? COOLTIME_STATE::FLOW : COOLTIME_STATE::STOP;
}

void SkillCoolTime::Unset() {
    state = COOLTIME_STATE::STOP;
    skill = nullptr;
    cool_time = 0;
    isPriority_ = false;
}

// The turns already passed are kept, so 3 of 5 become 3 of 4 when the length drops by one.
void SkillCoolTime::RefreshSkillCoolTimes(const ActiveSkill* row, const QFUnitInstance* unit) {
    skill_cool_time = CoolTimeLength(row, unit);
    skill = row;
    RefreshSkillTurn();
}

void SkillCoolTime::SetSkillIcon(SpriteText* turnText) {
    skillTurnText = turnText;
    RefreshSkillTurn();
}

void SkillCoolTime::RefreshSkillTurn() const {
    const bool isWaiting = state != COOLTIME_STATE::STOP && RemainCooltime() > 0;
    if (skillTurnText) skillTurnText->SetText(isWaiting ? std::to_string(RemainCooltime()) : "");
}

// --- Running

void SkillCoolTime::Go() {
    state = COOLTIME_STATE::FLOW;
    cool_time = 0;
    RefreshSkillTurn();
}

void SkillCoolTime::Pass() {
    if (!IsFlowing()) return;
    if (++cool_time >= skill_cool_time) state = COOLTIME_STATE::FINISH;
    RefreshSkillTurn();
}

void SkillCoolTime::SetUseableSkill() {
    if (!skill) return;
    state = COOLTIME_STATE::STOP;
    cool_time = skill_cool_time;
    RefreshSkillTurn();
}

int32_t SkillCoolTime::ReduceCoolTime(int32_t turns) {
    if (turns == 0 || !skill) return 0;
    const int32_t missing = RemainCooltime();
    // With 2 turns missing, a call for 3 makes the skill ready and answers 2, while a call for 1
    // answers 1.
    if (missing == 0 || turns >= missing) {
        SetUseableSkill();
        return missing;
    }
    cool_time += turns;
    RefreshSkillTurn();
    return turns;
}

void SkillCoolTime::ExtendCoolTime(float turns) {
    if (turns == 0) return;
    // A resting skill counts as full first, so at a length of 4 an extension of 2 leaves 2 turns
    // to wait. The floor of 0 below keeps the wait within the whole length.
    if (!IsFlowing()) cool_time = skill_cool_time;
    state = COOLTIME_STATE::FLOW;
    cool_time = std::max(cool_time - TruncateToInt(turns), 0);
    RefreshSkillTurn();
}

// --- Questions

const ActiveSkill* SkillCoolTime::GetSkill() const {
    return skill;
}

SkillCoolTime::COOLTIME_STATE SkillCoolTime::State() const {
    return state;
}

int32_t SkillCoolTime::Cooltime() const {
    return cool_time;
}

int32_t SkillCoolTime::GetSkillCoolTime() const {
    return skill_cool_time;
}

int32_t SkillCoolTime::RemainCooltime() const {
    return skill_cool_time - cool_time;
}

float SkillCoolTime::val() const {
    return skill_cool_time > 0 ? static_cast<float>(cool_time) / static_cast<float>(skill_cool_time) : 0;
}

bool SkillCoolTime::IsFlowing() const {
    return state == COOLTIME_STATE::FLOW;
}

bool SkillCoolTime::IsCooltimeMax() const {
    return cool_time == 0;
}

bool SkillCoolTime::IsSetSkill() const {
    return skill != nullptr;
}

bool SkillCoolTime::IsPrioritySkill() const {
    return isPriority_;
}

}  // namespace gh
