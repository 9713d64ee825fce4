#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/InstancesByOwner.h"

namespace gh {

class JSONRef;
class QFCostumeInstance;

using Costumes = std::vector<std::shared_ptr<QFCostumeInstance>>;

// The costumes of one player: those owned and those on offer. The heroes' defaults belong to CostumeManager.
class CostumeDB {
public:
    void Init();  // Offers every costume of the static data; none is owned.
    void Clear();

    // --- What these name is owned from now on.

    void SetJsonToData(JSONRef json);             // Its "costume_list".
    void SetJsonToBossUnitCostume(JSONRef json);  // Its "boss_unit_costume".
    void SetJsonToCostumeInfo(JSONRef costume);

    // --- Look-ups. The id 0 gives the hero's default costume.

    std::shared_ptr<QFCostumeInstance> GetCostumeInstanceByRscId(int32_t unitRscId, int32_t costumeRscId) const;
    std::shared_ptr<QFCostumeInstance> GetCostumeInstanceById(int32_t unitRscId, int64_t costumeId) const;
    bool IsCostumeInstanceById(int64_t costumeId) const { return m_dicOwnCostumeInfo.ContainsKey(costumeId); }
    // With the default, in the order in which they are shown.
    Costumes HaveCostumeInstanceByUnitRscId(int32_t unitRscId) const;
    Costumes GetCostumeInstances() const { return m_dicCostumeInfo.Values(); }

private:
    std::shared_ptr<QFCostumeInstance> EnsureCostume(int32_t rscId);

    QFDictionary<int32_t, std::shared_ptr<QFCostumeInstance>> m_dicCostumeInfo;  // By static id.
    InstanceDic<QFCostumeInstance> m_dicOwnCostumeInfo;
};

}  // namespace gh
