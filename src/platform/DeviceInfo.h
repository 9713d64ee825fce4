#pragma once

#include <cstdint>
#include <string>

#include "engine/base/PerRun.h"
#include "engine/device/Screen.h"

namespace gh {

// The device's ids at the account platform, and its screen as it was last seen.
struct DeviceInfo {
    struct Size {
        int32_t width, height;

        bool operator==(const Size&) const = default;
    };

    static inline std::string sessionkey;
    static inline int64_t vid = 0;  // Given by the account platform.
    static inline int64_t did = 0;  // Given by the active-user module.
    static inline Size prevSize{};
    static inline ScreenOrientation prevOrientation = ScreenOrientation::LandscapeLeft;
};

inline const ResetAtRunEnd kDeviceInfoReset(DeviceInfo::sessionkey, DeviceInfo::vid, DeviceInfo::did,
                                            DeviceInfo::prevSize, DeviceInfo::prevOrientation);

}  // namespace gh
