#include "features/growth/AdvancesSoulInfo.h"

#include <algorithm>

#include "core/SaturatingAdd.h"
#include "data/schema/GrowthRows.h"
#include "player/GoodsRows.h"

namespace gh {

void AdvancesSoulInfo::AddAdvancesSoulAmount(int32_t rscId, int32_t value) {
    if (!FindGoodsRow(&GhRSC::advances_soul, rscId)) return;
    int32_t& amount = m_advancesSouls[rscId];
    amount = SaturatingAdd(amount, value);
}

int32_t AdvancesSoulInfo::GetAdvancesSoulAmount(int32_t rscId) const {
    const auto found = m_advancesSouls.find(rscId);
    return found == m_advancesSouls.end() ? 0 : std::max(found->second, 0);
}

}  // namespace gh
