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
    void Init(int32_t unitRscId);
    void SetJsonToData(JSONRef hero);

    std::span<QFRuneSpace> GetRuneSpaces() { return m_runeSpaces; }
    QFRuneSpace* GetRuneSpaceByInfo(QFRuneSpace::RUNE_SPACE_INFO info);

private:
    std::vector<QFRuneSpace> m_runeSpaces;
};

}  // namespace gh
