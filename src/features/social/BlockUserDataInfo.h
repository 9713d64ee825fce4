#pragma once

#include <cstdint>
#include <string>

#include "core/QFDictionary.h"
#include "engine/text/JSONObject.h"

namespace gh {

struct BlockUser {
    std::string NickName;
    int64_t BlockTime = 0;
};

// The players whose chat lines this account hides. Only this device knows the list.
class BlockUserDataInfo {
public:
    QFDictionary<int64_t, BlockUser> m_saveData;  // By user id.

    JSONObject GetData() const;
    void SetData(JSONRef obj);
};

}  // namespace gh
