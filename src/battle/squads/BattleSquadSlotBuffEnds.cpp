// What certain buffs do to their holder when they end.

#include <algorithm>

#include "battle/buffs/BuffGuards.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/EFInfo.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingAdd.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

// The amount goes through BuffGuards::AgainstBlow before it is stored, so degree already holds the
// guarded figure. DoDeathOfStar depends on this when it compares degree with the hit points and
// shield.
BattleDamageInfo BlowOfABuff(BattleSquadSlot& holder, int32_t amount) {
    return {.degree = BuffGuards::AgainstBlow(holder, amount, BuffGuards::Diversity::Unlocked),
            .is_unit_action_damage = true,
            .is_use_death_before_timing = true};
}

}  // namespace

// --- Blessings

void BattleSquadSlot::DieAfterBless() {
    DieAfterBlessOf(SkillPatternInfo::DIE_AFTER_BLESSING);
}

void BattleSquadSlot::DieAfterBlessUnSpellBuffImmune() {
    DieAfterBlessOf(SkillPatternInfo::DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE);
}

// The holder is passed as both parties of each timing, since no opponent caused this death.
void BattleSquadSlot::DieAfterBlessOf(int32_t pattern) {
    using enum AwakenedSkillSys::ApplyTiming;
    // The blessing goes first, so the awakened skills that answer the death below no longer find
    // it.
    buffDish.UnspellPattern(pattern);
    KillUnit();
    // KillUnit returns early when the slot has no living unit, but these timings are applied even
    // then. Callers must therefore call this once per blessing.
    for (const auto timing : {HERO_DEATH, ENEMY_DEATH, HERO_DEATH_AFTER}) {
        AwakenedSkillSys::ApplyAwakenedSkill(timing, this, this);
    }
    AwakenedSkillSys::ApplyTimingHeroDeathAfter(this, this);
}

void BattleSquadSlot::CureAfterBless() {
    const BuffInstance* blessing = buffDish.GetBuff(SkillPatternInfo::CURE_AFTER_BLESSING);
    if (!blessing) return;
    // The amount is worked out while the buff is still in the dish; the removal below must stay
    // after it.
    PlayNumber({.degree = CureAfterBlessAmount(*blessing), .is_positive = true});
    buffDish.UnspellPattern(SkillPatternInfo::CURE_AFTER_BLESSING);
    ShowText(InvocationType::SECOND_COMING);
}

// It heals by the hit points that are left as well.
int32_t BattleSquadSlot::CureAfterBlessAmount(const BuffInstance& blessing) const {
    // With hp 300, max_hp 1000 and a value of 20 this gives 300 + 200 = 500. The sum is not capped
    // at max_hp here.
    return SaturatingAdd(hp, FloorToInt(blessing.GetValue() * static_cast<float>(max_hp) / 100));
}

void BattleSquadSlot::CureAfterBlockTargetHp1Less(bool bRemove, const BuffInstance* buff) {
    constexpr int32_t kPattern = SkillPatternInfo::CURE_AFTER_BLOCK_TARGET_HP_1_LESS;
    // A buff that the caller gives skips the lookup; otherwise the one found is stored in buff by
    // the assignment, and without either nothing happens. The methods below open the same way.
    if (!buff && !(buff = buffDish.GetBuff(kPattern))) return;
    // The share is of the missing hit points, not of the maximum: with max_hp 1000, hp 400 and a
    // value of 50 it heals 300. At full health it plays a 0.
    const int32_t heal = FloorToInt(buff->GetValue() * static_cast<float>(max_hp - hp) / 100);
    PlayNumber({.degree = heal, .is_positive = true, .is_use_death_before_timing = true});
    // Removal goes by pattern, not by the pointer that was passed in.
    if (bRemove) buffDish.UnspellPattern(kPattern);
}

void BattleSquadSlot::GroggyImmuneAndUnspellReduceSkill(bool bRemove, const BuffInstance* buff) {
    constexpr int32_t kPattern = SkillPatternInfo::GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL;
    if (!buff && !(buff = buffDish.GetBuff(kPattern))) return;
    // The buff's value is a number of turns here, not a percentage, and its fraction is dropped:
    // 2.7 takes off 2.
    ReduceSkillCooltimeAll(buff->GetValue());
    if (bRemove) buffDish.UnspellPattern(kPattern);
    ShowText(InvocationType::COOLTIME_REDUCE);
}

