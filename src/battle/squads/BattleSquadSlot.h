#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "battle/buffs/BuffDish.h"
#include "battle/skills/SkillCoolTime.h"
#include "battle/squads/BattleDamageInfo.h"
#include "battle/squads/SlotActions.h"
#include "battle/squads/SlotActor.h"
#include "battle/squads/SlotCounters.h"
#include "battle/squads/SlotDrop.h"
#include "battle/squads/SlotEffects.h"
#include "battle/squads/SlotRewardBar.h"
#include "battle/squads/SlotSkillButtons.h"
#include "battle/squads/SlotStatusBar.h"
#include "battle/squads/SlotSubstitute.h"
#include "battle/squads/SquadTypes.h"
#include "battle/targeting/AwakenedSkillDish.h"
#include "data/schema/BuffRows.h"
#include "engine/base/Ref.h"
#include "features/parties/PartySlot.h"

namespace gh {

class AudioSource;
class AwakenedSkillInstance;
class BattleBundle;
class BattleSquad;
class BSUIInfo;
class EFInfo;
class QFBattleDamage;
class QFUnitInstance;
class UnitActor;
class ZORCharAnimation;
enum class CHAR_ANI_STATE;
struct ActiveSkill;
struct Unit;

// One position of a squad in battle: its unit's values and life. Enemies have negative ids; 0 is an empty slot.
// What shows the unit and what starts its actions is with the members under "Its parts".
class BattleSquadSlot : public PartySlot, public Referable {
public:
    enum class MEMBER_TYPE { MEMBER = 0, FRIEND = 1 };
    enum class STATUS_TYPE { NONE = 0, SUMMONNING = 1, ALIVE = 2, DYING = 3, DIED = 4, SOUL_BLOWING = 5, RETURN = 6 };
    enum class BattleAlign { LEFT = 0, RIGHT = 1 };
    using InvocationType = SkillInvocationProtocal::InvocationType;

    struct SummonData {
        int64_t nID = 0;
        bool bDependent = false;  // It dies with its summoner.
    };

    static constexpr int active_skill_max = 5;
    static constexpr int user_unit_active_skill_max = SlotSkillButtons::kButtons;
    static constexpr int MAX_SLOT_COUNT = 9;

    explicit BattleSquadSlot(SquadSide side = SquadSide::HERO, SquadUse use = SquadUse::FOR_BATTLE,
                             bool summoned = false);

    SquadSide squad_type;
    SquadUse use_type;
    bool isSummoned;
    MEMBER_TYPE member_type = MEMBER_TYPE::MEMBER;
    UnitSize unit_battle_size_type = UnitSize::NONE;
    int32_t lv = 0;
    int32_t bonus_num = 0;  // Above 0 for the wave's bonus monster.
    int64_t ownerID = 0;    // Of the summoner.
    std::vector<SummonData> summonedIDs;
    std::array<SkillCoolTime, active_skill_max> skillCoolTimes;

    // --- Its parts

    BuffDish buffDish{*this};
    AwakenedSkillDish awakenedSkillDish{*this};
    SlotActions actions{*this};        // HitNormal, HitSkill and the other starters
    SlotActor actor{*this};            // Pick_UA, SetUA, UA_visible, SetSizeType ...
    SlotEffects effects{*this};        // SetBattleEffect, BringEF, PlayBuffAction ...
    SlotStatusBar bar{*this};          // SetBattleUI, BSUI_visible, the gauges
    SlotCounters counters{*this};      // SetBonusMobUI, SetSkillCounterUI ...
    SlotRewardBar rewardBar{*this};    // SetRewardUI, Set_EXP_Gauge ...
    SlotSkillButtons buttons{*this};   // DiscoverSkillButtons, CoverSkillButtons
    SlotSubstitute substitute{*this};  // SetSkillInterruptUnit, ClearSkillInterruptUnit ...
    SlotDrop drop{*this};              // SetDropItem, IsPlayingDropItem ...

    // --- Filling and emptying

    void Init();       // Empties it and gives its scene objects back.
    void ResetStat();  // The ids and the hit points only.
    void SetType();    // The side, from the sign of the id.
    void SetDefaultStat();
    void SetSecretBossUnit(int32_t hitPoints);

    // --- Where it is. In the skill preview these are the preview's.

    int64_t GetUnitId() const { return unit_id; }
    QFUnitInstance* Unit() const;     // Or none.
    const gh::Unit* UnitRSC() const;  // Its unit's row, or none.
    BattleSquad* HeroSquad() const;   // The four squads are none while there is no battle.
    BattleSquad* EnemySquad() const;
    BattleSquad* GetBattleSquad() const;
    BattleSquad* GetOpponentBattleSquad() const;
    BattleBundle& Bundle() const;
    BattleSquadSlot* OwnerSlot() const;  // The summoner's, or none.
    int GetSlotCampBoardIndex() const;   // 0 to 8; -1 outside a squad.
    GameObject* GetUnitCampBoard() const;
    int GetDistance(const BattleSquadSlot& target) const;  // 1 between the front lines, 5 between the back lines.
    int GetRemainEnemy(const BattleSquadSlot& target) const;
    BattleAlign GetBattleAlign() const;

