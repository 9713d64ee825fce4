#pragma once

#include "battle/presentation/EffectCategory.h"
#include "engine/scene/Component.h"

namespace gh {

// The effects that lie ready around a unit, and the anchors for those of skills.
class EFInfo : public Component {
public:
    Ref<GameObject> effectImmune, effectImmuneBuff, effectImmuneCure, effectBuffDamage;
    Ref<GameObject> effectResurrect, effectResurrectDark, effectBirthOfStar, effectDeathOfStar;
    Ref<GameObject> effectLastAttack, effectLastDamage, effectLastAttackRuneStoneBoss;
    Ref<GameObject> effectPetBuff, effectPetDebuff;
    Ref<GameObject> effectEnhancedSkill, effectPattern2Attack, effectRuneStoneOperate;

    GameObject* AnchorOf(EffectCategory category) const;
    GameObject* T_TRANS() const { return t; }

    void Awake() override;
    void Fields(FieldList& field) override;

private:
    Ref<GameObject> a, b, m, t, buff;
};

}  // namespace gh
