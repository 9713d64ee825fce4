#include "battle/squads/SlotEffects.h"

#include <string>

#include "battle/buffs/BuffSys.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/BuffConditionEffects.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Required.h"
#include "core/UtilEffect.h"
#include "data/schema/HeroRows.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const Pattern& PatternRowOf(const Buff& buff) {
    return Required(BuffSys::GetPatternRSC(buff), "The pattern of a buff");
}

// Only the buffs that the battle's skills can cast have theirs prepared.
GameObject* FindBuffEffect(const GameObject* effectObject, const char* group, const Buff& buff) {
    if (!effectObject) return nullptr;
    return effectObject->FindOptional(group + std::to_string(PatternRowOf(buff).pattern_effect_id));
}

bool HasStunPose(const Buff& buff) {
    return buff.Pattern() == SkillPatternInfo::STUN || buff.Pattern() == SkillPatternInfo::SLEEP;
}

}  // namespace

// --- The effect object

void SlotEffects::SetBattleEffect() {
    GameObject* board = slot_.GetUnitCampBoard();
    if (!board || !slot_.UA() || sdefObject) return;
    sdefObject = slot_.IsHeroSide() ? slot_.Bundle().PickEF_For_Hero() : slot_.Bundle().PickEF_For_Enemy();
    if (!sdefObject) return;
    SeatOn(*sdefObject, *board);
    efInfo = sdefObject->GetComponent<EFInfo>();
    if (slot_.use_type == SquadUse::FOR_BATTLE) SetActiveBossAura(true);
}

// The next unit to get the object must not find this one's conditions on it.
void SlotEffects::UnsetBattleEffect() {
    if (!sdefObject) return;
    SetActiveBossAura(false);
    if (const GameObject* conditions = sdefObject->FindOptional("Effect_Condition")) {
        Util::StopAll_OfChildrenEffect(*conditions);
    }
    GameObject& object = *std::exchange(sdefObject, nullptr);
    efInfo = nullptr;
    slot_.IsHeroSide() ? slot_.Bundle().ReturnEF_For_Hero(object) : slot_.Bundle().ReturnEF_For_Enemy(object);
}

void SlotEffects::EF_visible() {
    if (GameObject* board = sdefObject ? slot_.GetUnitCampBoard() : nullptr) SeatOn(*sdefObject, *board);
}

void SlotEffects::ResetEFAndBSUI() {
    GameObject* board = slot_.GetUnitCampBoard();
    if (!board) return;
    EF_visible();
    if (slot_.bar.bsuiObject) slot_.bar.bsuiObject->SetParent(board);
    if (BSUIInfo* info = slot_.BSUI_INFO()) {
        info->ChangeDrawLayer(slot_.GetSlotCampBoardIndex());
        info->SetEffectFontPos(slot_.GetSlotCampBoardIndex(), &slot_);
    }
}

void SlotEffects::SetActiveBossAura(bool on) {
    const GameObject* aura = sdefObject && !slot_.IsHeroSide() ? sdefObject->FindOptional("BossAura") : nullptr;
    if (!aura) return;
    const bool shines =
        on && slot_.unit_battle_size_type == UnitSize::BOSS && slot_.UA() && !slot_.IsUnit(&Unit::IsWorldBoss);
    shines ? Util::PlayChildrenParticle(*aura) : Util::StopChildrenParticle(*aura);
}

void SlotEffects::Play(Ref<GameObject> EFInfo::* effect) const {
    if (const EFInfo* info = slot_.EF_INFO()) Util::PlayBattleEF(info->*effect);
}

void SlotEffects::PlaySound(const char* name) const {
    QFSound::PlaySE_AC_Given(name, false, slot_.Audio_src());
}

GameObject* SlotEffects::BringEF(EffectCategory category, int32_t effectId) {
    return slot_.EF_INFO() ? slot_.Bundle().GiveEF(slot_, category, effectId) : nullptr;
}

void SlotEffects::ReturnEF(EffectCategory category) {
    slot_.Bundle().ReturnEF(category);
}

// --- Buffs

void SlotEffects::PlayCommonAction(const Pattern* pattern) {
    if (pattern) slot_.ShowPatternText(pattern->pattern_rsc_id);
}

void SlotEffects::PlayBuffAction(const Buff& buff) {
    const Pattern& pattern = PatternRowOf(buff);
    slot_.ShowPatternText(pattern.pattern_rsc_id);
    if (pattern.pattern_effect_id != 0) {
        if (const GameObject* effect = BringEF(EffectCategory::BUFF, pattern.pattern_effect_id)) {
            Util::PlayAll_OfChildrenEffectAndViewObject(*effect);
        }
    }
    if (pattern.PatternType() == Pattern::PATTERN_TYPE::BUFF) QFSound::PlaySkillSE(slot_.Audio_src(), "2Buff_Ani");
    if (pattern.PatternType() == Pattern::PATTERN_TYPE::DEBUFF) QFSound::PlaySkillSE(slot_.Audio_src(), "2Debuff_Ani");
}

void SlotEffects::StopBuffAction(const Buff& buff) {
    if (const GameObject* effect = FindBuffEffect(slot_.EF(), "Effect_Action/Buff/", buff)) {
        Util::StopAll_OfChildrenEffect(*effect);
    }
}

// A condition lies on the unit itself, also while a substitute acts for it.
void SlotEffects::PlayBuffCondition(const Buff& buff) {
    if (!sdefObject || !BuffConditionEffects::HaveBuffCondition(buff)) return;
    if (const GameObject* effect = FindBuffEffect(sdefObject, "Effect_Condition/", buff)) {
        Util::PlayAll_OfChildrenEffect_ForLoopType(*effect);
        Util::SetConditionEffectLayer(*effect);
    }
    if (ZORCharAnimation* driver = slot_.actor.Driver(); driver && HasStunPose(buff) && slot_.IsLivingUnit()) {
        driver->SetStun();
    }
}

void SlotEffects::StopBuffCondition(const Buff& buff) {
    if (!sdefObject || !BuffConditionEffects::HaveBuffCondition(buff)) return;
    if (const GameObject* effect = FindBuffEffect(sdefObject, "Effect_Condition/", buff)) {
        Util::StopAll_OfChildrenEffect(*effect);
    }
    ZORCharAnimation* driver = slot_.actor.Driver();
    if (driver && HasStunPose(buff) && !slot_.buffDish.IsNormalSkillSealed()) driver->UnsetStun();
}

}  // namespace gh
