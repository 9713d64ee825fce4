#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "ui/icons/IconParts.h"

namespace gh {

class QFUnitInstance;
class UnitIcon;

// All that decides how a hero's icon looks, apart from who the hero is.
struct UnitIconLook {
    Vector2 iconSize{IconParts::kBaseSize, IconParts::kBaseSize};

    // --- These come with the hero
    int32_t lv = 0, quality = 0, powerup = 0, imgId = 0;
    bool bLv = false, bQuality = false, bPowerup = false, bCard = false, bAdvance = false, bHologramCommon = false;

    // --- These are the screen's to set
    bool bUsing = false, bExplore = false, bArenaDefense = false, bEquip = false;
    bool bSelect = false, bSelect2 = false, bTarget = false, bMaterial = false, bSummonCheck = false;
    bool bNew = false, bCostumeNew = false, bLock = false, bRepresent = false;
    bool bFriend = false, bFragment = false, bTeamBuff = false, bBoss = false, bEvent = false;
    bool bBlind = false, bArenaLock = false, bRuneCheck = false, bRuneUsed = false;
    int64_t secretUsed = 0;  // When its rest from the secret dungeon ends.

    bool bAdd = false;  // The cell that sells more slots.

    bool operator==(const UnitIconLook&) const = default;
};

// One cell of a list of heroes.
struct UnitIconInfo : UnitIconLook {
    std::shared_ptr<QFUnitInstance> m_unit;  // None in an empty slot.
    Ref<UnitIcon> Icon;                      // The one that has shown it last.

    void Init();
    void SetUnit(std::shared_ptr<QFUnitInstance> unit);
    void MarkUsing(bool paramParty, bool paramExplore, bool paramArenaDefense);
    void SetEquip(bool paramEquip);  // This mark takes the place of those of MarkUsing.

    bool CompareTo(const UnitIconInfo& target) const;  // True when both look the same.
    void CopyFrom(const UnitIconInfo& info) { *this = info; }
    void Dispose();
};

}  // namespace gh
