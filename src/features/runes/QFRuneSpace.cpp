#include "features/runes/QFRuneSpace.h"

#include <algorithm>
#include <utility>

#include "battle/hero/UnitSys.h"
#include "data/rows/FirstRow.h"
#include "data/schema/HeroRows.h"
#include "data/schema/RuneRows.h"
#include "player/GoodsRows.h"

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

QFRuneSpace::RUNE_SPACE_OPEN_STATE QFRuneSpace::RuneSpaceOpenState() const {
    return IsOpen() ? RUNE_SPACE_OPEN_STATE::OPEN : RUNE_SPACE_OPEN_STATE::LOCK;
}

bool QFRuneSpace::IsOpen() const {
    if (m_runeSpaceInfo == RUNE_SPACE_INFO::DEFAULT) return IsCanHaveRune();
    const bool canBeOpened =
        m_runeSpaceInfo == RUNE_SPACE_INFO::UNIT_OPEN && FindGoodsRow(&GhRSC::unit_rune_space_open, m_unitRscId);
    return canBeOpened && (RuneId > 0 || m_runeSpaceOpen == RUNE_SPACE_OPEN_STATE::OPEN);
}

bool QFRuneSpace::IsCanHaveRune() const {
    const Unit* unit = m_unitRscId >= 1 ? UnitSys::GetRSC(m_unitRscId) : nullptr;
    return unit && UnitRuneCount(*unit) > 0;
}

int32_t QFRuneSpace::UnitRuneCount(const Unit& unit) {
    const auto* found = FirstRow(Game::RSC().unit_rune_space_count->list, [&](const UnitRuneSpaceCountInfo& row) {
        return row.unit_purpose == unit.purpose && row.unit_quality == unit.quality;
    });
    return found ? found->space_count : 0;
}

std::span<const UnitRuneSpaceOpenCondition> QFRuneSpace::Conditions() const {
    const auto* row = m_unitRscId >= 1 ? FindGoodsRow(&GhRSC::unit_rune_space_open, m_unitRscId) : nullptr;
    if (!row) return {};
    return row->list;
}

int32_t QFRuneSpace::UnitListCount() const {
    return static_cast<int32_t>(Conditions().size());
}

std::vector<int32_t> QFRuneSpace::RemainMaterialUnitRscIds() const {
    std::vector<int32_t> remaining;
    for (const UnitRuneSpaceOpenCondition& condition : Conditions()) {
        if (!IsCompletedUnitByIdx(condition.idx)) remaining.push_back(condition.material_unit_rsc_id);
    }
    return remaining;
}

bool QFRuneSpace::IsCompletedUnitByIdx(int32_t idx) const {
    return std::ranges::find(m_runeOpenIdxList, idx) != m_runeOpenIdxList.end();
}

int32_t QFRuneSpace::GetMaterialUnitRscIdByIdx(int32_t idx) const {
    const auto* found = FirstRow(Conditions(), [idx](const auto& condition) { return condition.idx == idx; });
    return found ? found->material_unit_rsc_id : 0;
}

}  // namespace gh
