#pragma once

#include <cstdint>

namespace gh {

// What the extraction of equipment has brought.
struct ExtractionInfo {
    int32_t double_succss = 0;  // Above 0, all of it came twice.
    int32_t quad = 0, penta = 0, hexa = 0, myth = 0;
    int32_t powerup_stone = 0, blessed_powerup_stone = 0;
};

}  // namespace gh
