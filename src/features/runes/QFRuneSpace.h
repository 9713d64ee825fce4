#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace gh {

struct Unit;
struct UnitRuneSpaceOpenCondition;

// A hero's place for one rune.
class QFRuneSpace {
public:
    enum class RUNE_SPACE_INFO { DEFAULT = 0, UNIT_OPEN = 1, MAX = 2 };  // UNIT_OPEN opens by sacrificing heroes.
    enum class RUNE_SPACE_OPEN_STATE { NONE = 0, LOCK = 1, OPEN = 2 };

    int64_t RuneId = 0;  // 0 while it is empty.

    void Init(int32_t unitRscId, int32_t position);
    void SetData(bool isOpen, int64_t runeId, std::vector<int32_t> fulfilledConditions);
    void SetRuneSpaceOpen();  // A space that holds a rune is open, whatever the server said, and stays so.
    void Clear() { *this = {}; }

    RUNE_SPACE_INFO RuneSpaceInfo() const { return m_runeSpaceInfo; }
    RUNE_SPACE_OPEN_STATE RuneSpaceOpenState() const;
    bool IsCanHaveRune() const;
    static int32_t UnitRuneCount(const Unit& unit);  // How many spaces such a hero has.

    // --- The heroes whose sacrifice opens it

    int32_t UnitListCount() const;
    int32_t CompletedUnitListCount() const { return static_cast<int32_t>(m_runeOpenIdxList.size()); }
    std::vector<int32_t> RemainMaterialUnitRscIds() const;
    bool IsCompletedUnitByIdx(int32_t idx) const;
    int32_t GetMaterialUnitRscIdByIdx(int32_t idx) const;  // 0 when there is no such condition.

private:
    bool IsOpen() const;
    std::span<const UnitRuneSpaceOpenCondition> Conditions() const;

    int32_t m_unitRscId = 0;
    RUNE_SPACE_OPEN_STATE m_runeSpaceOpen = RUNE_SPACE_OPEN_STATE::LOCK;
    RUNE_SPACE_INFO m_runeSpaceInfo = RUNE_SPACE_INFO::MAX;
    std::vector<int32_t> m_runeOpenIdxList;  // The fulfilled conditions.
};

}  // namespace gh
