/*
 * Keeps the two squads of the skill preview in a state from which a skill can be played over and
 * over. Fill seats the hero and the dummies, and SetModels gives them their bodies once the pools
 * hold the models. From then on Prepare comes before each run and lays out what the skill needs,
 * while Tidy and Rest clear up when a skill is stopped. The slots refer to units of the
 * PreviewCast, so the cast has to outlive what is seated here.
 */
#include "battle/preview/PreviewStage.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/preview/PreviewCast.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/SkillRows.h"

namespace gh {
namespace {

using Status = BattleSquadSlot::STATUS_TYPE;

// The buffs that a skill needs to find: on the hero, and on the middle dummy. 0 is none.
struct Props {
    int32_t onHero = 0, onDummy = 0;
};

namespace props {

using namespace ActivePattern;
using enum TargetingPattern::TARGET_PATTERN;

constexpr int32_t buffid = 7013001, debuffid = 8015001, conDmgdebuffid = 16000001, kMarkDebuff = 7542104;

constexpr ACTIVE_SKILL_PATTERN kMarkUsers[] = {DEBUFF_DURATION_UP, HIT_PERCENT_MULTI_N_BY_SQUAD_UNIT_DIFF_COUNT};
constexpr ACTIVE_SKILL_PATTERN kTickRemovals[] = {UNSPELL_CONT_DMG_AND_HIT_PERCENT,
                                                  UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP};
constexpr ACTIVE_SKILL_PATTERN kHandovers[] = {DEBUFF_COPY_TO_SQUAD, DEBUFF_COPY_CONT_DMG};

// Tick removals are kept out because For gives them a different debuff, and tests for them
// separately.
bool IsPlainRemoval(const ActiveSkillPatternInfo& entry) {
    return ActiveSkillSys::CheckUnspellBuffAndDebuffPattern(entry.pattern) &&
           entry.pattern != DBUFF_APPLY_AND_UNSPELL_ALL_BUFF && std::ranges::count(kTickRemovals, entry.pattern) == 0;
}

Props For(const ActiveSkill& skill) {
    // Only the first match counts, so a skill with several of these patterns gets one set of
    // props. The target of the main entry is asked last, when no pattern has decided.
    if (ActiveSkillSys::IsHaveAnyPattern(skill, kMarkUsers)) return {.onDummy = kMarkDebuff};
    // The hero gets the debuff and the dummy the buff, so there is something to remove on either
    // side.
    if (std::ranges::any_of(skill.activeSkillPatternInfo, IsPlainRemoval)) return {debuffid, buffid};
    if (ActiveSkillSys::IsHaveAnyPattern(skill, kTickRemovals)) return {.onDummy = conDmgdebuffid};
    if (ActiveSkillSys::IsHaveAnyPattern(skill, kHandovers)) return {.onHero = debuffid};
    switch (skill.MainSPI().target) {
        case TARGET_DEBUFF_OPPONENT_SQUAD_ALL: return {.onDummy = debuffid};
        case TARGET_BUFF_OUR_SQUAD_ALL: return {.onHero = buffid};
        case TARGET_BUFF_OPPONENT_SQUAD_RANDOM_1:
        case TARGET_BUFF_OPPONENT_SQUAD_ALL: return {.onDummy = buffid};
        default: return {};
    }
}

}  // namespace props

void GiveProp(BattleSquadSlot& slot, int32_t buff) {
    if (buff != 0) slot.buffDish.EnqueueWillAddBuffPreview({.buff_rsc_id = buff});
}

// Health is the stage's own figure, whatever the unit's stats are. The slot comes out alive, so
// whoever wants a dead one has to change that afterwards.
void Seat(BattleSquadSlot& slot, const QFUnitInstance& unit) {
    slot.unit_id = unit.id;
    slot.rsc_id = unit.rsc_id;
    slot.member_type = BattleSquadSlot::MEMBER_TYPE::MEMBER;
    slot.SetType();
    slot.SetHP(PreviewStage::unit_full_hp);
    slot.SetMAX_HP(PreviewStage::unit_full_hp);
    slot.SetSMALLEST_HP(PreviewStage::unit_full_hp);
    slot.SetSTATUS(Status::ALIVE);
}

// The status picks between the soul and the living model, so it must be final before this call.
void Dress(BattleSquadSlot& slot) {
    slot.actor.SetUA(slot.IsDiedUnit() ? slot.actor.Pick_SoulUA() : slot.actor.Pick_UA());
    slot.actor.SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    slot.actor.SetSizeType();
    slot.effects.SetBattleEffect();
    slot.bar.SetBattleUI();
}

}  // namespace

BattleSquadSlot* PreviewStage::SearchSlotOnBattlefield(int64_t unitId) const {
    // The sign of the id names the squad: the hero, the ghost and the creatures are positive, the
    // dummies negative, and 0 is nobody.
    return unitId == 0 ? nullptr : (unitId > 0 ? heroSquad : enemySquad).GetSlot(unitId);
}

void PreviewStage::Fill(const PreviewCast& cast) {
    heroSquad.ClearSquad(true);
    enemySquad.ClearSquad(true);
    // The cast must contain the hero; a default-constructed one does not.
    Seat(HeroSlot(), *cast.GetPreviewUnit(PreviewCast::hero_unit_id));
    for (int place = 0; place < BattleSquad::BATTLE_SQUAD_TOTAL; ++place) {
        // Places for which the cast has no dummy stay empty.
        if (const QFUnitInstance* dummy = cast.GetPreviewUnit(PreviewCast::scarecrow_unit_id - place))
            Seat(*enemySquad.squad[place], *dummy);
    }
    // Counted only after the seating, so that the number includes everyone placed above.
    for (BattleSquad* squad : {&heroSquad, &enemySquad}) squad->squad_cnt_when_starting = squad->SquadCount();
}

void PreviewStage::SetModels() {
    for (const BattleSquad* squad : {&heroSquad, &enemySquad}) {
        for (BattleSquadSlot* slot : squad->Occupied()) Dress(*slot);
    }
}

void PreviewStage::Prepare(const ActiveSkill& skill) {
    // Buffs from the run before would otherwise pile up under the new props.
    HeroSlot().buffDish.InitBuffsPreview();
    if (ActiveSkillSys::IsHaveAnyPattern(skill, ActivePattern::kRevivals)) {
        SetGhostSlot();
    } else if (const Props needed = props::For(skill); needed.onHero != 0 || needed.onDummy != 0) {
        GiveProp(HeroSlot(), needed.onHero);
        GiveProp(ScarecrowSlot(), needed.onDummy);
    } else {
        GhostSlot().Init();
    }
    // The one reaches only those with less defence than the hero, the other only a facing unit with a buff.
    constexpr int32_t kSturdyLevel = 30;
    const int32_t reach = skill.MainSPI().target;
    // The cast creates hero and dummies alike on level 1, so the hero needs the higher level to
    // have more defence than they do. It is the cast's copy that changes, not the player's hero.
    if (reach == TargetingPattern::TARGET_DEF_ATTACK_SLOT_DEF) HeroSlot().Unit()->lv = kSturdyLevel;
    if (reach == TargetingPattern::TARGET_BUFF_OPPONENT_SQUAD_FROM_OUR_SQUAD && ScarecrowSlot().IsExistLivingUnit())
        GiveProp(ScarecrowSlot(), props::buffid);

    // Each run starts from full health, so damage does not add up over the repeats.
    HeroSlot().SetHP_DIR(unit_full_hp);
    for (BattleSquadSlot* dummy : enemySquad.Occupied()) dummy->SetHP_DIR(unit_full_hp);
}

void PreviewStage::SetGhostSlot() {
    BattleSquadSlot& slot = GhostSlot();
    slot.Init();
    Seat(slot, *Battlefield::Unit(SquadUse::FOR_PREVIEW, PreviewCast::ghost_unit_id));
    // Seat has just made the slot alive and healthy, so death is set after it, and before Dress,
    // which then picks the soul model.
    slot.SetHP(0);
    slot.SetStatusQuietly(Status::DIED);
    // The ghost joins after Fill has counted, so the squad is counted again.
    heroSquad.squad_cnt_when_starting = heroSquad.SquadCount();
    Dress(slot);
}

void PreviewStage::Tidy(const ActiveSkill& skill) {
    if (ActiveSkillSys::IsHaveAnyPattern(skill, ActivePattern::kRevivals)) {
        // A revival may have left the ghost standing as a living ally; its slot is emptied, and
        // Prepare seats a fallen one anew.
        ReSetHeroSlot();
        GhostSlot().Init();
    }
    if (ActiveSkillSys::IsHaveSummonPattern(skill)) ReSetHeroSlot();
    // These are the skills that take buffs or debuffs away. What is left of them on the hero goes
    // now, so that it does not show while nothing plays.
    if (std::ranges::any_of(skill.activeSkillPatternInfo, props::IsPlainRemoval) ||
        ActiveSkillSys::IsHaveAnyPattern(skill, props::kTickRemovals))
        HeroSlot().buffDish.InitBuffsPreview();
}

void PreviewStage::Rest() {
    // A skill may be stopped in mid-run, with the hero away from its place. The model and the
    // effects can each be absent, hence the checks.
    if (UnitActor* model = HeroSlot().UA()) model->Object().localPosition = {};
    if (GameObject* effects = HeroSlot().EF()) effects->localPosition = {};
    HeroSlot().bar.BSUI_visible(true);
    heroSquad.SetMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    enemySquad.SetMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
}

void PreviewStage::ReSetHeroSlot() {
    BattleSquadSlot& slot = HeroSlot();
    // The creatures are killed first because the next call clears only dead ones. The list of
    // summoned ids is emptied as well, so that they can be summoned again.
    if (slot.Unit()->GetSummonUnitCount() > 0) {
        heroSquad.KillSummonUnits();
        heroSquad.ClearDiedSummonUnit();
        slot.summonedIDs.clear();
    }
    // The old model goes back before Dress picks another, or the slot would lose hold of it. Seat
    // revives the slot with the unit it already has.
    slot.actor.UA_visible(false);
    slot.actor.ReturnUA();
    slot.substitute.ClearSkillInterruptUnit();
    Seat(slot, *slot.Unit());
    Dress(slot);
    slot.actor.UA_visible(true);
    if (UnitActor* model = slot.UA()) model->Object().localScale = {0.72f, 0.72f, 1};
}

}  // namespace gh
