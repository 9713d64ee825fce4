#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace gh {

// Counts the turns that are left for beating a bonus monster.
class BonusMobCounter : public Component {
public:
    void InitCounter(int32_t count);
    int32_t ReduceCounter();  // Answers what is left. At 0 the counter goes.
    int32_t GetRemainCount() const { return bm_counter; }
    void SetVisible(bool visible);

private:
    int32_t bm_counter = 0;
};

}  // namespace gh
