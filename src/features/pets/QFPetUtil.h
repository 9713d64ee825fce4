#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "features/pets/QFPetEnum.h"

namespace gh {

// The words for what pets give, and to whom. A value that has none gives the empty text.
class QFPetUtil {
public:
    static std::string GetAttributeText(QFPetEnum::PET_ATTRIBUTE attribute);
    static std::string GetClassText(QFPetEnum::PET_CLASS petClass);
    // "Attack +50". A hide text stands in place of the value.
    static std::string GetOptionText(QFPetEnum::PET_OPTION_TYPE type, int32_t value, std::string_view hideText = {});
};

}  // namespace gh
