#pragma once

#include <cstdint>

#include <memory>
#include <vector>
#include "core/QFDictionary.h"
#include "engine/text/JSONRecord.h"

namespace gh {

class PackageInstance;

struct PackageCollection {
    int32_t type = 0;
    bool isShow = false;
    bool isNew = false;
    int64_t showTime = 0;  // The last hour since 1970 in which the package is new; 0 is none.

    void Fields(auto&& f) {
        f("type", type), f("isShow", AsFlag(isShow)), f("isNew", AsFlag(isNew)), f("showTime", showTime);
    }
};

// Which packages the village has shown to the account, and which of them are still marked as new.
class PackageCollectionInfo {
public:
    QFDictionary<int32_t, PackageCollection> m_saveData;  // By package id.

    JSONObject GetData() const;
    void SetData(JSONRef obj);
    // Notes which of all the player's packages are shown now, and saves that.
    void AddPackage(const std::vector<std::shared_ptr<PackageInstance>>& packages);
    bool IsNewPackage(int32_t packageId) const;
};

}  // namespace gh
