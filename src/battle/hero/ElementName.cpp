/*
 * Turns an attribute number into its localized name: 1 looks up UnitAttributeName_FIRE, 5
 * UnitAttributeName_DARK, and numbers outside 1 to 5 give an empty string.
 */
#include "battle/hero/ElementName.h"

#include <iterator>
#include <string_view>

#include "engine/text/Format.h"
#include "ui/LocalizedText.h"

namespace gh {

std::string ElementName(int32_t attribute) {
    constexpr std::string_view kElements[] = {"FIRE", "WATER", "WOOD", "LIGHT", "DARK"};
    if (attribute < 1 || attribute > std::ssize(kElements)) return {};
    return LocalizedText::Get(Format("UnitAttributeName_{0}", kElements[attribute - 1]));
}

}  // namespace gh