    // --- What shows it now: the substitute's, while one stands in. Each may be none.

    UnitActor* UA() const;
    ZORCharAnimation* CA() const;     // That actor's animation driver.
    CHAR_ANI_STATE AniState() const;  // NONE without one.
    GameObject* EF() const;
    EFInfo* EF_INFO() const;
    BSUIInfo* BSUI_INFO() const { return bar.bsuiInfo; }
    QFBattleDamage* BattleDamage() const;
    AudioSource* Audio_src() const;

    // Queues an effect text on its bar, if it has one.
    void ShowText(InvocationType text) const;
    void ShowPatternText(int32_t pattern) const;
    // Numbers that are no skill's. The first only queues; the second starts its display over, the third just starts it.
    void QueueNumber(const BattleDamageInfo& number, BattleSquadSlot* attacker) const;
    void PlayNumber(const BattleDamageInfo& number) const;
    void PlayNumbers() const;

    // --- Hit points, shield and action gauge. A plain setter only stores; _DIR also sets the gauge, _DELAY lets it
    // trail. SetHP_DELAY does nothing without an actor and a bar.

    int32_t HP() const { return hp; }
    int32_t MAX_HP() const { return max_hp; }
    int32_t SMALLEST_HP() const { return smallest_hp; }
    int32_t SHIELD() const { return shield; }
    int32_t SHIELD_MAX() const;
    int32_t HP_WITH_SHIELD() const;
    float RemainHPRate() const;
    int32_t ADDED_ACTION_SPEED() const { return added_action_speed; }

    void SetHP(int32_t value) { hp = value; }
    void SetMAX_HP(int32_t value) { max_hp = value; }
    void SetSMALLEST_HP(int32_t value) { smallest_hp = value; }
    void SetSHIELD(int32_t value) { shield = value; }
    void SetHP_DIR(int32_t value);
    void SetHP_DELAY(int32_t value);
    void SetSHIELD_DIR(int32_t value);
    void SetSHIELD_DELAY(int32_t value);
    void SetRemainHPRate(float rate);  // Leaves at least 1.
    void SetADDED_ACTION_SPEED(int32_t value);
    void ResetActionGauge();  // To 0, and its glow off.

    // For the damage display, once for each number that it plays.
    void ApplyDamage(int32_t amount, bool heal, bool continuous, bool onlyHp);

    // --- Its state

    STATUS_TYPE STATUS() const { return status; }
    void SetSTATUS(STATUS_TYPE next);  // Plays the entrance, death or leaving that goes with it.
    void SetStatusQuietly(STATUS_TYPE next) { status = next; }

    bool IsHeroSide() const { return squad_type == SquadSide::HERO; }
    bool IsExistUnit() const override { return unit_id != 0; }
    bool IsLivingUnit() const { return hp > 0 && (status == STATUS_TYPE::ALIVE || status == STATUS_TYPE::SUMMONNING); }
    bool IsExistLivingUnit() const { return unit_id != 0 && IsLivingUnit(); }
    bool IsPossibleOnTarget() const { return IsExistLivingUnit(); }
    bool IsDiedUnit() const;  // Also true of an empty slot.
    bool IsVanishedDueToDeath() const;
    bool IsStabilizedState() const;
    bool IsStunning() const;
    bool IsStandingStill() const;  // Its model is idle or stunned.
    bool IsPreparedSlotForFighting() const;
    bool IsUnitStateSkillAvailable() const;
    bool IsFriendAndDisableSkillAI() const;
    bool IsChangeSlotAndDisableSkillAI() const;
    bool IsAtHalfHP() const;                                // Or below.
    bool IsUnit(bool (gh::Unit::*isOfKind)() const) const;  // IsUnit(&Unit::IsWorldBoss)
    bool IsSummonPurpose() const;                           // Its unit's row is that of a summoned creature.
    bool IsFirstWavePetBoss() const;        // The pet dungeon's boss, which rests through its first wave.
    bool IsFirstWaveAdvanceSummon() const;  // These summons leave souls and can be revived.

    // --- Active skills (BattleSquadSlotSkills.cpp)

    int SkillCount() const;
    ActiveSkill& SkillAt(int index) const;                       // -1 is the normal attack. Raises when there is none.
    ActiveSkill* GetSkill(const ActiveSkill& skill) const;       // Its own of the same id, or none.
    ActiveSkill* GetOtherSkill(const ActiveSkill& skill) const;  // Its first of another id, or none.
    int32_t GetSkillBlockType() const;                           // The pattern that seals them, or 0.

