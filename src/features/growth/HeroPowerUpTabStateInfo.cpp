#include "features/growth/HeroPowerUpTabStateInfo.h"

#include <string>
#include <utility>

#include "features/growth/GrowthSubTab.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

HeroPowerUpTabStateInfo::ListState ReadListState(JSONRef stored, int32_t subTab) {
    if (!stored)
        return {.FilterOn = subTab == GrowthSubTab::kPowerUp, .MaterialsDesc = subTab != GrowthSubTab::kPowerUp};
    return {
        .FilterOn = stored["FilterOn"].Int32() == 1,
        .DescSort = stored["DescSort"].Int32Or(1) == 1 || subTab == GrowthSubTab::kSkillPowerUp,  // It has no button.
        .MaterialsDesc = stored["MaterialsDesc"].Int32() == 1};
}

}  // namespace

HeroPowerUpTabStateInfo::ListState HeroPowerUpTabStateInfo::StateOf(int32_t subTab) const {
    return m_saveData.ContainsKey(subTab) ? m_saveData[subTab] : ListState{.FilterOn = true, .MaterialsDesc = false};
}

void HeroPowerUpTabStateInfo::Set(int32_t subTab, bool ListState::* flag, bool on) {
    ListState* state = m_saveData.Find(subTab);
    if (state && state->*flag == on) return;
    if (!state) state = &m_saveData.Add(subTab, {.FilterOn = true, .MaterialsDesc = subTab != GrowthSubTab::kPowerUp});
    state->*flag = on;
    isChange = true;
}

void HeroPowerUpTabStateInfo::Save() {
    if (std::exchange(isChange, false)) UserDataManager::Save();
}

JSONObject HeroPowerUpTabStateInfo::GetData() const {
    auto obj = JSONObject::Object();
    for (const auto& entry : m_saveData) {
        const ListState& state = entry.Value;
        obj.AddField(std::to_string(obj.Count() + 1),
                     JSONObject::Object({{"FilterOn", int{state.FilterOn}},
                                         {"DescSort", int{state.DescSort}},
                                         {"MaterialsDesc", int{state.MaterialsDesc}}}));
    }
    return obj;
}

void HeroPowerUpTabStateInfo::SetData(JSONRef obj) {
    for (int32_t subTab = 1; subTab <= obj.Count(); ++subTab)
        m_saveData.Add(subTab, ReadListState(obj[std::to_string(subTab)], subTab));
}

}  // namespace gh
