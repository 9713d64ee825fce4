#pragma once

#include <string_view>

namespace gh {

struct GhRSC;

// Gives the rows of the static data their names and descriptions in a language. A text that is missing shows its key.
void FillRowTexts(GhRSC& rsc, std::string_view languageCode);

}  // namespace gh
