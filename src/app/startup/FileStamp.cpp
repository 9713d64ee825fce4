#include "app/startup/FileStamp.h"

#include "engine/codes/Crc32.h"
#include "engine/io/Files.h"

namespace gh {

FileStamp FileStamp::Of(ByteView bytes) {
    return {std::ssize(bytes), Crc32(bytes)};
}

std::optional<Bytes> FileStamp::ReadIfWhole(const std::filesystem::path& file) const {
    if (Files::Size(file) != static_cast<uint64_t>(size)) return std::nullopt;
    try {
        auto bytes = Files::Read(file);
        return bytes && Of(*bytes) == *this ? bytes : std::nullopt;
    } catch (const FileError&) {
        return std::nullopt;
    }
}

}  // namespace gh
