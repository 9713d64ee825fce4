#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gh {

// A list of words that players may not use. Letter case does not count.
class ForbiddenWords {
public:
    // The game's two lists, read at their first use from the content bundle "Texts/". Empty while it lacks them.
    static const ForbiddenWords& InNicknames();
    static const ForbiddenWords& InChat();

    ForbiddenWords() = default;
    explicit ForbiddenWords(const std::vector<std::string>& words);

    bool IsEmpty() const { return words_.empty(); }
    bool OccurIn(std::string_view text) const;
    // Every forbidden word becomes "***".
    std::string Mask(std::string_view text) const;
    // The same, except in the parts of the text that match the regular expression.
    std::string MaskOutside(std::string_view text, const std::string& pattern) const;

private:
    std::vector<std::u32string> words_;  // In upper case, the longest first.
};

}  // namespace gh
