/*
 * Decodes wire-format values from memory and checks them on the way. The header handles the
 * one-byte cases; longer or unusual ones end up here, in NextFieldOfAnyHeader and LongVarint. A
 * value method first compares the wire type that NextField left, then moves position_ past the
 * value, so a value can be read once per field.
 */
#include "data/wire/WireReader.h"

#include <bit>
#include <string>

#include "engine/base/Error.h"

namespace gh {

[[gnu::flatten]] void WireReader::ReadInt32AndMoveOn(int32_t& number) {
    number = ReadInt32();
    NextField();
}

int64_t WireReader::ReadInt64() {
    Expect(WireType::Varint);
    return static_cast<int64_t>(Varint());
}

uint8_t WireReader::ReadByte() {
    // As an unsigned number a negative one becomes huge, so a single comparison turns down both
    // sides of the range.
    const auto number = static_cast<uint64_t>(ReadInt64());
    if (number > UINT8_MAX) throw OverflowError("Field " + std::to_string(tag_) + " does not fit a byte");
    return static_cast<uint8_t>(number);
}

bool WireReader::ReadBool() {
    const int64_t number = ReadInt64();
    if (number != 0 && number != 1) Fail("a boolean is neither 0 nor 1");
    return number == 1;
}

float WireReader::ReadFloat() {
    Expect(WireType::Fixed32);
    const auto bytes = Take(4);
    // Lowest byte first. The top byte is widened to unsigned, because as an int its shift could
    // reach the sign bit.
    return std::bit_cast<float>(bytes[0] | bytes[1] << 8 | bytes[2] << 16 | uint32_t{bytes[3]} << 24);
}

std::string_view WireReader::ReadText() {
    Expect(WireType::LengthDelimited);
    const auto bytes = Take(Varint());
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

void WireReader::SkipField() {
    switch (type_) {
        case WireType::Varint: Varint(); break;
        case WireType::Fixed64: Take(8); break;
        case WireType::LengthDelimited: Take(Varint()); break;
        case WireType::Fixed32: Take(4); break;
        case WireType::StartGroup:
            // A group has no length, so its end is found by skipping field after field. ReadNested
            // makes NextField answer 0 at the matching end header and bounds the depth.
            ReadNested([this] {
                while (NextField()) SkipField();
            });
            break;
        default: FailWireType();
    }
}

[[gnu::flatten]] size_t WireReader::CountRun() const {
    size_t count = 0;
    try {
        // Runs ahead on a copy, so this reader stays where it is.
        for (WireReader ahead = *this; ahead.tag_ == tag_ && ahead.type_ == WireType::LengthDelimited; ++count) {
            ahead.Take(ahead.Varint());
            ahead.NextField();
        }
    } catch (const Error&) {
        // The reading tells of the damage when it gets there, unless it meets another fault first.
    }
    return count;
}

int WireReader::NextFieldOfAnyHeader() {
    const uint64_t header = Varint();
    if (header <= UINT32_MAX && NamesField(header)) return OpenField(header);

    // The only header that names no field and is still in order is the end of the current group.
    const uint64_t groupEnd = static_cast<uint64_t>(groupTag_) << 3 | static_cast<uint64_t>(WireType::EndGroup);
    // For an open group with tag 2, the end header is 2 << 3 | 4 = 20.
    if (groupTag_ == 0 || header != groupEnd) Fail("the next field header is invalid");
    return tag_ = 0;
}

uint64_t WireReader::LongVarint() {
    uint64_t number = 0;
    const uint8_t* next = position_;
    for (int shift = 0; shift < 64; shift += 7) {
        if (next == end_) FailAtEnd();
        const uint8_t byte = *next++;
        number |= uint64_t{byte & 0x7Fu} << shift;
        if (byte >= 0x80) continue;
        // The tenth byte has room for bit 63 alone, so it may be 0 or 1.
        if (shift == 63 && byte > 1) break;
        // position_ moves only once the number is complete. The bytes AC 02 give 0x2C + (2 << 7) =
        // 300.
        position_ = next;
        return number;
    }
    Fail("a number does not fit 64 bits");
}

void WireReader::Fail(const char* problem) const {
    throw FormatError("Damaged data at field " + std::to_string(tag_) + ": " + problem);
}

void WireReader::FailWireType() const {
    Fail("the wire type does not fit");
}

// A message with a length is known to be there in full, so what overruns it is damaged, not cut off.
void WireReader::FailAtEnd() const {
    if (lengthDepth_ > 0) Fail("a value runs past the end of its message");
    throw EndOfDataError("The data ends in the middle of a field");
}

}  // namespace gh
