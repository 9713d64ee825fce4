// How a unit takes a hit, dies and comes back, and whom it has summoned.

#include <algorithm>

#include "battle/buffs/BuffInstance.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/HeroRows.h"

namespace gh {

// --- Summons

void BattleSquadSlot::AddSummonID(int64_t unitId, bool dependent) {
    summonedIDs.push_back({unitId, dependent});
}

void BattleSquadSlot::RemoveSummonID(int64_t unitId) {
    // Only the first entry with this id is erased, and an unknown id changes nothing.
    const auto found = std::ranges::find(summonedIDs, unitId, &SummonData::nID);
    if (found != summonedIDs.end()) summonedIDs.erase(found);
}

bool BattleSquadSlot::IsCompliteSummon() const {
    // An id whose slot is no longer found does not hold things up, and a slot without summons
    // counts as complete.
    return std::ranges::none_of(summonedIDs, [this](const SummonData& summon) {
        const BattleSquadSlot* slot = GetBattleSquad()->GetSlot(summon.nID);
        return slot && slot->status == STATUS_TYPE::SUMMONNING;
    });
}

void BattleSquadSlot::KillSummonUnit() {
    // Either sign is enough: the unit's row, or a summoner that can still be found. The overload
    // below demands the summoner as well as the matching id.
    if (IsSummonPurpose() || OwnerSlot()) KillUnit();
}

void BattleSquadSlot::KillSummonUnit(int64_t unitId) {
    if (unit_id == unitId && OwnerSlot()) KillUnit();
}

// --- Hits. The end of the final hit's clip starts the dying.

void BattleSquadSlot::GetSkillDamaged(bool isFinal) {
    GetSpellDamaged(isFinal, false);
}

void BattleSquadSlot::GetSpellDamaged(bool isFinal, bool continuous) {
    using enum CHAR_ANI_STATE;
    // A hit that is not final changes the animation and nothing else.
    if (!isFinal) return actor.SetAniState(continuous ? CHAR_ANI_B_CONTINUE_DAMAGE : CHAR_ANI_B_DAMAGE);

    // A final hit withdraws the reserved skill and covers the buttons at once, without waiting for
    // the clip to end. The status is not touched here.
    CancelReservedSkill();
    buttons.CoverSkillButtons();
    actor.SetAniState(continuous ? CHAR_ANI_B_FINAL_CONTINUE_DAMAGE : CHAR_ANI_B_FINAL_DAMAGE);
    if (BattleSquad* own = GetBattleSquad()) own->KillSummonUnits(*this);
    ActiveSkillSys::RemoveShareDamageTarget(*this);
}

void BattleSquadSlot::KillUnit() {
    if (!IsExistLivingUnit()) return;
    // Once hp is 0, IsExistLivingUnit is false, so a second call during the death clip returns at
    // the top.
    SetHP_DELAY(0);
    GetSkillDamaged(true);
}

void BattleSquadSlot::ResetBuffs(bool alsoUsedRevivals) {
    buffDish.InitBuffs();
    awakenedSkillDish.InitAwakens(alsoUsedRevivals, alsoUsedRevivals);
    // This comes on top of the dish's own reset: it empties the records and counts kept on the
    // unit's awakened skills.
    InitBattleAwakendSkill();
}

// --- Revival

bool BattleSquadSlot::Rebirth(float hpPercent, bool print) {
    // Resistance is tested before the status, so a resisting unit gives true whether or not it is
    // dead.
    if (awakenedSkillDish.GetBattleInfo().CheckResurrectResistance()) return true;
    const int32_t share = FloorToInt(static_cast<float>(max_hp) * std::min(hpPercent, 100.f) / 100);
    // The second cap catches float rounding above 16777216: a max_hp of 16777219 at 100 percent
    // would come back as 16777220. In the ordinary case, 30 percent of 1000 gives 300.
    const int32_t hitPoints = std::min(share, max_hp);
    if (status != STATUS_TYPE::DIED || hitPoints < 1) return false;

    if (BSUIInfo* info = BSUI_INFO()) info->StopEffectFont();
    ShowText(InvocationType::RESURRECTION_CAN);
    const bool playsClip = IsUnit(&gh::Unit::IsAdvanceBoss);
    ReturnToField(playsClip ? CHAR_ANI_STATE::CHAR_ANI_B_REBIRTH : CHAR_ANI_STATE::CHAR_ANI_IDLE);
    actor.RestartSkeleton();
    StartNewLife(hitPoints);

    // StartNewLife clears the display, so the number can only be printed after it.
    if (QFBattleDamage* display = print ? BattleDamage() : nullptr) {
        const BattleDamageInfo number{.degree = hitPoints};
        display->SetDamageOnlyPrint({&number, 1});
        display->SetEnable(true);
    }
    FireRebirthTimings();
    return true;
}

void BattleSquadSlot::RebirthStatic(int32_t hitPoints, int32_t type) {
    if (type == 0 && awakenedSkillDish.GetBattleInfo().CheckResurrectResistance()) return;
    if (status != STATUS_TYPE::DIED) return;

    if (BSUIInfo* info = BSUI_INFO()) info->StopEffectFont();
    ReturnToField(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    // The amount is forced into 1 to max_hp, so 0 revives with one hit point.
    StartNewLife(std::min(std::max(hitPoints, 1), max_hp));
    FireRebirthTimings();
}

bool BattleSquadSlot::RebirthByBuff(bool print) {
    const BuffInstance* buff = buffDish.GetRevivalBuff();
    if (!buff) return false;
    // The row is taken before the reset because the buff itself may not outlast it. The buffs are
    // spent even if Rebirth then returns false.
    const Buff& row = buff->Row();
    ResetBuffsAtDeath();
    // Only this one pattern states its own percentage; the other revival buffs restore 50 percent.
    return Rebirth(row.Pattern() == SkillPatternInfo::REVIVE_RATE_HP_BY_DIE ? static_cast<float>(row.value) : 50,
                   print);
}

// Its own model takes the place of the soul, and fades in.
void BattleSquadSlot::ReturnToField(CHAR_ANI_STATE pose) {
    actor.ReturnUA();
    // While a substitute stands in, UA and CA give its actor and driver. It has to step down
    // before the pose and colours are set below, or they would go to the wrong model.
    substitute.ClearSkillInterruptUnit();
    actor.SetUA(actor.Pick_UA());
    actor.SetRisenSize();

    // The field is set directly because SetSTATUS would also play an entrance.
    status = STATUS_TYPE::ALIVE;
    actor.UA_visible(true);
    bar.BSUI_visible(true, true);
    effects.EF_visible();
    if (ZORCharAnimation* driver = CA()) {
        driver->SetAniState(pose);
        driver->DieOriginColor();
        driver->StartRoutine(driver->ResurrectChangeColor());
    }
}

void BattleSquadSlot::StartNewLife(int32_t hitPoints) {
    constexpr int32_t REBIRTH_COUNT = 2;  // The turns that death counts for.
    SetHP_DIR(hitPoints);
    ResetActionGauge();
    SetSHIELD_DIR(SHIELD_MAX());
    // The cool times move on by two turns before the buttons are drawn, so that the buttons show
    // the new figures.
    PassSkillCooltime(REBIRTH_COUNT);
    buttons.ShowState();
    if (QFBattleDamage* display = BattleDamage()) display->Clear();
    awakenedSkillDish.GetBattleInfo().SetSAVE_TURNCOUNT_BY_NORMAL_ATTACK(0);
}

void BattleSquadSlot::FireRebirthTimings() {
    AwakenedSkillSys::ApplyAwakenedSkill(AwakenedSkillSys::ApplyTiming::HERO_REBIRTH_AFTER, this, nullptr);
    AwakenedSkillSys::ApplyTimingHeroRebirthAfter(this, nullptr);
    AwakenedSkillSys::ApplyTimingEnemyRebirthAfter(this, nullptr);
}

}  // namespace gh
