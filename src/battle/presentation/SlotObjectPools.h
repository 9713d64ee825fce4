#pragma once

#include <memory>
#include <string>

#include "battle/presentation/ScenePool.h"
#include "battle/squads/SquadTypes.h"

namespace gh {

class Material;
class SpriteBatch;

// What a slot carries beside its model: status bar, effect object, counters, reward bar. What is picked may be none.
class SlotObjectPools {
public:
    Ref<SpriteBatch> battleHUDCommon, battleBuffIcon;
    std::shared_ptr<Material> buffIconMaterial;

    void FindSlotPools(const GameObject& root);  // Those that the skill preview has too.
    void FindCounterPools(GameObject& root);

    // --- Status bars

    void InitializeBSUIs(std::string_view templateName, int heroes, int enemies);
    GameObject* PickBSUI(SquadSide side) const { return Bars(side).Take(barName_); }
    GameObject* PickBSUI_ForWorldBoss() const;               // Made when it is first needed.
    void ReturnBSUI(GameObject& bar, SquadSide side) const;  // The slot has stopped its gauges, and forgets it.
    void DestroyBSUIInPool(SquadSide side) const { Bars(side).DestroyAll(); }

    // --- Effect objects

    void InitializeEFs(int heroes, int enemies) const;
    const ScenePool& EffectObjects(SquadSide side) const;
    GameObject* PickEF_For_Hero() const { return ef_For_Hero_Pool.TakeFirst(); }
    GameObject* PickEF_For_Enemy() const { return ef_For_Enemy_Pool.TakeFirst(); }
    void ReturnEF_For_Hero(GameObject& effectObject) const { ef_For_Hero_Pool.Put(effectObject); }
    void ReturnEF_For_Enemy(GameObject& effectObject) const { ef_For_Enemy_Pool.Put(effectObject); }
    void DestroyRewardIcons() const;

    // --- The counters of bosses' summons

    void InitializeBCUIs(int count) const { FillOnHUD(bcui_For_Enemy_Pool, "Prefabs/BCUI", count); }
    GameObject* PickBCUI() const { return bcui_For_Enemy_Pool.Take("BCUI"); }
    void ReturnBCUI(GameObject& counter) const { bcui_For_Enemy_Pool.Put(counter); }

    // --- Reward bars and the counters of bonus monsters, which only the story's stages have

    void InitializeSRUIs(int count) const { FillOnHUD(SquadRewardUIPool(), "Prefabs/SRUI", count); }
    GameObject* PickSRUI() const { return SquadRewardUIPool().Take("SRUI"); }
    void ReturnSRUI(GameObject& bar) const { SquadRewardUIPool().PutUnscaled(bar); }

    void InitializeBMUIs(int count) const { FillOnHUD(BonusMobUIPool(), "Prefabs/BMUI", count); }
    GameObject* PickBMUI() const { return BonusMobUIPool().TakeFirst(); }
    void ReturnBMUI(GameObject& counter) const { BonusMobUIPool().Put(counter); }

private:
    const ScenePool& Bars(SquadSide side) const;
    ScenePool SquadRewardUIPool() const { return StagePool("BattleHUD/Normal/SquadRewardUIPool"); }
    ScenePool BonusMobUIPool() const { return StagePool("BattleHUD/Normal/BonusMobUIPool"); }
    ScenePool StagePool(std::string_view path) const;
    void FillOnHUD(const ScenePool& pool, std::string_view templatePath, int count) const;
    void RegisterBuffIcons(const ScenePool& bars) const;

    Ref<GameObject> root_;
    std::string barName_ = "BSUI";
    ScenePool bsui_For_Hero_Pool, bsui_For_Enemy_Pool, bcui_For_Enemy_Pool, ef_For_Hero_Pool, ef_For_Enemy_Pool;
};

}  // namespace gh
