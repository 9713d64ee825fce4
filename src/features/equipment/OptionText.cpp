/*
 * Builds the label of an option from the localized name of its type and its amount.
 */
#include "features/equipment/OptionText.h"

#include "engine/text/Format.h"
#include "features/equipment/EquipmentOption.h"
#include "ui/LocalizedText.h"

namespace gh {

std::string OptionAmount(const EquipmentOption& option) {
    return Format(EquipmentOption::IsOptionTypePercent(option.type) ? "+{0}%" : "+{0}", option.value);
}

std::string OptionText(const EquipmentOption& option) {
    // Only type and amount are told; an attribute of the option does not appear.
    return LocalizedText::Get(EquipmentOption::GetOptionFunctionTypeTextID(option.type)) + " " + OptionAmount(option);
}

}  // namespace gh
