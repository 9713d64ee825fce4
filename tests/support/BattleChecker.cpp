#include "support/BattleChecker.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/UnitActor.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/SkillCoolTime.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/SkillExamination.h"
#include "battle/targeting/TargettingScope.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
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

// Whether a step of that pattern may lengthen, shorten or use up the buffs or the cool times of its targets.
bool ChangesClocks(const ActiveSkillPatternInfo& step) {
    using namespace ActivePattern;
    constexpr int32_t kOthers[] = {
        HIT_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL,
        HIT_PERCENT_ATK_CRITICAL_AND_SKILL_COOLTIME_UP_BY_TARGET_ATK,
        HIT_PERCENT_MULTI_N_BY_RANDOM_EQUAL_POSITION_SKILL_COOLTIME_UP,
        HIT_PERCENT_ATK_CRITICAL_AND_SKILL_COOLTIME_UP_AND_DEBUFF_APPLY_MUST_BY_TARGET_ATK,
        CURE_PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL,
        CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL,
        UNSPELL_ALL_BUFF_AND_DURATION_UP,
        UNSPELL_N_BUFF_AND_DEBUF_N_UP,
        UNSPELL_N_DEBUFF_AND_BUFF_N_UP,
        DEBUFF_DURATION_DOWN_AND_BUFF_DURATION_UP,
        HP_PERCENT_TARGET_FULLHP_AND_DEBUFF_UP,
        PROB_BUFF_COPY_N_TARGET_COOL_TIME_UP,
        PROB_BUFF_COPY_AND_REMOVE_N_TARGET_COOL_TIME_UP,
        OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD,
        DBUFF_UP_AND_DEBUFF_APPLY,
    };
    return (step.pattern >= ACTIVESKILL_COOLTIME_UP && step.pattern <= DEBUFF_CONT_DMG_DURATION_DOWN) ||
           (step.pattern >= BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME &&
            step.pattern <= TARGET_DEBUFF_DURATION_DOWN_AND_ALL_TARGET_BUFF_APPLY) ||
           std::ranges::count(kOthers, step.pattern) > 0;
}

// Whether a buff of its own moves its clocks when it is hit, cursed or dispelled.
bool MayAnswerWithClocks(const BattleSquadSlot& slot) {
    using enum SkillPatternInfo::PATTERN;
    return std::ranges::any_of(slot.buffDish.buffs, [](const auto& buff) {
        const int32_t pattern = PatternOf(*buff);
        return pattern == REDUCE_COOLTIME_BY_DEFENCE || pattern == SEEDS_OF_LIFE ||
               pattern == GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL;
    });
}

bool IsSeen(const UnitActor& model, std::span<const Seen> sight) {
    return std::ranges::any_of(sight, [&](const Seen& seen) {
        return seen.renderer->Kind() != RendererKind::Particles && seen.renderer->Object().IsChildOf(model.Object());
    });
}

// The picture on the button of a skill; also true without a button.
bool HasPicture(const BattleSquadSlot& slot, int skill) {
    const BattleATB& scheduler = Battle::Instance()->ATB;
    const SkillPanel& panel = slot.IsHeroSide() ? scheduler.heroPanel : scheduler.enemyPanel;
    const GameObject* button = panel.GetSkillIconFrameTrans(slot, skill);
    bool isShown = !button;
    if (button)
        button->ForEachInChildren<Sprite>([&](const Sprite& sprite) {
            const bool isOfTargets = sprite.Object().IsChildOf(button->Get("targetScope"));
            isShown |= !isOfTargets && sprite.IsShown() && (Sign::Of(sprite.frameSign) || Sign::Of(sprite.picture));
        });
    return isShown;
}

