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
    QFDictionary<int64_t, BlockUser> m_saveData;  // By user id, in the order in which they were blocked.

    bool IsBlockUser(int64_t userId) const { return m_saveData.ContainsKey(userId); }
    // These save the preferences, if they change anything.
    void AddBlockUser(int64_t userId, std::string nickname, int64_t blockTime);
    void RemoveBlockUser(int64_t userId);

    JSONObject GetData() const;
    void SetData(JSONRef obj);
};

}  // namespace gh
