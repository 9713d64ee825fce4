#include "support/BattleChecker.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

SlotList EveryoneIn(const Battle& battle) {
    SlotList slots = battle.heroSquad.Occupied();
    for (BattleSquadSlot* enemy : battle.enemySquad.Occupied()) slots.push_back(enemy);
    return slots;
}

// These are admitted beside a longer one of their own pattern.
bool MayBeHeldTwice(int32_t pattern) {
    using enum SkillPatternInfo::PATTERN;
    return IsBlessingPattern(pattern) || pattern == DEBUFF_IMMUNE_AND_CURE || pattern == DEBUFF_APPLY_AND_CURE ||
           pattern == BUFF_IMMUNE_AND_DAMAGE || pattern == BUFF_APPLY_AND_DAMAGE;
}

// Whether a plain blow might set off an effect of its on durations or cool times.
bool MayAnswerBlows(const BattleSquadSlot* slot) {
    const auto isTriggered = [](const auto& skill) { return skill->AwakenedSkillRSC().check_timing != 0; };
    const BuffDish& buffs = slot->buffDish;
    return std::ranges::any_of(slot->Unit()->battleAwakenSkillList, isTriggered) ||
           buffs.IsExistBuff_ReduceCooltime_By_Defence() || buffs.IsExistBuff_SEEDS_OF_LIFE() ||
           buffs.IsExistBuffPattern(SkillPatternInfo::BLESSING_OF_PHOENIX) || buffs.IsExistBuff_Revival_By_Die();
}

bool IsPlainBlow(const BattleLog& action) {
    return action.skill && action.skill->activeSkillPatternInfo.size() == 1 &&
           action.skill->MainSPI().pattern == ActivePattern::HIT_PERCENT_NORMAL;
}

bool IsMarked(const GameObject* place) {
    const GameObject* marker = place ? place->FindOptional("Target_Effect") : nullptr;
    const auto* particles = marker ? marker->GetComponentInChildren<ParticleSystem>() : nullptr;
    return particles && particles->IsPlaying();
}

}  // namespace

std::vector<std::string> BattleChecker::TakeBreaches() {
    const auto taken = std::exchange(breaches_, {});
    return {taken.begin(), taken.end()};
}

void BattleChecker::Expect(bool holds, const BattleSquadSlot* slot, std::string_view breach) {
    if (holds) return;
    const std::string who =
        slot ? Format("{0}{1}: ", slot->IsHeroSide() ? "H" : "E", slot->GetSlotCampBoardIndex()) : "";
    breaches_.insert(who + std::string(breach));
}

void BattleChecker::Look() {
    const Battle* battle = Battle::Instance();
    const BattleLog* action = battle ? battle->logManager.GetCurLog() : nullptr;
    if (!battle || (action && action->use_type != SquadUse::FOR_BATTLE)) {
        isActing_ = false;
        return;
    }
    if (battle->state == BATTLE_STATE::FINISH) return CheckEnd(*battle);
    for (const BattleSquadSlot* slot : EveryoneIn(*battle)) CheckAlways(*slot);

    // A record that is dropped with its wave leaves the player finished at once.
    const bool wasActing = std::exchange(isActing_, action != nullptr);
    if (isActing_ && !wasActing) BeginAction(*battle, *action);
    if (wasActing && !isActing_ && !battle->logManager.IsFinished()) EndAction(*battle);
    if (isActing_) {
        Expect(Time::ExactGameTime() - actionStart_ < kLongestAction, action->attack_slot, "its action does not end");
        wasQuiet_ = BattleLogManager::FinishBattleDamageAndBuff();
    }
}

void BattleChecker::CheckAlways(const BattleSquadSlot& slot) {
    Expect(slot.HP() >= 0 && slot.HP() <= slot.MAX_HP(), &slot, "its hit points are out of range");
    Expect(slot.SHIELD() >= 0, &slot, "its shield is below 0");
    Expect((slot.unit_id > 0) == slot.IsHeroSide(), &slot, "the sign of its id does not fit its side");
    Expect(slot.GetBattleSquad()->GetSlot(slot.unit_id) == &slot, &slot, "another unit has its id");
    for (const auto& buff : slot.buffDish.buffs) {
        const BuffStack& stack = buff->buffStack;
        Expect(stack.StackCount() <= std::max(stack.StackMaxCount, 0), &slot, "a buff has too many stacks");
    }
    for (const auto& effect : slot.awakenedSkillDish.aksList) {
        if (effect->valueType != AwakenedSkillInstance::VALUE_TYPE::ACC) continue;
        Expect(effect->accValue >= 1 && effect->accValue <= 10, &slot, "an effect has accumulated out of range");
    }
}