// What the buttons of its skills tell wrongly; nothing without any.
std::string_view MistakeOfButtons(BattleSquadSlot& slot) {
    const BattleATB& scheduler = Battle::Instance()->ATB;
    const SkillPanel& panel = slot.IsHeroSide() ? scheduler.heroPanel : scheduler.enemyPanel;
    int column = 0;
    while (column < SkillPanel::ATB_SLOT_MAX && panel.SlotOf(column) != &slot) ++column;
    const GameObject* frame = column < SkillPanel::ATB_SLOT_MAX ? panel.GetFrameTrans(column) : nullptr;
    if (!frame) return {};

    const bool isAlive = slot.IsLivingUnit(), isSealed = isAlive && !slot.IsUnitStateSkillAvailable();
    if (frame->Get<Sprite>("01HeroIcon/blind").hidden != isAlive)
        return isAlive ? "is alive with a shaded portrait" : "has fallen, and its portrait is not shaded";
    const auto* seal = frame->Get("02DebuffIcon").GetComponent<Sprite>();
    if ((seal && !seal->hidden) != isSealed)
        return isSealed ? "its buttons don't tell what seals them" : "its buttons still tell of a seal";
    for (int skill = 0; skill < std::min(slot.SkillCount(), SkillPanel::kSkillsPerUnit); ++skill) {
        const SkillCoolTime& clock = slot.GetSkillCooltime(skill);
        const Sprite* cover = panel.GetCooltime_S_spr(slot, skill);
        const float left = !isAlive || isSealed ? 1 : clock.IsFlowing() ? std::max(1 - clock.val(), 0.f) : 0;
        if (!cover || std::abs((cover->hidden ? 0 : cover->visibleShare) - left) > 0.01f)
            return "the cover of a skill does not fit its cool time";
        const bool isWaiting = isAlive && clock.IsFlowing() && clock.RemainCooltime() > 0;
        const std::string turns = isWaiting ? std::to_string(clock.RemainCooltime()) : "";
        if (panel.GetSkillIconFrameTrans(slot, skill)->Get<SpriteText>("SkillTurn").PlainText() != turns)
            return "the turns on a skill are not those that it still needs";
    }
    return {};
}

// With its element and its level; also true without a bar.
bool IsToldByBar(const BattleSquadSlot& slot) {
    const GameObject* label = slot.bar.bsuiObject ? slot.bar.bsuiObject->FindOptional("Stat_UI/AttrLevel") : nullptr;
    if (!label) return true;
    const std::string element = "0" + std::to_string(slot.Unit()->Row().attribute);
    return label->Get<SpriteText>("Lv").PlainText() == std::to_string(slot.lv) &&
           std::ranges::all_of(label->Get("Attribute").Children(), [&](const GameObject* mark) {
               return mark->GetComponent<Sprite>()->hidden != (mark->name == element);
           });
}

bool IsDecided(const Battle& battle) {
    return battle.state != BATTLE_STATE::FIGHTING || battle.battleResultState != BATTLE_RESULT_STATE::NONE;
}

// The player's controls that a pause or a loss has put away and nobody has brought back.
std::string MissingControls(const Battle& battle, std::span<const Seen> sight) {
    const bool hasSkills = Battle::Category() != DUNGEON_CATEGORY::SKY_CASTLE;
    for (const char* name : {"BattleUIGroup_T_R", "ConfigureButtons", hasSkills ? "BattleSkillIconUI" : ""}) {
        const GameObject* group = battle.display.FindInCommonHUD(name);
        const auto isOfGroup = [group](const Seen& seen) { return seen.renderer->Object().IsChildOf(*group); };
        if (group && std::ranges::none_of(sight, isOfGroup)) return name;
    }
    return {};
}

bool IsMarked(const GameObject* place) {
    const GameObject* marker = place ? place->FindOptional("Target_Effect") : nullptr;
    const auto* particles = marker ? marker->GetComponentInChildren<ParticleSystem>() : nullptr;
    return particles && particles->IsPlaying();
}

// Noted and shown, for each place of both sides.
std::vector<bool> MarkersOf(const Battle& battle) {
    std::vector<bool> markers{battle.targetScope.CheckBlockOn()};
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        for (const BattleSquadSlot* slot : squad->squad)
            markers.insert(markers.end(), {battle.targetScope.IsNoted(*slot), IsMarked(slot->GetUnitCampBoard())});
    }
    return markers;
}

}  // namespace

