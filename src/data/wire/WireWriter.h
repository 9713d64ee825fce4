#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <utility>

#include "data/wire/WireType.h"
#include "engine/codes/Bytes.h"

namespace gh {

// Writes the protocol-buffers wire format into memory, a whole field a call.
class WireWriter {
public:
    void WriteInteger(int tag, int64_t number);  // Also bytes, booleans and enumerations.
    void WriteFloat(int tag, float number);
    void WriteText(int tag, std::string_view text);

    // A length-delimited field that holds what writeBody writes.
    void WriteNested(int tag, auto&& writeBody) {
        const size_t start = Open(tag);
        writeBody();
        Close(start);
    }

    Bytes TakeBytes() { return std::exchange(bytes_, {}); }

private:
    size_t Open(int tag);
    void Close(size_t start);
    void Header(int tag, WireType type);
    void Varint(uint64_t number);

    Bytes bytes_;
};

}  // namespace gh
