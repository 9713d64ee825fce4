#pragma once

#include <cstdint>
#include <string>

namespace gh {

// "Fire" for a Unit::AttributeType; empty for none.
std::string ElementName(int32_t attribute);

}  // namespace gh
