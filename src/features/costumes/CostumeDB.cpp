#include "features/costumes/CostumeDB.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/JSONObject.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"

namespace gh {

void CostumeDB::Init() {
    for (const auto& [key, row] : Game::RSC().costume_info->dic) {
        if (row.costume_rsc_id > 0 && row.costume_rsc_id != row.unit_rsc_id) EnsureCostume(row.costume_rsc_id);
    }
    m_dicOwnCostumeInfo.Clear();
}

void CostumeDB::Clear() {
    m_dicCostumeInfo.Clear();
    m_dicOwnCostumeInfo.Clear();
}

void CostumeDB::SetJsonToData(JSONRef json) {
    for (const JSONRef costume : json["costume_list"]) SetJsonToCostumeInfo(costume);
}

void CostumeDB::SetJsonToBossUnitCostume(JSONRef json) {
    SetJsonToCostumeInfo(json["boss_unit_costume"]);
}

void CostumeDB::SetJsonToCostumeInfo(JSONRef costume) {
    if (costume.IsNull()) return;
    const int32_t rscId = costume["costume_rsc_id"].Int32();
    if (rscId < 1) return;
    const auto owned = EnsureCostume(rscId);
    owned->id = costume["costume_id"].Int64();
    owned->SetOpenState(QFCostumeInstance::COSTUME_OPEN_STATE::OPEN);
    if (!IsCostumeInstanceById(owned->id)) m_dicOwnCostumeInfo.Add(owned->id, owned);
}

std::shared_ptr<QFCostumeInstance> CostumeDB::GetCostumeInstanceByRscId(int32_t unitRscId, int32_t costumeRscId) const {
    if (costumeRscId < 1) return Game::costumeManager().GetDefaultCostumeInstanceByUnitRscId(unitRscId);
    return m_dicCostumeInfo[costumeRscId];
}

std::shared_ptr<QFCostumeInstance> CostumeDB::GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const {
    if (costumeId == 0) return Game::costumeManager().GetDefaultCostumeInstanceByUnitRscId(unitRscId);
    return m_dicOwnCostumeInfo[costumeId];
}

Costumes CostumeDB::HaveCostumeInstanceByUnitRscId(int32_t unitRscId) const {
    Costumes costumes;
    if (auto own = Game::costumeManager().GetDefaultCostumeInstanceByUnitRscId(unitRscId)) costumes.push_back(own);
    for (const auto& [rscId, costume] : m_dicCostumeInfo) {
        if (costume->UnitRscId() == unitRscId) costumes.push_back(costume);
    }
    std::ranges::sort(costumes, {}, [](const auto& costume) { return std::pair(costume->OrderId(), costume->rsc_id); });
    return costumes;
}

std::shared_ptr<QFCostumeInstance> CostumeDB::EnsureCostume(int32_t rscId) {
    if (const auto& known = m_dicCostumeInfo[rscId]) return known;
    return m_dicCostumeInfo.Add(rscId, CostumeManager::GetCostumeInstanceByRscId(rscId));
}

}  // namespace gh
