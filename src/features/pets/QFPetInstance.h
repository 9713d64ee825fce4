#pragma once

#include <algorithm>
#include <cstdint>

#include "data/QFElementSO.h"

namespace gh {

class JSONRef;
struct Pet;

// A pet.
class QFPetInstance : public QFElementSO {
public:
    int32_t Exp = 0;                    // Towards the next level.
    int64_t secretDungeonCooltime = 0;  // When it ends.

    const Pet* RSC() const;

    int32_t LV() const { return std::max(m_lv, 1); }
    void SetLV(int32_t level) { m_lv = level; }
    // The copies that a pet at its highest level has to spare for combinations.
    int32_t ExceedCount() const { return std::max(m_exceed_count, 0); }
    void SetExceedCount(int32_t count) { m_exceed_count = count; }

    void SetJsonData(JSONRef json);  // What it does not name stays.

private:
    int32_t m_lv = 1;
    int32_t m_exceed_count = 0;
};

}  // namespace gh
