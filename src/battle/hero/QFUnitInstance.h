#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "battle/skills/UnitEnhancedActiveSkill.h"
#include "data/InstancesByOwner.h"
#include "data/QFElementSO.h"
#include "data/schema/HeroRows.h"
#include "engine/base/Pending.h"
#include "features/runes/UnitRuneSpace.h"

namespace gh {

class QFCardInstance;
class QFCostumeInstance;
class QFEquipmentInstance;
class QFRuneInstance;
struct ActiveSkill;
struct AwakenedSkill;

// One hero: the player's, another player's, or an enemy.
class QFUnitInstance : public QFElementSO {
public:
    // --- Identity

    const Unit* RSC() const;
    void SetRSC_ID(int32_t rscId);
    Unit::AdvancedSkillType AdvancedSkillType() const { return advancedSkillType; }

    // For another use as a pooled hero. The lock and the owner stay.
    void Clear();

    // --- Growth

    int32_t exp = 0;  // In all.
    int32_t lv = 0, max_lv = 0;
    int32_t powerup_bonus_rate = 0;
    int32_t powerup_lv = 0;
    int32_t quality_now = 0;  // The star grade.
    bool isAdvanced = false;

    // These are capped by the balance values.
    int32_t Breakout_Cnt() const { return breakout_cnt; }
    int32_t Bless_Cnt() const { return bless_cnt; }
    int32_t Bless_Active_Cnt() const { return bless_active_cnt; }
    void SetBreakout_Cnt(int32_t count);
    void SetBless_Cnt(int32_t count);
    void SetBless_Active_Cnt(int32_t count);

    // --- State

    bool isLock = false;
    Unit::UnitState working_state = Unit::UnitState::NONE;
    bool IsUsedRuneDungeon = false;
    int64_t secretDungeonCooltime = 0;  // When it ends.

    // --- Gear

    std::shared_ptr<QFEquipmentInstance> equiped_weapon, equiped_armor, equiped_accessory;
    std::shared_ptr<QFCardInstance> equiped_card;
    std::shared_ptr<QFCostumeInstance> costume;
    std::vector<std::shared_ptr<QFRuneInstance>> equipedRuneList;  // A rune that was not found is none.

    UnitRuneSpace& RuneSpaces();
    // Rebuilds equipedRuneList from the ids in the spaces.
    void SetEquipedRunes(const InstanceDic<QFRuneInstance>* runeDic);

    // --- Skills

    int32_t Extra_Skill1_Rate() const { return enhancedActiveSkill.Rate(0); }
    int32_t Extra_Skill2_Rate() const { return enhancedActiveSkill.Rate(1); }
    void SetExtra_Skill1_Rate(int32_t rate) { enhancedActiveSkill.SetRate(0, rate); }
    void SetExtra_Skill2_Rate(int32_t rate) { enhancedActiveSkill.SetRate(1, rate); }

    int32_t RealActiveSkillCount() const;
    int32_t RealAwakenedSkillCount() const;
    // The skill in use in that slot, after awakening and advancement; or none.
    ActiveSkill* GetRealActiveSkill(int32_t index, bool bSetCoolTime) {
        Pending("QFUnitInstance::GetRealActiveSkill", index, bSetCoolTime);
        return nullptr;
    }
    const AwakenedSkill* GetRealAwakendSkill(int32_t index) const {
        Pending("QFUnitInstance::GetRealAwakendSkill", index);
        return nullptr;
    }
    int32_t GetSummonUnitCount() {
        Pending("QFUnitInstance::GetSummonUnitCount");
        return 0;
    }
    void SetLegendAwakendSkill() { Pending("QFUnitInstance::SetLegendAwakendSkill"); }
    void UpdateAwakendSkill() { Pending("QFUnitInstance::UpdateAwakendSkill"); }
    // With disableUI, in spite of its name, a refusal is told in a toast.
    bool canSell(bool disableUI) const {
        Pending("QFUnitInstance::canSell", disableUI);
        return false;
    }

private:
    int32_t breakout_cnt = 0, bless_cnt = 0, bless_active_cnt = 0;
    Unit::AdvancedSkillType advancedSkillType = Unit::AdvancedSkillType::NONE;
    std::optional<UnitRuneSpace> rune_spaces;
    UnitEnhancedActiveSkill enhancedActiveSkill;
};

}  // namespace gh
