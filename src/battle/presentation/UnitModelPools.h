#pragma once

#include <cstdint>
#include <functional>

#include "battle/presentation/ScenePool.h"

namespace gh {

class QFUnitInstance;
class UnitActor;
enum class ActorSetting;
struct DungeonUnit;

// Every model that a battle can show, made before its first wave and named by its image id. Souls are named "0".
class UnitModelPools {
public:
    ScenePool heroUnitModelPool, enemyUnitModelPool, summonUnitModelPool;

    void FindModelPools(const GameObject& root);

    // --- Taking; none when there is no such model left

    GameObject* Pick_IDLE_BattleHeroModel(int32_t imageId) const;
    GameObject* Pick_IDLE_BattleEnemyModel(int32_t imageId) const;
    GameObject* Pick_IDLE_BattleUnitSummonModel(int32_t imageId) const;
    GameObject* Pick_IDLE_HeroSoulModel() const { return Pick_IDLE_BattleHeroModel(0); }
    GameObject* Pick_IDLE_EnemySoulModel() const { return Pick_IDLE_BattleEnemyModel(0); }

    void Make_IDLE_BattleHeroModel(GameObject& model) const { Park(heroUnitModelPool, model); }
    void Make_IDLE_BattleEnemyModel(GameObject& model) const { Park(enemyUnitModelPool, model); }
    void Make_IDLE_BattleSummonUnitModel(GameObject& model) const { Park(summonUnitModelPool, model); }

    // --- Filling, each with all that it can summon

    void AddHero(QFUnitInstance& hero) const;
    void AddEnemy(const DungeonUnit& kind) const;  // One of its copies.
    static void AddSouls(const ScenePool& pool, ActorSetting setting, int count);
    // A unit without a model could be neither hurt nor beaten, so a soul stands in for one that cannot be made.
    static void AddModel(const ScenePool& pool, int32_t imageId, ActorSetting setting,
                         const std::function<UnitActor*()>& make);

    void DestroyHeroUnitModelInPool() const { heroUnitModelPool.DestroyAll(); }
    void DestroyEnemyUnitModelInPool() const { enemyUnitModelPool.DestroyAll(); }
    void DestroySummonUnitModelInPool() const { summonUnitModelPool.DestroyAll(); }

private:
    static void Park(const ScenePool& pool, GameObject& model);
    void AddHeroModel(QFUnitInstance& hero) const;
    static void AddSummonModelInPool(const ScenePool& pool, int32_t unitRscId);
};

}  // namespace gh