void BattleSquadSlot::SeedsOfLifeSkill(bool bRemove, const BuffInstance* buff) {
    constexpr int32_t kPattern = SkillPatternInfo::SEEDS_OF_LIFE;
    if (!buff && !(buff = buffDish.GetBuff(kPattern))) return;
    // The base is the val stored in the buff, not the holder's hit points: a val of 500 at 50
    // percent heals 250.
    PlayNumber({.degree = FloorToInt(buff->val * (buff->GetValue() / 100)), .is_positive = true});
    if (bRemove) buffDish.UnspellPattern(kPattern);
    ShowText(InvocationType::SEEDS_OF_LIFE_HEAL);
}

// --- The stars. Both grow with the number of buffs that their holder has.

// One of the holder's fallen opponents rises.
void BattleSquadSlot::DoBirthOfStar(bool bRemove, const BuffInstance* buff) {
    constexpr int32_t kPattern = SkillPatternInfo::BIRTH_OF_STAR;
    if (!buff && !(buff = buffDish.GetBuff(kPattern))) return;
    if (const SlotList fallen = GetOpponentBattleSquad()->Dead(); !fallen.empty()) {
        // The index relies on Random::Int leaving out its upper bound, as fallen.size() itself
        // lies past the end.
        BattleSquadSlot& chosen = *fallen[static_cast<size_t>(Random::Int(0, static_cast<int>(fallen.size())))];
        // The percentage is the value times the holder's buff count, so 5 with six buffs asks for
        // 30 percent of the fallen unit's maximum. Rebirth caps it at 100. The count is taken
        // before this buff is removed.
        if (chosen.Rebirth(buff->GetValue() * static_cast<float>(buffDish.ExistBuffCount()), true)) {
            chosen.effects.Play(&EFInfo::effectBirthOfStar);
        }
    }
    if (bRemove) buffDish.UnspellPattern(kPattern);
    ShowText(InvocationType::BIRTH_OF_STAR);
}

void BattleSquadSlot::DoDeathOfStar(bool bRemove, BattleSquadSlot* attacker, const BuffInstance* buff) {
    constexpr int32_t kPattern = SkillPatternInfo::DEATH_OF_STAR;
    if (!buff && !(buff = buffDish.GetBuff(kPattern))) return;
    // The product is formed in 64 bits because max_hp times the count can exceed 32. With max_hp
    // 10000, four buffs and a value of 10 the blow is 4000 before the guards.
    const auto base = static_cast<float>(int64_t{max_hp} * buffDish.ExistBuffCount());
    const BattleDamageInfo blow = BlowOfABuff(*this, FloorToInt(buff->GetValue() * base / 100));
    // This is settled before the number is played, because playing it takes hit points and shield
    // away. A blow that equals what is left counts as lethal.
    const bool lethal = blow.degree >= HP_WITH_SHIELD();
    PlayNumber(blow);

    // Without an attacker the holder counts as the one who removed the buffs. The sweep may take
    // the very buff that buff points to, so nothing after this call reads it.
    LoseBuffsToStar(attacker ? attacker : this, lethal);
    if (bRemove) buffDish.UnspellPattern(kPattern);
    ShowText(InvocationType::DEATH_OF_STAR);
    effects.Play(&EFInfo::effectDeathOfStar);
}

