#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/Format.h"

namespace gh {

// The main text table of the screens, "Texts/UI_str".
class LocalizedText {
public:
    // Switches texts, fonts and language code, and renews the labels that are on the screen.
    static void Init(std::string_view languageCode);
    // Switches the texts alone, as a preview.
    static void InitLanguageChange(std::string_view languageCode);
    static const std::string& GetLanguageCode();

    // The text with the arguments in its places. A key without words is taken as it is, and noted as a gap; a broken
    // format gives the empty text, and so does every key before Init.
    template <class... Arguments>
    static std::string Get(std::string_view key, const Arguments&... arguments) {
        return GetList(key, std::array<FormatArg, sizeof...(Arguments)>{FormatArg(arguments)...});
    }
    static std::string GetList(std::string_view key, std::span<const FormatArg> arguments);
    static bool Contains(std::string_view key);
};

}  // namespace gh
