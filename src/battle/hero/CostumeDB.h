#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"

namespace gh {

class JSONRef;
class QFCostumeInstance;

// The costumes of one player: those owned and those on offer.
class CostumeDB {
public:
    void Init();  // Offers every costume of the static data; none is owned.
    void Clear();

    void SetJsonToData(JSONRef json);  // Takes its "costume_list" as owned.
    void SetJsonToCostumeInfo(JSONRef costume);

    // The id 0 gives the hero's default costume, one that is not owned gives none.
    std::shared_ptr<QFCostumeInstance> GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const;
    bool IsCostumeInstanceById(int64_t costumeId) const { return m_dicOwnCostumeInfo.ContainsKey(costumeId); }

private:
    std::shared_ptr<QFCostumeInstance> EnsureCostume(int32_t rscId);

    QFDictionary<int32_t, std::shared_ptr<QFCostumeInstance>> m_dicCostumeInfo;  // By static id.
    InstanceDic<QFCostumeInstance> m_dicOwnCostumeInfo;
};

}  // namespace gh
