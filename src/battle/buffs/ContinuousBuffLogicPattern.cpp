#include "battle/buffs/ContinuousBuffLogicPattern.h"

#include <algorithm>

#include "battle/buffs/BuffGuards.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingAdd.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

using BuffGuards::From;
using Announcement = BattleSquadSlot::InvocationType;

BattleDamageInfo TickOf(int32_t amount, bool mayBeAnswered = true) {
    return {.degree = amount,
            .is_masic_damage = true,
            .is_continuous_damage = true,
            .is_unit_action_damage = true,
            .is_use_death_before_timing = mayBeAnswered};
}

// One time that a buff acts.
struct Firing {
    BattleSquadSlot& holder;
    BuffInstance& buff;
    BattleDamageList& records;

    int32_t ShareOf(float whole) const { return FloorToInt(buff.GetValue() / 100 * whole); }
    int32_t ShareOf(int32_t whole) const { return ShareOf(static_cast<float>(whole)); }
    int32_t ShareOfAttack() const { return ShareOf(buff.val); }  // The caster's, at the time of the cast.
    int32_t Overkill() const { return SaturatingAdd(holder.HP_WITH_SHIELD(), holder.HP_WITH_SHIELD()); }

    void Hurt(int32_t amount, From guards) const {
        records.push_back(TickOf(BuffGuards::AgainstTick(holder, amount, guards)));
    }
    // An awakened skill may turn it into healing.
    void HurtOverTime(int32_t amount) const {
        const int32_t damage = BuffGuards::AgainstTick(holder, amount, From::Defence);
        if (!ActiveSkillSys::Check_CONT_DMG_Before(damage, holder)) records.push_back(TickOf(damage));
        ActiveSkillSys::Check_CONT_DMG_After(damage, holder);
    }
};

// --- Each turn

void BuffLogic_REGEN(const Firing& firing) {
    firing.records.push_back({.degree = firing.ShareOfAttack(),
                              .is_positive = true,
                              .is_masic_damage = true,
                              .is_unit_action_damage = true,
                              .is_use_death_before_timing = true});
}

void BuffLogic_BLEED(const Firing& firing) {
    firing.HurtOverTime(firing.ShareOfAttack());
}

void BuffLogic_POISON(const Firing& firing) {
    firing.HurtOverTime(firing.ShareOf(firing.holder.MAX_HP()));
}

void BuffLogic_PUNISHMENT(const Firing& firing) {
    if (Random::Int(0, 100) >= 50) return;
    firing.Hurt(firing.ShareOfAttack(), From::ArenaCap);
    firing.holder.buffDish.PlayEffectPunishment();
    firing.holder.ShowText(Announcement::PUNISHMENT);
}

void BuffLogic_FOX_BURN(const Firing& firing) {
    ContinuousBuffLogicPattern::MakeActiveSkillByBuff(firing.holder, firing.buff.Row().awakend_skill_rsc_id_1);
    ContinuousBuffLogicPattern::MakeActiveSkillByBuff(firing.holder, firing.buff.Row().awakend_skill_rsc_id_2);
}

void BuffLogic_OBSERVATION(const Firing& firing) {
    if (!firing.buff.IsMaxStackLogic()) return;
    firing.Hurt(firing.Overkill(), From::Block);
    firing.holder.ShowText(Announcement::COMPLITE_DIE_COUNT);
}

// --- In the last turn

void BuffLogic_TIME_BOMB(const Firing& firing) {
    firing.Hurt(firing.ShareOfAttack(), From::ArenaCap);
    firing.holder.ShowText(Announcement::COMPLITE_BOMBTIME);
}

void BuffLogic_DEATH_SENTENCE(const Firing& firing) {
    const bool kills = firing.buff.GetValue() >= 100;
    firing.Hurt(kills ? firing.Overkill() : firing.ShareOf(firing.holder.HP_WITH_SHIELD()), From::Block);
    firing.holder.ShowText(Announcement::COMPLITE_DIE_COUNT);
}

// The price of the block. Where it would kill, it is 1.
void BuffLogic_DMG_AFTER_DMG_BLOCK(const Firing& firing) {
    const int32_t price = firing.ShareOf(firing.holder.HP());
    firing.records.push_back(TickOf(price < firing.holder.HP_WITH_SHIELD() ? price : 1, false));
}

void BuffLogic_DIE_AFTER_BESSING(const Firing& firing) {
    firing.records.push_back(TickOf(firing.Overkill(), false));
}

void BuffLogic_CURE_AFTER_BESSING(const Firing& firing) {
    firing.records.push_back(
        {.degree = firing.holder.CureAfterBlessAmount(firing.buff), .is_positive = true, .is_masic_damage = true});
    firing.holder.ShowText(Announcement::SECOND_COMING);
    firing.holder.FireRebirthTimings();
}

void BuffLogic_DEATH_OF_STAR(const Firing& firing) {
    firing.holder.DoDeathOfStar(false, nullptr, &firing.buff);
}

void BuffLogic_BIRTH_OF_STAR(const Firing& firing) {
    firing.holder.DoBirthOfStar(true, &firing.buff);
}

void BuffLogic_CURE_AFTER_BLOCK_TARGET_HP_1_LESS(const Firing& firing) {
    firing.holder.CureAfterBlockTargetHp1Less(false, &firing.buff);
}

void BuffLogic_GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL(const Firing& firing) {
    firing.holder.GroggyImmuneAndUnspellReduceSkill(false, &firing.buff);
}

