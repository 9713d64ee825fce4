#include "play/BattleTeller.h"

#include <algorithm>
#include <cctype>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/ContinuousBuffLogicPattern.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/UnitActor.h"
#include "battle/skills/SkillCoolTime.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/BuffRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

std::string NameOf(const BattleSquadSlot& slot) {
    return slot.GetBattleSquad()->NameOf(slot);
}

std::string DeedOf(const BattleLog& action) {
    using enum BattleLog::ATTACK_TYPE;
    switch (action.attackType) {
        case NONE: return "";  // Lasting effects, which lie on the one whose turn it is.
        case NORMAL: return "attacks";
        case COUNTER: return "strikes back";
        case REPEAT_NORMAL: return "attacks again";
        case ACTIVESKILL: return "uses " + action.skill->field_name;
        default: return "repeats " + action.skill->field_name;
    }
}

int64_t TargetOf(const BattleLog& action) {
    const BattleTargetSquad* target = action.targetSet.FirstTarget();
    return target ? target->unit_id : 0;
}

bool IsRevival(std::string_view word) {
    const SkillInvocation* text = Game::RSC().skill_invocation->dic.Find(
        static_cast<int32_t>(SkillInvocationProtocal::InvocationType::RESURRECTION_CAN));
    return text && word == Strings::ToLower(text->pattern_effect_txt);
}

void ForEachFighter(const Battle& battle, const auto& visit) {
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        for (BattleSquadSlot* slot : squad->Occupied()) visit(*slot);
    }
}

// In a battle of guilds, whose rounds are fought by different heroes.
constexpr BATTLE_STATE kRoundEnds[] = {BATTLE_STATE::WAVE_JUDGE, BATTLE_STATE::RESOURCE_RELEASE_IN_WAVE_MOVE};

// Nobody wants to read each battle of a run.
bool RunsUnseen() {
    return BattleSpeed::IsRepeating() && Battle::AutoBattleStart == AutoStartState::FullAuto;
}

bool WaitsForPlayer(BATTLE_STATE state) {
    using enum BATTLE_STATE;
    constexpr BATTLE_STATE kWaiting[] = {WAVE_MOVE_STANDBY,     WAVE_JUDGE, JUDGE, RESULT, FINISH, TUTORIAL_IDLE,
                                         REWARD_WAVE_OPEN_BONUS};
    return std::ranges::count(kWaiting, state) > 0;
}

}  // namespace

// --- What the player can choose

bool BattleTeller::RunsOn() {
    if (battle_ && !WaitsForPlayer(battle_->state) && Game::CountSubGameStateStack() == 0) return true;
    Tell();
    return false;
}

bool BattleTeller::Asks() {
    const bool hasNews = !before_.empty();  // Else the screen has told which skills are ready.
    if (!RunsOn() || battle_->state != BATTLE_STATE::FIGHTING || isActing_ || !hasNews ||
        battle_->enemySquad.IsHPTotalZero())
        return false;
    const auto known = std::exchange(chances_, {});
    if (Battle::AutoBattleStart == AutoStartState::FullAuto)
        return !std::exchange(wasByHand_, true) && !BattleSpeed::IsRepeating();
    if (Battle::AutoBattleStart == AutoStartState::SkillAuto) return false;
    // What the player has chosen comes next, though others may strike before.
    const SelectedActiveSkillInfo& chosen = battle_->ATB.choice.heroSel();
    if (chosen.slot && !chosen.slot->GetSkillCooltime(chosen.active_skill_index).IsFlowing()) return false;
    for (BattleSquadSlot* hero : battle_->heroSquad.Unsealed()) {
        for (int skill = 0; skill < BattleSquadSlot::user_unit_active_skill_max; ++skill) {
            const SkillCoolTime& rest = hero->GetSkillCooltime(skill);
            if (rest.IsSetSkill() && !rest.IsFlowing()) chances_.emplace(hero, skill);
        }
    }
    if (chances_.empty()) return false;
    for (const BattleSquadSlot* fallen : battle_->heroSquad.Dead()) chances_.emplace(fallen, kFallen);
    const bool isNewRound = std::cmp_greater_equal(deeds_, battle_->heroSquad.Living().size());
    if (std::ranges::includes(known, chances_) && !isNewRound) return false;
    deeds_ = 0;
    Tell();
    return true;
}

