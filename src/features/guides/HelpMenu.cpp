#include "features/guides/HelpMenu.h"

#include <algorithm>
#include <array>
#include <utility>

namespace gh {
namespace {

constexpr int32_t kLastMenu = static_cast<int32_t>(HelpMenu::Equip_Transcend);

// The compiler writes the value's name behind the last "::", or a number when it has none.
template <HelpMenu menu>
consteval std::string_view NameInSource() {
    const std::string_view signature = __PRETTY_FUNCTION__;
    const std::string_view name = signature.substr(signature.rfind(':') + 1);
    return name.find(')') == name.npos ? name.substr(0, name.size() - 1) : "";
}

constexpr auto kNames = []<int32_t... number>(std::integer_sequence<int32_t, number...>) {
    return std::array{NameInSource<HelpMenu{number}>()...};
}(std::make_integer_sequence<int32_t, kLastMenu + 1>());

static_assert(kNames.front() == "BattleRule_AttackGauge" && kNames[20].empty());

}  // namespace

std::string_view NameOf(HelpMenu menu) {
    const auto number = static_cast<int32_t>(menu);
    return number >= 0 && number <= kLastMenu ? kNames[number] : "";
}

HelpMenu HelpMenuNamed(std::string_view name) {
    const auto found = std::ranges::find(kNames, name);
    return name.empty() || found == kNames.end() ? HelpMenu::None : HelpMenu(found - kNames.begin());
}

}  // namespace gh
