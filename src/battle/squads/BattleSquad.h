#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/SquadTypes.h"
#include "engine/base/Math.h"
#include "engine/base/Ref.h"

namespace gh {

class BattleEnemy;
class Camera;
class GameObject;
class Party;
enum class CHAR_ANI_STATE;
struct SkillAIInfo;

// One side of a battle: nine slots on a grid. Index / 3 is the line, 0 being the front; index % 3 the place in it.
// Everything here walks the slots in the order of their indexes.
class BattleSquad {
public:
    using TYPE = SquadSide;
    using USE_TYPE = SquadUse;
    using UNIT_SIZE_TYPE = UnitSize;

    static constexpr int BATTLE_SQUAD_ROW = 3;
    static constexpr int BATTLE_SQUAD_COLUMN = 3;
    static constexpr int BATTLE_SQUAD_TOTAL = 9;
    static constexpr int SquadMaxIndex = 8;
    static constexpr int kCenterIndex = 4;
    static constexpr size_t kMostSkills = BATTLE_SQUAD_TOTAL * BattleSquadSlot::active_skill_max;

    using Candidates = FixedList<SkillAIInfo, kMostSkills>;

    explicit BattleSquad(TYPE side = TYPE::HERO, USE_TYPE use = USE_TYPE::FOR_BATTLE, bool bSummon = false);

    const TYPE type;
    const USE_TYPE use_type;
    std::array<BattleSquadSlot*, BATTLE_SQUAD_TOTAL> squad;  // Never none. A slot keeps its address for life.
    int32_t squad_cnt_when_starting = 0;

    // --- Filling

    void ClearSquad(bool bSetting);  // With bSetting it also finds its camp in the scene.
    void SetSquad_FromParty(const Party& party);
    void SetSquad_FromBattleEnemy(const BattleEnemy& curBE);
    void ResetSquadStat();
    void SwapSlot(BattleSquadSlot& first, BattleSquadSlot& second);

    // --- Some of its slots, as they are at the call:  for (BattleSquadSlot* slot : squad.Living())

    SlotList Occupied() const;
    SlotList Living() const;
    SlotList Dead() const;
    FixedList<QFUnitInstance*, BATTLE_SQUAD_TOTAL> Units() const;
    SlotList Unsealed() const;  // The living that may use active skills.

    // --- Look-ups. They answer none or -1 when nothing fits.

    BattleSquadSlot* GetSlotByOrder(int order) const;
    BattleSquadSlot* GetAliveSlotByOrder(int order) const;
    BattleSquadSlot* GetDiedSlotByOrder(int order) const;
    BattleSquadSlot* GetSkillAvailableSlotByOrder(int order) const;
    BattleSquadSlot* GetSkillReservableSlotByOrder(int order) const;
    BattleSquadSlot* GetSlot(int64_t unitId) const;
    BattleSquadSlot* GetSlot(const QFUnitInstance* unit) const;
    BattleSquadSlot* GetSlotOfUnitActor(const UnitActor* actor) const;
    BattleSquadSlot* GetFriend() const;
    BattleSquadSlot* GetSlotOfBonusMob() const;
    BattleSquadSlot* GetSquadSlotCenter() const { return squad[kCenterIndex]; }

    int IndexOfMain(int64_t unitId) const;  // 0 finds the first empty slot.
    int IndexOfMain(const BattleSquadSlot* slot) const;
    int IndexOfPosition(const BattleSquadSlot* slot) const;        // Of the occupied slot with that slot's unit.
    int IndexOfOrder(const BattleSquadSlot* slot) const;           // Among the occupied.
    int IndexOfOrderNotSummon(const BattleSquadSlot* slot) const;  // Its column of the skill buttons.

    // --- Counts

    int SquadCount() const;
    int UnitCount() const { return SquadCount(); }
    int SquadAliveCount() const;
    int GetAliveSlotCount() const { return SquadAliveCount(); }
    int SquadDiedCount() const;
    int SquadCountSkillAvailable() const;
    int SquadCountSkillReservable() const;
    int SummonedUnitCount() const;
    int GetSummonedUnitCount() const;  // Only the dead ones that an owner still lists.
    int GetAttributeCount() const;
    int64_t BiggestUnitID() const;

    // --- Questions

