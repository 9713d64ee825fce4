#pragma once

#include <cstdint>
#include <string_view>

namespace gh {

// A protocol version. The restart and normal bits that the client has adopted are kept in a file.
struct BackwardCompatibilityBits {
    static constexpr std::string_view RESTART_BIT = "restart_bit";
    static constexpr std::string_view NORMAL_BIT = "normal_bit";

    int32_t ramify_bit = 0;   // A client that is behind needs a newer application,
    int32_t restart_bit = 0;  // a new session,
    int32_t normal_bit = 0;   // or nothing.

    void Load();  // Without a readable file: the build's bits, which are then saved.
    void Save() const;
    void Init();
    void Mirror(const BackwardCompatibilityBits& mirror_bits);  // All but the ramify bit, which is the build's.
    void SetBits(int32_t ramify, int32_t restart, int32_t normal);
    int CompareTo(const BackwardCompatibilityBits& obj) const;  // 0 when equal, else -1
};

}  // namespace gh
