#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/Format.h"

namespace gh {

// The text table of the start-up screens and of the dialogs that can appear on them, "Texts/title_str".
class TitleText {
public:
    static void Init(std::string_view languageCode);

    // As LocalizedText::Get.
    template <class... Arguments>
    static std::string Get(std::string_view key, const Arguments&... arguments) {
        return GetList(key, std::array<FormatArg, sizeof...(Arguments)>{FormatArg(arguments)...});
    }
    static std::string GetList(std::string_view key, std::span<const FormatArg> arguments);
    static bool Contains(std::string_view key);
};

}  // namespace gh
