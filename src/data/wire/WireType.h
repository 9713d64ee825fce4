#pragma once

namespace gh {

// The low three bits of a protocol-buffers field header: how the value behind it is framed.
enum class WireType { Varint = 0, Fixed64 = 1, LengthDelimited = 2, StartGroup = 3, EndGroup = 4, Fixed32 = 5 };

}  // namespace gh
