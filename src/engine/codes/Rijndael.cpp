#include "engine/codes/Rijndael.h"

#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/base/Error.h"

namespace gh {
namespace {

// A column of the state is one word with row 0 in its lowest byte, just as it lies in memory.
static_assert(std::endian::native == std::endian::little);

using Box = std::array<uint8_t, 256>;

// Multiplication in GF(2^8).
constexpr uint8_t Multiply(uint8_t a, uint8_t b) {
    uint8_t product = 0;
    for (; b != 0; b >>= 1, a = uint8_t(a << 1 ^ (a & 0x80 ? 0x1B : 0))) {
        if (b & 1) product ^= a;
    }
    return product;
}

// Each byte's inverse under an affine map. The powers of 3 reach every byte but 0; those of 0xF6 are their inverses.
constexpr Box MakeBox() {
    Box box{0x63};
    uint8_t byte = 1, inverse = 1;
    do {
        box[byte] = 0x63;
        for (int turn = 0; turn <= 4; ++turn) box[byte] ^= std::rotl(inverse, turn);
        byte = Multiply(byte, 3);
        inverse = Multiply(inverse, 0xF6);
    } while (byte != 1);
    return box;
}

constexpr Box Inverted(const Box& box) {
    Box inverted{};
    for (int byte = 0; byte < 256; ++byte) inverted[box[byte]] = uint8_t(byte);
    return inverted;
}

// For each row and byte, what it adds to its column: substitution and column mixing in one look-up.
using RoundTable = std::array<std::array<uint32_t, 256>, 4>;

constexpr RoundTable MakeTable(const Box& box, std::array<uint8_t, 4> factors) {
    RoundTable table{};
    for (int byte = 0; byte < 256; ++byte) {
        uint32_t column = 0;
        for (int row = 0; row < 4; ++row) column |= uint32_t(Multiply(box[byte], factors[row])) << 8 * row;
        for (int row = 0; row < 4; ++row) table[row][byte] = std::rotl(column, 8 * row);
    }
    return table;
}

struct Direction {
    RoundTable round;
    RoundTable lastRound;  // substitutes without mixing
    int shiftSign;
};

constexpr Box kBox = MakeBox();
constexpr Box kInverseBox = Inverted(kBox);
constexpr Direction kForward{MakeTable(kBox, {2, 1, 1, 3}), MakeTable(kBox, {1, 0, 0, 0}), 1};
constexpr Direction kBackward{MakeTable(kInverseBox, {14, 9, 13, 11}), MakeTable(kInverseBox, {1, 0, 0, 0}), -1};

uint32_t LookUp(const RoundTable& table, uint32_t row0, uint32_t row1, uint32_t row2, uint32_t row3) {
    return table[0][row0 & 0xFF] ^ table[1][row1 >> 8 & 0xFF] ^ table[2][row2 >> 16 & 0xFF] ^ table[3][row3 >> 24];
}

uint32_t Substitute(uint32_t word) {
    return LookUp(kForward.lastRound, word, word, word, word);
}

uint32_t Unmix(uint32_t column) {
    column = Substitute(column);  // The table undoes this again.
    return LookUp(kBackward.round, column, column, column, column);
}

std::vector<uint32_t> ExpandKey(ByteView key, size_t wordCount) {
    const size_t keyWords = key.size() / 4;
    std::vector<uint32_t> words(wordCount);
    std::memcpy(words.data(), key.data(), key.size());
    uint8_t roundConstant = 1;
    for (size_t i = keyWords; i < wordCount; ++i) {
        uint32_t word = words[i - 1];
        if (i % keyWords == 0) {
            word = Substitute(std::rotr(word, 8)) ^ roundConstant;
            roundConstant = Multiply(roundConstant, 2);
        } else if (keyWords == 8 && i % keyWords == 4) {
            word = Substitute(word);
        }
        words[i] = words[i - keyWords] ^ word;
    }
    return words;
}

// Unrolled, so that the shifted positions are constants and the state stays in registers.
template <int ShiftSign, class State>
[[gnu::always_inline]] inline State Round(const RoundTable& table, const State& state, const State& key) {
    constexpr int kColumns = std::tuple_size_v<State>;
    constexpr int kWideShift = kColumns == 8 ? 1 : 0;  // The widest block shifts its last two rows one further.
    State next;
#pragma unroll
    for (int column = 0; column < kColumns; ++column) {
        const auto shifted = [&](int shift) { return state[(column + kColumns + ShiftSign * shift) % kColumns]; };
        next[column] =
            key[column] ^ LookUp(table, shifted(0), shifted(1), shifted(2 + kWideShift), shifted(3 + kWideShift));
    }
    return next;
}

template <const Direction& direction, class State>
void TransformBlocks(Bytes& bytes, const std::vector<State>& keys) {
    for (size_t offset = 0; offset < bytes.size(); offset += sizeof(State)) {
        State state;
        std::memcpy(&state, &bytes[offset], sizeof state);
        for (size_t column = 0; column < state.size(); ++column) state[column] ^= keys.front()[column];
        for (size_t round = 1; round + 1 < keys.size(); ++round) {
            state = Round<direction.shiftSign>(direction.round, state, keys[round]);
        }
        state = Round<direction.shiftSign>(direction.lastRound, state, keys.back());
        std::memcpy(&bytes[offset], &state, sizeof state);
    }
}

}  // namespace

template <size_t BlockSize>
Rijndael<BlockSize>::Rijndael(ByteView key) {
    if (key.size() != 16 && key.size() != 24 && key.size() != 32) {
        throw ArgumentError("a cipher key must have 16, 24 or 32 bytes");
    }
    const size_t rounds = std::max(kColumns, key.size() / 4) + 6;
    const auto words = ExpandKey(key, (rounds + 1) * kColumns);
    encryptionKeys_.resize(rounds + 1);
    std::memcpy(encryptionKeys_.data(), words.data(), words.size() * sizeof(uint32_t));

    decryptionKeys_.assign(encryptionKeys_.rbegin(), encryptionKeys_.rend());
    for (size_t round = 1; round < rounds; ++round) {
        for (uint32_t& column : decryptionKeys_[round]) column = Unmix(column);
    }
}

template <size_t BlockSize>
Bytes Rijndael<BlockSize>::Encrypt(ByteView plain) const {
    const size_t padding = BlockSize - plain.size() % BlockSize;
    Bytes bytes(plain.size() + padding, uint8_t(padding));
    std::ranges::copy(plain, bytes.begin());
    TransformBlocks<kForward>(bytes, encryptionKeys_);
    return bytes;
}

template <size_t BlockSize>
std::optional<Bytes> Rijndael<BlockSize>::Decrypt(ByteView cipher) const {
    if (cipher.empty() || cipher.size() % BlockSize != 0) return {};
    Bytes bytes(cipher.begin(), cipher.end());
    TransformBlocks<kBackward>(bytes, decryptionKeys_);

    const uint8_t padding = bytes.back();
    if (padding == 0 || padding > BlockSize || std::count(bytes.end() - padding, bytes.end(), padding) != padding)
        return {};
    bytes.resize(bytes.size() - padding);
    return bytes;
}

template class Rijndael<16>;
template class Rijndael<32>;

}  // namespace gh
