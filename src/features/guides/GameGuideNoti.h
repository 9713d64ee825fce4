#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/JSONRecord.h"

namespace gh {

// The categories whose guide has already opened by itself for this account.
class GameGuideNoti {
public:
    std::vector<int32_t> m_saveData;

    JSONObject GetData() const { return m_saveData; }
    void SetData(JSONRef categories) { ReadJSON(categories, m_saveData); }
};

}  // namespace gh
