/*
 * Declares the texts that show an equipment option to the player.
 */
#pragma once

#include <string>

namespace gh {

struct EquipmentOption;

std::string OptionText(const EquipmentOption& option);    // "Attack +12%"
std::string OptionAmount(const EquipmentOption& option);  // "+12%"

}  // namespace gh
