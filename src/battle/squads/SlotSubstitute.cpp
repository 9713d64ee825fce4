/*
 * Puts a substitute creature on the field for a slot and holds the unit that casts in its place.
 * Summoning finds the table entry, takes a model, seats and turns it, and then stores unit, model
 * and effects through SetSkillInterruptUnit(). Clearing hands the model back and empties the same
 * four fields. Whether a substitute is present is judged by the unit alone, so the four have to
 * change together.
 */
#include "battle/squads/SlotSubstitute.h"

#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilEffect.h"
#include "data/schema/GhRSC.h"

namespace gh {
namespace {

// The preview has one place for both sides, while a battle has one for each.
GameObject* PlaceOfSubstitute(const BattleSquadSlot& slot) {
    if (slot.use_type == SquadUse::FOR_PREVIEW)
        return Battlefield::PreviewRoot().Find("Popup/Battle/HeroSummonUnitPos");
    return slot.IsHeroSide() ? slot.Bundle().heroSummonUnitPos : slot.Bundle().enemySummonUnitPos;
}

void FaceOpponents(UnitActor& model, const BattleSquadSlot& slot) {
    using enum UnitActor::SETTING_TYPE;
    using enum ZORCharAnimation::FLIP_TYPE;
    const bool inBattle = slot.use_type == SquadUse::FOR_BATTLE;
    model.type =
        slot.IsHeroSide() ? (inBattle ? BATTLE_HERO : PREVIEW_HERO) : (inBattle ? BATTLE_ENEMY : PREVIEW_ENEMY);
    if (ZORCharAnimation* driver = model.GetCA()) {
        // The flip follows the side, so that the substitutes of heroes and enemies face each
        // other.
        driver->flipType = slot.IsHeroSide() ? F_LEFT_T_RIGHT : F_RIGHT_T_LEFT;
        driver->Init();
        driver->SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    }
    model.SetMagnificationType(UnitActor::MAGNIFICATION_TYPE::NORMAL);
}

}  // namespace

void SlotSubstitute::SummonSkillInterruptCastingUnit(int32_t summonKey) {
    const std::vector<SummonItem>* entry = Game::RSC().summon->tDic.Find(summonKey);
    GameObject* place = PlaceOfSubstitute(slot_);
    // All that can fail is tested before anything is changed, and the slot then stays as it was.
    // The model is picked after these tests, so none is taken without an entry and a place for it.
    // Only the first item of an entry is used.
    if (!entry || entry->empty() || !place) return;
    UnitActor* model = Pick_UA_Summon(entry->front().unit_id);
    if (!model) return;

    SeatOn(model->Object(), *place);
    FaceOpponents(*model, slot_);
    auto unit = std::make_shared<QFUnitInstance>();
    unit->SetRSC_ID(entry->front().unit_id);
    SetSkillInterruptUnit(std::move(unit), model, place->Find("EF"));
    // This has to follow SetSkillInterruptUnit(), as it plays from the effect object stored there.
    PlaySummonEff();
}

// In the preview the models are children named by their id, so id 12 is looked for at
// "Popup/Battle/SummonUnitModelPool/12".
UnitActor* SlotSubstitute::Pick_UA_Summon(int32_t imageId) const {
    const GameObject* model =
        slot_.use_type == SquadUse::FOR_BATTLE
            ? slot_.Bundle().Pick_IDLE_BattleUnitSummonModel(imageId)
            : Battlefield::PreviewRoot().FindOptional("Popup/Battle/SummonUnitModelPool/" + std::to_string(imageId));
    return model ? model->GetComponent<UnitActor>() : nullptr;
}

// This only overwrites the references. A model held before is not given back here, which is the
// part of ClearSkillInterruptUnit().
void SlotSubstitute::SetSkillInterruptUnit(std::shared_ptr<QFUnitInstance> unit, UnitActor* model,
                                           GameObject* effectObject) {
    skillInerruptUnit = std::move(unit);
    dreamUA = model;
    sdefObject_summon = effectObject;
    effInfo_summon = effectObject ? effectObject->GetComponent<EFInfo>() : nullptr;
}

void SlotSubstitute::ClearSkillInterruptUnit() {
    // The model goes back first, because the next step drops the reference to it.
    Return_UA_Summon();
    SetSkillInterruptUnit(nullptr, nullptr, nullptr);
}

// It is left in another state than idle, so that its next appearance starts the idle clip anew.
void SlotSubstitute::Return_UA_Summon() {
    if (!dreamUA) return;
    if (ZORCharAnimation* driver = dreamUA->GetCA()) driver->SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_ATTACK);
    slot_.Bundle().Make_IDLE_BattleSummonUnitModel(dreamUA->Object());
}

ActiveSkill* SlotSubstitute::GetSkillInterruptUnitFirstSkill() const {
    return skillInerruptUnit && skillInerruptUnit->RSC() ? skillInerruptUnit->GetRealActiveSkill(0, false) : nullptr;
}

void SlotSubstitute::PlaySummonEff() {
    if (sdefObject_summon) Util::PlayBattleEF(sdefObject_summon->FindOptional("Summon"));
}

}  // namespace gh
