#include "features/growth/HeroPowerUpTabStateInfo.h"

#include <string>

namespace gh {
namespace {

constexpr int32_t kPowerUpSubTab = 1, kSkillSubTab = 5;

HeroPowerUpTabStateInfo::ListState ReadListState(JSONRef stored, int32_t subTab) {
    if (!stored) return {.FilterOn = subTab == kPowerUpSubTab, .MaterialsDesc = subTab != kPowerUpSubTab};
    return {.FilterOn = stored["FilterOn"].Int32Or(0) == 1,
            .DescSort = stored["DescSort"].Int32Or(1) == 1 || subTab == kSkillSubTab,  // It has no sort button.
            .MaterialsDesc = stored["MaterialsDesc"].Int32Or(0) == 1};
}

}  // namespace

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