bool BattleTeller::Choice::IsNewSince(const Choice& former) const {
    const bool isOther = hero != former.hero || skill != former.skill || deed != former.deed;
    return isOther && (hero || deed) && mode == former.mode;
}

auto BattleTeller::Chosen() const -> Choice {
    if (!battle_) return {};
    const SelectedActiveSkillInfo& chosen = battle_->ATB.choice.heroSel();
    const BattleLog* action = battle_->logManager.GetCurLog();
    const bool isUsed = action && action->attackType == BattleLog::ATTACK_TYPE::ACTIVESKILL && action->attack_slot &&
                        action->attack_slot->unit_id > 0;
    return {Battle::AutoBattleStart, chosen.slot, chosen.active_skill_index, isUsed ? action : nullptr};
}

// --- What happens

void BattleTeller::Look() {
    Battle* battle = Battle::Instance();
    if (battle != battle_.get()) {
        *this = BattleTeller(std::move(tell_));
        battle_ = battle;
    }
    if (!battle) return;
    const bool standsBy = battle->state == BATTLE_STATE::WAVE_MOVE_STANDBY;
    if (standsBy && Battle::AutoBattleStart != AutoStartState::FullAuto) wave_ = battle->wave_num;  // The screen tells.
    const bool isFight = standsBy || battle->state == BATTLE_STATE::FIGHTING;
    wasByHand_ |= isFight && Battle::AutoBattleStart == AutoStartState::None;
    const BattleLog* action = battle->logManager.GetCurLog();
    if (action && !isActing_) Begin(*action);
    if (action)
        Hear(*action);
    else if (isActing_)
        after_ = Fighters();
    isActing_ = action != nullptr;
    if (battle->state != BATTLE_STATE::FIGHTING) Tell();  // Before others take the places.
    using enum BATTLE_STATE;
    constexpr BATTLE_STATE kEnds[] = {WIN, LOSE, JUDGE, RESULT};
    const bool isOver = std::ranges::count(kEnds, battle->state) + std::ranges::count(kRoundEnds, battle->state) > 0;
    if (std::exchange(isOver_, isOver) != isOver && isOver) TellOutcome();  // A lost one may be continued.
}

auto BattleTeller::Fighters() -> std::vector<Fighter> {
    std::vector<Fighter> fighters;
    ForEachFighter(*Battle::Instance(), [&](BattleSquadSlot& slot) {
        if (slot.UA() && slot.UA()->Object().localPosition == Hud::hideVector) return;  // Carried away in time.
        int32_t rest = 0;
        for (const SkillCoolTime& skill : slot.CoolTimes()) rest += skill.RemainCooltime();
        fighters.push_back({slot.unit_id, NameOf(slot), slot.HP(), slot.SHIELD(), rest, &slot});
    });
    return fighters;
}

auto BattleTeller::FighterWith(int64_t id) -> Fighter* {
    const auto found = std::ranges::find(before_, id, &Fighter::id);
    return found == before_.end() ? nullptr : &*found;
}

bool BattleTeller::HasFallen(const Fighter& now) {
    const Fighter* was = FighterWith(now.id);
    return was ? was->hitPoints > 0 && now.hitPoints == 0 : Replaced(now).has_value();
}

// Whoever falls may leave the place to another at once.
auto BattleTeller::Replaced(const Fighter& newcomer) const -> std::optional<Fighter> {
    const auto found = std::ranges::find(before_, newcomer.place, &Fighter::place);
    if (found == before_.end() || found->hitPoints == 0) return {};
    Fighter fallen = *found;
    fallen.hitPoints = 0;
    return fallen;
}