void BattleChecker::BeginAction(const Battle& battle, const BattleLog& action) {
    ++actionsSeen_;
    actionStart_ = Time::ExactGameTime();
    for (QFUnitInstance* hero : battle.heroSquad.Units()) {
        heroes_.insert(std::static_pointer_cast<QFUnitInstance>(hero->shared_from_this()));
    }

    bystanders_.clear();
    const SlotList everyone = EveryoneIn(battle);
    if (!IsPlainBlow(action) || std::ranges::any_of(everyone, MayAnswerBlows)) return;
    for (const BattleSquadSlot* slot : everyone) {
        if (slot == action.attack_slot || !slot->IsLivingUnit()) continue;
        Clocks& clocks = bystanders_[slot];
        clocks.coolTimes = slot->GetCurrentSkillCoolTime();
        for (const auto& buff : slot->buffDish.buffs) {
            if (!buff->IsFirst()) clocks.buffs[buff] = buff->duration.DURATION;
        }
    }
}

// A spent shield's buff may go in the very frame in which the action ends, so the frame before counts as well.
void BattleChecker::EndAction(const Battle& battle) {
    Expect(wasQuiet_ || BattleLogManager::FinishBattleDamageAndBuff(), nullptr, "numbers or buffs outlast an action");
    Expect(!AwakenedSkillPlayer::IsHaveAwakendActiveSkill(), nullptr, "an awakened skill is left in the queue");
    Expect(!battle.logManager.awakened.IsAwakenedPlaying(), nullptr, "awakened skills outlast an action");
    Expect(Game::fieldCam->IsActiveAndEnabled(), nullptr, "the field camera is left off");
    for (const BattleSquadSlot* slot : EveryoneIn(battle)) {
        CheckAtRest(*slot);
        CheckBuffs(*slot);
    }
    for (const auto& [slot, before] : bystanders_) {
        if (slot->IsLivingUnit()) CheckClocks(*slot, before);
    }
}

void BattleChecker::CheckAtRest(const BattleSquadSlot& slot) {
    const bool isAlive = slot.STATUS() == BattleSquadSlot::STATUS_TYPE::ALIVE;
    Expect(!isAlive || slot.HP() > 0, &slot, "is alive without hit points");
    Expect(!slot.substitute.isSkillInterruptUnit(), &slot, "its substitute stays");
    Expect(!IsMarked(slot.GetUnitCampBoard()), &slot, "its place stays marked");
    if (!isAlive || !slot.UA()) return;
    const GameObject& model = slot.UA()->Object();
    Expect(model.Parent() == slot.GetUnitCampBoard() && model.localPosition.Length() < 1, &slot,
           "is not back on its board");
}

void BattleChecker::CheckBuffs(const BattleSquadSlot& slot) {
    std::set<int32_t> patterns;
    bool hasProtected = false;
    for (const auto& buff : slot.buffDish.buffs) {
        const int32_t pattern = PatternOf(*buff);
        Expect(patterns.insert(pattern).second || MayBeHeldTwice(pattern), &slot, "has two buffs of one pattern");
        hasProtected |= !slot.buffDish.IsRemoveBuff(*buff);
    }
    Expect(slot.buffDish.buffs.size() <= BuffDish::BUFF_ICON_LIMITED || hasProtected, &slot, "has too many buffs");
}

void BattleChecker::CheckClocks(const BattleSquadSlot& slot, const Clocks& before) {
    Expect(slot.GetCurrentSkillCoolTime() == before.coolTimes, &slot, "another's blow has changed its cool times");
    for (const auto& [buff, turns] : before.buffs) {
        Expect(buff->duration.DURATION == turns, &slot, "another's blow has changed a buff's duration");
    }
}

void BattleChecker::CheckEnd(const Battle& battle) {
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        for (const BattleSquadSlot* slot : squad->squad) {
            Expect(!slot->UA() && !slot->EF() && !slot->bar.bsuiObject, slot, "keeps pooled objects after the battle");
        }
    }
    for (const auto& hero : heroes_) {
        Expect(hero->TeamBuffCount() + hero->CommonBuffCount() + hero->PetBuffCount() == 0, nullptr,
               "a hero keeps its squad's buffs after the battle");
    }
}

}  // namespace gh
