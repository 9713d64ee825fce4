#include "features/equipment/OptionText.h"

#include "engine/text/Format.h"
#include "features/equipment/EquipmentOption.h"
#include "ui/LocalizedText.h"

namespace gh {

std::string OptionText(const EquipmentOption& option) {
    return Format(EquipmentOption::IsOptionTypePercent(option.type) ? "{0} +{1}%" : "{0} +{1}",
                  LocalizedText::Get(EquipmentOption::GetOptionFunctionTypeTextID(option.type)), option.value);
}

}  // namespace gh
