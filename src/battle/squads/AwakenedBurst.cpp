/*
 * Plays the awakened skills queued at one moment as a series of phases that share one battle
 * record. The constructor empties the queue and sorts its entries into lists, first by main
 * pattern, then by kind of target. AwakenedSkillProc walks the phases in a fixed order, one list
 * for each. Within a phase a skill is applied to whatever the record's target set holds, so
 * targeting has to come before applying, and each skill may overwrite the targets of the one
 * before. Some phases first wait until the numbers of earlier ones have played out.
 */
#include "battle/squads/AwakenedBurst.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/AwakenedSkillInstance.h"
#include "battle/targeting/TargetingPattern.h"

namespace gh {
namespace {

// Of two skills of one unit, that of the earlier pattern acts first.
constexpr int32_t resurrectPatternArray[] = {
    ActivePattern::RESURRECT_STATIC,
    ActivePattern::RESURRECT,
    ActivePattern::RESURRECT_UNLIMIT,
    ActivePattern::RESURRECT_BY_PARTICULAR_DEBUFF,
    ActivePattern::RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF,
};
constexpr int32_t cantDiePatternArray[] = {ActivePattern::HP_STATIC_X, ActivePattern::HP_STATIC_X_AND_UNSPELL_AND_BUFF};

// Both are in seconds: the short pause that closes a revival phase, and the interval at which the
// revival loops look again whether the units are at rest.
constexpr float kMoment = 0.01f, CHECK_RESURRECT_DELAY_TIME = 0.1f;

int32_t MainPatternOf(const AwakenedActiveSkillInfo& entry) {
    return entry.skill->MainSPI().pattern;
}

// The sort key is the position of the pattern in the given order, so RESURRECT_STATIC (position 0)
// comes before RESURRECT_UNLIMIT (position 2). A pattern that is not listed gets the end position
// and goes last. The sort is stable, so equal patterns keep their queue order.
void SortByPatterns(std::vector<AwakenedActiveSkillInfo>& entries, std::span<const int32_t> order) {
    std::ranges::stable_sort(entries, {},
                             [&](const auto& entry) { return std::ranges::find(order, MainPatternOf(entry)); });
}

float CalDelayTime(size_t skills) {
    constexpr float DAMAGE_DELEAY_TIME = 0.1f, LIMIT_DELEAY_TIME = 0.5f;
    // Three skills give 0.3 seconds; from five skills on the pause stays at 0.5.
    return std::min(static_cast<float>(skills) * DAMAGE_DELEAY_TIME, LIMIT_DELEAY_TIME);
}

// A fallen summon may be swept off the field before its skill has its turn.
auto OnField(const std::vector<AwakenedActiveSkillInfo>& entries) {
    // The filter is lazy: it tests an entry when the loop reaches it, so a unit that vanishes
    // during a wait inside the loop is skipped as well. The view only refers to the vector, which
    // must not change while it is walked.
    return entries | std::views::filter([](const auto& entry) { return entry.slot->IsExistUnit(); });
}

// Starts the numbers, and gives the player a moment for each skill that has acted.
Seconds ReleaseAndPause(size_t skills) {
    BattleLogManager::StartBattleDamageAndBuff();
    return {CalDelayTime(skills)};
}

void ShowRune(const AwakenedActiveSkillInfo& entry) {
    if (entry.awakendSkillCreateType != static_cast<int32_t>(AwakenedSkillInstance::CREATE_TYPE::RUNE)) return;
    entry.slot->effects.Play(&EFInfo::effectRuneStoneOperate);
    // Without a UI info only the text is dropped; the effect has already been played.
    if (BSUIInfo* info = entry.slot->BSUI_INFO()) {
        info->AddEffectFont(BattleSquadSlot::InvocationType::RUNESTONE_OPERATE, "Buff_font_UP_violet");
    }
}

// Nothing is under way for it, be it revived, stunned, or dead for good.
bool IsAtRest(const BattleSquadSlot* slot) {
    using enum CHAR_ANI_STATE;
    // The death loop counts as rest, because a unit that stays dead would otherwise hold up the
    // waiting loops forever.
    return slot->IsStandingStill() || slot->AniState() == CHAR_ANI_NONE || slot->AniState() == CHAR_ANI_B_DIE_LOOP;
}

bool AreAtRest(const SlotList& slots) {
    // True for an empty list, so a phase without units does not wait here.
    return std::ranges::all_of(slots, IsAtRest);
}

}  // namespace

// A fallen summon may have been swept from the field since its skill was queued.
AwakenedBurst::AwakenedBurst(BattleLogManager& player, BattleLog& log) : player_(player), log_(log) {
    // The first phase chooses no targets itself, so the set must hold those of the main pattern
    // before it starts.
    log.targetSet.Clone(log.targetSet_MainTarget);
    // The exchange leaves an empty queue behind before any skill plays. Skills that are queued
    // while this burst runs therefore wait for a later one.
    for (Entry& entry : std::exchange(Battlefield::Running().ATB.queues.awakenedActiveSkillQueue, {})) {
        if (entry.slot->IsExistUnit()) ListFor(entry).push_back(std::move(entry));
    }
}

// Picks the list, and with it the phase, of an entry. The pattern is asked first and wins over the
// target: a RESURRECT skill aimed at LEGACYTARGET_INDEX goes to resurrectList, not to legacyList.
AwakenedBurst::Entries& AwakenedBurst::ListFor(const Entry& entry) {
    using namespace ActivePattern;
    switch (MainPatternOf(entry)) {
        case RESURRECT_UNLIMIT:
        case RESURRECT_STATIC:
        case RESURRECT:
        case RESURRECT_BY_PARTICULAR_DEBUFF:
        case RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF: return resurrectList;
        case RESURRECT_AND_DEBUFF:
        case RESURRECT_MUST_APPLY_BUFF: return resurrectMultiList;
        case RESURRECT_BY_TARGET: return resurrectMultiTargetList;
        case HP_STATIC_X:
        case HP_STATIC_X_AND_UNSPELL_AND_BUFF: return cantDieList;
        case CURE_PERCENT_ONLY_LAST_CURE: return lastCureList;
        case BUFF_DURATION_UP: return buffDurationUpList;
        case REBIRTH_BUFF_IMMEDIATELY_APPLY:
        case DBUFF_APPLY_AND_IMMEDIATELY:
        case DBUFF_APPLY_MUST_AND_IMMEDIATELY: return buffImmediatelyApplyList;
        default: break;
    }
    // Only patterns without a phase of their own get here, and for them the kind of target
    // decides.
    switch (entry.skill->MainSPI().target) {
        case ActiveSkillPatternInfo::LEGACYTARGET_INDEX: return legacyList;
        case ActiveSkillPatternInfo::PREVETARGET_INDEX: return staticTargetList;
        default: return list;
    }
}

// The answer changes as the burst goes on. It covers the entries of cantDieList from construction
// on, also after KeepFromDying has played them; CureLast drops those with HP_STATIC_X, and the end
// of the burst drops the rest.
bool AwakenedBurst::CheckHaveCantDie(const BattleSquadSlot* slot) const {
    return std::ranges::find(cantDieList, slot, &Entry::slot) != cantDieList.end();
}

// Each phase is a routine of its own, so that an error ends that phase and not the battle.
Routine AwakenedBurst::AwakenedSkillProc() {
    struct Phase {
        bool waitsForNumbers;
        Entries AwakenedBurst::* entries;
        Routine (AwakenedBurst::*play)();
    };
    // The order of the rows is the order of play. A new pattern group needs a list, a case in
    // ListFor and a row here, or its skills are never played.
    static constexpr Phase kPhases[] = {
        {false, &AwakenedBurst::legacyList, &AwakenedBurst::PlayOnActionTargets},
        {false, &AwakenedBurst::staticTargetList, &AwakenedBurst::PlayOnQueuedTargets},
        {false, &AwakenedBurst::list, &AwakenedBurst::PlayByOwnRule},
        {true, &AwakenedBurst::buffDurationUpList, &AwakenedBurst::LengthenBuffs},
        {true, &AwakenedBurst::cantDieList, &AwakenedBurst::KeepFromDying},
        {true, &AwakenedBurst::resurrectMultiTargetList, &AwakenedBurst::ReviveTargets},
        {false, &AwakenedBurst::resurrectMultiList, &AwakenedBurst::ReviveTogether},
        {false, &AwakenedBurst::resurrectList, &AwakenedBurst::ReviveCasters},
        {true, &AwakenedBurst::buffImmediatelyApplyList, &AwakenedBurst::ApplyBuffsAtOnce},
        {true, &AwakenedBurst::lastCureList, &AwakenedBurst::CureLast},
    };
    for (const Phase& phase : kPhases) {
        // This wait comes before the test for an empty list, so it also holds back the later
        // phases when this one has nothing to play.
        if (phase.waitsForNumbers) co_await Until(&BattleLogManager::FinishBattleDamageAndBuff);
        if ((this->*phase.entries).empty()) continue;
        const RoutineHandle playing = Game::Instance()->StartRoutine((this->*phase.play)());
        // The handle lives in this routine's frame, which lasts through the wait, so the lambda
        // may refer to it.
        co_await Until([&playing] { return !playing.IsRunning(); });
    }
    co_await Until(&BattleLogManager::FinishBattleDamageAndBuff);

    // From here on CheckHaveCantDie denies every slot. The state is set last, so IsAwakenedPlaying
    // stays true until the numbers are done and the log is initialised.
    cantDieList.clear();
    player_.InitLog();
    player_.awakened.AWAKENDSKILL_STATE = AwakenedSkillPlayer::STATE::END;
}

// --- Plain skills. Those whom a buff has just revived are passed over.

Routine AwakenedBurst::PlayOnActionTargets() {
    // No skill of this phase chooses targets. All work on the set that the constructor copied,
    // which passes through both filters again before each skill.
    for (const Entry& entry : OnField(legacyList)) {
        TargetingPattern::SiftNonHitedTargets(log_.targetSet);
        RemoveRevivedTargets();
        ShowRune(entry);
        Apply(entry);
        PlayAwakenMakeActiveAction(entry);
    }
    co_await ReleaseAndPause(legacyList.size());
}

Routine AwakenedBurst::PlayOnQueuedTargets() {
    PlayEachOnItsTarget(staticTargetList);
    co_await ReleaseAndPause(staticTargetList.size());
}

Routine AwakenedBurst::PlayByOwnRule() {
    for (const Entry& entry : OnField(list)) {
        TargetByOwnRule(entry);
        // Has to follow the targeting; called earlier, it would only touch the targets of the
        // previous skill.
        RemoveRevivedTargets();
        ShowRune(entry);
        Apply(entry);
        PlayAwakenMakeActiveAction(entry);
    }
    co_await ReleaseAndPause(list.size());
}

// Works like PlayOnQueuedTargets, but in a later phase that waits for the numbers first.
Routine AwakenedBurst::LengthenBuffs() {
    PlayEachOnItsTarget(buffDurationUpList);
    co_await ReleaseAndPause(buffDurationUpList.size());
}

Routine AwakenedBurst::KeepFromDying() {
    // Puts HP_STATIC_X before the variant that also unspells and buffs.
    SortByPatterns(cantDieList, cantDiePatternArray);
    for (const Entry& entry : OnField(cantDieList)) {
        PlayOnOwnTargets(entry);
        entry.slot->awakenedSkillDish.GetBattleInfo().AddUseSPI_Wave(MainPatternOf(entry));
    }
    // A fixed 0.1 seconds, however many skills have played.
    co_await ReleaseAndPause(1);
}

// --- Revivals

Routine AwakenedBurst::ReviveTargets() {
    // Grows from skill to skill, so the wait after the second one also covers the units chosen by
    // the first.
    SlotList targets;
    for (const Entry& entry : OnField(resurrectMultiTargetList)) {
        entry.slot->awakenedSkillDish.GetBattleInfo().SetResurrect();
        ShowRune(entry);
        TargetByOwnRule(entry);
        for (BattleSquadSlot* target : log_.targetSet.TargetSlots()) targets.push_unique(target);
        Apply(entry);
        // Waits once before the first look. A target still in its death loop counts as at rest, so
        // an immediate test could pass before the revival has begun to move it.
        do co_await Seconds(CHECK_RESURRECT_DELAY_TIME);
        while (!AreAtRest(targets));
        BattleLogManager::StartBattleDamageAndBuff();
        co_await Seconds(kMoment);
    }
}

// All living casters choose, and the last skill acts once on everybody who was chosen.
Routine AwakenedBurst::ReviveTogether() {
    SlotList targets;
    for (const Entry& entry : OnField(resurrectMultiList)) {
        // Tested at the caster's turn, so a caster that an earlier phase has revived may choose
        // too.
        if (entry.slot->STATUS() != BattleSquadSlot::STATUS_TYPE::ALIVE) continue;
        TargetByOwnRule(entry);
        // A caster that finds nobody shows no text and adds nothing.
        if (log_.targetSet.targetDic.empty()) continue;
        for (BattleSquadSlot* target : log_.targetSet.TargetSlots()) targets.push_unique(target);
        entry.slot->ShowText(BattleSquadSlot::InvocationType::RESURRECTION_AND_DEBUFF);
    }
    if (!targets.empty()) {
        while (!AreAtRest(targets)) co_await Seconds(CHECK_RESURRECT_DELAY_TIME);
        ShowRune(resurrectMultiList.back());
        // Replaces the targets of the last caster in the record with everybody collected above, so
        // that one application reaches them all.
        TargetingPattern::DecideTargetList(targets, log_.targetSet);
        Apply(resurrectMultiList.back());
        do co_await Seconds(CHECK_RESURRECT_DELAY_TIME);
        while (!AreAtRest(targets));
        BattleLogManager::StartBattleDamageAndBuff();
    }
    co_await Seconds(kMoment);
}

// Whoever is alive again keeps its own revival for later.
Routine AwakenedBurst::ReviveCasters() {
    SlotList casters;
    // A unit with two revival skills has two entries but is waited for once.
    for (const Entry& entry : OnField(resurrectList)) casters.push_unique(entry.slot);
    while (!AreAtRest(casters)) co_await Seconds(CHECK_RESURRECT_DELAY_TIME);

    SortByPatterns(resurrectList, resurrectPatternArray);
    for (const Entry& entry : OnField(resurrectList)) {
        // Asked again for each entry. If a unit's RESURRECT_STATIC has already made it ALIVE when
        // its RESURRECT comes up, the second is skipped before it is marked as used.
        if (entry.slot->STATUS() == BattleSquadSlot::STATUS_TYPE::ALIVE) continue;
        AwakenedSkillBattleInfo& used = entry.slot->awakenedSkillDish.GetBattleInfo();
        // Each kind is booked differently: RESURRECT_STATIC has its own mark, RESURRECT_UNLIMIT
        // leaves none, and the other patterns share SetResurrect.
        if (MainPatternOf(entry) == ActivePattern::RESURRECT_STATIC) {
            used.SetResurrectStatic();
        } else if (MainPatternOf(entry) != ActivePattern::RESURRECT_UNLIMIT) {
            used.SetResurrect();
        }
        ShowRune(entry);
        TargetByOwnRule(entry);
        Apply(entry);
    }
    // One wait for all casters together, again with a pause before the first look.
    do co_await Seconds(CHECK_RESURRECT_DELAY_TIME);
    while (!AreAtRest(casters));
    BattleLogManager::StartBattleDamageAndBuff();
    co_await Seconds(kMoment);
}

// --- After the revivals

// Each buff has its first tick as soon as it has taken hold.
Routine AwakenedBurst::ApplyBuffsAtOnce() {
    for (const Entry& entry : OnField(buffImmediatelyApplyList)) {
        TargetByOwnRule(entry);
        ShowRune(entry);
        Apply(entry);
        // The loop waits in its body, so the record's target set must stay unchanged until it has
        // ended.
        for (const BattleTargetSquad& target : log_.targetSet.targetDic) {
            BattleSquadSlot* slot = target.GetBSS();
            if (!slot) continue;
            if (!slot->buffDish.IsExistRebirthBlessing()) {
                // The first condition ends the wait for a unit that dies or disappears meanwhile,
                // whose buffs might never finish updating.
                co_await Until([slot] { return !slot->IsExistLivingUnit() || slot->buffDish.IsFinishUpdateBuffs(); });
                // A target on which the skill did not take hold gets no tick, though ShowBuff
                // below is still called for it.
                if (target.isApplyed) slot->buffDish.BuffApplyByPattern(entry.skill->buff1_rsc_id, true);
            }
            ActionEffects::ShowBuff(*slot, target, entry.skill->buff1_rsc_id, false);
        }
    }
    co_await ReleaseAndPause(buffImmediatelyApplyList.size());
}

Routine AwakenedBurst::CureLast() {
    // Before the last cures, CheckHaveCantDie stops counting the HP_STATIC_X skills. Those with
    // the longer pattern stay listed until the burst ends.
    std::erase_if(cantDieList, [](const Entry& entry) { return MainPatternOf(entry) == ActivePattern::HP_STATIC_X; });
    for (const Entry& entry : OnField(lastCureList)) PlayOnOwnTargets(entry);
    co_await ReleaseAndPause(lastCureList.size());
}

// --- The steps that the phases share

void AwakenedBurst::PlayEachOnItsTarget(const Entries& entries) {
    for (const Entry& entry : OnField(entries)) {
        // An entry without a queued target has nobody to act on, and the targeting below
        // dereferences the pointer.
        if (!entry.target_slot || std::ranges::count(player_.haveRevivalBuffList, entry.target_slot) > 0) continue;
        ShowRune(entry);
        ActiveSkillSys::Targeting_AwakenedActiveSkillPattern(*entry.target_slot, log_);
        Apply(entry);
        PlayAwakenMakeActiveAction(entry);
    }
}

// Unlike PlayByOwnRule, this does not take the units with a revival buff out of the targets.
void AwakenedBurst::PlayOnOwnTargets(const Entry& entry) {
    ShowRune(entry);
    TargetByOwnRule(entry);
    Apply(entry);
    PlayAwakenMakeActiveAction(entry);
}

// One timing turns any skill against the attacker, also a skill whose phase knows no queued target. And a skill
// that another has cast may bring a step that follows the action's targets.
void AwakenedBurst::TargetByOwnRule(const Entry& entry) {
    // The set is copied afresh because earlier skills may have left their own targets in it.
    if (entry.skill->MainSPI().IsLegacyTarget()) return log_.targetSet.Clone(log_.targetSet_MainTarget);
    if (entry.skill->MainSPI().target == ActiveSkillPatternInfo::PREVETARGET_INDEX && entry.target_slot)
        return ActiveSkillSys::Targeting_AwakenedActiveSkillPattern(*entry.target_slot, log_);
    // Also reached by a skill for a queued target whose entry carries none.
    ActiveSkillSys::Targeting_DirectPattern(*entry.skill, *entry.slot, log_);
}

void AwakenedBurst::RemoveRevivedTargets() {
    TargetingPattern::RemoveBuffReviveTargets(log_.targetSet, player_.haveRevivalBuffList);
}

// Takes its targets from the record, so a caller must have set them for this entry.
void AwakenedBurst::Apply(const Entry& entry) {
    ActiveSkillSys::AffectPattern(*entry.skill, *entry.slot, log_, entry.skill->MainSPI(), false);
}

// A change of cool times is shown only where it has happened.
void AwakenedBurst::PlayAwakenMakeActiveAction(const Entry& entry) {
    const int32_t pattern = MainPatternOf(entry);
    const bool castsBuff = ActiveSkillSys::CheckBuffAndDebuffPattern(pattern, false);
    const bool changesCoolTimes = ActiveSkillSys::CheckActiveSkillCoolTimeUpPattern(pattern) ||
                                  pattern == ActivePattern::ACTIVESKILL_COOLTIME_DOWN;
    for (const BattleTargetSquad& target : log_.targetSet.targetDic) {
        BattleSquadSlot* slot = target.GetBSS();
        if (!slot) continue;
        if (castsBuff) {
            // A buff is not shown on a unit that has died by now.
            if (!slot->IsDiedUnit()) ActionEffects::ShowBuff(*slot, target, entry.skill->buff1_rsc_id, true);
        } else if (target.isApplyed || !changesCoolTimes) {
            // For example, a cool time skill with isApplyed false shows nothing on that target,
            // while a cure plays its effect either way.
            slot->effects.PlayCommonAction(PatternSys::GetRSC(pattern));
        }
    }
}

}  // namespace gh
