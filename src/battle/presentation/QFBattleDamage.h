#pragma once

#include <span>
#include <vector>

#include "battle/squads/BattleDamageInfo.h"
#include "engine/scene/Component.h"

namespace gh {

class Animation;
class BattleSquadSlot;
class SpriteText;

// The numbers above a unit. While it is enabled it plays them one after another, and each changes the hit points as it
// is shown; nothing else does. Its children are the objects that show them.
class QFBattleDamage : public Component {
public:
    using Records = std::span<const BattleDamageInfo>;

    struct DamageEffectInfo {
        Ref<Animation> ani;
        Ref<SpriteText> text;
        Ref<GameObject> obj;
    };

    void SetSlot(BattleSquadSlot* slot);  // And Clear.
    void Clear();

    // --- Queueing. All of these append; those that begin with Set also start over with the first of the queue.

    void AddDamage(bool isSkill, Records records, BattleSquadSlot* attacker);
    void SetDamage(bool isSkill, Records records, BattleSquadSlot* attacker);
    void SetDamageOnlyHp(Records records, BattleSquadSlot* attacker);
    void SetDamageOnlyPrint(Records records);

    int32_t GetHealValue() const;
    int32_t GetTotalDamage() const;
    int32_t GetDamagedHP() const;  // Hit points and shield less all that is queued, healing too.

    // --- Playing

    void SetEnable(bool enable) { SetEnabled(enable); }
    bool IsStarted() const { return damage_start; }
    int IsPlayingCount() const;  // The numbers that are in the air.

    void StartBattleDamage();
    void EndBattleDamage();  // Drops what is left.
    void PlayDamage();

    void Awake() override;
    void OnEnable() override { StartBattleDamage(); }
    void OnDisable() override { EndBattleDamage(); }

private:
    // One record while it is played. It is a copy, because whatever it sets off may queue more.
    struct Blow : BattleDamageInfo {
        BattleSquadSlot& slot;
        const DamageEffectInfo& number;
        bool isSkill;
    };

    Routine WaitAndPlay();
    const DamageEffectInfo& FindAbilableDamageEffectInfo(int& playing) const;
    const DamageEffectInfo& PlaceNumber() const;
    int32_t SumOf(bool healing) const;

    void PlayHeal(Blow blow);
    void PlayHarm(Blow blow);
    void FireDeathBefore(const Blow& blow);
    void FireSkillDeath(const Blow& blow);
    void FirePlainDeath(const Blow& blow);
    static void Check_Blessing_Of_Phoenix(BattleSquadSlot& dying, BattleSquadSlot* attacker);

    void SoundAndShake(const Blow& blow) const;
    void PlayDirectionCameraCriticalAni() const;

    bool damage_start = false;
    bool is_skill_damage = false;  // For the whole queue, as is the attacker: the last that was given.
    size_t damageIndex = 0;
    Ref<BattleSquadSlot> attack_Slot, damaged_slot;
    std::vector<BattleDamageInfo> damage_info_list;
    std::vector<DamageEffectInfo> damage_EffectInfo_list;
};

}  // namespace gh
