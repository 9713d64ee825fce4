#include "features/runes/QFRuneSpace.h"

#include <algorithm>
#include <utility>

namespace gh {

void QFRuneSpace::Init(int32_t unitRscId, int32_t position) {
    m_unitRscId = unitRscId;
    m_runeSpaceInfo = position == 0 || position == 1 ? static_cast<RUNE_SPACE_INFO>(position) : RUNE_SPACE_INFO::MAX;
}

void QFRuneSpace::SetData(bool isOpen, int64_t runeId, std::vector<int32_t> fulfilledConditions) {
    RuneId = runeId;
    m_runeSpaceOpen = isOpen ? RUNE_SPACE_OPEN_STATE::OPEN : RUNE_SPACE_OPEN_STATE::LOCK;
    m_runeOpenIdxList = std::move(fulfilledConditions);
    SetRuneSpaceOpen();
}

void QFRuneSpace::SetRuneSpaceOpen() {
    if (RuneId > 0) m_runeSpaceOpen = RUNE_SPACE_OPEN_STATE::OPEN;
}

bool QFRuneSpace::IsCompletedUnitByIdx(int32_t idx) const {
    return std::ranges::find(m_runeOpenIdxList, idx) != m_runeOpenIdxList.end();
}

}  // namespace gh
