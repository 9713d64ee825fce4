#pragma once

#include <cstdint>

#include "player/NumberedMembers.h"

namespace gh {

// When each market next renews its goods. The village asks it before the first list has come.
class RefreshTimeController {
public:
    enum RefreshType : int32_t { BlackMarket, PointMarket, TypeMaxCount };

    NumbersByNumber m_saveData{{BlackMarket, 0}, {PointMarket, 0}};

    JSONObject GetJSON() const { return ToNumberedMembers(m_saveData); }
    void SetByJSON(JSONRef times) {
        for (int32_t type = 0; type < times.Count(); ++type) m_saveData.SetItem(type, times[type].Int64());
    }
    bool NeedRefreshByType(RefreshType type) const;
    static void Keep(RefreshType type, int64_t time);  // For the present account, on the device.
};

}  // namespace gh
