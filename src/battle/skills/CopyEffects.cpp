// Effects that copy what a unit carries to another. A copy keeps the caster of the original.

#include "battle/skills/PatternHandlers.h"
#include "engine/base/Random.h"

namespace gh::PatternHandlers {
namespace {

// Tells once for a whole entry why something is not copied.
class Refusal {
public:
    explicit Refusal(EffectText text) : text_(text) {}

    // The exchange returns the old flag while setting it, so the first giver shows the text and
    // later ones stay silent. One object has to be shared by all targets of an entry for this to
    // hold.
    void ShowOn(const BattleSquadSlot& giver) {
        if (!std::exchange(isShown_, true)) giver.ShowText(text_);
    }

private:
    EffectText text_;
    bool isShown_ = false;
};

void MarkCopied(BattleTargetSquad& entry) {
    entry.isHited = entry.isApplyed = true;
}

// --- Buffs

// A unit under a blessing that ends in death or cure gives none.
BuffDish::List BuffsGivenBy(const BattleSquadSlot& giver, Refusal* refusal) {
    BuffDish::List buffs = giver.buffDish.Select([](const BuffInstance& buff) { return !IsDebuff(buff); });
    if (!giver.buffDish.IsExistRebirthBlessing()) return buffs;
    // Shown only if there was something to withhold. A null refusal keeps the block silent, as the
    // copy by chance wants it.
    if (refusal && !buffs.empty()) refusal->ShowOn(giver);
    return {};
}

void CopyBuffs(SkillTarget giver, BattleSquadSlot& receiver, Refusal& refusal) {
    const BuffDish::List buffs = BuffsGivenBy(giver.slot, &refusal);
    for (const auto& buff : buffs) receiver.buffDish.SpellDirectClone(*buff);
    if (!buffs.empty()) receiver.ShowText(EffectText::BUFF_COPY);
    // Marked even when the giver had no buffs or was blocked.
    MarkCopied(giver.entry);
}

void AffectPatternBuffCopy(const SkillUse& use) {
    Refusal refusal(EffectText::BUFF_COPY_BLOCK_BY_X_AFTER_BLESSING);
    for (const SkillTarget target : use.LivingTargets()) CopyBuffs(target, use.caster, refusal);
}

// To the unit that stands in the same place on the other side.
void AffectPatternBuffCopySquadToSquad(const SkillUse& use) {
    // Guards the call to front() below.
    if (use.Targets().empty()) return;
    // The receiving side is taken from the first target alone, so the targets are expected to
    // stand on one side.
    const BattleSquad& receivers = OpponentsOf(use.Targets().front().slot);
    Refusal refusal(EffectText::BUFF_COPY_BLOCK_BY_X_AFTER_BLESSING);
    for (const SkillTarget target : use.LivingTargets()) {
        BattleSquadSlot& facing = *receivers.squad.at(static_cast<size_t>(target.slot.GetSlotCampBoardIndex()));
        // When the unit opposite has fallen, nothing is copied and the giver stays unmarked.
        if (facing.IsExistLivingUnit()) CopyBuffs(target, facing, refusal);
    }
}

// Called after the caster has its copy. An immune giver keeps its buff, and the caster keeps the
// copy all the same.
void TakeAway(BattleSquadSlot& caster, BattleSquadSlot& giver, BuffInstance& buff) {
    if (giver.HaveUnspllBuffImmune()) {
        giver.ShowText(EffectText::IMMUNE_DISPEL);
        ActiveSkillSys::Check_Buff_Unspell_Resistance(caster, giver);
        return;
    }
    giver.buffDish.RemoveBuff(buff);
    giver.buffDish.StartUpdateBuffs();
}

void AffectPatternBuffCopyProb(const SkillUse& use, bool isRemoveBuff) {
    for (const auto [entry, slot] : use.LivingTargets()) {
        // The value is a percentage, scaled by 100 to match a roll from 0 to 10,000. A value of 30
        // passes on rolls up to 3,000, and 100 always passes. The multiplication is done in 64
        // bits so that a large value cannot overflow.
        if (!slot.buffDish.IsExistBuff() || Random::Int(0, 10'001) > int64_t{use.entry.value} * 100) continue;
        const BuffDish::List buffs = BuffsGivenBy(slot, nullptr);
        if (buffs.empty()) continue;
        BuffInstance& buff = *buffs[static_cast<size_t>(Random::Int(0, static_cast<int>(buffs.size())))];
        // The copy comes first and decides the rest: if the caster cannot take it, no text or mark
        // follows and the giver loses nothing.
        if (!use.caster.buffDish.SpellDirectClone(buff)) continue;
        use.caster.buffDish.StartUpdateBuffs();
        use.caster.ShowText(EffectText::BUFF_COPY);
        MarkCopied(entry);
        if (isRemoveBuff) TakeAway(use.caster, slot, buff);
    }
}

void StealBuffsOf(SkillTarget giver, BattleSquadSlot& caster, Refusal& refusal) {
    const BuffDish::List buffs = BuffsGivenBy(giver.slot, &refusal);
    if (buffs.empty()) return;
    // Holds the outcome of the last buff handled, not of all of them. It alone chooses between the
    // resistance check and the dispel text with its hooks.
    bool lastWasRemoved = false;
    for (const auto& buff : buffs) {
        if (!giver.slot.buffDish.Holds(*buff)) continue;  // It went with another of its pattern.
        // Copied before the dispel, while the giver still holds it.
        caster.buffDish.SpellDirectClone(*buff);
        lastWasRemoved = ActiveSkillSys::UNSPELL_BUFF(giver.slot, &giver.entry, *buff);
    }
    caster.ShowText(EffectText::BUFF_COPY);
    if (!lastWasRemoved) return ActiveSkillSys::Check_Buff_Unspell_Resistance(caster, giver.slot);
    giver.slot.ShowText(EffectText::UNSPELL_BUFF_DEBUFF);
    FireDispelHooks(caster, giver.slot);
}

void StealBuffs(const SkillUse& use) {
    if (!use.caster.IsExistLivingUnit()) return;
    Refusal refusal(EffectText::BUFF_COPY_BLOCK_BY_X_AFTER_BLESSING);
    for (const SkillTarget target : use.LivingTargets()) {
        StealBuffsOf(target, use.caster, refusal);
        // Targets without buffs are marked as well.
        MarkCopied(target.entry);
    }
}

// Each target gets half of the caster's stacks, and as many turns off its cool times.
void Pattern_OTHERSKILL_COOLTIME_REDUCE_BY_STACK_BUFF_COPY_SQUAD(const SkillUse& use) {
    BuffInstance* held = use.caster.buffDish.GetBuff(SkillPatternInfo::DIVERSITY);
    if (!held) return;
    const auto diversity = Share(*held);
    // Half, rounded up, and never less than one: 5 stacks give 3, 4 give 2, and 1 gives 1.
    const int32_t stacks = std::max((diversity->buffStack.StackCount() + 1) / 2, 1);
    bool isShared = false;
    for (const auto [entry, slot] : use.LivingTargets()) {
        if (IsDebuff(*diversity)) break;
        // Changes the caster's own buff, so that the clones carry the halved count. That is
        // possible because the caster loses this buff after the loop.
        diversity->buffStack.SetStackCount(stacks);
        // A target that does not take the buff gets no turns off either.
        if (!slot.buffDish.SpellDirecStackClone(*diversity)) continue;
        ActiveSkillSys::ACTIVESKILL_COOLTIME_DOWN_BY_TARGET(slot, static_cast<float>(stacks));
        isShared = true;
    }
    // The caster gives up the buff even if nobody took it; only the text and the update depend on
    // success.
    use.caster.buffDish.RemoveBuff(*diversity);
    if (!isShared) return;
    use.caster.ShowText(EffectText::DIVERSITY_BUFF_STACK_COPY);
    use.caster.buffDish.StartUpdateBuffs();
}

// --- Debuffs

// Answers whether the receiver has taken it. Only its resistance or immunity can stop one, but for a death sentence.
bool CopyDebuff(const SkillUse& use, const BattleSquadSlot& giver, const BuffInstance& debuff,
                BattleSquadSlot& receiver, Refusal& refusal) {
    // Lets callers pass a whole list of buffs unfiltered.
    if (!IsDebuff(debuff)) return false;
    if (PatternOf(debuff) == SkillPatternInfo::DEATH_SENTENCE) {
        refusal.ShowOn(giver);
        return false;
    }
    // The roll counts the user of this skill as the caster, whoever laid the debuff first. Cloning
    // is tried only after the roll has succeeded.
    return ActiveSkillSys::IsSuccessSpellBuff(use.caster, receiver, debuff.Row(), 100) &&
           receiver.buffDish.SpellDirectClone(debuff);
}

// From the first target that has any, to all opponents.
void AffectPatternDeBuffCopyToSquad(const SkillUse& use) {
    for (const auto [entry, giver] : use.LivingTargets()) {
        if (!giver.buffDish.IsExistDebuff()) continue;
        entry.isHited = true;
        Refusal refusal(EffectText::DEBUFF_COPY_BLOCK_BY_DEATH_SENTENCE);
        // A copy of the list, since the giver may itself be among the receivers, and cloning onto
        // it could change the list during the walk.
        const BuffDish::List carried = giver.buffDish.buffs;
        for (BattleSquadSlot* receiver : OpponentsOf(use.caster).Living()) {
            for (const auto& buff : carried) {
                if (CopyDebuff(use, giver, *buff, *receiver, refusal))
                    receiver->ShowText(EffectText::DEBUFF_COPY_TO_SQUAD);
            }
        }
        // Ends after the first giver with a debuff, even if none of its debuffs could be passed
        // on.
        return;
    }
}

// The caster is rid of its damage over time, whether or not anybody has caught it.
void AffectPatternDeBuffCopy(const SkillUse& use) {
    BuffDish& own = use.caster.buffDish;
    if (!own.IsExistDebuff()) return;
    // Picked out once into a list of its own, which both the copying and the removal walk, so
    // removing from the dish does not disturb the loop.
    const BuffDish::List ailments =
        own.Select([](const BuffInstance& buff) { return TypeOf(buff) == Pattern::PATTERN_TYPE::CONT_DMG; });
    Refusal refusal(EffectText::DEBUFF_COPY_BLOCK_BY_DEATH_SENTENCE);
    for (const auto [entry, slot] : use.LivingTargets()) {
        for (const auto& ailment : ailments) CopyDebuff(use, use.caster, *ailment, slot, refusal);
    }
    for (const auto& ailment : ailments | std::views::reverse) own.RemoveBuff_Immediately(*ailment);
}

}  // namespace

Rows Copies() {
    // The entry's value is already used as the chance of copying. The delay is therefore the kind
    // with a fixed single turn, which does not read the value.
    constexpr auto kDelay = Reduce<REDUCE_TYPE::ACTIVESKILL_COOLTIME_UP_1>;
    static constexpr Row kRows[] = {
        {BUFF_COPY, AffectPatternBuffCopy},
        {BUFF_COPY_SQUAD_TO_SQUAD, AffectPatternBuffCopySquadToSquad},
        {OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD,
         Pattern_OTHERSKILL_COOLTIME_REDUCE_BY_STACK_BUFF_COPY_SQUAD},
        {BUFF_COPY_AND_TARGET_DISPELL_BUFF, StealBuffs},
        {PROB_BUFF_COPY_N_TARGET_COOL_TIME_UP, Then<With<AffectPatternBuffCopyProb, false>, kDelay>},
        {PROB_BUFF_COPY_AND_REMOVE_N_TARGET_COOL_TIME_UP, Then<With<AffectPatternBuffCopyProb, true>, kDelay>},
        {DEBUFF_COPY_TO_SQUAD, AffectPatternDeBuffCopyToSquad},
        {DEBUFF_COPY_CONT_DMG, AffectPatternDeBuffCopy},
    };
    return kRows;
}

}  // namespace gh::PatternHandlers