void BattleTeller::Begin(const BattleLog& action) {
    if (!action.attack_slot) return;
    heard_ = 0;
    if (Joins(action)) return;
    Tell();
    if (std::exchange(wave_, battle_->wave_num) != battle_->wave_num) TellWave();
    before_ = Fighters();
    deed_ = DeedOf(action);
    target_ = TargetOf(action);
    Fighter* actor = FighterWith(action.attack_slot->unit_id);
    if (!actor) return before_.clear();
    harms_.clear();
    if (deed_.empty()) {
        for (const auto& buff : action.attack_slot->buffDish.buffs) {
            if (!ContinuousBuffLogicPattern::IsDue(*buff)) continue;
            const std::string effect = Strings::ToLower(buff->Name());
            if (BuffSys::IsContinuousBuff(buff->Row())) actor->words.push_back(effect);  // Others announce themselves.
            const Pattern* pattern = BuffSys::GetPatternRSC(buff->Row());
            if (pattern && pattern->PatternType() == Pattern::PATTERN_TYPE::REGEN) continue;
            harms_.push_back(buff->generatedBuffSlot ? NameOf(*buff->generatedBuffSlot) + "'s " + effect : effect);
        }
    }
    actors_ = {*actor};
    deeds_ += actor->IsMine();
    if (actor->IsMine() && action.attackType == BattleLog::ATTACK_TYPE::ACTIVESKILL) chances_ = {};
}

// On full auto those who strike the same one in turn are told together, up to the blow that fells somebody.
bool BattleTeller::Joins(const BattleLog& action) {
    const Fighter* actor = FighterWith(action.attack_slot->unit_id);
    if (Battle::AutoBattleStart != AutoStartState::FullAuto || !actor || deed_ != DeedOf(action) ||
        action.attackType != BattleLog::ATTACK_TYPE::NORMAL || TargetOf(action) != target_ ||
        std::ranges::any_of(after_, [this](const Fighter& now) { return HasFallen(now); }))
        return false;
    std::erase_if(actors_, [&](const Fighter& known) { return known.id == actor->id; });
    actors_.push_back(*actor);
    return true;
}

void BattleTeller::Hear(const BattleLog& action) {
    for (; heard_ < action.texts.size(); ++heard_) {
        Fighter* fighter = FighterWith(action.texts[heard_].unit_id);
        std::string word = Strings::ToLower(action.texts[heard_].words);
        if (fighter && std::ranges::count(fighter->words, word) == 0) fighter->words.push_back(std::move(word));
    }
}

// Those whom the action was against come first. What befalls the actor's own side is their answer.
void BattleTeller::Tell() {
    if (isActing_ || before_.empty()) return;
    const Fighter& actor = actors_.back();
    const bool strikesMine = deed_.empty() == actor.IsMine();  // Lasting effects lie on the actor.
    std::ranges::stable_partition(after_, [&](const Fighter& one) { return one.IsMine() == strikesMine; });
    std::vector<std::string> changes, answers;
    std::string struck;
    for (const Fighter& now : after_) {
        const bool isStruck = now.IsMine() == strikesMine;
        const Fighter* was = FighterWith(now.id);
        const bool isAnswer = !isStruck && !struck.empty() && was && now.hitPoints < was->hitPoints;
        std::string change = ChangeOf(now, isAnswer ? struck : actor.Called());
        if (change.empty()) continue;
        if (isStruck && struck.empty()) struck = now.Called();
        (isAnswer ? answers : changes).push_back(std::move(change));
    }
    before_.clear();
    if (changes.empty() && !deed_.empty()) changes.emplace_back("no effect");
    std::vector<std::string> names;
    for (const Fighter& one : actors_) names.push_back(one.name);
    std::string line = Strings::Join(changes, ", ");
    if (!deed_.empty())
        line = Format("{0}{1} {2}: {3}", actor.IsMine() ? "your " : "", Strings::Join(names, ", "),
                      names.size() > 1 ? "attack" : deed_, line);
    TellLine(std::move(line));
    if (!answers.empty()) TellLine(struck + " answers: " + Strings::Join(answers, ", "));
}

void BattleTeller::TellLine(std::string line) const {
    if (line.empty() || RunsUnseen()) return;
    line.front() = static_cast<char>(std::toupper(static_cast<unsigned char>(line.front())));
    tell_("  " + line);
}

