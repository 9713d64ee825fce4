/*
 * Links the drops in BattleInfo's loot list to the icon frames of the HUD. SetLootsTrans finds the
 * frames, GetYetNoLooted picks the drop of a fallen unit, and AddLootIcon puts its picture into
 * the next free frame.
 */
#include "battle/loop/BattleLootFrames.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/HudObjects.h"
#include "battle/setup/BattleInfo.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Format.h"

namespace gh {

void BattleLootFrames::SetLootsTrans() {
    // Cleared before the category test, so that other kinds of battle hold no frames and
    // AddLootIcon does nothing there.
    itemLootsTrans = {};
    if (battle.Category() != DUNGEON_CATEGORY::NORMAL) return;
    for (size_t index = 0; index < itemLootsTrans.size(); ++index)
        itemLootsTrans[index] =
            battle.display.FindInKindHUD(Format("BattleUIGroup_T_C/IconFrameGroup/IconFrame{0}", index + 1));
}

GameObject* BattleLootFrames::GetLootsTrans(int32_t index) const {
    return index >= 0 && index < std::ssize(itemLootsTrans) ? itemLootsTrans[index].get() : nullptr;
}

BattleLoot* BattleLootFrames::GetYetNoLooted(int64_t unitId) const {
    for (BattleLoot& drop : BattleInfo::Instance().m_battle_loot_list) {
        if (!drop.isLooted && drop.unitid == unitId && drop.wave_num == battle.wave_num) return &drop;
    }
    return nullptr;
}

int32_t BattleLootFrames::LootedCount() {
    return static_cast<int32_t>(
        std::ranges::count(BattleInfo::Instance().m_battle_loot_list, true, &BattleLoot::isLooted));
}

void BattleLootFrames::AddLootIcon(const BattleLoot& drop) {
    // The count of looted drops is the index of the next free frame: with two looted, the third
    // frame is used. From the fourth drop on the frame is null and no icon is created.
    GameObject* frame = GetLootsTrans(LootedCount());
    GameObject* icon = frame ? drop.CreateSpriteForUI() : nullptr;
    if (!icon) return;
    Hud::Attach(icon, frame, {0, 0, -1});
    icon->localRotation = {};
}

}  // namespace gh
