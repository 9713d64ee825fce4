/*
 * Stocks and lends the objects that accompany a battle slot, with separate pools for heroes and
 * enemies where both sides need them. FindSlotPools and FindCounterPools look up the pool objects
 * and sprite batches, so they come before the Initialize calls that fill them. HUD pools are also
 * registered with a sprite batch after filling. Picks detach an object and returns park it again.
 */
#include "battle/presentation/SlotObjectPools.h"

#include "battle/presentation/BSUIInfo.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilUI.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"

namespace gh {

void SlotObjectPools::FindSlotPools(const GameObject& root) {
    constexpr Vector3 returnBSUIPosition{-10000, 0, -3000};
    bsui_For_Hero_Pool = {root.Find("BSUI_For_Hero_Pool"), returnBSUIPosition};
    bsui_For_Enemy_Pool = {root.Find("BSUI_For_Enemy_Pool"), returnBSUIPosition};
    ef_For_Hero_Pool = {root.Find("EF_For_Hero_Pool"), kOffScreen};
    ef_For_Enemy_Pool = {root.Find("EF_For_Enemy_Pool"), kOffScreen};
}

void SlotObjectPools::FindCounterPools(GameObject& root) {
    root_ = root;
    bcui_For_Enemy_Pool = {root.Find("BCUI_For_Enemy_Pool"), kOffScreen};
    battleHUDCommon = root.Find<SpriteBatch>("SMs/01BattleHUDCommon");
    battleBuffIcon = root.Find<SpriteBatch>("SMs/00BattleBuffIcon");
}

// The pool is looked up anew on each call. Outside a NORMAL dungeon it has no object, so filling
// does nothing and picks answer none.
ScenePool SlotObjectPools::StagePool(std::string_view path) const {
    return {root_ && Battlefield::IsIn(DUNGEON_CATEGORY::NORMAL) ? root_->Find(path) : nullptr, kOffScreen};
}

void SlotObjectPools::FillOnHUD(const ScenePool& pool, std::string_view templatePath, int count) const {
    constexpr int32_t kAboveTheHUD = 50;
    pool.Fill(templatePath, count);
    // Registration takes the whole pool object, so it has to follow the fill to include the new
    // copies.
    if (pool && battleHUDCommon) Util::RegisterInSpriteManager(*battleHUDCommon, *pool.Object(), kAboveTheHUD);
}

// --- Status bars

const ScenePool& SlotObjectPools::Bars(SquadSide side) const {
    return side == SquadSide::HERO ? bsui_For_Hero_Pool : bsui_For_Enemy_Pool;
}

void SlotObjectPools::InitializeBSUIs(std::string_view templateName, int heroes, int enemies) {
    // PickBSUI takes by this name later. With "BSUI" the copies come from Prefabs/BSUI, and the
    // root of that template must be called BSUI too, or no pick finds them.
    barName_ = templateName;
    for (const SquadSide side : {SquadSide::HERO, SquadSide::ENEMY}) {
        FillOnHUD(Bars(side), "Prefabs/" + barName_, side == SquadSide::HERO ? heroes : enemies);
        RegisterBuffIcons(Bars(side));
    }
}

void SlotObjectPools::RegisterBuffIcons(const ScenePool& bars) const {
    if (!bars || !battleBuffIcon) return;
    for (const BSUIInfo* bar : bars.Object()->GetComponentsInChildren<BSUIInfo>()) {
        const GameObject* icons = bar->BUFF_ICON_POOL();
        // A bar without an icon pool is skipped and the others are still registered.
        if (!icons) continue;
        for (const GameObject* icon : icons->Children()) {
            if (auto* sprite = icon->GetComponent<Sprite>()) sprite->SetSharedMaterial(buffIconMaterial);
        }
        Util::RegisterInSpriteManager(*battleBuffIcon, *icons);
    }
}

GameObject* SlotObjectPools::PickBSUI_ForWorldBoss() const {
    constexpr std::string_view kName = "BSUI_ForWorldBoss";
    // The boss bar shares the enemy pool but has its own name. Once returned there it is found
    // again, and no second one is made.
    if (!bsui_For_Enemy_Pool.Has(kName)) bsui_For_Enemy_Pool.Fill("Prefabs/BSUI_ForWorldBoss", 1);
    return bsui_For_Enemy_Pool.Take(kName);
}

void SlotObjectPools::ReturnBSUI(GameObject& bar, SquadSide side) const {
    Bars(side).PutUnscaled(bar);
}

// --- Effect objects

void SlotObjectPools::InitializeEFs(int heroes, int enemies) const {
    ef_For_Hero_Pool.Fill("Prefabs/EFs/Hero/EF", heroes);
    ef_For_Enemy_Pool.Fill("Prefabs/EFs/Enemy/EF", enemies);
}

const ScenePool& SlotObjectPools::EffectObjects(SquadSide side) const {
    return side == SquadSide::HERO ? ef_For_Hero_Pool : ef_For_Enemy_Pool;
}

void SlotObjectPools::DestroyRewardIcons() const {
    if (!ef_For_Enemy_Pool) return;
    // Only effect objects that wait in the pool are searched; one that a slot still holds keeps
    // its icon.
    for (const GameObject* effectObject : ef_For_Enemy_Pool.Object()->Children()) {
        if (GameObject* icon = effectObject->FindOptional("ItemDrop/Item/sprite")) icon->Destroy();
    }
}

}  // namespace gh
