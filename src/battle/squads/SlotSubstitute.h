#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class EFInfo;
class GameObject;
class QFUnitInstance;
class UnitActor;
struct ActiveSkill;

// The creature that casts in place of a dreaming or cracked unit. It stays for one action.
class SlotSubstitute {
public:
    explicit SlotSubstitute(BattleSquadSlot& slot) : slot_(slot) {}

    bool isSkillInterruptUnit() const { return skillInerruptUnit != nullptr; }
    std::shared_ptr<QFUnitInstance> skillInerruptUnit;
    Ref<UnitActor> dreamUA;
    Ref<GameObject> sdefObject_summon;
    Ref<EFInfo> effInfo_summon;

    // Calls in the creature of that entry of the summon table, if it and its model exist.
    void SummonSkillInterruptCastingUnit(int32_t summonKey);
    void SetSkillInterruptUnit(std::shared_ptr<QFUnitInstance> unit, UnitActor* model, GameObject* effectObject);
    void ClearSkillInterruptUnit();
    ActiveSkill* GetSkillInterruptUnitFirstSkill() const;  // Or none.
    void PlaySummonEff();

private:
    UnitActor* Pick_UA_Summon(int32_t imageId) const;
    void Return_UA_Summon();

    BattleSquadSlot& slot_;
};

}  // namespace gh
