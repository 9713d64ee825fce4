/*
 * Turns the text of a picture into one or two characters and draws them as stamps of the typeface.
 * The first byte decides the path: text of two or more bytes that starts in ASCII is looked up as
 * a name in signs.txt, and the rest is read as the characters themselves. Paint fits the main
 * character into the rectangle and then lays the badge over it as a second, smaller sign.
 */
#include "engine/display/Sign.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>
#include <string>

#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/display/Raster.h"
#include "engine/display/Stamp.h"
#include "engine/display/Typeface.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

// The selector 0xFE0F is dropped, or it would take the place of the badge. Reading stops once both
// places are filled.
Sign Spelled(std::string_view characters) {
    constexpr char32_t kAsksForColor = 0xFE0F;
    Sign sign;
    while (!characters.empty() && !sign.badge) {
        const char32_t character = Utf::Take(characters);
        if (character != kAsksForColor) (sign.main ? sign.badge : sign.main) = character;
    }
    return sign;
}

struct NamedSign {
    Sign sign;
    std::string words;
};

// A line is a name, a sign, and the words for it, unless the name does.
struct NamedSigns : std::map<std::string, NamedSign, std::less<>> {
    NamedSigns() {
        std::ifstream file(Folders::Get().content / "signs.txt");
        for (std::string line; std::getline(file, line);) {
            std::istringstream words(line);
            std::string name, sign, meaning;
            if (line.starts_with('#') || !(words >> name >> sign)) continue;
            std::getline(words >> std::ws, meaning);
            // Of two lines with the same name the first one counts, as emplace does not overwrite.
            emplace(name, NamedSign{Spelled(sign), meaning.empty() ? name : meaning});
        }
    }
};

const NamedSign* Named(std::string_view picture) {
    // The size is tested first because an empty view has no front().
    if (picture.size() <= 1 || static_cast<unsigned char>(picture.front()) >= 0x80) return nullptr;
    const auto& named = PerRun<NamedSigns>();
    const auto found = named.find(picture);
    return found == named.end() ? nullptr : &found->second;
}

}  // namespace

Sign Sign::Of(std::string_view picture) {
    if (picture.size() <= 1 || static_cast<unsigned char>(picture.front()) >= 0x80) return Spelled(picture);
    const NamedSign* named = Named(picture);
    return named ? named->sign : Sign{};
}

std::string_view Sign::WordsFor(std::string_view picture) {
    const NamedSign* named = Named(picture);
    return named ? std::string_view(named->words) : std::string_view();
}

void Sign::Paint(Raster& raster, const Plane& plane, const Rect& local, const Shade& shade) const {
    const Stamp& stamp = Typeface::Get().Sign(main);
    const float height = std::min(local.height, local.width / stamp.Aspect());
    raster.Draw(plane, Rect::Around(local.Center(), {height * stamp.Aspect(), height}), stamp, shade);
    if (!badge) return;
    // In a square of 50 the badge is 24 wide and its middle lies 14.5 to the right of and below
    // the centre. The inner sign has no badge, so the recursion ends there.
    const float side = std::min(local.width, local.height), badgeSide = side * 0.48f;
    const Vector2 corner = local.Center() + Vector2{side, -side} * 0.29f;
    Sign{badge}.Paint(raster, plane, Rect::Around(corner, {badgeSide, badgeSide}), shade);
}

}  // namespace gh