    void CancelReservedSkill();

    std::span<SkillCoolTime> CoolTimes();  // Of the skills that it has.
    void SetSkillCooltimes();
    void RefreshSkillCoolTimes();
    void InitSkillCooltime();  // Makes all ready.
    void PassSkillCooltime(int32_t turns);
    void ReduceSkillCooltimeAll(float turns);
    SkillCoolTime& GetSkillCooltime(int index) { return skillCoolTimes.at(static_cast<size_t>(index)); }
    SkillCoolTime* GetSkillCooltime(const ActiveSkill& skill);  // Of that very row, or none.
    int32_t GetCurrentSkillCoolTime() const;                    // The turns that all of them still need.
    bool IsExistSkillWithFullCooltime(int index) const;

    // --- Awakened skills. The first and the last of these take no notice of the pattern.

    AwakenedSkillInstance* GetEnableAwakendSkillByPattern(int32_t pattern) const;
    bool IsAwakendSkillByPattern(int32_t pattern) const;
    void SetEnableAwakendSkillByPattern(int32_t pattern, bool enable);
    bool IsExistAwakendBuff() const;
    void InitBattleAwakendSkill();
    void RenewAwakenedLimits();  // At each of its own turns.
    void ClearAwakenedSkillBuff();

    // --- Summons (BattleSquadSlotLife.cpp)

    void AddSummonID(int64_t unitId, bool dependent);
    void RemoveSummonID(int64_t unitId);
    bool IsCompliteSummon() const;  // None of its summons is still entering.
    void KillSummonUnit();
    void KillSummonUnit(int64_t unitId);

    // --- Death and revival

    void GetSkillDamaged(bool isFinal);
    void GetSpellDamaged(bool isFinal, bool continuous);
    void KillUnit();
    // True also when the unit resists; false when it is not dead, or the share would give it no hit point.
    bool Rebirth(float hpPercent, bool print);
    void RebirthStatic(int32_t hitPoints, int32_t type);  // Only type 0 can be resisted.
    // Uses up its revival buff, with all others. False without one, else as Rebirth.
    bool RebirthByBuff(bool print);
    void ResetBuffsAtDeath() { ResetBuffs(false); }
    void ResetBuffs(bool alsoUsedRevivals);  // With its awakened effects.

    // --- The ends of buffs (BattleSquadSlotBuffEnds.cpp). Without a buff given they look theirs up; with bRemove
    // they remove it afterwards.

    void DieAfterBless();
    void DieAfterBlessUnSpellBuffImmune();
    void CureAfterBless();
    int32_t CureAfterBlessAmount(const BuffInstance& blessing) const;
    void CureAfterBlockTargetHp1Less(bool bRemove, const BuffInstance* buff = nullptr);
    void GroggyImmuneAndUnspellReduceSkill(bool bRemove, const BuffInstance* buff = nullptr);
    void SeedsOfLifeSkill(bool bRemove, const BuffInstance* buff = nullptr);
    void DoBirthOfStar(bool bRemove, const BuffInstance* buff = nullptr);
    void DoDeathOfStar(bool bRemove, BattleSquadSlot* attacker = nullptr, const BuffInstance* buff = nullptr);
    void AttackAfterDeath();
    void FireRebirthTimings();  // Lets the awakened skills of both sides answer its return.

    // What is left of a heal. A curse may block it, or turn half of it into damage.
    [[nodiscard]] int32_t Check_Cure_Zero(int32_t heal);
    SlotList SharePartners();  // Those who share its damage.
    bool HaveUnspllBuffImmune() const;
    bool HaveUnspllDeBuffImmune() const;
    void UnSpellBuff();
    void ClearBattleBuff();

private:
    void ReportRaidDamage() const;
    void ScoreBossDamage(int32_t before);

    // BattleSquadSlotStatus.cpp
    void Enter();
    void EnterAsBoss(const gh::Unit& row);
    void StartDying();
    void StartDyingAsRestingPetBoss();
    void LeaveTheFight();
    void FinishDying();
    void LeaveOwner() const;
    void BecomeSoul();

    void ReturnToField(CHAR_ANI_STATE pose);
    void StartNewLife(int32_t hitPoints);
    void DieAfterBlessOf(int32_t pattern);
    void LoseBuffsToStar(BattleSquadSlot* attacker, bool lethal);

    STATUS_TYPE status = STATUS_TYPE::NONE;
    int32_t hp = 0, max_hp = 0, smallest_hp = 0, shield = 0;
    int32_t added_action_speed = 0;
};

}  // namespace gh
