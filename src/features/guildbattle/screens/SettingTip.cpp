#include "features/guildbattle/screens/SettingTip.h"

#include "core/UtilColor.h"
#include "ui/ScreenPart.h"

namespace gh {

void SettingTip::Show(const ScreenPart& place, std::string_view path, std::string_view key, int32_t count,
                      int32_t wanted) {
    constexpr Color kTip{165 / 255.f, 145 / 255.f, 130 / 255.f}, kEnough{0, 210 / 255.f, 15 / 255.f},
        kTooFew{238 / 255.f, 80 / 255.f, 80 / 255.f};
    place.SetText(path, Util::GetColorTag(kTip) + LocalizedText::Get(key, wanted) + " " +
                            Util::GetColorTag(count >= wanted ? kEnough : kTooFew) +
                            Format("({0}/{1})", count, wanted));
}

}  // namespace gh
