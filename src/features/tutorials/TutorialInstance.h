#pragma once

#include <cstdint>

#include "data/QFElementSO.h"

namespace gh {

struct Tutorial;

// The server's record of one tutorial, whose type is the rsc_id.
class TutorialInstance : public QFElementSO {
public:
    int32_t isDone = 0;     // 1 when it is cleared.
    int64_t reward_id = 0;  // The hero or item that it gave, if that is known.

    const Tutorial* RSC() const;  // None for one that the static data has lost.
};

}  // namespace gh
