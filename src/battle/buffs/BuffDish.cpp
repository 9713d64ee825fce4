#include "battle/buffs/BuffDish.h"

#include <ranges>

#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"

namespace gh {
namespace {

using EffectText = BattleSquadSlot::InvocationType;

std::shared_ptr<BuffInstance> NewRequest(const BuffCast& cast) {
    auto request = BuffInstance::CreateBuffInstance(cast.buff_rsc_id);
    request->duration.Add(cast.addBuffDuration);
    request->variableBuffDuration = cast.variable_buff_duration;
    request->val = static_cast<float>(cast.attacker_atk);
    request->valEffectUp = cast.buff_effect_Up / 100;
    return request;
}

}  // namespace

// --- Casting

bool BuffDish::Spell(const BuffCast& cast) {
    if (RefuseWhenImmune(BuffRow(cast.buff_rsc_id))) {
        ActiveSkillSys::Check_DEBUFF_RESISTANCE(cast.attacker_slot, &slot);
        return false;
    }
    if (IsExistRebirthBlessing() && !cast.bRebirth) return false;
    if (cast.bSeedOfLifeBuff && CheckSeedsOfLifeBuff(cast.buff_rsc_id)) return false;
    Queue(cast);
    return true;
}

bool BuffDish::SpellDirect(const BuffCast& cast) {
    if (cast.bSeedOfLifeBuff && CheckSeedsOfLifeBuff(cast.buff_rsc_id)) return false;
    const Buff& row = BuffRow(cast.buff_rsc_id);
    if (const int32_t immunity = CheckBossImmuneByBuff(&row)) {
        ImmuneAndEffect(immunity, row);
        return false;
    }
    Queue(cast);
    return true;
}

bool BuffDish::SpellDirectClone(const BuffInstance& source) {
    if (RefuseWhenImmune(source.Row()) || IsExistRebirthBlessing()) return false;
    EnqueueWillAddCloneBuff(source);
    StartUpdateBuffs();
    return true;
}

bool BuffDish::SpellDirecStackClone(BuffInstance& source) {
    if (RefuseWhenImmune(source.Row()) || IsExistRebirthBlessing()) return false;
    if (!IsStackBuff(source.rsc_id)) return true;

    if (BuffInstance* held = GetBuff(PatternOf(source))) {
        held->PassStack(source.buffStack.StackCount());
        held->UpdateDuration(0);
        if (held->IsMaxStackLogic()) Fire(source);
    } else {
        EnqueueWillAddCloneBuff(source);
        StartUpdateBuffs();
    }
    return true;
}

void BuffDish::Queue(const BuffCast& cast) {
    EnqueueWillAddBuff(cast);
    if (cast.bUpdate) StartUpdateBuffs();
}

void BuffDish::EnqueueWillAddBuff(const BuffCast& cast) {
    const Buff& row = BuffRow(cast.buff_rsc_id);
    if (AddStack(row)) return;

    auto request = NewRequest(cast);
    request->generatedBuffSlot = cast.attacker_slot;
    request->bActiveSkill = cast.bActiveSkill;
    request->awakenedSkillDubuffDuration = ActiveSkillSys::Check_AKS_Debuff_Recive(slot);
    request->awakenedSkillGroggyDuration = ActiveSkillSys::Check_AKS_Debuff_Recive_Groggy(slot);
    if (row.Pattern() == DIVERSITY && cast.attacker_slot) {
        request->buffStack.StackMaxCount = cast.attacker_slot->GetBattleSquad()->GetAttributeCount();
    }
    buffReqQueue.push_back(std::move(request));
}

void BuffDish::EnqueueWillAddCloneBuff(const BuffInstance& source) {
    auto request = BuffInstance::CreateBuffInstanceClone(source);
    request->val = source.val;
    request->valEffectUp = source.valEffectUp;
    request->generatedBuffSlot = source.generatedBuffSlot;
    request->variableBuffDuration = source.variableBuffDuration;
    buffReqQueue.push_back(std::move(request));
}

void BuffDish::EnqueueWillAddBuffPreview(const BuffCast& cast) {
    if (!AddStack(BuffRow(cast.buff_rsc_id))) buffs.push_back(NewRequest(cast));
}

bool BuffDish::IsStackBuff(int32_t buffRscId) {
    const Buff* row = BuffSys::GetRSC(buffRscId);
    return row && row->stack > 0;
}

// A stack buff that is there already, or on its way, only grows. Its turns stay as they are.
bool BuffDish::AddStack(const Buff& row) {
    if (row.stack <= 0) return false;
    BuffInstance* stacked = GetBuff(row.Pattern());
    for (const auto& request : buffReqQueue | std::views::reverse) {
        if (!stacked && PatternOf(*request) == row.Pattern()) stacked = request.get();
    }
    if (!stacked) return false;

    const auto kept = Share(*stacked);
    kept->PassStack(1);
    if (kept->IsMaxStackLogic()) {
        Fire(*kept);
        kept->UpdateDuration(0);
    } else {
        BuffIcons::UpdateDurationSoon(*kept);
    }
    return true;
}

// --- Applying

void BuffDish::StartUpdateBuffs() {
    if (slot.use_type == SquadUse::FOR_BATTLE) icons.StartUpdateBuffs();
}

void BuffDish::StartBuffs() {
    if (HasRequests()) StartUpdateBuffs();
}

void BuffDish::ApplyBuffs() {
    while (HasRequests()) {
        const auto request = std::move(buffReqQueue.front());
        buffReqQueue.pop_front();
        Admit(request);
    }
    slot.buttons.CoverSkillButtons();
    if (Battle* battle = Battle::Instance()) battle->queries.SetEnableBattleDamage();
}

void BuffDish::Admit(const std::shared_ptr<BuffInstance>& request) {
    const Buff& row = request->Row();
    ExtendEffect(*request);
    if (!CheckReduceBuffSpell(*request)) return;

    bool isNew = true;
    if (CheckSpellAccumulation(*request, isNew)) {
        if (!IsDebuff(row)) ActiveSkillSys::Check_buff_Recive(request->generatedBuffSlot, &slot);
        return;
    }

    buffs.push_back(request);
    icons.PlayIconOn(*request);
    slot.effects.PlayBuffCondition(row);
    if (TypeOf(row) == Pattern::PATTERN_TYPE::GROGGY) slot.CancelReservedSkill();
    if (TypeOf(row) == Pattern::PATTERN_TYPE::SHIELD) RaiseShield(*request);

    if (IsDebuff(row)) {
        if (isNew) EffectCure(DEBUFF_APPLY_AND_CURE);
        slot.effects.PlaySound("BattleCharacterDamagedEffect");
    } else {
        ActiveSkillSys::Check_buff_Recive(request->generatedBuffSlot, &slot);
        if (isNew) EffectDamage(BUFF_APPLY_AND_DAMAGE);
        slot.effects.PlaySound("BattleSkillBuff");
    }
}

// A shield is a share of somebody's hit points. A copy whose caster is forgotten keeps what it was made with.
void BuffDish::RaiseShield(BuffInstance& buff) {
    const int32_t pattern = PatternOf(buff);
    if (!IsShieldPattern(pattern)) return;
    if (pattern == SHIELD) buff.val = static_cast<float>(slot.MAX_HP());
    if (pattern == SHIELD_BY_GENERATED_SLOT && buff.generatedBuffSlot) {
        buff.val = static_cast<float>(buff.generatedBuffSlot->MAX_HP());
    }
    slot.SetSHIELD_DIR(slot.SHIELD_MAX());
}

void BuffDish::ExtendEffect(BuffInstance& request) const {
    const UnitAbility& ability = slot.Unit()->ability;
    if (TypeOf(request) == Pattern::PATTERN_TYPE::GROGGY && request.generatedBuffSlot != &slot) {
        if (const float turns = ability.fEnvAbility.GROGGY_DURATION_RATE_UP(); turns > 0) {
            request.SetDurationExtend(turns);
            slot.ShowText(EffectText::GROGGY_DURATION_RATE_UP);
        }
    }
    if (IsDebuff(request)) return;
    if (const float turns = ability.midEnvAbility.Buff_DURATION_RATE_UP(); turns > 0) {
        request.SetDurationExtend(turns);
        if (!IsBlessingPattern(PatternOf(request))) slot.ShowText(EffectText::BUFF_DURATION_UP);
    }
}

// Takes off the turns that the holder resists, and answers whether any is left.
bool BuffDish::CheckReduceBuffSpell(BuffInstance& request) const {
    using Type = Pattern::PATTERN_TYPE;
    const MiddleAbility& stats = slot.Unit()->ability.midEnvAbility;
    float reduction = 0;
    const auto resist = [&](float turns, EffectText text) {
        reduction += turns;
        if (turns > 0) slot.ShowText(text);
    };

    const Type type = TypeOf(request);
    if (type == Type::WEAKEN) resist(stats.WEAK_DURATION_RATE(), EffectText::WEEK_DURATION_REDUCE);
    if (type == Type::CONT_DMG) resist(stats.CONT_DMG_DURATION_RATE(), EffectText::DOTDMG_DURATION_REDUCE);
    if (type == Type::GROGGY) {
        resist(stats.GROGGY_DURATION_RATE() + static_cast<float>(request.awakenedSkillGroggyDuration),
               EffectText::GROGGY_DURATION_REDUCE);
    }
    if (IsDebuff(request)) {
        resist(stats.WHOLE_DURATION_RATE() + static_cast<float>(request.awakenedSkillDubuffDuration),
               EffectText::DEBUFF_DURATION_REDUCE);
    }

    if (const auto chosen = static_cast<float>(request.variableBuffDuration); chosen > 0) {
        reduction = static_cast<float>(request.duration.DURATION) - (chosen - reduction);
    }
    return request.SetDurationReduce(reduction);
}

// Makes room for the request, or answers true to refuse it. Of two buffs of one pattern the longer stays, however
// weak it is, and of two that are equally long the newer.
bool BuffDish::CheckSpellAccumulation(const BuffInstance& request, bool& isNew) {
    const int32_t pattern = PatternOf(request);
    bool outlasted = false;
    if (const List same = Select([&](const BuffInstance& buff) { return PatternOf(buff) == pattern; }); !same.empty()) {
        BuffInstance& rival = *same.back();
        outlasted = rival.duration.DURATION > request.duration.DURATION || !IsRemoveBuff(rival);
        if (!outlasted) {
            isNew = !rival.IsFirst();
            RemoveBuff_Immediately(rival);
        }
    }

    if (IsRebirthPattern(pattern)) return outlasted || IsExistRebirthBlessing();
    if (IsBlessingPattern(pattern)) return !MakeRoomForBlessing(pattern);
    switch (pattern) {
        case GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL:
            RemoveFirst(GROGGY_IMMUNE);
            return outlasted || IsExistBuffPattern(pattern);
        case DREAM: RemoveFirst(CRACK); return outlasted;
        case CRACK: RemoveFirst(DREAM); return outlasted;
        case DEBUFF_IMMUNE_AND_CURE: RemoveFirst(DEBUFF_APPLY_AND_CURE); return false;
        case BUFF_IMMUNE_AND_DAMAGE: RemoveFirst(BUFF_APPLY_AND_DAMAGE); return false;
        case DEBUFF_APPLY_AND_CURE: return IsExistBuffPattern(DEBUFF_IMMUNE_AND_CURE);
        case BUFF_APPLY_AND_DAMAGE: return IsExistBuffPattern(BUFF_IMMUNE_AND_DAMAGE);
        default: return outlasted;
    }
}

// One blessing with charges at a time. The plain one gives way to the others, and those to each other.
bool BuffDish::MakeRoomForBlessing(int32_t blessing) {
    if (IsExistCharged(blessing)) return false;
    for (const int32_t other : {BLESSING_CURE, BLESSING_IMMUNE, BLESSING_SHIELD, BLESSING}) {
        if (!IsExistCharged(other)) continue;
        if (blessing == BLESSING) return false;
        RemoveFirst(other);
    }
    return true;
}

void BuffDish::RemoveFirst(int32_t pattern) {
    if (BuffInstance* buff = GetBuff(pattern)) RemoveBuff(*buff);
}

}  // namespace gh