// A birth of a star goes off before it is lost, and a revival is spared when it will be needed.
void BattleSquadSlot::LoseBuffsToStar(BattleSquadSlot* attacker, bool lethal) {
    if (const BuffInstance* birth = buffDish.GetBuff(SkillPatternInfo::BIRTH_OF_STAR)) {
        BattleSquadSlot* giver = birth->generatedBuffSlot;
        if (!HaveUnspllBuffImmune()) {
            // It is told not to remove the buff, as the sweep below does that. It must run before
            // the sweep, since its strength comes from the number of buffs still held.
            DoBirthOfStar(false, birth);
        } else if (giver && giver->Unit()) {
            // An immune holder sets off no birth; the resistance timing goes to the giver of the
            // buff instead, provided that its slot still has a unit.
            AwakenedSkillSys::ApplyAwakenedSkill(AwakenedSkillSys::ApplyTiming::BUFF_UNSPELL_RESISTANCE, giver, this);
        }
    }

    // The revival buff is kept only when the blow kills. Otherwise, or when there is none, spared
    // is null and the plain sweep runs. The follow-up checks depend on the sweep returning true.
    const BuffInstance* spared = lethal ? buffDish.GetBuff(SkillPatternInfo::REVIVE_RATE_HP_BY_DIE) : nullptr;
    if (spared ? buffDish.UnspellAllBuffExcludeBuffX(true, true, *spared) : buffDish.UnspellAllBuff(true, true)) {
        ActiveSkillSys::Check_Unspell_After(this, this);
        ActiveSkillSys::Check_UnSpell_Skill_AFTER(attacker, this);
    }
}

// --- Curses

// One blow for every ten turns that the buff has left.
void BattleSquadSlot::AttackAfterDeath() {
    const BuffInstance* buff = buffDish.GetBuff(SkillPatternInfo::ATTACK_AFTER_DEATH);
    if (!buff) return;
    // The slot must still hold its unit, whose attack is read here. A value of 150 with 1000
    // attack makes each blow 1500.
    const int32_t damage = FloorToInt(buff->GetValue() / 100 * static_cast<float>(Unit()->ability.fEnvAbility.ATK()));
    // A started ten counts in full: 25 turns give 3 blows. More than 90 turns give the limit of
    // 10, and none left gives no blow.
    const int32_t blows = std::min(CeilToInt(buff->duration.DURATION / 10.0), 10);
    for (BattleSquadSlot* target : GetOpponentBattleSquad()->Living()) {
        for (int32_t blow = 0; blow < blows; ++blow) ActiveSkillSys::AttackAfterDeath(*this, *target, damage);
    }
}

int32_t BattleSquadSlot::Check_Cure_Zero(int32_t heal) {
    const bool hurts = buffDish.IsExistBuffPattern(SkillPatternInfo::CURE_ZERO_AND_HALF_DAMAGE);
    // Without a curse, or with nothing to heal, the amount passes through untouched and no text is
    // shown.
    if (heal == 0 || !(hurts || buffDish.IsExistBuffPattern(SkillPatternInfo::CURE_ZERO))) return heal;
    if (hurts) {
        // The number is queued and then started, rather than given to PlayNumber, which would
        // start the display over. Half is rounded down, so a heal of 101 becomes a blow of 50
        // before the guards.
        QueueNumber(BlowOfABuff(*this, heal / 2), this);
        PlayNumbers();
    }
    ShowText(InvocationType::CURE_ZERO);
    return 0;
}

SlotList BattleSquadSlot::SharePartners() {
    // Without a sharing buff the list is empty, so a caller can loop over it without a test.
    return buffDish.IsExistBuff_ShareDamage() ? ActiveSkillSys::GetShareDamageTarget(*this) : SlotList();
}

// --- Removal

bool BattleSquadSlot::HaveUnspllBuffImmune() const {
    // Either source is enough. The test for a unit comes first, so an empty slot falls through to
    // the buffs alone.
    return (Unit() && Unit()->CheckUnspellBuffImmuneAwakenedSkill()) || buffDish.CheckUnspellBuffImmune();
}

bool BattleSquadSlot::HaveUnspllDeBuffImmune() const {
    return (Unit() && Unit()->CheckUnspellDeBuffImmuneAwakenedSkill()) || buffDish.CheckUnspellDeBuffImmune();
}

void BattleSquadSlot::UnSpellBuff() {
    // The result is dropped, so unlike the sweep in LoseBuffsToStar this one is not followed by
    // the unspell checks.
    buffDish.UnspellAllBuff(false, false);
}

// This clears the buffs kept on the unit itself and leaves buffDish alone.
void BattleSquadSlot::ClearBattleBuff() {
    QFUnitInstance* unit = Unit();
    if (!unit) return;
    unit->ClearTeamBuff();
    unit->ClearCommonBuff();
    unit->ClearPetBuff();
}

}  // namespace gh
