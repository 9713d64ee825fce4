#include "features/packages/PackageCollectionInfo.h"

#include <string>

namespace gh {

JSONObject PackageCollectionInfo::GetData() const {
    auto obj = JSONObject::Object();
    for (const auto& entry : m_saveData) {
        const PackageCollection& package = entry.Value;
        obj.AddField(std::to_string(obj.Count()), JSONObject::Object({{"id", entry.Key},
                                                                      {"type", package.type},
                                                                      {"isShow", int{package.isShow}},
                                                                      {"isNew", int{package.isNew}},
                                                                      {"showTime", package.showTime}}));
    }
    return obj;
}

void PackageCollectionInfo::SetData(JSONRef obj) {
    for (int position = 0; position < obj.Count(); ++position) {
        const JSONRef stored = obj[std::to_string(position)];
        if (!stored || !stored["id"]) continue;
        m_saveData.Add(stored["id"].Int32(), {.type = stored["type"].Int32Or(0),
                                              .isShow = stored["isShow"].Int32Or(0) == 1,
                                              .isNew = stored["isNew"].Int32Or(0) == 1,
                                              .showTime = stored["showTime"].Int64Or(0)});
    }
}

}  // namespace gh
