#pragma once

#include <cstdint>

#include "battle/loop/BattleGlobalSkillCoolTime.h"
#include "battle/loop/BattleMember.h"

namespace gh {

class BattleSquad;
class BattleSquadSlot;
class SkillPanel;
struct ActiveSkill;
struct SkillAIInfo;

// One active skill of one unit; empty without a slot.
struct SelectedActiveSkillInfo {
    BattleSquadSlot* slot = nullptr;
    int32_t active_skill_index = 0;

    bool IsEmpty() const { return !slot; }
    const ActiveSkill* skill() const;
    bool operator==(const SelectedActiveSkillInfo&) const = default;
};

// The one active skill that each side has chosen. It is reserved as soon as its own cool time and its side's allow it,
// and then goes before any normal attack.
class ActiveSkillChoice : public BattleMember {
public:
    ActiveSkillChoice(Battle& owner, BattleSquad& heroSquad, BattleSquad& enemySquad);

    // --- Choosing
    bool isHeroSkillLocked = false;
    bool bFirstActiveSkillBattleStart = false, bFirstActiveSkillWaveStart = false;  // Those choices have been made.
    void LockHeroSkill(bool lock) { isHeroSkillLocked = lock; }

    void SelectActiveSkill();  // For the enemy, and in automatic play for the heroes.
    // Choosing the chosen skill takes it back. A direct choice is the player's, who is told why it is refused.
    bool SelectHeroSkill(BattleSquadSlot* slot, int32_t skillIndex, bool direct);
    void SelectEnemySkill(const SkillAIInfo& candidate);
    bool IsSelectHeroSkillPossible(BattleSquadSlot* slot, int32_t skillIndex) const;
    bool IsSelectHeroSkillSealed(BattleSquadSlot* slot) const;
    bool IsCancelReservedHeroSkill(BattleSquadSlot* slot, int32_t skillIndex) const;  // It is the chosen one.

    const SelectedActiveSkillInfo& heroSel() const { return hero_.selection; }
    const SelectedActiveSkillInfo& enemySel() const { return enemy_.selection; }
    bool IsHeroSkillSelect() const { return !heroSel().IsEmpty(); }

    // A skill chosen when the enemies have fallen is kept for the next wave.
    SelectedActiveSkillInfo preveHeroSel;
    void ChangeHeroSel();

    // --- Taking back. With a slot: only that unit's choice, and whether there was one.
    void CancelReservedHeroActiveSkill() { Cancel(hero_); }
    void CancelReservedEnemyActiveSkill() { Cancel(enemy_); }
    bool CancelReservedHeroActiveSkill(const BattleSquadSlot& slot) { return Cancel(hero_, slot); }
    bool CancelReservedEnemyActiveSkill(const BattleSquadSlot& slot) { return Cancel(enemy_, slot); }
    void CheckTrargetPatternForCancle();  // After an action: the choices that have lost their targets.
    void Clear();

    // --- Launching
    BattleGlobalSkillCoolTime& GetGlobalCoolTime(const BattleSquad& squad);
    void UpdateGlobalCoolTimes();
    bool Trigger_ACTIVE_SKILL();  // Reserves what is ready, and answers whether a skill was launched.

private:
    struct Side {
        BattleSquad& squad;
        SelectedActiveSkillInfo selection = {};
        BattleGlobalSkillCoolTime G_Cooltime = {};
        bool isReserved = false;

        bool IsLaunchable() const;
        SelectedActiveSkillInfo Take();
    };

    SkillPanel& PanelOf(const Side& side) const;
    Side& Opposite(const Side& side) { return &side == &hero_ ? enemy_ : hero_; }

    bool ChooseOpeningSkills();
    bool CheckDoFirstActiveSkillByAwakendSkill(bool checkHero);
    void AskSkillAI(Side& side, bool firstChoice, bool battleStart);
    void Adopt(Side& side, const SkillAIInfo& candidate);
    void Select(Side& side, SelectedActiveSkillInfo selection);
    void Cancel(Side& side);
    bool Cancel(Side& side, const BattleSquadSlot& slot);

    Side& FasterSide();
    Side& GetFirstActiveSkill();
    void Launch(Side& side);

    Side hero_, enemy_;
    const Side* lastLauncher_ = nullptr;
};

}  // namespace gh
