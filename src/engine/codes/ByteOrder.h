#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <type_traits>

#include "engine/base/Error.h"
#include "engine/codes/Bytes.h"

namespace gh {

// Whole numbers one after another, in a byte order that is told: std::endian::big is that of most network protocols.

template <std::endian kOrder>
class ByteWriter {
public:
    Bytes bytes;

    template <std::integral... Number>
    ByteWriter& Add(Number... numbers) {
        (AddOne(numbers), ...);
        return *this;
    }
    ByteWriter& Add(ByteView more) {
        bytes.insert(bytes.end(), more.begin(), more.end());
        return *this;
    }

private:
    template <std::integral Number>
    void AddOne(Number number) {
        const auto bits = static_cast<std::make_unsigned_t<Number>>(number);
        for (size_t i = 0; i < sizeof bits; ++i) {
            const size_t place = kOrder == std::endian::big ? sizeof bits - 1 - i : i;
            bytes.push_back(static_cast<uint8_t>(bits >> (8 * place)));
        }
    }
};

// It trusts no length: what lies beyond the end raises an EndOfDataError.
template <std::endian kOrder>
class ByteReader {
public:
    explicit ByteReader(ByteView bytes) : left_(bytes) {}

    template <std::integral Number>
    Number Take() {
        using Bits = std::make_unsigned_t<Number>;
        const ByteView bytes = Take(sizeof(Number));
        Bits bits = 0;
        for (size_t i = 0; i < sizeof bits; ++i) {
            const size_t place = kOrder == std::endian::big ? sizeof bits - 1 - i : i;
            bits = static_cast<Bits>(bits | static_cast<Bits>(static_cast<Bits>(bytes[i]) << (8 * place)));
        }
        return static_cast<Number>(bits);
    }
    ByteView Take(size_t count) {
        if (count > left_.size()) throw EndOfDataError("a packet ends too early");
        const ByteView taken = left_.first(count);
        left_ = left_.subspan(count);
        return taken;
    }
    size_t Left() const { return left_.size(); }

private:
    ByteView left_;
};

}  // namespace gh
