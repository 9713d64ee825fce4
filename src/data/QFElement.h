#pragma once

#include <cstdint>
#include <string>

namespace gh {

// Base of a party and of its slots.
struct QFElement {
    int32_t rsc_id = 0;
    std::string rsc_name;
};

struct QFElementPackage {
    QFElement element;
    int32_t quantity = 0;
};

}  // namespace gh
