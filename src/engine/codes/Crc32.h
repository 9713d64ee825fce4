#pragma once

#include <cstdint>

#include "engine/codes/Bytes.h"

namespace gh {

// The checksum of IEEE 802.3. For data that comes in pieces, pass the checksum of all that came before.
uint32_t Crc32(ByteView bytes, uint32_t before = 0);

}  // namespace gh
