#pragma once

#include <span>
#include <string>
#include <string_view>

#include "ui/TextTable.h"

namespace gh {

// A built-in table from which the screens take their texts: what LocalizedText and TitleText have in common.
class ScreenTexts {
public:
    // What the table lacks in the language is taken from its English column, so that no player is shown a bare key.
    void Load(std::string_view path, std::string_view languageCode);
    std::string Get(std::string_view key, std::span<const FormatArg> arguments) const;
    bool Contains(std::string_view key) const { return own_.Contains(key) || english_.Contains(key); }

    // Lets the labels whose template names a key read their words again.
    static void RenewLabels();

private:
    TextTable own_, english_;
    bool loaded_ = false;
};

}  // namespace gh
