#pragma once

#include <string_view>

namespace gh {

// Loads the text tables that only the game behind the login needs: the names of all static rows, the error messages and
// the tables of single features.
void LoadGameTexts(std::string_view languageCode);

}  // namespace gh