void BuffLogic_SEEDS_OF_LIFE(const Firing& firing) {
    firing.holder.SeedsOfLifeSkill(false, &firing.buff);
}

// The time is up: nothing that the heroes have can save them.
void BuffLogic_RUNE_BOSS_LAST_ATTACK(const Firing& firing) {
    constexpr size_t kBlows = 5;
    BattleSquad& heroes = *firing.holder.GetOpponentBattleSquad();
    heroes.ClearAllAwakenedSkill();
    heroes.UnSpellAllBuff();
    for (BattleSquadSlot* hero : heroes.Living()) {
        const BattleDamageList blows(kBlows, TickOf(hero->Unit()->MAX_HP() / 2));
        if (QFBattleDamage* display = hero->BattleDamage()) display->SetDamage(false, blows, nullptr);
        hero->PlayNumbers();
    }
    firing.holder.effects.Play(&EFInfo::effectLastAttackRuneStoneBoss);
    firing.holder.effects.PlaySound("Battle_PetDungeon_BossAwaken");
    firing.holder.ShowText(Announcement::COMPLITE_BOMBTIME);
}

enum class Acts { EachTurn, InLastTurn };

struct BuffLogic {
    int32_t pattern;
    Acts when;
    void (*act)(const Firing&);
};

constexpr BuffLogic logicDic[] = {
    {SkillPatternInfo::REGEN, Acts::EachTurn, BuffLogic_REGEN},
    {SkillPatternInfo::REGEN_AND_IF_DIE_HALF_REVIVE, Acts::EachTurn, BuffLogic_REGEN},
    {SkillPatternInfo::BLEED, Acts::EachTurn, BuffLogic_BLEED},
    {SkillPatternInfo::BURN, Acts::EachTurn, BuffLogic_BLEED},
    {SkillPatternInfo::FROSTBITE, Acts::EachTurn, BuffLogic_BLEED},
    {SkillPatternInfo::POISON, Acts::EachTurn, BuffLogic_POISON},
    {SkillPatternInfo::DAMAGE_PER_TURN_WITH_PROBABILITY, Acts::EachTurn, BuffLogic_PUNISHMENT},
    {SkillPatternInfo::FOX_BURN, Acts::EachTurn, BuffLogic_FOX_BURN},
    {SkillPatternInfo::FOX_RAIN, Acts::EachTurn, BuffLogic_FOX_BURN},
    {SkillPatternInfo::OBSERVATION, Acts::EachTurn, BuffLogic_OBSERVATION},
    {SkillPatternInfo::TIME_BOMB, Acts::InLastTurn, BuffLogic_TIME_BOMB},
    {SkillPatternInfo::DEATH_SENTENCE, Acts::InLastTurn, BuffLogic_DEATH_SENTENCE},
    {SkillPatternInfo::DAMAGE_AFTER_BLOCK_DAMAGE, Acts::InLastTurn, BuffLogic_DMG_AFTER_DMG_BLOCK},
    {SkillPatternInfo::DIE_AFTER_BLESSING, Acts::InLastTurn, BuffLogic_DIE_AFTER_BESSING},
    {SkillPatternInfo::DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE, Acts::InLastTurn, BuffLogic_DIE_AFTER_BESSING},
    {SkillPatternInfo::CURE_AFTER_BLESSING, Acts::InLastTurn, BuffLogic_CURE_AFTER_BESSING},
    {SkillPatternInfo::DEATH_OF_STAR, Acts::InLastTurn, BuffLogic_DEATH_OF_STAR},
    {SkillPatternInfo::BIRTH_OF_STAR, Acts::InLastTurn, BuffLogic_BIRTH_OF_STAR},
    {SkillPatternInfo::CURE_AFTER_BLOCK_TARGET_HP_1_LESS, Acts::InLastTurn,
     BuffLogic_CURE_AFTER_BLOCK_TARGET_HP_1_LESS},
    {SkillPatternInfo::GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL, Acts::InLastTurn,
     BuffLogic_GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL},
    {SkillPatternInfo::SEEDS_OF_LIFE, Acts::InLastTurn, BuffLogic_SEEDS_OF_LIFE},
    {SkillPatternInfo::RUNE_BOSS_LAST_ATTACK, Acts::InLastTurn, BuffLogic_RUNE_BOSS_LAST_ATTACK},
};

// What the buff does in its holder's present turn, or none.
const BuffLogic* DueLogic(const BuffInstance& buff) {
    const auto* logic = std::ranges::find(logicDic, PatternOf(buff), &BuffLogic::pattern);
    if (logic == std::end(logicDic)) return nullptr;
    return logic->when == Acts::EachTurn || buff.duration.DURATION <= 1 ? logic : nullptr;
}

}  // namespace

bool ContinuousBuffLogicPattern::IsDue(const BuffInstance& buff) {
    return DueLogic(buff) != nullptr;
}

void ContinuousBuffLogicPattern::Logic(BattleSquadSlot& slot, BuffInstance& buff, BattleDamageList& records) {
    if (const BuffLogic* logic = DueLogic(buff)) logic->act({slot, buff, records});
}

void ContinuousBuffLogicPattern::MakeActiveSkillByBuff(BattleSquadSlot& slot, int32_t awakenedSkillId) {
    const AwakenedSkill* row = awakenedSkillId >= 1 ? AwakenedSkillSys::GetRSC(awakenedSkillId) : nullptr;
    if (row) AwakenedSkillSys::MakeActiveSkilll(slot, &slot, *row, 0, AwakenedSkillInstance::CREATE_TYPE::BUFF);
}

}  // namespace gh
