#pragma once

#include <string>
#include <string_view>

namespace gh {

// The bitmap fonts of the sprite texts, one for each language.
class MultilingualBMFont {
public:
    // Paths of built-in resources.
    static std::string Font(std::string_view language);
    static std::string Material(std::string_view language);

    // The fonts hold the letters of all scripts, but no pictographs and no invisible characters.
    static bool CanShow(std::string_view text);
};

}  // namespace gh