    bool IsEmptySquad() const { return SquadCount() == 0; }
    bool IsExterminated() const;  // All are dead and have finished falling.
    bool IsHPTotalZero() const;   // And no buff will revive one.
    bool IsBossDied() const;
    bool IsExistDiedSlot() const { return SquadDiedCount() != 0; }
    bool IsExist50PercentDamagedSlot() const;
    bool IsExistBuff() const;
    bool IsExistDebuff() const;
    bool IsExistBuffByBuffRscId(int32_t buffRscId) const;  // Any of that row's pattern.
    bool IsHaveUnit(int32_t unitRscId) const;
    bool IsSoulsBlowing() const;
    bool IsPreparedSquadForFighting() const;
    bool IsInitialStat() const;  // Nobody of the party is missing or hurt.

    // --- The camp, and what is shown of all slots (BattleSquadView.cpp)

    GameObject* GetCamp(int index) const;
    GameObject* GetCampBoard(int index) const;  // Only the heroes have boards.
    GameObject* GetCampSlotCenter() const { return GetCamp(kCenterIndex); }
    Vector3 CampPosition(int index) const;
    Vector3 GetTargetBoxPos(int index) const;  // The middle of the two-by-two block that begins there.

    void UpdateBattleUIs(const Camera& guiCamera, const Camera& battleMapCamera);
    void HideBattleUIs(bool bHide);
    void RepositionBattleUIs();
    void HideBSUIs(bool bHide);
    void UnsetBattleUIs();
    void UpdateSquadStatUI();
    void SetRewardUIs();
    void UnsetRewardUIs();
    void HideRewardUIs(bool bHide);
    void RepositionRewardUIs();
    void SetSkllCounterUIs();
    void SetBonusMobUIs();
    void UnsetBonusMobUIs();
    void ReduceBonusMobCounts();
    void SetDropItems();
    void SetMotion(CHAR_ANI_STATE aniState);
    void PetBuffEffect(bool bBuff);

    // --- In words (BattleSquadWords.cpp)

    // The second of a kind is "Fen Adder 2", also when the first has fallen.
    std::string NameOf(const BattleSquadSlot& slot) const;
    std::string InWords() const;  // The living and how they fare, or after the battle what all have gained.

    // --- Turns, waves and squad-wide buffs (BattleSquadTurns.cpp)

    // Passes one turn for that slot alone. With bFristCheck, buffs of this very turn keep theirs.
    void PassCoolTimesAndDuraton(BattleSquadSlot& activeSlot, bool bFristCheck);
    void CastWaveHeal();

    void SetBattleBuff();
    void ResetSquadBattleBuff();
    void SetPetBuffOpponentSquad(BattleSquad& opSquad);
    void InitValidateTeamBuff();
    void ValidateTeamBuff();
    void ValidateOppositeSquad(BattleSquad& oppositeSquad);

    void InitAwakened();
    void ClearAllAwakenedSkill();
    void ClearImmediateAttack();
    void InitBuffs();
    void UnSpellAllBuff();

    void KillUnitAll();
    void KillSummonUnits();
    void KillSummonUnits(const BattleSquadSlot& ownerSlot);  // Those that depend on it.
    void ClearDiedSummonUnit();
    void BlowSouls();

    // --- For the skill AI (BattleSquadCandidates.cpp). Each appends the skills of one family that are worth casting.

    void PutUsableSummonSkill(Candidates& list, bool cooltime_flowing) const;
    void PutUsableResurrectSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const;
    void PutUsableCureSkill(Candidates& list, bool cooltime_flowing) const;
    void PutUsableDebuffUnspellSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const;
    void PutUsablebuffUnspellSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const;
    void PutUsableReduceCooltimeSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const;
    void PutUsableExtendCooltimeSkill(Candidates& list, bool cooltime_flowing, bool bCheckUseActiveSkill) const;
    bool PutUsableETCSkill(Candidates& list, bool cooltime_flowing, bool bFirstChoice, bool bBattleStart) const;
    void MakeSortedSkillListByRemainedSkillcooltime(Candidates& list) const;  // The caller sorts.
    bool ChecUsableSkill() const { return !CheckCooltimeFlowing(); }
    bool CheckCooltimeFlowing() const;

private:
    void FindCamp();
    void FinishFilling();

    std::array<std::unique_ptr<BattleSquadSlot>, BATTLE_SQUAD_TOTAL> slots_;
    std::array<Ref<GameObject>, BATTLE_SQUAD_TOTAL> campSlot, campBoard;
};

// How many different attributes the units of these slots have.
int CountAttributes(const SlotList& slots);

}  // namespace gh
