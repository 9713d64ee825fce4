/*
 * Hands awakened skills to a squad's units by appending pointers to shared skill rows to three
 * lists on each unit: team, common and pet. Each Set empties its own list first, so it can run
 * again without doubling entries. A pet skill aimed at the opponents takes another road:
 * PetBuffControl::Set skips it, and AddOpponentBuff passes it to AwakenedSkillBattleControl for
 * each unit of the other side.
 */
#include "battle/buffs/SquadBuffControls.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/GhRSC.h"
#include "features/pets/QFPetBattle.h"

namespace gh {
namespace {

const AwakenedSkill* RelationSkillOf(const BattleSquad& squad) {
    const int32_t id = Battlefield::Running().petBattleInfo.GetPetRelationSkillID(squad);
    return id != 0 ? AwakenedSkillSys::GetRSC(id) : nullptr;
}

bool IsAimedAtOpponents(const AwakenedSkill& skill) {
    return skill.Range() == AwakenedSkill::RANGE_TYPE::WHOLE_OPPONENT;
}

}  // namespace

void TeamBuffControl::Set(const BattleSquad& squad) {
    Clear(squad);
    const auto units = squad.Units();
    for (const QFUnitInstance* owner : units) {
        for (const AwakenedSkill* skill : {owner->CheckHaveTeamBuff(), owner->CheckHaveTeamBuffAttribute()}) {
            if (!skill) continue;
            for (QFUnitInstance* mate : units) {
                // The giver is left out, and equal skills are not merged: if A and B each own a
                // WHOLE team skill and C has none, A gets B's, B gets A's and C gets both.
                if (mate != owner && IsCheckRange(skill->Range(), mate->Row().Attribute())) mate->AddTeamBuff(*skill);
            }
        }
    }
}

void TeamBuffControl::Clear(const BattleSquad& squad) {
    for (QFUnitInstance* unit : squad.Units()) unit->ClearTeamBuff();
}

bool TeamBuffControl::IsCheckRange(AwakenedSkill::RANGE_TYPE range, Unit::AttributeType attribute) {
    using enum AwakenedSkill::RANGE_TYPE;
    using enum Unit::AttributeType;
    switch (range) {
        case WHOLE:
        case WHOLE_OPPONENT: return true;
        case FIRE_ATTRIBUTE: return attribute == FIRE;
        case WATER_ATTRIBUTE: return attribute == WATER;
        case WOOD_ATTRIBUTE: return attribute == WOOD;
        case DARK_ATTRIBUTE: return attribute == DARK;
        case LIGHT_ATTRIBUTE: return attribute == LIGHT;
        default: return false;
    }
}

void CommonBuffControl::Set(const BattleSquad& squad) {
    Clear(squad);
    for (QFUnitInstance* unit : squad.Units()) InsertBuff(*unit);
}

void CommonBuffControl::Clear(const BattleSquad& squad) {
    for (QFUnitInstance* unit : squad.Units()) unit->ClearCommonBuff();
}

// The amount comes from the hero's stat alone.
void CommonBuffControl::InsertBuff(QFUnitInstance& hero) {
    if (hero.ability.midEnvAbility.TURN_HEAL() <= 0) return;
    AwakenedSkill* skill = Game::RSC().awakened_skill->dic.Find(TURN_HEAL);
    if (!skill) return;
    // This writes to the row in the shared table, not to a copy, so the zero outlasts this call;
    // the hero's list then points at that same row.
    skill->apply_value = 0;
    hero.AddCommonBuff(*skill);
}

void PetBuffControl::Set(const BattleSquad& squad) {
    Clear(squad);
    const AwakenedSkill* skill = RelationSkillOf(squad);
    if (!skill || IsAimedAtOpponents(*skill)) return;
    for (QFUnitInstance* unit : squad.Units()) unit->AddPetBuff(*skill);
}

void PetBuffControl::Clear(const BattleSquad& squad) {
    for (QFUnitInstance* unit : squad.Units()) unit->ClearPetBuff();
}

bool PetBuffControl::AddOpponentBuff(const BattleSquad& squad) {
    const AwakenedSkill* skill = RelationSkillOf(squad);
    if (!skill || !IsAimedAtOpponents(*skill)) return false;
    // The other side is found through the squad's first slot, so the squad must have at least one.
    // These skills do not enter petBuffList, so Clear does not take them back.
    for (QFUnitInstance* unit : squad.squad.front()->GetOpponentBattleSquad()->Units()) {
        AwakenedSkillBattleControl::AddAwakenedSkill(*unit, *skill, AwakenedSkillInstance::CREATE_TYPE::PET);
    }
    return true;
}

}  // namespace gh
