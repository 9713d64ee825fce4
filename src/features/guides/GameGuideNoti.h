#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/text/JSONRecord.h"

namespace gh {

// The categories whose guide has already opened by itself for this account.
class GameGuideNoti {
public:
    std::vector<int32_t> m_saveData;

    bool IsNotied(int32_t guideCategory) const { return std::ranges::count(m_saveData, guideCategory) > 0; }
    void Save(int32_t guideCategory);  // Writes the preferences when it is new.

    JSONObject GetData() const { return m_saveData; }
    void SetData(JSONRef categories) { ReadJSON(categories, m_saveData); }
};

}  // namespace gh
