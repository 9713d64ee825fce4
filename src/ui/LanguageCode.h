#pragma once

#include <span>
#include <string>
#include <string_view>

namespace gh {

struct Shop;

// Turns the device's language into the codes that the game uses: upper-case, three letters.
class LanguageCode {
public:
    enum class Kind { FullName, ISO639_1, ISO639_2 };

    struct SupportedLanguage {
        // Font sizes and emoticon codes are listed in this order.
        static std::span<const std::string_view> GetSupportLanCodes();
        static bool IsSupportLanCode(std::string_view code);
    };

    static std::string GetDefaultLanCode() { return "ENG"; }
    static std::string GetGameLanguageCode();             // The device's, supported or not; empty when it names none.
    static std::string GetSystemLanguageCode(Kind kind);  // "German", "de" or "ger".
    static std::string ISO639_2_To_ISO639_1(std::string_view code);  // Lower-case; empty for an unknown code.

    // Moves a player who has played in English, for want of the device's language, to that language once the game
    // speaks it. Answers the language to use.
    static std::string GetNewLanguageCode(std::string_view storedCode);

    static std::string GetCurrencyValueByShopItem(const Shop& offer);  // "$0.99", for one that costs money.
};

}  // namespace gh
