#pragma once

#include <array>
#include <memory>
#include <vector>

#include "battle/presentation/BattleEffectPool.h"
#include "battle/presentation/SkillIconPools.h"
#include "battle/presentation/SlotObjectPools.h"
#include "battle/presentation/UnitModelPools.h"

namespace gh {

class BattleSquad;
class BoxCollider;

// The scene objects and the pooled assets of one battle. Its bases lend them out; it finds them in the scene and
// decides what they are filled with.
class BattleBundle : public UnitModelPools, public SlotObjectPools, public BattleEffectPool, public SkillIconPools {
public:
    virtual ~BattleBundle() = default;

    // --- Loading, in this order

    virtual void Init();
    void InitIconAssets();
    virtual void InitEffectAndUIs();
    void AddSoulModelInPool();
    virtual void AddHeroModelInPool();
    virtual void AddEnemyModelInPool();

    void ReloadEffectAndUIs();  // For the next party of a guild battle.
    void AddPetBuffEfect(bool isHero, BattleSquad& squad);
    static std::vector<QFUnitInstance*> PartyHeroes();

    void FreeIconAssets();
    void Clear();  // Forgets the scene.

    // --- The scene

    GameObject* BattleRootObject();  // Holds the HUD and the map.
    Ref<GameObject> battleHUDObject;
    Ref<BoxCollider> HeroGroundCollider, EnemyGroundCollider;
    Ref<SpriteBatch> skillButtonUIUpper, battleTargetScopeIcon;
    Ref<GameObject> heroSummonUnitPos, enemySummonUnitPos;  // Where substitutes stand.

    static const std::array<Vector3, 6>& GetZeroCampVec();  // Where attackers stand between the camps.
    static Vector3 GetUnitInvisibleVector() { return kOffScreen; }

    // --- The map, which is dark while a skill is cast

    void SetVisibleMap(bool isVisible);
    void ChangeMapSkillOn();
    void ChangeMapSkillOff();
    bool IsChangeMapSkillOn() const { return bChangeMapSkillOn; }

    // --- Sounds: three for drops, the squads' setting out, a buff and a debuff

    static inline std::array<std::shared_ptr<AudioClip>, 6> commonBattleSound_clip_objs;
    static void LoadCommonBattleSound();
    static void ClearCommonBattleSound() { commonBattleSound_clip_objs = {}; }

protected:
    void BindPools(GameObject& root);  // Those that every field has; all are empty.

private:
    void InitializeCounters() const;

    Ref<GameObject> battleRootObject;
    bool bChangeMapSkillOn = true;  // So that the first action puts the map's colour right.
};

}  // namespace gh
