#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "features/runes/QFRuneSpace.h"

namespace gh {

class JSONRef;

// The rune spaces of one hero. How many there are depends on the hero's purpose and grade.
class UnitRuneSpace {
public:
    using Info = QFRuneSpace::RUNE_SPACE_INFO;

    // The server numbers the spaces from 1.
    static Info InfoOfPosition(int32_t position) { return position == 1 ? Info::DEFAULT : Info::UNIT_OPEN; }

    void Init(int32_t unitRscId);
    void SetJsonToData(JSONRef hero);
    void Clear() { m_runeSpaces.clear(); }

    // --- The spaces

    std::span<QFRuneSpace> GetRuneSpaces();
    QFRuneSpace* GetRuneSpaceByInfo(Info info);
    const QFRuneSpace* GetRuneSpaceByInfo(Info info) const;
    QFRuneSpace::RUNE_SPACE_OPEN_STATE GetRuneSpaceOpenState(Info info) const;
    int32_t GetMaxRuneSpaceCount() const;  // Of those that are open or can be opened.
    static constexpr bool IsRuneSlotUseLv() { return true; }
    static constexpr bool IsHaveDefaultSlot() { return false; }

    // --- The runes in them

    std::vector<int64_t> GetEquipRundIds() const;
    bool IsEquipRune() const;
    bool IsLockedRune() const;
    // These also tell the rune. They ignore one that is unknown, and a closed space takes none.
    void EquipRuneId(Info info, int64_t runeId);
    void UnEquipRuneId(int64_t runeId);

private:
    std::vector<QFRuneSpace> m_runeSpaces;
};

}  // namespace gh
