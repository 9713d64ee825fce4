#pragma once

#include <map>
#include <string>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {

// A battle in which single entries can be applied without being played, so that one fight serves a table of cases.
class SkillTest : public BattleTest {
protected:
    using Amounts = std::vector<int32_t>;
    using Slots = std::vector<BattleSquadSlot*>;
    using Buffs = SkillPatternInfo;

    static constexpr int32_t kAllAllies = 1047, kAllEnemies = 2047, kFallenAlly = 1160, kFreePlaces = 5000;

    // Of the sample.
    static constexpr int32_t kAttackUp = 101, kDefenceUp = 102, kSpeedUp = 103, kImmunity = 109;
    static constexpr int32_t kAttackDown = 201, kDefenceDown = 202, kStun = 203, kPoison = 204, kBurn = 205;
    static constexpr int32_t kSleep = 209, kBleeding = 211, kSpeedDown = 212, kFascinated = 217;
    static constexpr int32_t kSummonSkill = 162, kSprig = 20006;
    static constexpr int kAttack = -1;  // In place of a skill's index.

    SkillTest() {
        GeneralProtocol& general = *Game::RSC().general;
        general.Damageval1 = 0.5f;
        general.Reduceval1 = 1e9f;  // Defence gives no share of reduction.
        general.avoid_value = 30;
        general.Attribute_bonus = 0.3f;
    }

    // At triple speed, for many actions of which only the outcome matters.
    void FightFast(const Fighters& heroes, const Fighters& enemies) {
        Fight(heroes, enemies);
        TheBattle().speed.SetGameSpeed(3);
    }

    static ActiveSkill EntryOf(int32_t pattern, int32_t value, int32_t count = 1, int32_t buff = 0) {
        ActiveSkill skill = SkillOf(kAllEnemies, pattern, value);
        skill.count = count;
        skill.buff1_rsc_id = buff;
        skill.buff1_prob = skill.buff1_prob_cypher = 100;
        return skill;
    }

    static ActiveSkill Aimed(int32_t target, ActiveSkill skill) {
        skill.MainSPI().target = target;
        return skill;
    }

    // Leaves the numbers queued, and the record in `action`.
    void Apply(const ActiveSkill& skill, const Slots& targets, BattleSquadSlot& caster = Hero(0)) {
        action.Clear();
        action.attack_slot = &caster;
        action.targetSet.skill_index = 0;
        for (const BattleSquadSlot* slot : targets) {
            action.targetSet.AddTarget(slot->unit_id, slot->rsc_id, BattleTargetSquad::TARGET_TYPE::MAIN);
        }
        action.targetSet.targetCount = static_cast<int32_t>(targets.size());
        skill_ = skill;
        action.skill = &skill_;
        ActiveSkillSys::AffectPattern(skill_, caster, action, skill_.MainSPI(), true);
    }

    // What is queued on each, healing above 0 and damage below. It is dropped.
    static Amounts TakeQueued(const Slots& slots) {
        Amounts changes;
        for (const BattleSquadSlot* slot : slots) {
            QFBattleDamage& display = *slot->BattleDamage();
            changes.push_back(display.GetHealValue() - display.GetTotalDamage());
            display.Clear();
        }
        return changes;
    }

    Amounts Changes(const ActiveSkill& skill, const Slots& targets) {
        Apply(skill, targets);
        return TakeQueued(targets);
    }

    static Amounts BuffsOf(const BattleSquadSlot& slot) {
        Amounts ids;
        for (const auto& buff : slot.buffDish.buffs) ids.push_back(buff->rsc_id);
        return ids;
    }

    static int Count(const Events& events, const std::string& event) {
        return static_cast<int>(std::ranges::count(events, event));
    }

    static int32_t Wait(BattleSquadSlot& slot, int skill) { return slot.GetSkillCooltime(skill).RemainCooltime(); }

    // The turns that are left of each buff and cool time.
    static std::map<std::string, int32_t> Clocks() {
        std::map<std::string, int32_t> clocks;
        for (BattleSquadSlot* slot : TheBattle().queries.Living()) {
            const std::string name = BattleChecker::NameOf(*slot);
            for (const auto& buff : slot->buffDish.buffs)
                clocks[Format("{0} keeps {1}", name, buff->rsc_id)] = buff->duration.DURATION;
            for (int skill = 0; skill < slot->SkillCount(); ++skill)
                clocks[Format("{0} rests {1}", name, skill)] = Wait(*slot, skill);
        }
        return clocks;
    }

    // All that it has done, in a line, and what was seen and heard of it in another. That a turn has passed goes
    // without saying.
    std::string CastTold(BattleSquadSlot& caster, int skill = 0) {
        const auto before = Clocks();
        TakeShow();
        std::string told = Strings::Join(skill == kAttack ? Attack(caster) : Cast(caster, skill), ", ");
        for (const auto& [clock, turns] : Clocks()) {
            const auto known = before.find(clock);
            const int32_t had = known == before.end() ? 0 : known->second;
            if (turns != had && turns != had - 1) told += Format(", {0} for {1}", clock, turns);
        }
        return told + "\n    " + TakeShow();
    }

    void Give(BattleSquadSlot& slot, const Amounts& buffs) {
        for (const int32_t buff : buffs) GiveBuff(slot, buff, &slot);
    }

    // They would follow each cast.
    static void SpareFirstTicks() {
        for (const BattleSquadSlot* slot : TheBattle().queries.Living()) {
            for (const auto& buff : slot->buffDish.buffs) buff->SetForcedFirstDurationValue(false);
        }
    }

    void Fell(BattleSquadSlot& slot) {
        slot.KillUnit();
        Settle();
    }

    BattleLog action;

private:
    ActiveSkill skill_;
};

}  // namespace gh
