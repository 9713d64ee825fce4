#include "data/schema/SecProto.h"

#include <bit>

#include "engine/base/Error.h"

namespace gh {
namespace {

constexpr uint32_t kMask = 0x2B5C91A6;

struct Words {
    int32_t data;
    int32_t checksum;

    bool operator==(const Words&) const = default;
};

// Each word has one bit that is always set. The number's lowest bit, which loses its place to it, moves to the
// checksum.
Words Protect(uint32_t bits) {
    const uint32_t hash = (bits ^ kMask) * 0x9E3779B1 >> 20;
    return {static_cast<int32_t>((bits ^ kMask) | 1), static_cast<int32_t>(hash << 2 | 2 | (bits & 1))};
}

uint32_t Reveal(Words words) {
    const uint32_t bits = ((static_cast<uint32_t>(words.data) ^ kMask) & ~1u) | (words.checksum & 1);
    if (Protect(bits) != words) throw FormatError("A protected number does not match its checksum");
    return bits;
}

}  // namespace

int32_t SecProtoInt::Data() const {
    return static_cast<int32_t>(Reveal({data, checksum}));
}

void SecProtoInt::SetData(int32_t number) {
    const Words words = Protect(static_cast<uint32_t>(number));
    data = words.data;
    checksum = words.checksum;
}

float SecProtoFloat::ConvertFloat() const {
    return std::bit_cast<float>(Reveal({data, checksum}));
}

void SecProtoFloat::ConvertData(float number) {
    const Words words = Protect(std::bit_cast<uint32_t>(number));
    data = words.data;
    checksum = words.checksum;
}

void SecProtoDouble::SetData(double number) {
    data = std::to_string(std::bit_cast<uint64_t>(number) ^ (uint64_t{kMask} << 32 | kMask));
}

}  // namespace gh
