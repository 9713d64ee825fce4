#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/text/Format.h"

namespace gh {

// Texts by key in one language. A table's file has a header "KEY|ENG|KOR..." and a line for each text, in which "\n"
// stands for a line break.
class TextTable {
public:
    // Takes the column of the language from a built-in resource or, with isExcepted, from the content bundle "Texts/".
    // Answers false, and stays as it was, when the file or the column is missing.
    bool LoadFromCSV(std::string_view path, std::string_view languageCode, bool isExcepted = false);
    bool LoadFromText(std::string_view text, std::string_view languageCode);
    // In English when it has not been translated; empty when the file is missing.
    static TextTable InLanguage(std::string_view path, std::string_view languageCode, bool isExcepted = false);

    // The text with the arguments in its places. A missing key gives the key, a broken format the empty text.
    template <class... Arguments>
    std::string Get(std::string_view key, const Arguments&... arguments) const {
        return GetList(key, std::array<FormatArg, sizeof...(Arguments)>{FormatArg(arguments)...});
    }
    template <class... Arguments>
    std::string Get(int64_t key, const Arguments&... arguments) const {
        return Get(std::to_string(key), arguments...);
    }
    std::string GetList(std::string_view key, std::span<const FormatArg> arguments) const;

    bool Contains(std::string_view key) const { return column_->texts.contains(key); }
    const std::vector<std::string>& GetKey() const { return column_->keys; }  // In the order of the file.

private:
    struct KeyHash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    struct Column {
        std::unordered_map<std::string, std::string, KeyHash, std::equal_to<>> texts;
        std::vector<std::string> keys;
        bool exists = false;
    };

    static Column ReadColumn(std::string_view text, std::string_view languageCode);

    std::shared_ptr<const Column> column_ = std::make_shared<Column>();
};

}  // namespace gh
