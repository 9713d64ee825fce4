#include "battle/squads/SlotActions.h"

#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "features/worldraid/WorldRaidManager.h"

namespace gh {
namespace {

using AttackType = BattleLog::ATTACK_TYPE;

std::unique_ptr<BattleLog> NewRecord(AttackType type, int skillIndex = -1, SquadUse use = SquadUse::FOR_BATTLE) {
    auto log = Battlefield::Running().logManager.GetEmptyLog(use);
    log->attackType = type;
    log->targetSet.skill_index = skillIndex;
    return log;
}

void PlayRecord(std::unique_ptr<BattleLog> log) {
    BattleLogManager& player = Battlefield::Running().logManager;
    player.Request(std::move(log));
    player.Start();
}

// Counters are left out, so that they do not break a run of attacks on one target.
bool IsRememberedAttack(const ActiveSkill* skill) {
    if (!skill || skill->MainSPI().pattern == ActivePattern::HIT_PERCENT_NORMAL) return false;
    const Pattern* pattern = PatternSys::GetRSC(skill->MainSPI().pattern);
    return pattern && pattern->PatternType() == Pattern::PATTERN_TYPE::ATTACK;
}

// Whether the turns that are left, as this kind of battle shows them, go by that slot's.
bool MovesTurnDisplay(const BattleSquadSlot& slot) {
    using enum DUNGEON_CATEGORY;
    switch (Battle::Category()) {
        case WORLD_BOSS:
        case WORLD_RAID: return slot.IsHeroSide();
        case RUNE: return !slot.IsHeroSide() && slot.IsUnit(&Unit::IsRuneBoss);
        default: return Battle::Kind().IsGuild();
    }
}

}  // namespace

// --- The unit's own turn

void SlotActions::HitNormal() {
    if (slot_.IsFirstWavePetBoss()) return slot_.ResetActionGauge();

    auto log = NewRecord(AttackType::NORMAL);
    log->SetBattleLog_Normal(slot_, slot_.SkillAt(-1));
    slot_.RenewAwakenedLimits();
    CountTurn();
    AwakenedSkillBattleInfo& counters = slot_.awakenedSkillDish.GetBattleInfo();
    ++counters.SAVE_TURNCOUNT_FOR_CRITICAL;
    counters.SetSAVE_TURNCOUNT_BY_NORMAL_ATTACK(counters.SAVE_TURNCOUNT_BY_NORMAL_ATTACK() + 1);
    PlayRecord(std::move(log));
}

void SlotActions::SealedNormal() {
    slot_.ResetActionGauge();
    slot_.GetBattleSquad()->PassCoolTimesAndDuraton(slot_, false);
    slot_.RenewAwakenedLimits();
    CountTurn();
}

void SlotActions::CountTurn() {
    constexpr float kDisplayDelay = 0.4f;
    Battle& battle = Battlefield::Running();
    if (slot_.IsHeroSide()) {
        ++battle.global_total_turn_count_for_heroes;
        ++battle.global_turn_count_in_wave_for_heroes;
        if (Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_RAID)) ++Game::worldRaidManager().worldRaidMissionDB.useTurn;
    }
    ++battle.global_total_turn_count_for_all;
    ++battle.global_turn_count_in_wave_for_all;

    if (MovesTurnDisplay(slot_)) battle.After(kDisplayDelay, [&battle] { battle.scoreboard.ShowLeftCount(); });
    if (Battle::Kind().IsArena()) battle.After(kDisplayDelay, [&battle] { battle.hud.ShowDrawButtonForPVP(); });
}

// --- All other actions

void SlotActions::HitSkill(int skillIndex) {
    auto log = NewRecord(AttackType::ACTIVESKILL, skillIndex);
    log->SetBattleLog_Skill(slot_, slot_.SkillAt(skillIndex));
    PlayRecord(std::move(log));
}

void SlotActions::HitSkillPreview() {
    auto& preview = Game::Popup<SkillPreviewPopupState>();
    auto log = NewRecord(AttackType::ACTIVESKILL, -1, SquadUse::FOR_PREVIEW);
    log->SetBattleLog_Preview(slot_, Required(preview.SelectedSkill(), "The previewed skill"));
    preview.battleLog = log.get();
    PlayRecord(std::move(log));
}

void SlotActions::HitCounter(BattleSquadSlot& target, bool isNormalAttacked) {
    auto log = NewRecord(AttackType::COUNTER);
    log->SetBattleLog_Counter(slot_, target, isNormalAttacked);
    PlayRecord(std::move(log));
}

void SlotActions::HitRepeat(const BattleTargetSet& targets, bool bOtherTarget) {
    auto log = BeginRepeat(targets.IsUseSKill() ? AttackType::REPEAT_ACTIVESKILL : AttackType::REPEAT_NORMAL);
    log->SetBattleLog_Repeat(slot_, targets, bOtherTarget);
    PlayRecord(std::move(log));
}

void SlotActions::HitAddtionRepeat(const BattleTargetSet& targets, bool bOtherTarget, bool bAwakend) {
    const AttackType ofSkill =
        bAwakend ? AttackType::REPEAT_ONCE_ACTIVESKILL_BY_AWAKEND : AttackType::REPEAT_ACTIVESKILL;
    auto log = BeginRepeat(targets.IsUseSKill() ? ofSkill : AttackType::REPEAT_NORMAL);
    log->SetBattleLog_Addition_Repeat(slot_, targets, bOtherTarget);
    PlayRecord(std::move(log));
}

std::unique_ptr<BattleLog> SlotActions::BeginRepeat(AttackType type) {
    slot_.awakenedSkillDish.ReduceDurationAksRandomCondition();
    auto log = NewRecord(type);
    PlayEffect_Repeat();
    return log;
}

void SlotActions::PlayEffect_Repeat() {
    slot_.ShowText(BattleSquadSlot::InvocationType::ADDTIVE_ATK);
    if (BSUIInfo* info = slot_.BSUI_INFO()) info->SetPlayEffectFont(SkillInvocationProtocal::Timing::None);
}

void SlotActions::HitAddtion(int skillIndex) {
    auto log = NewRecord(skillIndex != -1 ? AttackType::REPEAT_ACTIVESKILL : AttackType::REPEAT_NORMAL, skillIndex);
    log->SetBattleLog_Addition(slot_, slot_.SkillAt(skillIndex));
    PlayRecord(std::move(log));
}

void SlotActions::HitConBuffs() {
    auto log = NewRecord(AttackType::NONE);
    log->SetBattleLog_ContinuousBuff(slot_);
    PlayRecord(std::move(log));
}

void SlotActions::HitSingleAwakenedSkills() {
    auto log = NewRecord(AttackType::NONE);
    log->SetBattleLog_SingleAwakenedSkill(slot_);
    PlayRecord(std::move(log));
}

// --- The beginning and the end of an action

void SlotActions::InitPrevAttackList(const ActiveSkill* skill) {
    if (IsRememberedAttack(skill)) slot_.awakenedSkillDish.InitPrevAttackList();
}

void SlotActions::DeletePrevAttackList(const ActiveSkill* skill) {
    if (IsRememberedAttack(skill)) slot_.awakenedSkillDish.DeletePrevAttackList();
}

void SlotActions::NormalAttackEnd() {
    slot_.ResetActionGauge();
    slot_.GetBattleSquad()->PassCoolTimesAndDuraton(slot_, true);
    Battlefield::Running().queries.ReduceDurationAks();
}

void SlotActions::ActiveSkillEnd() {
    Battlefield::Running().queries.ReduceDurationAks();
}

}  // namespace gh
