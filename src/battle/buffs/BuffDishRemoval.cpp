// How buffs age and leave: turns, removal and dispels.

#include <ranges>

#include "app/Game.h"
#include "battle/buffs/BuffDish.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/base/Random.h"

namespace gh {

// --- Turns

// A buff that came during the holder's own action keeps that turn. One that ticks also keeps the mark of its first
// turn, by which the action player knows that its first tick is due.
void BuffDish::PassDurationBuffs(bool bFristCheck) {
    for (const auto& buff : buffs) {
        // IsFirst needs both the duration and the cycle to be on their first turn. Without
        // bFristCheck every buff is passed, new or not.
        if (!bFristCheck || !buff->IsFirst()) {
            buff->Pass();
        } else if (!BuffSys::IsContinuousBuff(buff->Row())) {
            // Clearing the mark uses up the grace: DURATION stays as it is now, and the next call
            // counts the buff down.
            buff->SetForcedFirstDurationValue(false);
        }
    }
    // Removal waits until the loop is over, because erasing from the list inside it would
    // invalidate the iteration. A buff with 1 turn left drops to 0 above, becomes FINISH and
    // leaves here.
    RemoveAndRefresh(
        [](const BuffInstance& buff) { return buff.duration.State == BuffDuration::DURATION_STATE::FINISH; });
}

void BuffDish::PassDurationBuffCycles() {
    for (const auto& buff : buffs) buff->PassCycle();
}

// --- Removal

bool BuffDish::IsRemoveBuff(const BuffInstance& buff) const {
    // The first-wave pet boss is settled before the side and the dungeon are looked at: everything
    // but ATTACK_AFTER_DEATH may go.
    if (slot.IsFirstWavePetBoss()) return PatternOf(buff) != ATTACK_AFTER_DEATH;
    if (slot.IsHeroSide() || !Battlefield::IsIn(DUNGEON_CATEGORY::RUNE)) return true;
    const Unit* row = slot.UnitRSC();
    // In a rune dungeon only one buff is held fast, the one named in the general row, and only on
    // a rune boss. A slot without a unit row protects nothing.
    return !row || !row->IsRuneBoss() || buff.rsc_id != Game::RSC().general->runedungeon_buff_id;
}

void BuffDish::Remove(BuffInstance& buff, bool immediately) {
    // A refusal is silent, so callers can't tell from here whether the buff has gone.
    if (!Holds(buff) || !IsRemoveBuff(buff)) return;
    // This handle keeps the buff alive beyond the erase below; without it, buff.Row() could read a
    // destroyed object when the list was the last owner.
    const auto leaving = Share(buff);
    // The shield's value and gauge belong to the slot, not to the buff, so they have to be cleared
    // separately.
    if (IsShieldPattern(PatternOf(buff))) {
        slot.SetSHIELD(0);
        slot.bar.ShieldGaugeOff();
    }
    icons.PlayIconOff(buff, immediately);
    std::erase(buffs, leaving);
    slot.effects.StopBuffCondition(buff.Row());
    slot.buttons.DiscoverSkillButtons();  // It may have sealed them.
}

void BuffDish::RemoveBuff(BuffInstance& buff) {
    Remove(buff, false);
}

void BuffDish::RemoveBuff_Immediately(BuffInstance& buff) {
    Remove(buff, true);
}

void BuffDish::RemoveBuff() {
    using enum BuffDuration::DURATION_STATE;
    // Besides buffs that ran out, this takes those marked REMOVE, as UseStack does with the last
    // stack. PassDurationBuffs leaves the latter alone.
    RemoveAndRefresh(
        [](const BuffInstance& buff) { return buff.duration.State == FINISH || buff.duration.State == REMOVE; });
}

void BuffDish::RemoveShieldBuff() {
    const List shields = Select([](const BuffInstance& buff) { return IsShieldPattern(PatternOf(buff)); });
    if (shields.empty()) return;
    // Select keeps the order of arrival, so the back is the newest shield. Older ones stay.
    RemoveBuff(*shields.back());
    StartUpdateBuffs();
}

// The list must not be the dish's own, since each RemoveBuff erases from that one during the walk.
void BuffDish::RemoveNewestFirst(const List& list) {
    for (const auto& buff : list | std::views::reverse) RemoveBuff(*buff);
}

// Answers how many it has tried to remove.
int BuffDish::RemoveAndRefresh(const Test& matches) {
    const List leaving = Select(matches);
    RemoveNewestFirst(leaving);
    // The icons are refreshed once for the whole batch, and not at all when nothing matched.
    if (!leaving.empty()) StartUpdateBuffs();
    return static_cast<int>(leaving.size());
}

// The resting pet boss takes its last attack with it into death.
void BuffDish::InitBuffs() {
    icons.ResetCenter();
    // The copy is needed because the removals change buffs itself.
    RemoveNewestFirst(List(buffs));
    buffReqQueue.clear();
    // Buffs that IsRemoveBuff protected have survived the loop above, such as a rune boss's. They
    // are dropped here without the steps of Remove.
    if (!slot.IsFirstWavePetBoss()) buffs.clear();
    // The routine is stopped last and its state becomes NONE, so nothing that waits for the icons
    // is held up.
    icons.StopUpdateBuffs();
}

void BuffDish::InitBuffsPreview() {
    InitBuffs();
}

void BuffDish::ClearGeneratedSlot() {
    for (const auto& buff : buffs) buff->ClearGeneratedSlot();
}

// --- Dispels

bool BuffDish::UnspellAllBuff(bool checkImmune, bool bShowEffectFont) {
    // The pattern 0 stands for sparing nothing.
    return DispelBuffs(checkImmune, bShowEffectFont, 0);
}

bool BuffDish::UnspellAllBuffExcludeBuffX(bool checkImmune, bool bShowEffectFont, const BuffInstance& excludeBuff) {
    return DispelBuffs(checkImmune, bShowEffectFont, PatternOf(excludeBuff));
}

bool BuffDish::DispelBuffs(bool checkImmune, bool bShowEffectFont, int32_t sparedPattern) {
    // Immunity stops the dispel as a whole: a text is shown, no buff is touched and the answer is
    // false.
    if (checkImmune && slot.HaveUnspllBuffImmune()) {
        slot.ShowText(BattleSquadSlot::InvocationType::IMMUNE_DISPEL);
        return false;
    }
    // Sparing goes by pattern, so every buff that shares the excluded buff's pattern stays, not
    // just that one.
    const List dispelled =
        Select([=](const BuffInstance& buff) { return !IsDebuff(buff) && PatternOf(buff) != sparedPattern; });
    for (const auto& buff : dispelled | std::views::reverse) {
        // This pattern also has a switch on the slot, to be turned off before its buff goes; hence
        // a loop of its own instead of RemoveNewestFirst.
        if (PatternOf(*buff) == GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL) slot.GroggyImmuneAndUnspellReduceSkill(false);
        RemoveBuff(*buff);
    }
    return FinishDispel(dispelled, bShowEffectFont);
}

bool BuffDish::UnspellAllDebuf(bool checkImmune, bool bShowEffectFont) {
    if (checkImmune && slot.HaveUnspllDeBuffImmune()) {
        slot.ShowText(BattleSquadSlot::InvocationType::UNSPELL_DEBUFF_IMMUNE);
        return false;
    }
    const List dispelled = Select([](const BuffInstance& buff) { return IsDebuff(buff); });
    RemoveNewestFirst(dispelled);
    return FinishDispel(dispelled, bShowEffectFont);
}

// The list is taken by value, so even the dish's own list can be passed: the removals then shrink
// the original and not the copy being walked.
void BuffDish::UnspellBuffDebuffList(List list) {
    for (const auto& buff : list) RemoveBuff(*buff);
    FinishDispel(list, true);
}

// True means that something was selected for removal; Remove may still have refused a protected
// buff.
bool BuffDish::FinishDispel(const List& dispelled, bool bShowEffectFont) {
    if (dispelled.empty()) return false;
    if (bShowEffectFont) slot.ShowText(BattleSquadSlot::InvocationType::UNSPELL_BUFF_DEBUFF);
    StartUpdateBuffs();
    return true;
}

void BuffDish::UnspellPattern(int32_t pattern) {
    RemoveAndRefresh([=](const BuffInstance& buff) { return PatternOf(buff) == pattern; });
}

void BuffDish::UnspellDamageShare() {
    RemoveAndRefresh([](const BuffInstance& buff) { return IsSharePattern(PatternOf(buff)); });
}

int BuffDish::UnspellCONT_DMG() {
    return RemoveAndRefresh([](const BuffInstance& buff) { return TypeOf(buff) == Pattern::PATTERN_TYPE::CONT_DMG; });
}

void BuffDish::UnspellGroggy() {
    RemoveAndRefresh([](const BuffInstance& buff) { return TypeOf(buff) == Pattern::PATTERN_TYPE::GROGGY; });
}

BuffDish::List BuffDish::GetBuffList(Buff::BUFF_TYPE kind, int count) const {
    List list = Select([=](const BuffInstance& buff) { return buff.Row().BuffType() == kind; });
    // The cut keeps the oldest: a count of 3 out of 5 leaves the first three. A negative count
    // gives an empty list, and one beyond the size changes nothing.
    if (count < std::ssize(list)) list.resize(static_cast<size_t>(std::max(count, 0)));
    return list;
}

BuffDish::List BuffDish::GetBuffListRandomN(int count) const {
    List candidates = Select([](const BuffInstance& buff) { return !IsDebuff(buff); });
    List drawn;
    // Each draw leaves the candidates, so no buff comes twice. A count above their number yields
    // all of them in random order; zero or less yields none.
    while (std::ssize(drawn) < count && !candidates.empty()) {
        // The index relies on Random::Int leaving out its upper bound, as candidates.size() is
        // already one past the last.
        const auto pick = candidates.begin() + Random::Int(0, static_cast<int>(candidates.size()));
        drawn.push_back(*pick);
        candidates.erase(pick);
    }
    return drawn;
}

}  // namespace gh
