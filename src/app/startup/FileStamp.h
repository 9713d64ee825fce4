#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>

#include "engine/codes/Bytes.h"

namespace gh {

// The size and checksum by which a downloaded file is known to be whole.
struct FileStamp {
    int64_t size = 0;
    uint32_t crc = 0;

    static FileStamp Of(ByteView bytes);

    // The file's bytes when they have this stamp. None when it is missing, damaged or unreadable.
    std::optional<Bytes> ReadIfWhole(const std::filesystem::path& file) const;

    bool operator==(const FileStamp&) const = default;

    template <class F>
    void Fields(F&& f) {
        f("size", size);
        f("crc", crc);
    }
};

}  // namespace gh
