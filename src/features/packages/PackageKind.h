#pragma once

#include <cstdint>
#include <string_view>

namespace gh {

// The server keeps the packages in twelve lists. Each has a request that tells what the player has bought of it, and
// one that buys (requests/PackageStates.h, requests/PackagePurchases.h).
enum class PackageKind : int32_t {
    Adventure,
    CooltimeFree,
    CooltimePaid,
    Diamond,
    Event,
    Level,
    LevelStepUp,
    Limited,
    Pet,
    Retention,
    Special,
    Thrifty,
};

// Where the packages of a kind stand in replies.
constexpr std::string_view StateListKey(PackageKind kind) {
    constexpr std::string_view kKeys[] = {
        "shop_package_adventure_info_state",     "shop_package_cooltime_free_info_state",
        "shop_package_cooltime_paid_info_state", "shop_package_diamond_info_state",
        "shop_package_event_info_state",         "shop_package_level_info_state",
        "shop_package_level_step_up_info_state", "shop_package_limited_info_state",
        "shop_package_pet_info_state",           "shop_package_retention_info_state",
        "shop_package_special_info_state",       "shop_package_thrifty_info_state",
    };
    return kKeys[static_cast<int32_t>(kind)];
}

}  // namespace gh
