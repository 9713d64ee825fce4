#pragma once

#include <cstdint>
#include <string>

#include "engine/device/Screen.h"

namespace gh {

// How the platform knows this device, and its screen as it was last seen.
struct DeviceInfo {
    struct Size {
        int32_t width, height;

        bool operator==(const Size&) const = default;
    };

    static inline std::string sessionkey;  // Of the account platform; "guest" for a guest. Never log it.
    static inline int64_t vid = 0;         // The device's id on the account platform, which the login sends as "did".
    static inline int64_t did = 0;         // Its id in the active-user module.

    static inline Size prevSize{};
    static inline ScreenOrientation prevOrientation = ScreenOrientation::Landscape;
};

}  // namespace gh
