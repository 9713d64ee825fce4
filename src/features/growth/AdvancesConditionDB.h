#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/schema/GrowthRows.h"
#include "engine/text/JSONObject.h"

namespace gh {

class QFUnitInstance;

// How far the player has climbed towards one advanced hero. Each step takes souls, gold and a hero.
class AdvancesConditionInstance {
public:
    int32_t AdvancesUnitRscId = 0;
    int32_t CurrentStep = 0;  // So many are done.

    const AdvancesCondition& GetAdvancesCondition() const;  // What the next step asks for; nothing after the last.
    int32_t GetAdvanceStepMaxCount() const;
    int32_t ConditionUnitRscId() const;  // The kind of hero whom the next step uses up, or 0.

    std::vector<std::shared_ptr<QFUnitInstance>> ConditionUnits() const;  // Those of the player who may be used up.
    bool HasSouls() const;
    bool IsAdvancesUnitCreate() const;  // Apart from the gold, the next step could be done now.
};

// All advanced heroes, in the order of the static data.
class AdvancesConditionDB {
public:
    void SetJsonToData(JSONRef list);  // Heroes that it does not name have no step done.
    void SetJsonToConditionData(JSONRef progress);
    AdvancesConditionInstance* GetAdvancesConditionInstanceByRscId(int32_t rscId);  // Or none.
    std::vector<int32_t> AdvancesConditionRscIds() const;
    void Clear() { m_advancesCondition.clear(); }

private:
    std::vector<AdvancesConditionInstance> m_advancesCondition;
};

}  // namespace gh
