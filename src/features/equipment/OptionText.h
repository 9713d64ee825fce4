#pragma once

#include <string>

namespace gh {

struct EquipmentOption;

std::string OptionText(const EquipmentOption& option);  // "Attack +12%"

}  // namespace gh
