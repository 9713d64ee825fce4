/*
 * Reads the template words that describe a sprite's plate, gathering them in an optional look that
 * comes into being with the first such word.
 */
#include "engine/view/PlateLook.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

PlateShape ReadShape(std::string_view word) {
    // In the order of PlateShape, because the index found is cast to it: "ring" is 2,
    // PlateShape::Ring. A new shape needs its place in both.
    constexpr std::string_view kWords[] = {"box", "ellipse", "ring", "triangle", "glow"};
    const auto found = std::ranges::find(kWords, word);
    if (found == std::end(kWords)) throw FormatError("a shape is box, ellipse, ring, triangle or glow");
    return static_cast<PlateShape>(found - kWords);
}

}  // namespace

bool PlateLook::ReadWord(const TemplateWord& word, std::optional<PlateLook>& look) {
    // Changes go to a copy. A foreign word, or a value that throws, thus leaves the caller's look
    // as it was, and an empty one stays empty.
    PlateLook amended = look.value_or(PlateLook{});
    if (word.key == "shape") {
        amended.shape = ReadShape(word.value);
    } else if (word.key == "corner") {
        ReadValue(word.value, amended.corner);
    } else if (word.key == "color2") {
        // The optional must hold a colour before one can be read into it.
        ReadValue(word.value, amended.lowerColor.emplace());
    } else if (word.key == "rim") {
        ReadValue(word.value, amended.rim);
    } else if (word.key == "rimWidth") {
        ReadValue(word.value, amended.rimWidth);
    } else if (word.key == "shadow") {
        ReadValue(word.value, amended.shadow);
    } else {
        return false;
    }
    look = amended;
    return true;
}

}  // namespace gh
