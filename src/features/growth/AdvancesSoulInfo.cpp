#include "features/growth/AdvancesSoulInfo.h"

#include <algorithm>

#include "data/schema/GrowthRows.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"

namespace gh {

void AdvancesSoulInfo::SetJsonToData(JSONRef list) {
    Clear();
    for (const JSONRef soul : CommonPacket::Elements(list)) SetAmount(soul["rsc_id"].Int32(), soul["count"].Int64());
}

void AdvancesSoulInfo::AddAdvancesSoulAmount(int32_t rscId, int32_t value) {
    SetAmount(rscId, int64_t{GetAdvancesSoulAmount(rscId)} + value);
}

void AdvancesSoulInfo::SetAmount(int32_t rscId, int64_t amount) {
    if (FindGoodsRow(&GhRSC::advances_soul, rscId))
        m_advancesSouls[rscId] = static_cast<int32_t>(std::clamp<int64_t>(amount, 0, advancesSoulLimit));
}

int32_t AdvancesSoulInfo::GetAdvancesSoulAmount(int32_t rscId) const {
    const auto found = m_advancesSouls.find(rscId);
    return found == m_advancesSouls.end() ? 0 : found->second;
}

std::vector<int32_t> AdvancesSoulInfo::GetAdvancesSoulRscIds() {
    std::vector<int32_t> ids;
    for (const auto& [id, _] : Game::RSC().advances_soul->dic) ids.push_back(id);
    return ids;
}

int32_t AdvancesSoulInfo::GetAdvancesSoulExchangeCost(int32_t rscId) {
    const AdvancesSoulExchange* exchange = FindGoodsRow(&GhRSC::advances_soul_exchange, rscId);
    return exchange ? exchange->advances_soul_amount : 0;
}

std::string AdvancesSoulInfo::GetAdvancesSoulName(int32_t rscId) {
    const AdvancesSoul* soul = FindGoodsRow(&GhRSC::advances_soul, rscId);
    return soul ? soul->field_name : "";
}

}  // namespace gh
