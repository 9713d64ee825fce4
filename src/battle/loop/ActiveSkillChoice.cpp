/*
 * Keeps one chosen active skill for each side and decides when it is launched. A choice comes from
 * the player or from the skill AI, is marked on the side's panel and icon, and stays until it is
 * launched, replaced or cancelled. Trigger_ACTIVE_SKILL reserves a choice once its cool times have
 * run out, picks one side if both are ready, launches that skill and empties the side. Choice and
 * reservation belong together and are emptied together in Side::Take, because the launching code
 * dereferences the slot of a reserved side without testing it.
 */
#include "battle/loop/ActiveSkillChoice.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/ReserveSkillIcon.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/SkillAI.h"
#include "battle/targeting/SkillExamination.h"
#include "battle/targeting/SkillTrial.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/DungeonRows.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"

namespace gh {

namespace {

// An awakened skill may let its unit open the battle.
bool ActsAtOnce(BattleSquadSlot* slot) {
    // A null slot answers false, so the slot of an empty selection can be passed as it is.
    return slot && slot->awakenedSkillDish.GetBattleInfo().CheckImmediateAttack();
}

// Reading the speed may draw a random number, so callers that compare units read it once for each
// and keep the result.
int32_t BattleSpeedOf(const BattleSquadSlot& slot) {
    const QFUnitInstance* unit = slot.Unit();
    return unit ? unit->ability.fEnvAbility.ATB_SPEED() : 0;
}

// Three beginner quests ask the player to use a certain hero's skill.
void CountForBeginnerQuests(const QFUnitInstance& hero, const ActiveSkill& skill) {
    using Category = BeginnerQuest::CATEGORY;
    using Quest = BeginnerQuest::QUEST_TYPE;
    const auto check = [&](auto& guide) { guide.ConditionCheck(hero.rsc_id, skill.active_skill_rsc_id, 0, 0); };
    // The guide must be on exactly this quest and the floor must be 3; otherwise neither the check
    // nor the progress is made.
    const auto checkOnThirdFloor = [&](Category category, Quest quest, int32_t floor) {
        const auto guide = BeginnerGuideManager::CurrentGuide(category);
        if (!guide || guide->RSC()->QuestType() != quest || floor != 3) return;
        check(*guide);
        BeginnerGuideManager::DoQuest(quest, 1, 0);
    };

    const BattleInfo& info = BattleInfo::Instance();
    if (Battle::Category() == DUNGEON_CATEGORY::NORMAL) {
        if (const auto guide = BeginnerGuideManager::CurrentGuide(Category::HeroGrowing)) check(*guide);
    } else if (Battle::Category() == DUNGEON_CATEGORY::JEWEL) {
        checkOnThirdFloor(Category::JewelDungeon, Quest::VICTOR_USE_SKILL_JEWELDUNGEON_3FLOOR, info.CurrentJewelFloor);
    } else if (Battle::Category() == DUNGEON_CATEGORY::EQUIPMENT) {
        checkOnThirdFloor(Category::EquipmentDungeon, Quest::LAVAGT_USE_SKILL_EQUIPDUNGEON_3FLOOR,
                          info.CurrentEquipFloor);
    }
}

// Judges the skill as enhanced for this slot, not as chosen. Finding nobody counts only for target
// patterns on the checked list; a skill outside it can lose its point only through its condition.
bool HasLostItsPoint(BattleSquadSlot& slot, const ActiveSkill& chosen) {
    const auto skill = SkillExamination::CalEnhancedActiveSkill(slot, chosen, false);
    const bool findsNobody =
        TargetingPattern::CheckTrargetPatternList(skill->MainSPI().target) && SkillTrial(slot, *skill).Found() == 0;
    const bool holds = ActiveSkillSys::IsSkillConditionPattern(&slot, skill.get());
    return findsNobody || !holds;
}

void SkillIconOn(const SelectedActiveSkillInfo& selection) {
    if (BSUIInfo* bar = selection.slot->BSUI_INFO())
        ReserveSkillIcon::StartReserveSkillIconUnit(*bar, selection.skill());
}

// Accepts an empty selection, because a side may be cancelled when it has chosen nothing.
void SkillIconOff(const SelectedActiveSkillInfo& selection) {
    if (BSUIInfo* bar = selection.slot ? selection.slot->BSUI_INFO() : nullptr)
        ReserveSkillIcon::StopReserveSkillIconUnitAll(*bar);
}

}  // namespace

// Looked up anew on each call, so the answer turns to null when the unit leaves the slot.
const ActiveSkill* SelectedActiveSkillInfo::skill() const {
    const QFUnitInstance* unit = slot ? slot->Unit() : nullptr;
    return unit ? unit->GetRealActiveSkill(active_skill_index, true) : nullptr;
}

// The emptiness test comes first because the last one dereferences the slot.
bool ActiveSkillChoice::Side::IsLaunchable() const {
    return !selection.IsEmpty() && !G_Cooltime.IsFlowing() &&
           !selection.slot->GetSkillCooltime(selection.active_skill_index).IsFlowing();
}

ActiveSkillChoice::ActiveSkillChoice(Battle& owner, BattleSquad& heroSquad, BattleSquad& enemySquad)
    : BattleMember(owner), hero_{heroSquad}, enemy_{enemySquad} {}

SkillPanel& ActiveSkillChoice::PanelOf(const Side& side) const {
    return battle.ATB.PanelOf(side.squad);
}

// --- Choosing

void ActiveSkillChoice::SelectActiveSkill() {
    // The exchange sets the flag and yields its old value, so this is true only on the first call
    // after the flag was false.
    const bool isBattleStart = !std::exchange(bFirstActiveSkillBattleStart, true);
    // When units that act at once settle the opening, the wave flag stays unset, and the next call
    // still counts as the first choice.
    if (isBattleStart && ChooseOpeningSkills()) return;
    const bool isFirstChoice = !std::exchange(bFirstActiveSkillWaveStart, true);

    if (Battle::AutoBattleStart != AutoStartState::None) AskSkillAI(hero_, isFirstChoice, isBattleStart);
    AskSkillAI(enemy_, isFirstChoice, isBattleStart);
}

// Playing by hand, a hero opens the battle only when the player has chosen that hero's skill.
bool ActiveSkillChoice::ChooseOpeningSkills() {
    const bool isManual = Battle::AutoBattleStart == AutoStartState::None;
    // Has to come before the openers are gathered below, since it takes the heroes out of that
    // list.
    if (isManual && !ActsAtOnce(hero_.selection.slot)) hero_.squad.ClearImmediateAttack();
    return CheckDoFirstActiveSkillByAwakendSkill(!isManual);
}

bool ActiveSkillChoice::CheckDoFirstActiveSkillByAwakendSkill(bool checkHero) {
    struct Opener {
        // Speed and attack are negated so that an ascending sort puts the greater first: speeds
        // 120 and 100 become -120 and -100. Attack breaks a tie in speed, then the lower board
        // index. Storing the values also keeps the comparisons consistent, as a fresh reading
        // might differ.
        std::tuple<int32_t, float, int> rank;
        BattleSquadSlot* slot;
    };
    std::vector<Opener> openers;
    for (BattleSquadSlot* slot : battle.queries.Living()) {
        if (!ActsAtOnce(slot)) continue;
        const int32_t speed = BattleSpeedOf(*slot);
        const float attack = slot->Unit()->ability.fEnvAbility.ATK();
        openers.push_back({{-speed, -attack, slot->GetSlotCampBoardIndex()}, slot});
    }
    if (openers.empty()) return false;
    std::ranges::sort(openers, {}, &Opener::rank);

    for (Side* side : {&hero_, &enemy_}) {
        // A choice already made is kept, and in manual play the heroes are left to the player.
        if ((side == &hero_ && !checkHero) || !side->selection.IsEmpty()) continue;
        // The list is sorted, so the first match is the side's best opener. A side without one
        // gets an ordinary choice from the skill AI.
        const auto first = std::ranges::find(openers, side->squad.type, [](auto& one) { return one.slot->squad_type; });
        if (first == openers.end())
            AskSkillAI(*side, true, true);
        else if (const auto candidate = SkillAI::ChooseFirstSkillByAwakendSkill(*first->slot))
            Adopt(*side, *candidate);
    }
    // True means that somebody could open the battle, even if no skill was adopted.
    return true;
}

void ActiveSkillChoice::AskSkillAI(Side& side, bool firstChoice, bool battleStart) {
    if (!side.selection.IsEmpty()) return;
    if (const auto candidate = SkillAI::Choose(side.squad, Opposite(side).squad, firstChoice, battleStart))
        Adopt(side, *candidate);
}

// A hero's skill passes the tests of SelectHeroSkill, but as an indirect choice that shows no
// message; an enemy's is taken as it comes.
void ActiveSkillChoice::Adopt(Side& side, const SkillAIInfo& candidate) {
    if (&side == &hero_)
        SelectHeroSkill(candidate.slot, candidate.skill_index, false);
    else
        SelectEnemySkill(candidate);
}

// The first test also ensures that the skill exists, which the dereference below relies on. False
// means refused or taken back, so in the second case the old choice is gone as well.
bool ActiveSkillChoice::SelectHeroSkill(BattleSquadSlot* slot, int32_t skillIndex, bool direct) {
    if (!IsSelectHeroSkillPossible(slot, skillIndex)) return false;
    const SelectedActiveSkillInfo wanted{slot, skillIndex};
    const ActiveSkill& skill = *wanted.skill();
    constexpr auto kAllowed = SkillExamination::REFUSE_TYPE::NONE;
    if (const auto refusal = direct ? SkillExamination::Examine(*slot, skill) : kAllowed; refusal != kAllowed) {
        SkillExamination::ShowMessage(refusal);
        return false;
    }

    // Must be asked before Cancel empties the selection it compares with.
    const bool takesBack = IsCancelReservedHeroSkill(slot, skillIndex);
    Cancel(hero_);
    if (takesBack) return false;
    Select(hero_, wanted);
    CountForBeginnerQuests(*slot->Unit(), skill);
    return true;
}

void ActiveSkillChoice::SelectEnemySkill(const SkillAIInfo& candidate) {
    Select(enemy_, {candidate.slot, candidate.skill_index});
}

// Ends in a pointer test: an index for which the unit has no skill is refused too.
bool ActiveSkillChoice::IsSelectHeroSkillPossible(BattleSquadSlot* slot, int32_t skillIndex) const {
    return !isHeroSkillLocked && slot && slot->IsExistLivingUnit() && !slot->buffDish.IsActiveSkillSealed() &&
           SelectedActiveSkillInfo{slot, skillIndex}.skill();
}

bool ActiveSkillChoice::IsSelectHeroSkillSealed(BattleSquadSlot* slot) const {
    return !isHeroSkillLocked && slot && slot->IsExistLivingUnit() && slot->buffDish.IsActiveSkillSealed();
}

// Without the slot test, a null slot with index 0 would equal an empty selection and pass for a
// chosen skill.
bool ActiveSkillChoice::IsCancelReservedHeroSkill(BattleSquadSlot* slot, int32_t skillIndex) const {
    return slot && hero_.selection == SelectedActiveSkillInfo{slot, skillIndex};
}

void ActiveSkillChoice::ChangeHeroSel() {
    if (!preveHeroSel.IsEmpty()) Select(hero_, preveHeroSel);
}

// The selection is stored even when its skill can't be found, but then nothing is marked. The old
// mark goes first, so the panel does not show two.
void ActiveSkillChoice::Select(Side& side, SelectedActiveSkillInfo selection) {
    side.selection = selection;
    if (!selection.skill()) return;
    PanelOf(side).UnmarkReservedSkill();
    PanelOf(side).MarkReservedSkill(*selection.slot, selection.active_skill_index);
    SkillIconOn(selection);
}

// --- Taking back

void ActiveSkillChoice::Cancel(Side& side) {
    // Take hands back the old selection, which is still needed to find the icon to switch off.
    SkillIconOff(side.Take());
    PanelOf(side).UnmarkReservedSkill();
}

bool ActiveSkillChoice::Cancel(Side& side, const BattleSquadSlot& slot) {
    if (side.selection.slot != &slot) return false;
    Cancel(side);
    return true;
}

// Passes over a chosen unit that has fallen; Trigger_ACTIVE_SKILL drops that choice when its turn
// comes.
void ActiveSkillChoice::CheckTrargetPatternForCancle() {
    for (Side* side : {&hero_, &enemy_}) {
        BattleSquadSlot* slot = side->selection.slot;
        const ActiveSkill* skill = slot && slot->IsLivingUnit() ? side->selection.skill() : nullptr;
        if (skill && HasLostItsPoint(*slot, *skill)) Cancel(*side);
    }
}

void ActiveSkillChoice::Clear() {
    for (Side* side : {&hero_, &enemy_}) {
        SkillIconOff(side->Take());
        side->G_Cooltime.Reset();
    }
    // The sides no longer take turns from an earlier launch, so speed decides the next tie. The
    // choice kept for the next wave and the first-choice flags are left alone.
    lastLauncher_ = nullptr;
}

SelectedActiveSkillInfo ActiveSkillChoice::Side::Take() {
    // A reservation that outlived its selection would lead GetFirstActiveSkill to a null slot.
    isReserved = false;
    return std::exchange(selection, {});
}

// --- Launching

BattleGlobalSkillCoolTime& ActiveSkillChoice::GetGlobalCoolTime(const BattleSquad& squad) {
    return (squad.type == SquadSide::ENEMY ? enemy_ : hero_).G_Cooltime;
}

void ActiveSkillChoice::UpdateGlobalCoolTimes() {
    for (Side* side : {&hero_, &enemy_}) {
        side->G_Cooltime.Update();
        PanelOf(*side).UpdateGlobalCooltimeEffect(side->G_Cooltime);
    }
}

// Seals are not tested again here: whatever seals a unit has cancelled its choice.
bool ActiveSkillChoice::Trigger_ACTIVE_SKILL() {
    // A reservation sticks. If both sides are ready and the hero goes first, the enemy stays
    // reserved for a later call without its cool times being tested again.
    for (Side* side : {&hero_, &enemy_}) side->isReserved = side->isReserved || side->IsLaunchable();
    if (!hero_.isReserved && !enemy_.isReserved) return false;

    Side& side = GetFirstActiveSkill();
    const bool lives = side.selection.slot->IsExistLivingUnit();
    // Launch reads the selection, so it has to run before Take. If the unit has fallen, the choice
    // is dropped and the answer is false.
    if (lives) Launch(side);
    side.Take();
    return lives;
}

// Needs at least one reserved side. If both are, the higher speed wins, then the lower board
// index, and the heroes win a full tie.
ActiveSkillChoice::Side& ActiveSkillChoice::FasterSide() {
    if (!hero_.isReserved || !enemy_.isReserved) return hero_.isReserved ? hero_ : enemy_;
    const auto rank = [](const BattleSquadSlot& slot) {
        return std::pair(-BattleSpeedOf(slot), slot.GetSlotCampBoardIndex());
    };
    const auto heroRank = rank(*hero_.selection.slot);
    return rank(*enemy_.selection.slot) < heroRank ? enemy_ : hero_;
}

// An enemy's priority skill, else that of a unit that acts at once, else the sides take turns, else the faster.
ActiveSkillChoice::Side& ActiveSkillChoice::GetFirstActiveSkill() {
    Side* first = &FasterSide();
    const auto& [enemySlot, enemySkill] = enemy_.selection;
    // Being reserved is tested first because the slot may be null otherwise. This return skips the
    // first-turn text and leaves the squad's immediate attack in place.
    if (enemy_.isReserved && enemySlot->GetSkillCooltime(enemySkill).IsPrioritySkill()) return enemy_;

    Side* second = Opposite(*first).isReserved ? &Opposite(*first) : nullptr;
    const auto actsAtOnce = [](const Side* side) { return side && ActsAtOnce(side->selection.slot); };
    // If the hero is faster but launched last, and neither acts at once, the enemy goes now. A
    // first side that acts at once keeps its place even if it launched last.
    if (!actsAtOnce(first) && (actsAtOnce(second) || (second && first == lastLauncher_))) first = second;

    // Tested before the squad's immediate attack is cleared below, as the text depends on it.
    if (actsAtOnce(first)) {
        first->selection.slot->ShowText(BattleSquadSlot::InvocationType::BATTLE_FIRST_TURN);
        if (BSUIInfo* bar = first->selection.slot->BSUI_INFO())
            bar->SetPlayEffectFont(SkillInvocationProtocal::Timing::BattleDamage);
    }
    first->squad.ClearImmediateAttack();
    return *first;
}

void ActiveSkillChoice::Launch(Side& side) {
    // Copied, not referenced, so the steps below still have the slot and index if the action
    // changes the selection.
    const auto [slot, skillIndex] = side.selection;
    slot->actions.HitSkill(skillIndex);
    slot->GetSkillCooltime(skillIndex).Go();
    side.G_Cooltime.Go();
    PanelOf(side).ShowLaunch(*slot, skillIndex);
    // Read by GetFirstActiveSkill to let the other side go next when both are reserved.
    lastLauncher_ = &side;
    if (&side == &hero_) BattleDisplay::HideSkillGuide();
}

}  // namespace gh
