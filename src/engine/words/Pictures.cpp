#include "engine/words/Pictures.h"

#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Sprite.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/text/Utf.h"

namespace gh {

std::string PictureOf(const Seen& seen) {
    constexpr float kWideRim = 5;           // Units.
    constexpr char32_t kBlank = U'\u2800';  // Under a badge that stands alone.
    if (const auto* figure = dynamic_cast<const SkeletonAnimation*>(seen.renderer)) return figure->picture;
    const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
    if (!sprite) return {};
    const Sign sign = Sign::Of(sprite->frameSign.empty() ? sprite->picture : sprite->frameSign);
    std::string words;
    for (const char32_t character : {sign.main, sign.badge}) {
        if (character && character != kBlank) Utf::Append(words, character);
    }
    return words.empty() && sprite->look && sprite->look->rimWidth >= kWideRim ? std::string(kRim) : words;
}

}  // namespace gh
