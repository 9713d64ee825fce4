#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "battle/targeting/AwakenedSkillBattleInfo.h"
#include "battle/targeting/AwakenedSkillInstance.h"
#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class PatternSum;

// The effects that awakened skills have laid on one slot, and its unit's counters. An effect ends with the action in
// which it was laid, unless it is one that accumulates.
class AwakenedSkillDish {
public:
    using Effect = std::shared_ptr<AwakenedSkillInstance>;
    using CREATE_TYPE = AwakenedSkillInstance::CREATE_TYPE;

    struct GivenEffect {
        Ref<BattleSquadSlot> receiver;
        Effect effect;  // The receiver may have dropped it already.
    };

    static constexpr float accMacCount = 10;

    explicit AwakenedSkillDish(BattleSquadSlot& holder) : slot(holder) {}

    BattleSquadSlot& slot;
    AwakenedSkillList aksList;              // The oldest first; one for each skill.
    std::vector<GivenEffect> aksOwnerList;  // What this unit has laid on others.

    AwakenedSkillBattleInfo& GetBattleInfo() { return battleInfo; }
    const AwakenedSkillBattleInfo& GetBattleInfo() const { return battleInfo; }

    // Takes back all effects, held and given. The flags say whether its revivals and its summon may work again.
    void InitAwakens(bool bResurrect, bool bSummon);
    void InitWave() { battleInfo.InitWave(); }
    void InitWaveCondition() { battleInfo.InitWaveAwakendContidion(); }

    // --- The effects

    // None when it holds one of that skill already.
    Effect AddAsk(int32_t rsc_id, int32_t attacker_atk, int32_t effect_Up, CREATE_TYPE createType, int64_t owner_id);
    Effect AddAskAcc(int32_t rsc_id, int32_t attacker_atk, int32_t effect_Up, CREATE_TYPE createType, int64_t owner_id);
    bool HaveAks(int32_t rsc_id) const { return Find(rsc_id) != nullptr; }
    void RemoveAks(const AwakenedSkillInstance& effect);
    void RemoveAksAll(int32_t pattern);

    void PassDurationAks();
    void ReduceDurationAksRandomCondition();  // What chance has given to one hit does not serve its repeats.

    float Sum(const PatternSum& stat) const;  // Sum(PatternSys::GetPatternValue_Atk)

    // --- Its attacking skills take turns: one notes its targets, the next compares its own with them

    void InitPrevAttackList();
    bool IsHavePrevAttackList() const { return prevAttackTargetCount > 0; }
    void DeletePrevAttackList();

private:
    Effect Find(int32_t rsc_id) const;
    void PassOwnerAwakens();

    AwakenedSkillBattleInfo battleInfo;
    size_t prevAttackTargetCount = 0;
};

}  // namespace gh
