#pragma once

#include <cstdint>
#include <string>

namespace gh {

// What an entry of an option list stands for: a number, a name, or a member of an enumeration with both.
struct OptionValue {
    int32_t number = 0;
    std::string name;

    bool operator==(const OptionValue&) const = default;
};

}  // namespace gh
