#include "features/growth/HeroPowerUpTabStateInfo.h"

#include <utility>

#include "player/UserDataManager.h"

namespace gh {

HeroPowerUpTabStateInfo::ListState HeroPowerUpTabStateInfo::StateOf(int32_t subTab) const {
    const auto saved = m_saveData.find(subTab);
    return saved != m_saveData.end() ? saved->second : ListState();
}

void HeroPowerUpTabStateInfo::Set(int32_t subTab, bool ListState::* flag, bool on) {
    if (std::exchange(m_saveData[subTab].*flag, on) != on) isChange = true;
}

void HeroPowerUpTabStateInfo::Save() {
    if (std::exchange(isChange, false)) UserDataManager::Save();
}

void HeroPowerUpTabStateInfo::SetData(JSONRef obj) {
    for (const auto& [subTab, state] : FromJSON<decltype(m_saveData)>(obj)) m_saveData[subTab] = state;
}

}  // namespace gh
