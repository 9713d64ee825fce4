#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

// One word of a template's line: `bare`, `"quoted"`, `key=value` or `key="quoted value"`.
struct TemplateWord {
    std::string key;
    std::string value;
    bool quoted = false;
    int line = 0;

    bool Is(std::string_view bare) const { return key.empty() && !quoted && value == bare; }
    bool IsText() const { return key.empty() && quoted; }
    std::optional<float> AsNumber() const;  // A bare 0.8.
    std::optional<Vector2> AsSize() const;  // A bare 120x80.

    // Raises the FormatError for a word that means nothing where it stands.
    [[noreturn]] void Refuse() const;
};

// The written forms of values. Each raises a FormatError for a text of another form; the reader adds file and line.
// An overload beside a type of the game lets fields of that type be set from templates.
void ReadValue(std::string_view text, bool& value);  // true, false
void ReadValue(std::string_view text, int& value);
void ReadValue(std::string_view text, float& value);
void ReadValue(std::string_view text, std::string& value);
void ReadValue(std::string_view text, Vector2& value);  // 10,20 or 120x80
void ReadValue(std::string_view text, Vector3& value);  // 10,20 or 10,20,-1
void ReadValue(std::string_view text, Rect& value);     // x,y,width,height
void ReadValue(std::string_view text, Color& value);    // #RRGGBB or #RRGGBBAA

// The entries of a list value, which commas part.
std::vector<std::string_view> ListEntries(std::string_view text);

template <class T>
    requires requires(T entry) { ReadValue(std::string_view(), entry); }
void ReadValue(std::string_view text, std::vector<T>& values) {
    values.clear();
    for (const std::string_view entry : ListEntries(text)) ReadValue(entry, values.emplace_back());
}

}  // namespace gh
