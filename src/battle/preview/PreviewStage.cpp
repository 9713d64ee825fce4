#include "battle/preview/PreviewStage.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/preview/PreviewBundle.h"
#include "battle/preview/PreviewCast.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/SkillRows.h"

namespace gh {
namespace {

using Status = BattleSquadSlot::STATUS_TYPE;

constexpr int32_t buffid = 7013001, debuffid = 8015001, conDmgdebuffid = 16000001, kMarkDebuff = 7542104;

constexpr int32_t kRemovals[] = {396000, 398003, 396001, 398000, 398001, 397000, 9800022, 399100,
                                 399101, 399000, 399001, 398002, 399003, 398004, 399004};
constexpr int32_t kTickRemovals[] = {2398000, 2398001}, kMarkUsers[] = {2199000, 101221},
                  kHandovers[] = {3899001, 3899201};
constexpr int32_t kSummons[] = {9700000, 9700001, 9700002};

bool HasAnyPattern(const ActiveSkill& skill, std::span<const int32_t> patterns) {
    return std::ranges::any_of(patterns, [&](int32_t id) { return ActiveSkillSys::SearchSPIByPattern(skill, id); });
}

// The buffs that a skill needs to find: on the hero, and on the middle dummy. 0 is none.
struct Props {
    int32_t onHero = 0, onDummy = 0;
};

Props PropsFor(const ActiveSkill& skill) {
    if (HasAnyPattern(skill, kMarkUsers)) return {.onDummy = kMarkDebuff};
    if (HasAnyPattern(skill, kRemovals)) return {debuffid, buffid};
    if (HasAnyPattern(skill, kTickRemovals)) return {.onDummy = conDmgdebuffid};
    if (HasAnyPattern(skill, kHandovers)) return {.onHero = debuffid};
    switch (skill.MainSPI().target) {
        case 2157: return {.onDummy = debuffid};
        case 1147: return {.onHero = buffid};
        case 2140:
        case 2147: return {.onDummy = buffid};
        default: return {};
    }
}

void GiveProp(BattleSquadSlot& slot, int32_t buff) {
    if (buff != 0) slot.buffDish.EnqueueWillAddBuffPreview({.buff_rsc_id = buff});
}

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

void Dress(BattleSquadSlot& slot) {
    slot.actor.SetUA(slot.IsDiedUnit() ? slot.actor.Pick_SoulUA() : slot.actor.Pick_UA());
    slot.actor.SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    slot.actor.SetSizeType();
    slot.effects.SetBattleEffect();
    slot.bar.SetBattleUI();
}

}  // namespace

BattleSquadSlot* PreviewStage::SearchSlotOnBattlefield(int64_t unitId) const {
    return unitId == 0 ? nullptr : (unitId > 0 ? heroSquad : enemySquad).GetSlot(unitId);
}

void PreviewStage::Fill(const PreviewCast& cast) {
    heroSquad.ClearSquad(true);
    enemySquad.ClearSquad(true);
    Seat(HeroSlot(), *cast.GetPreviewUnit(PreviewCast::hero_unit_id));
    for (int place = 0; place < BattleSquad::BATTLE_SQUAD_TOTAL; ++place) {
        if (const QFUnitInstance* dummy = cast.GetPreviewUnit(PreviewCast::scarecrow_unit_id - place))
            Seat(*enemySquad.squad[place], *dummy);
    }
    for (BattleSquad* squad : {&heroSquad, &enemySquad}) squad->squad_cnt_when_starting = squad->SquadCount();
}

void PreviewStage::SetModels() {
    for (const BattleSquad* squad : {&heroSquad, &enemySquad}) {
        for (BattleSquadSlot* slot : squad->Occupied()) Dress(*slot);
    }
}

void PreviewStage::Prepare(const ActiveSkill& skill) {
    HeroSlot().buffDish.InitBuffsPreview();
    if (HasAnyPattern(skill, PreviewBundle::kRaising)) {
        SetGhostSlot();
    } else if (const Props props = PropsFor(skill); props.onHero != 0 || props.onDummy != 0) {
        GiveProp(HeroSlot(), props.onHero);
        GiveProp(ScarecrowSlot(), props.onDummy);
    } else {
        GhostSlot().Init();
    }
    // These two look for a level and for a buff.
    if (skill.MainSPI().target == 2247) HeroSlot().Unit()->lv = 30;
    if (skill.MainSPI().target == 2527 && ScarecrowSlot().IsExistLivingUnit()) GiveProp(ScarecrowSlot(), buffid);

    HeroSlot().SetHP_DIR(unit_full_hp);
    for (BattleSquadSlot* dummy : enemySquad.Occupied()) dummy->SetHP_DIR(unit_full_hp);
}

void PreviewStage::SetGhostSlot() {
    BattleSquadSlot& slot = GhostSlot();
    slot.Init();
    Seat(slot, *Battlefield::Unit(SquadUse::FOR_PREVIEW, PreviewCast::ghost_unit_id));
    slot.SetHP(0);
    slot.SetStatusQuietly(Status::DIED);
    heroSquad.squad_cnt_when_starting = heroSquad.SquadCount();
    Dress(slot);
}

void PreviewStage::Tidy(const ActiveSkill& skill) {
    if (HasAnyPattern(skill, PreviewBundle::kRaising)) {
        ReSetHeroSlot();
        GhostSlot().Init();
    }
    if (HasAnyPattern(skill, kSummons)) ReSetHeroSlot();
    if (HasAnyPattern(skill, kRemovals) || HasAnyPattern(skill, kTickRemovals)) HeroSlot().buffDish.InitBuffsPreview();
}

void PreviewStage::Rest() {
    if (UnitActor* model = HeroSlot().UA()) model->Object().localPosition = {};
    if (GameObject* effects = HeroSlot().EF()) effects->localPosition = {};
    HeroSlot().bar.BSUI_visible(true);
    heroSquad.SetMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    enemySquad.SetMotion(CHAR_ANI_STATE::CHAR_ANI_IDLE);
}

void PreviewStage::ReSetHeroSlot() {
    BattleSquadSlot& slot = HeroSlot();
    if (slot.Unit()->GetSummonUnitCount() > 0) {
        heroSquad.KillSummonUnits();
        heroSquad.ClearDiedSummonUnit();
        slot.summonedIDs.clear();
    }
    slot.actor.UA_visible(false);
    slot.actor.ReturnUA();
    slot.substitute.ClearSkillInterruptUnit();
    Seat(slot, *slot.Unit());
    Dress(slot);
    slot.actor.UA_visible(true);
    if (UnitActor* model = slot.UA()) model->Object().localScale = {0.72f, 0.72f, 1};
}

}  // namespace gh
