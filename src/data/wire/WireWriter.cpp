/*
 * Appends encoded fields to one buffer, each behind a header that joins tag and wire type. Nested
 * fields must close in reverse order of opening, because Close takes all bytes behind its start as
 * the body.
 */
#include "data/wire/WireWriter.h"

#include <algorithm>
#include <bit>

namespace gh {

void WireWriter::WriteInteger(int tag, int64_t number) {
    Header(tag, WireType::Varint);
    Varint(static_cast<uint64_t>(number));
}

void WireWriter::WriteFloat(int tag, float number) {
    Header(tag, WireType::Fixed32);
    for (int shift = 0; shift < 32; shift += 8) {
        bytes_.push_back(static_cast<uint8_t>(std::bit_cast<uint32_t>(number) >> shift));
    }
}

void WireWriter::WriteText(int tag, std::string_view text) {
    Header(tag, WireType::LengthDelimited);
    Varint(text.size());
    bytes_.insert(bytes_.end(), text.begin(), text.end());
}

size_t WireWriter::Open(int tag) {
    Header(tag, WireType::LengthDelimited);
    // An offset, as a pointer would not survive the growth of the buffer.
    return bytes_.size();
}

// The length is known only now: it is written behind the body and rotated to its front.
void WireWriter::Close(size_t start) {
    const size_t end = bytes_.size();
    Varint(end - start);
    // With a body at 10 to 12, the length is written at 13 and ends up at 10, with the body at 11
    // to 13.
    std::rotate(bytes_.data() + start, bytes_.data() + end, bytes_.data() + bytes_.size());
}

void WireWriter::Header(int tag, WireType type) {
    Varint(static_cast<uint64_t>(tag) << 3 | static_cast<uint64_t>(type));
}

void WireWriter::Varint(uint64_t number) {
    // The low seven bits go first: 300 becomes AC 02. A negative integer arrives as a huge number
    // and takes ten bytes.
    for (; number >= 0x80; number >>= 7) bytes_.push_back(static_cast<uint8_t>(number | 0x80));
    bytes_.push_back(static_cast<uint8_t>(number));
}

}  // namespace gh
