#include "engine/codes/Crc32.h"

#include <zlib.h>

namespace gh {

uint32_t Crc32(ByteView bytes, uint32_t before) {
    return bytes.empty() ? before : uint32_t(crc32_z(before, bytes.data(), bytes.size()));
}

}  // namespace gh
