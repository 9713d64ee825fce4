#pragma once

#include <cstdint>
#include <cstring>

namespace gh {

// A number that in practice only equal parts have. They are compared byte by byte, so they must have no gaps.
template <class... Parts>
uint64_t MarkOf(const Parts&... parts) {
    uint64_t mark = 1;
    const auto take = [&](uint64_t word) {
        mark = (mark ^ word) * 0x9E3779B97F4A7C15;
        mark ^= mark >> 32;
    };
    const auto takeAll = [&](const auto& part) {
        static_assert(alignof(decltype(part)) == sizeof(uint32_t) || sizeof part == sizeof(uint64_t));
        const char* bytes = reinterpret_cast<const char*>(&part);
        for (size_t i = 0; i < sizeof part; i += sizeof(uint64_t)) {
            uint64_t word = 0;
            std::memcpy(&word, bytes + i, std::min(sizeof part - i, sizeof word));
            take(word);
        }
    };
    (takeAll(parts), ...);
    return mark;
}

}  // namespace gh
