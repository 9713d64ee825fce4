#include "engine/display/Sign.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <string>

#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/display/Raster.h"
#include "engine/display/Stamp.h"
#include "engine/display/Typeface.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

Sign Spelled(std::string_view characters) {
    constexpr char32_t kAsksForColor = 0xFE0F;
    Sign sign;
    while (!characters.empty() && !sign.badge) {
        const char32_t character = Utf::Take(characters);
        if (character != kAsksForColor) (sign.main ? sign.badge : sign.main) = character;
    }
    return sign;
}

struct NamedSigns : std::map<std::string, Sign, std::less<>> {
    NamedSigns() {
        std::ifstream file(Folders::Get().content / "signs.txt");
        for (std::string line; std::getline(file, line);) {
            const size_t blank = line.find(' ');
            if (blank == std::string::npos || line.starts_with('#')) continue;
            emplace(line.substr(0, blank), Spelled(line.substr(blank + 1)));
        }
    }
};

}  // namespace

Sign Sign::Of(std::string_view picture) {
    if (picture.size() <= 1 || static_cast<unsigned char>(picture.front()) >= 0x80) return Spelled(picture);
    const auto& named = PerRun<NamedSigns>();
    const auto found = named.find(picture);
    return found == named.end() ? Sign{} : found->second;
}

void Sign::Paint(Raster& raster, const Plane& plane, const Rect& local, const Shade& shade) const {
    const Stamp& stamp = Typeface::Get().Sign(main);
    const float height = std::min(local.height, local.width / stamp.Aspect());
    raster.Draw(plane, Rect::Around(local.Center(), {height * stamp.Aspect(), height}), stamp, shade);
    if (!badge) return;
    const float side = std::min(local.width, local.height), badgeSide = side * 0.48f;
    const Vector2 corner = local.Center() + Vector2{side, -side} * 0.29f;
    Sign{badge}.Paint(raster, plane, Rect::Around(corner, {badgeSide, badgeSide}), shade);
}

}  // namespace gh