std::string BattleTeller::ChangeOf(const Fighter& now, const std::string& culprit) {
    const Fighter* was = FighterWith(now.id);
    if (!was) {
        const auto fallen = Replaced(now);
        return (fallen ? ChangeOf(*fallen, culprit) + ", " : "") + now.Called() + " appears";
    }
    std::vector<std::string> words = was->words;
    const bool falls = HasFallen(now), rises = was->hitPoints == 0 && now.hitPoints > 0;
    if (now.hitPoints > 0) fallen_.erase(now.id);
    if (falls && now.IsMine())
        fallen_[now.id] = {now.name,
                           deed_.empty() && now.id == actors_.front().id ? Strings::Join(harms_, " and ") : culprit};
    // The actors' own run out with their turns, and others may have passed one in between.
    if (now.shield < was->shield && std::ranges::count(actors_, now.id, &Fighter::id) == 0)
        words.push_back(Format("shield {0:N0}", now.shield - was->shield));
    if (now.rest != was->rest && actors_.size() == 1 && now.id != actors_.front().id)
        words.emplace_back(now.rest < was->rest ? "skills sooner" : "skills later");
    if (falls || rises) words.push_back(falls ? "falls" : "rises");
    const auto revival = std::ranges::find_if(words, IsRevival);
    const bool fallsAndRises = !falls && !rises && revival != words.end();
    if (fallsAndRises) words.insert(revival, "falls");

    const int32_t change = fallsAndRises ? 0 : now.hitPoints - was->hitPoints;    // It would read as a healing.
    std::ranges::replace(words, "dodge", change < 0 ? "half dodged" : "dodged");  // Such a blow still does harm.
    if (change == 0 && words.empty()) return {};
    return now.Called() + (change == 0 ? "" : Format(change > 0 ? " +{0:N0}" : " {0:N0}", change)) +
           (words.empty() ? "" : " (" + Strings::Join(words, ", ") + ")");
}

void BattleTeller::TellWave() const {
    if (RunsUnseen()) return;
    const Stage& stage = Battle::CurrentStage();
    std::vector<std::string> enemies;
    for (const BattleSquadSlot* enemy : battle_->enemySquad.Living()) enemies.push_back(NameOf(*enemy));
    tell_(Format(stage.wave_cnt > 1 ? "{0}, wave {1} of {2}, against {3}" : "{0}, against {3}", stage.field_name, wave_,
                 stage.wave_cnt, Strings::Join(enemies, ", ")));
    if (wave_ == 1) return;
    std::vector<std::string> heroes;
    for (const BattleSquadSlot* hero : battle_->heroSquad.Living())
        heroes.push_back(Format("{0} {1:F0}%", NameOf(*hero), hero->RemainHPRate() * 100));
    tell_("  You have left " + Strings::Join(heroes, ", "));
}

void BattleTeller::TellOutcome() {
    using enum BATTLE_RESULT_STATE;
    const bool endsRound = std::ranges::count(kRoundEnds, battle_->state) > 0;
    const BATTLE_RESULT_STATE result = endsRound ? WIN : battle_->battleResultState;
    std::map<std::string, std::vector<std::string>> victims;
    for (const auto& [id, loss] : std::exchange(fallen_, {})) victims[loss.culprit].push_back(loss.name);
    std::vector<std::string> losses;
    for (const auto& [culprit, names] : victims)
        losses.push_back("your " + Strings::Join(names, ", ") + " to " + culprit);
    const bool isOutOfTurns = result == LOSE && !Battle::Kind().IsScored() && !battle_->heroSquad.IsHPTotalZero();
    tell_(Format("The {0} is {1}{2}. You lost {3}.", Battle::Kind().IsGuild() ? "round" : "battle",
                 Battle::Kind().IsScored() ? "over"
                 : result == WIN           ? "won"
                 : result == LOSE          ? "lost"
                 : result == GIVEUP        ? "given up"
                                           : "drawn",
                 isOutOfTurns ? ", as its turns are over" : "",
                 losses.empty() ? "nobody" : Strings::Join(losses, "; ")));
}

}  // namespace gh
