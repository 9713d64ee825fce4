#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string_view>

#include "data/wire/WireType.h"
#include "engine/codes/Bytes.h"

namespace gh {

// Reads the protocol-buffers wire format from memory, field by field. It trusts no length, allocates nothing and bounds
// the nesting. Bytes that end too early raise EndOfDataError; all other damage raises FormatError.
class WireReader {
public:
    static constexpr int kMaxDepth = 64;

    explicit WireReader(ByteView bytes) : position_(bytes.data()), end_(position_ + bytes.size()), dataEnd_(end_) {}

    // Moves to the next field of the current message and answers its tag; 0 at the message's end.
    int NextField() {
        if (position_ == end_) return groupTag_ == 0 ? tag_ = 0 : NextFieldOfAnyHeader();
        const uint8_t header = *position_;
        if (header >= 0x80 || !NamesField(header)) return NextFieldOfAnyHeader();
        ++position_;
        return OpenField(header);
    }
    int Tag() const { return tag_; }
    WireType Type() const { return type_; }

    // The value of the current field.
    int32_t ReadInt32() {
        Expect(WireType::Varint);
        return Int32();
    }
    int64_t ReadInt64();
    uint8_t ReadByte();  // Above 255 is an OverflowError.
    bool ReadBool();
    float ReadFloat();
    std::string_view ReadText();  // Points into the bytes.
    void SkipField();

    // ReadInt32 and NextField in one step, for the kind that most fields are of.
    void ReadInt32AndMoveOn(int32_t& number);

    // For sizing a list: how many whole length-delimited fields of the current tag follow each other from here.
    size_t CountRun() const;

    // Confines the reader to the current field while readBody reads it to its end.
    void ReadNested(auto&& readBody) {
        const Outer outer = Enter();
        readBody();
        Leave(outer);
    }

    // Hands each number of a length-delimited field to add.
    void ReadPacked(auto&& add) {
        Expect(WireType::LengthDelimited);
        ReadNested([&] {
            while (position_ != end_) add(Int32());
        });
    }

private:
    struct Outer {
        const uint8_t* end;
        int groupTag;
        int lengthDepth;
    };

    Outer Enter() {
        if (++depth_ > kMaxDepth) Fail("messages are nested too deeply");
        const Outer outer{end_, groupTag_, lengthDepth_};
        if (type_ == WireType::StartGroup) {
            groupTag_ = tag_;
            return outer;
        }
        Expect(WireType::LengthDelimited);
        const ByteView body = Take(Varint());
        position_ = body.data();
        end_ = position_ + body.size();
        groupTag_ = 0;
        ++lengthDepth_;
        return outer;
    }
    void Leave(const Outer& outer) {
        end_ = outer.end;
        groupTag_ = outer.groupTag;
        lengthDepth_ = outer.lengthDepth;
        --depth_;
    }

    static bool NamesField(uint32_t header) {
        return header >= 8 && static_cast<WireType>(header & 7) != WireType::EndGroup;
    }
    int OpenField(uint32_t header) {
        type_ = static_cast<WireType>(header & 7);
        return tag_ = static_cast<int>(header >> 3);
    }
    int NextFieldOfAnyHeader();

    void Expect(WireType type) const {
        if (type_ != type) FailWireType();
    }
    uint64_t Varint() { return position_ != end_ && *position_ < 0x80 ? *position_++ : LongVarint(); }
    uint64_t LongVarint();

    // The lengths of values follow no pattern that the processor could foresee, so this takes up to five bytes without
    // a branch on the length.
    [[gnu::always_inline]] uint64_t ValueVarint() {
        uint64_t word;
        if (std::endian::native != std::endian::little || dataEnd_ - position_ < 8) return Varint();
        std::memcpy(&word, position_, sizeof word);
        const uint64_t lastBytes = ~word & 0x80'8080'8080;
        const int length = std::countr_zero(lastBytes) / 8 + 1;
        if (lastBytes == 0 || length > end_ - position_) [[unlikely]]
            return LongVarint();
        position_ += length;
        word &= lastBytes ^ (lastBytes - 1);
        return (word & 0x7F) | (word >> 1 & 0x7F << 7) | (word >> 2 & 0x7F << 14) | (word >> 3 & 0x7F << 21) |
               (word >> 4 & uint64_t{0x7F} << 28);
    }
    [[gnu::always_inline]] int32_t Int32() {
        // Some writers do not extend the sign of a negative number, so all of 32 bits is let through.
        const auto number = static_cast<int64_t>(ValueVarint());
        if (number < INT32_MIN || number > UINT32_MAX) Fail("a number does not fit 32 bits");
        return static_cast<int32_t>(number);
    }
    ByteView Take(uint64_t count) {
        if (count > static_cast<uint64_t>(end_ - position_)) FailAtEnd();
        position_ += count;
        return {position_ - count, position_};
    }

    [[noreturn]] void Fail(const char* problem) const;
    [[noreturn]] void FailWireType() const;
    [[noreturn]] void FailAtEnd() const;

    const uint8_t* position_;
    const uint8_t* end_;  // of the innermost length-delimited message, or of all bytes
    const uint8_t* dataEnd_;
    int tag_ = 0;
    WireType type_ = WireType::Varint;
    int groupTag_ = 0;     // not 0 while the current message is a group
    int depth_ = 0;        // open messages
    int lengthDepth_ = 0;  // those of them that have a length
};

}  // namespace gh
