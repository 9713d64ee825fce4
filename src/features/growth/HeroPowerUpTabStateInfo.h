#pragma once

#include <cstdint>

#include "core/QFDictionary.h"
#include "engine/text/JSONObject.h"

namespace gh {

// How the account filters and sorts the hero list on each sub tab of the growth tab.
class HeroPowerUpTabStateInfo {
public:
    struct ListState {
        bool FilterOn = false;  // Only heroes that the sub tab accepts.
        bool DescSort = true;   // While a target is chosen.
        bool MaterialsDesc = true;
    };

    // By the sub tab's number, which is also its position in the stored form.
    QFDictionary<int32_t, ListState> m_saveData{{1, {}}, {2, {}}, {3, {}}, {4, {}}, {5, {}}, {6, {}}};

    JSONObject GetData() const;
    void SetData(JSONRef obj);
};

}  // namespace gh
