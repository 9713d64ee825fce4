/*
 * Gives an asset's bytes as text and skips a byte-order mark at their start.
 */
#include "engine/assets/TextAsset.h"

namespace gh {

std::string TextAsset::Text() const {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    return ToText(ByteView(bytes).subspan(AsText(bytes).starts_with(kByteOrderMark) ? kByteOrderMark.size() : 0));
}

}  // namespace gh
