#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/device/Application.h"
#include "engine/io/Android.h"

namespace gh {

// What the game asks of its activity on the phone.
class NativeBridgeInterface {
public:
    // The offsets of the two zones at a moment, in seconds.
    static int32_t getTimeUtcToServer(int64_t utc) {
        return Android::Activity().Call<int32_t>("getTimeUtcToServer", utc);
    }
    static int32_t getTimeUtcToLocalServer(int64_t utc) {
        return Android::Activity().Call<int32_t>("getTimeUtcToLocalServer", utc);
    }

    static std::string GetClipboard() { return Android::Activity().Call<std::string>("GetClipboard"); }
    static void SetClipboard(std::string_view text) { Android::Activity().Call("SetClipboard", text); }

    static int64_t getMemoryUsage() { return Application::PrivateMemoryBytes() >> 20; }  // MiB
};

}  // namespace gh
