#pragma once

#include <cstdint>

#include "data/QFElementSO.h"

namespace gh {

struct Rune;

// A rune, with its blessing and its curse.
class QFRuneInstance : public QFElementSO {
public:
    int32_t quality = 0;  // 1 high, 2 rare, 3 legend, 4 god.
    int32_t powerup_lv = 0;
    int32_t powerup_exp = 0;
    bool isMounted = false;
    int32_t blessing_id = 0, blessing_lv = 0;  // The ids are rows of the rune options, or 0.
    int32_t curse_id = 0, curse_lv = 0;
    bool isLock = false;

    const Rune* RSC() const;

    void Mount() { isMounted = true; }
    void UnMount() { isMounted = false; }
};

}  // namespace gh