std::string BattleChecker::NameOf(const BattleSquadSlot& slot) {
    return (slot.IsHeroSide() ? "H" : "E") + std::to_string(slot.GetSlotCampBoardIndex());
}

std::vector<std::string> BattleChecker::TakeBreaches() {
    const auto taken = std::exchange(breaches_, {});
    return {taken.begin(), taken.end()};
}

void BattleChecker::Expect(bool holds, const BattleSquadSlot* slot, std::string_view breach) {
    if (!holds) breaches_.insert((slot ? NameOf(*slot) + ": " : "") + std::string(breach));
}

void BattleChecker::Look() {
    const Battle* battle = Battle::Instance();
    const BattleLog* action = battle ? battle->logManager.GetCurLog() : nullptr;
    if (!battle || (action && action->use_type != SquadUse::FOR_BATTLE)) {
        action_ = nullptr;
        return;
    }
    if (battle->state == BATTLE_STATE::FINISH) return CheckEnd(*battle);
    for (const BattleSquadSlot* slot : EveryoneIn(*battle)) {
        CheckAlways(*slot);
        if (slot->STATUS() != BattleSquadSlot::STATUS_TYPE::ALIVE) lastDown_[slot] = Time::ExactGameTime();
    }

    // A record that is dropped with its wave leaves the player finished at once.
    const BattleLog* before = std::exchange(action_, action);
    if (action && !before) BeginAction(*battle, *action);
    if (before && !action && !battle->logManager.IsFinished()) EndAction(*battle);
    if (!action) return;

    Expect(!before || before == action, action->attack_slot, "acts while another record plays");
    Expect(Time::ExactGameTime() - actionStart_ < kLongestAction, action->attack_slot, "its action does not end");
    if (action->attackType == BattleLog::ATTACK_TYPE::ACTIVESKILL &&
        action->playST == BattleLog::PLAY_STATE::ATTACK_EFFECT) {
        for (const BattleSquadSlot* slot : EveryoneIn(*battle))
            Expect(!battle->targetScope.IsNoted(*slot) || IsMarked(slot->GetUnitCampBoard()), slot,
                   "is a target without a mark on its place");
    }
    wasQuiet_ = BattleLogManager::FinishBattleDamageAndBuff();
    living_ = battle->queries.Living().size();
    const bool hasEffectOnClocks =
        battle->logManager.awakened.IsAwakenedPlaying() ||
        (action->skill && std::ranges::any_of(action->skill->activeSkillPatternInfo, ChangesClocks));
    std::erase_if(bystanders_, [=](const auto& known) {
        return hasEffectOnClocks || !known.first->IsLivingUnit() || MayAnswerWithClocks(*known.first);
    });
}

void BattleChecker::CheckUseOf(BattleSquadSlot& slot, int skillIndex) {
    const std::vector<bool> before = MarkersOf(*Battle::Instance());
    SkillExamination::Examine(slot, slot.SkillAt(skillIndex));
    Expect(MarkersOf(*Battle::Instance()) == before, &slot, "the use check of its skill has changed the markers");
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
    bystanders_.clear();
    for (const BattleSquadSlot* slot : EveryoneIn(battle)) {
        units_.insert(std::static_pointer_cast<QFUnitInstance>(slot->Unit()->shared_from_this()));
        if (slot == action.attack_slot || !slot->IsLivingUnit()) continue;
        Clocks& clocks = bystanders_[slot];
        clocks.coolTimes = slot->GetCurrentSkillCoolTime();
        for (const auto& buff : slot->buffDish.buffs) {
            if (!buff->IsFirst()) clocks.buffs[buff] = buff->duration.DURATION;
        }
    }
}

