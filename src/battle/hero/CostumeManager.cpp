/*
 * Keeps one default costume per hero and one CostumeDB per user id. Init needs the static tables
 * to be loaded, because it reads the costume rows and adds a row for each default. A lookup with
 * id 0 goes to the defaults; other ids are searched for in the users' stores.
 */
#include "battle/hero/CostumeManager.h"

#include <vector>

#include "app/Game.h"
#include "battle/hero/QFCostumeInstance.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/text/JSONObject.h"

namespace gh {

void CostumeManager::Init() {
    Clear();
    std::vector<int32_t> heroes;  // Collected first, since the defaults add rows to the table.
    for (const auto& [key, row] : Game::RSC().costume_info->dic) heroes.push_back(row.unit_rsc_id);
    for (const int32_t hero : heroes) AddDefaultCostume(hero);
}

void CostumeManager::AddDefaultCostume(int32_t unitRscId) {
    const Unit* unit = UnitSys::GetRSC(unitRscId);
    // Init lists a hero once per costume row: with three rows, the first pass makes the default
    // and the other two stop here.
    if (!unit || m_defaultCostumeInfo.ContainsKey(unitRscId)) return;
    // Costume and hero share one id, so hero 101 gets costume row 101; QFCostumeInstance::IsOwn
    // compares the two and so counts a default as owned.
    Game::RSC().costume_info->Add({.costume_rsc_id = unitRscId,
                                   .unit_rsc_id = unitRscId,
                                   .img_id = unit->img_id,
                                   .costume_name = unit->field_name});

    const auto costume = std::make_shared<QFCostumeInstance>();
    costume->rsc_id = unitRscId;
    costume->SetOpenState(QFCostumeInstance::COSTUME_OPEN_STATE::OPEN);
    m_defaultCostumeInfo.Add(unitRscId, costume);
}

void CostumeManager::Clear() {
    m_defaultCostumeInfo.Clear();
    m_costumeDBInfo.Clear();
}

void CostumeManager::SetJsonToData(JSONRef json, int64_t userId) {
    if (!json.HasField("costume_list")) return;
    // Init runs only when the user is first seen; a later list goes to the same store.
    if (!m_costumeDBInfo.ContainsKey(userId)) m_costumeDBInfo.Add(userId, {}).Init();
    GetCostumeDBByUserId(userId)->SetJsonToData(json);
}

std::shared_ptr<QFCostumeInstance> CostumeManager::GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const {
    if (costumeId == 0) return GetDefaultCostumeInstanceByUnitRscId(unitRscId);
    for (const auto& store : m_costumeDBInfo) {
        if (auto costume = store.Value.GetCostumeInstanceById(unitRscId, costumeId)) return costume;
    }
    return nullptr;
}

std::shared_ptr<QFCostumeInstance> CostumeManager::GetCostumeInstanceByRscId(int32_t costumeRscId) {
    if (costumeRscId < 1) return nullptr;
    auto costume = std::make_shared<QFCostumeInstance>();
    costume->rsc_id = costumeRscId;
    return costume;
}

}  // namespace gh
