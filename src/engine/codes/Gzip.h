#pragma once

#include <optional>

#include "engine/codes/Bytes.h"

namespace gh::Gzip {

// A few bytes from a stranger can unpack to gigabytes; no chat message comes near this.
constexpr size_t kDefaultLimit = 16 << 20;

// One member, always with the same ten header bytes.
Bytes Compress(ByteView bytes);
// The first member's content. None when it is broken, cut short or longer than the limit.
std::optional<Bytes> Decompress(ByteView packed, size_t limit = kDefaultLimit);

}  // namespace gh::Gzip
