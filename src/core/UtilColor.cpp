#include "core/UtilColor.h"

#include "engine/base/Error.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace gh::Util {
namespace {

int ChannelAt(std::string_view hex, size_t position) {
    if (position + 2 > hex.size()) throw FormatError("a colour has too few digits");
    return static_cast<int>(ParseHex(Strings::Trim(hex.substr(position, 2))));
}

}  // namespace

std::string GetColorTag(Color color) {
    const auto byte = [](float channel) { return TruncateToInt(channel * 255) & 0xFF; };
    return Format("[#{0:X2}{1:X2}{2:X2}{3:X2}]", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
}

Color HexToColorTag(std::string_view hex) {
    // Labels also take a tag of seven digits, which any player can type; half an alpha is none.
    const bool hasAlpha = hex.size() >= 10 && hex[9] != ']';
    return Color::FromBytes(ChannelAt(hex, 2), ChannelAt(hex, 4), ChannelAt(hex, 6),
                            hasAlpha ? ChannelAt(hex, 8) : 255);
}

std::string ColorToHex(Color color) {
    const auto byte = [](float channel) { return RoundToInt(Clamp01(channel) * 255); };
    return Format("{0:X2}{1:X2}{2:X2}", byte(color.r), byte(color.g), byte(color.b));
}

Color HexToColor(std::string_view hex) {
    return Color::FromBytes(ChannelAt(hex, 0), ChannelAt(hex, 2), ChannelAt(hex, 4));
}

}  // namespace gh::Util
