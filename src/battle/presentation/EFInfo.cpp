/*
 * Binds a unit's ready effects and its skill anchors to named fields, and finds the anchor for an
 * effect category. Awake throws unless all the anchors are set, which lets AnchorOf pass them on
 * without a check of its own.
 */
#include "battle/presentation/EFInfo.h"

#include <array>

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<EFInfo> registered("EFInfo");

}  // namespace

GameObject* EFInfo::AnchorOf(EffectCategory category) const {
    // The order must follow the values of EffectCategory: T is 3 and picks t. The index is not
    // checked, so a new category needs an entry here.
    return std::array{a.get(), b.get(), m.get(), t.get(), buff.get()}[static_cast<size_t>(category)];
}

// Only the anchors are required; a missing ready effect raises no error here.
void EFInfo::Awake() {
    if (!a || !b || !m || !t || !buff) throw NullReferenceError(Object().Path() + " lacks an anchor for effects");
}

void EFInfo::Fields(FieldList& field) {
    field("effectImmune", effectImmune);
    field("effectImmuneBuff", effectImmuneBuff);
    field("effectImmuneCure", effectImmuneCure);
    field("effectBuffDamage", effectBuffDamage);
    field("effectResurrect", effectResurrect);
    field("effectResurrectDark", effectResurrectDark);
    field("effectBirthOfStar", effectBirthOfStar);
    field("effectDeathOfStar", effectDeathOfStar);
    field("effectLastAttack", effectLastAttack);
    field("effectLastDamage", effectLastDamage);
    field("effectLastAttackRuneStoneBoss", effectLastAttackRuneStoneBoss);
    field("effectPetBuff", effectPetBuff);
    field("effectPetDebuff", effectPetDebuff);
    field("effectEnhancedSkill", effectEnhancedSkill);
    field("effectPattern2Attack", effectPattern2Attack);
    field("effectRuneStoneOperate", effectRuneStoneOperate);
    field("a", a);
    field("b", b);
    field("m", m);
    field("t", t);
    field("buff", buff);
}

}  // namespace gh