// A spent shield's buff may go in the very frame in which the action ends, so the frame before counts as well. And a
// delayed revival may land later in that frame, and set off awakened skills.
void BattleChecker::EndAction(const Battle& battle) {
    Expect(wasQuiet_ || BattleLogManager::FinishBattleDamageAndBuff(), nullptr, "numbers or buffs outlast an action");
    const bool hasOneRisen = battle.queries.Living().size() > living_;
    Expect(hasOneRisen || !AwakenedSkillPlayer::IsHaveAwakendActiveSkill(), nullptr,
           "an awakened skill is left in the queue");
    Expect(!battle.logManager.awakened.IsAwakenedPlaying(), nullptr, "awakened skills outlast an action");
    Expect(Game::fieldCam->IsActiveAndEnabled(), nullptr, "the field camera is left off");
    const bool goesOn = battle.heroSquad.SquadAliveCount() > 0 && battle.enemySquad.SquadAliveCount() > 0;
    std::vector<Seen> sight;
    GatherSight(sight);
    const std::string missing =
        goesOn && !battle.isBattlePause && !IsDecided(battle) ? MissingControls(battle, sight) : "";
    Expect(missing.empty(), nullptr, "the fight goes on without its " + missing);
    for (BattleSquadSlot* slot : EveryoneIn(battle)) {
        CheckAtRest(*slot);
        const std::string_view mistake = goesOn ? MistakeOfButtons(*slot) : "";
        Expect(mistake.empty(), slot, mistake);
        const bool isFadingIn = Time::ExactGameTime() - lastDown_[slot] < kLongestFadingIn;
        if (!isFadingIn && slot->STATUS() == BattleSquadSlot::STATUS_TYPE::ALIVE && slot->UA())
            Expect(IsSeen(*slot->UA(), sight), slot, "is alive and cannot be seen");
        CheckBuffs(*slot);
    }
    for (const auto& [slot, before] : bystanders_) CheckClocks(*slot, before);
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
    const bool needsBar = !IsDecided(*Battle::Instance()) && !slot.IsUnit(&Unit::IsWorldBoss);
    Expect(!needsBar || !slot.bar.bsuiObject || slot.bar.bsuiObject->localPosition != SlotStatusBar::hideBSUIPosition,
           &slot, "is alive without a bar");
    Expect(IsToldByBar(slot), &slot, "has the bar of another unit");
    for (int skill = 0; skill < slot.SkillCount(); ++skill)
        Expect(HasPicture(slot, skill), &slot, "has a skill without a picture");
}

void BattleChecker::CheckBuffs(const BattleSquadSlot& slot) {
    std::set<int32_t> patterns;
    size_t unprotected = 0;
    for (const auto& buff : slot.buffDish.buffs) {
        const int32_t pattern = PatternOf(*buff);
        Expect(patterns.insert(pattern).second || MayBeHeldTwice(pattern), &slot, "has two buffs of one pattern");
        unprotected += slot.buffDish.IsRemoveBuff(*buff);
    }
    const auto& buffs = slot.buffDish.buffs;
    const bool stopsTheCut = !buffs.empty() && !slot.buffDish.IsRemoveBuff(*buffs.front());  // A boss's own buff.
    Expect(stopsTheCut || unprotected <= BuffDish::BUFF_ICON_LIMITED, &slot, "has too many buffs");
}

void BattleChecker::CheckClocks(const BattleSquadSlot& slot, const Clocks& before) {
    Expect(slot.GetCurrentSkillCoolTime() == before.coolTimes, &slot, "another's action has changed its cool times");
    for (const auto& [buff, turns] : before.buffs) {
        Expect(buff->duration.DURATION == turns || !slot.buffDish.Holds(*buff), &slot,
               "another's action has changed a buff's duration");
    }
}

void BattleChecker::CheckEnd(const Battle& battle) {
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        for (const BattleSquadSlot* slot : squad->squad) {
            Expect(!slot->UA() && !slot->EF() && !slot->bar.bsuiObject, slot, "keeps pooled objects after the battle");
            const GameObject* board = slot->GetUnitCampBoard();
            Expect(
                !board || (!board->GetComponentInChildren<UnitActor>(Inactive::Included) && !board->FindOptional("EF")),
                slot, "pooled objects are left on its place after the battle");
        }
    }
    for (const auto& unit : units_) {
        Expect(unit->TeamBuffCount() + unit->CommonBuffCount() + unit->PetBuffCount() == 0, nullptr,
               "a unit keeps its squad's buffs after the battle");
    }
}

}  // namespace gh
