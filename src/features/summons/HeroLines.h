#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace gh {

// What heroes say when they are presented. The keys of the table "unit_script_str" begin with the number of the hero's
// picture and "_"; a hero's lines stand in the order of the file.
class HeroLines {
public:
    static HeroLines& Instance();

    void Load(std::string_view languageCode);  // A table that is missing leaves the lines as they are.
    // That line, from 0, beginning anew after the last. Empty for a hero who says nothing.
    std::string_view Of(int32_t imgId, int index) const;

private:
    std::map<int32_t, std::vector<std::string>> lines_;
};

}  // namespace gh
