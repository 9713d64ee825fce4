#pragma once

#include <cstdint>

#include "battle/presentation/EffectCategory.h"
#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class EFInfo;
class GameObject;
struct Buff;
struct Pattern;

// A slot's effect object, and what buffs and skills show on it.
class SlotEffects {
public:
    explicit SlotEffects(BattleSquadSlot& slot) : slot_(slot) {}

    // Its own; BattleSquadSlot::EF and EF_INFO are those that are shown.
    Ref<GameObject> sdefObject;
    Ref<EFInfo> efInfo;

    void SetBattleEffect();
    void UnsetBattleEffect();
    void EF_visible();
    void ResetEFAndBSUI();  // After two slots have changed places.
    void SetActiveBossAura(bool on);

    void Play(Ref<GameObject> EFInfo::* effect) const;  // Once: Play(&EFInfo::effectImmune).
    void PlaySound(const char* name) const;

    GameObject* BringEF(EffectCategory category, int32_t effectId);  // None when all are in use.
    void ReturnEF(EffectCategory category);

    // When a skill or buff lands.
    void PlayCommonAction(const Pattern* pattern);
    void PlayBuffAction(const Buff& buff);
    void StopBuffAction(const Buff& buff);
    // For as long as a buff lasts.
    void PlayBuffCondition(const Buff& buff);
    void StopBuffCondition(const Buff& buff);

private:
    BattleSquadSlot& slot_;
};

}  // namespace gh
