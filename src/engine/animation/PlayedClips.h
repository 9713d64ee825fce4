#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/PerRun.h"

namespace gh {

// A ring whose entries are written over, so that a long battle's clips need no new memory.
struct PlayedClips {
    static constexpr size_t kUsualLength = 63;

    std::vector<std::string> ring = std::vector<std::string>(512);
    size_t count = 0;

    PlayedClips() {
        for (std::string& entry : ring) entry.reserve(kUsualLength);
    }

    static void Note(std::string_view name, std::string_view mark = {}) {
        auto& played = PerRun<PlayedClips>();
        played.ring[played.count++ % played.ring.size()].assign(name).append(mark);
    }
};

}  // namespace gh
