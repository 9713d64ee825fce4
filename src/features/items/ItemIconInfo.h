#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "ui/icons/IconParts.h"

namespace gh {

class ItemIcon;
class QFElementSO;
class QFEquipmentInstance;

// All that decides how an item's icon looks, apart from which item it is.
struct ItemIconLook {
    Vector2 iconSize{IconParts::kBaseSize, IconParts::kBaseSize};

    // --- These come with the item
    bool bPowerup = false, bSocket = false, bEquipmentQuality = false, bEquipmentType = false, bHologramCommon = false;
    int32_t n_EquipPowerup = 0, n_EquipTranscend = 0, n_EquipSocketCount = 0;
    std::array<int32_t, 4> n_EquipSocketArrayState{};  // The images of its jewels.
    int32_t equipHeroImgId = 0;
    bool bJewelLv = false, b_JewelLegend = false, bJewelOption = false, bJewelOptionInSlot = false, bRuneLv = false;
    int32_t n_JewelLv = 0, n_RuneLv = 0;
    bool bCardUnit = false, bCardSkill = false, bCardStat = false, bCardUnitBlind = false;
    bool bScrollQuality = false, bScrollLv = false;

    // --- These are the screen's to set
    bool bSelect = false, bMultiSelect = false, bCardSelect = false, bCardMultiSelect = false;
    bool bTarget = false, bMaterial = false;
    int32_t nCheckState = 0;  // 1 is an empty box, 2 a ticked one.
    bool bNew = false, bUsing = false, bLock = false, bBlind = false, bPossible = false, bEquipHero = false;
    bool bEquipFrame = false, bJewelFrame = false, bCoreFrame = false;

    bool bAdd = false;  // The cell that sells more slots.

    bool operator==(const ItemIconLook&) const = default;
};

// One cell of a list of items.
struct ItemIconInfo : ItemIconLook {
    std::shared_ptr<QFElementSO> m_item;  // None in an empty slot.
    Ref<ItemIcon> Icon;                   // The one that has shown it last.

    void Init();                                      // Forgets the item and its numbers; most flags stay.
    void SetItem(std::shared_ptr<QFElementSO> item);  // Sets the flags of its kind, and leaves all others.

    bool CompareTo(const ItemIconInfo& other) const;  // True when both look the same.
    void CopyFrom(const ItemIconInfo& other) { *this = other; }
    void Dispose();

private:
    void SetEquipment(const QFEquipmentInstance& piece);
};

}  // namespace gh
