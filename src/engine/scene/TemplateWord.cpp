#include "engine/scene/TemplateWord.h"

#include <algorithm>
#include <cstdint>

#include "engine/base/Error.h"
#include "engine/text/Parse.h"

namespace gh {
namespace {

[[noreturn]] void Expected(std::string_view what, std::string_view text) {
    throw FormatError("\"" + std::string(text) + "\" is not " + std::string(what));
}

std::optional<Vector2> SizeIn(std::string_view text) {
    const size_t cross = text.find('x');
    if (cross == std::string_view::npos) return std::nullopt;
    const auto width = TryParseNumber<float>(text.substr(0, cross));
    const auto height = TryParseNumber<float>(text.substr(cross + 1));
    return width && height ? std::optional(Vector2{*width, *height}) : std::nullopt;
}

std::vector<float> Numbers(std::string_view text, size_t least, size_t most, std::string_view form) {
    std::vector<float> numbers;
    ReadValue(text, numbers);
    if (numbers.size() < least || numbers.size() > most) Expected(form, text);
    numbers.resize(most);
    return numbers;
}

}  // namespace

std::optional<float> TemplateWord::AsNumber() const {
    return key.empty() && !quoted ? TryParseNumber<float>(value) : std::nullopt;
}

std::optional<Vector2> TemplateWord::AsSize() const {
    return key.empty() && !quoted ? SizeIn(value) : std::nullopt;
}

void TemplateWord::Refuse() const {
    throw FormatError(key.empty() ? "unknown word \"" + value + "\"" : "unknown setting \"" + key + "\"");
}

void ReadValue(std::string_view text, bool& value) {
    if (text != "true" && text != "false") Expected("true or false", text);
    value = text == "true";
}

void ReadValue(std::string_view text, int& value) {
    const auto number = TryParseNumber<int>(text);
    if (!number) Expected("a whole number", text);
    value = *number;
}

void ReadValue(std::string_view text, float& value) {
    const auto number = TryParseNumber<float>(text);
    if (!number) Expected("a number", text);
    value = *number;
}

void ReadValue(std::string_view text, std::string& value) {
    value = text;
}

void ReadValue(std::string_view text, Vector2& value) {
    if (const auto size = SizeIn(text)) {
        value = *size;
        return;
    }
    const auto n = Numbers(text, 2, 2, "x,y");
    value = {n[0], n[1]};
}

void ReadValue(std::string_view text, Vector3& value) {
    const auto n = Numbers(text, 2, 3, "x,y or x,y,z");
    value = {n[0], n[1], n[2]};
}

void ReadValue(std::string_view text, Rect& value) {
    const auto n = Numbers(text, 4, 4, "x,y,width,height");
    value = {n[0], n[1], n[2], n[3]};
}

void ReadValue(std::string_view text, Color& value) {
    const bool wellFormed = text.starts_with('#') && (text.size() == 7 || text.size() == 9);
    const auto digits = wellFormed ? TryParseHex(text.substr(1)) : std::nullopt;
    if (!digits) Expected("a colour like #RRGGBB or #RRGGBBAA", text);
    const uint32_t rgba = text.size() == 7 ? *digits << 8 | 0xFF : *digits;
    value = Color::FromBytes(rgba >> 24, rgba >> 16 & 0xFF, rgba >> 8 & 0xFF, rgba & 0xFF);
}

std::vector<std::string_view> ListEntries(std::string_view text) {
    std::vector<std::string_view> entries;
    for (size_t begin = 0; !text.empty() && begin <= text.size();) {
        const size_t end = std::min(text.find(',', begin), text.size());
        entries.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return entries;
}

}  // namespace gh
