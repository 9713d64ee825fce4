#pragma once

#include <span>
#include <string>
#include <string_view>

#include "net/RequestKind.h"

namespace gh {

// One member of the reply to a combined request. Most are the reply of a single request, and go to its reader.
struct StateBlock {
    using Reader = void (*)(JSONRef json, QFNetResult& netResult);

    std::string_view key;
    Reader read;
    const std::string& (*answers)() = nullptr;  // The name of the request that the start of the game can now spare.
    void (*then)() = nullptr;
    bool isReadWhenAbsent = false;
};

template <class Request>
constexpr StateBlock InPlaceOf(std::string_view key, StateBlock::Reader read, void (*then)() = nullptr) {
    return {key, read, RequestName<Request>, then};
}

constexpr StateBlock Always(std::string_view key, StateBlock::Reader read) {
    return {.key = key, .read = read, .isReadWhenAbsent = true};
}

// In the order of the table. An error in one block ends the reading there.
void ReadStateBlocks(std::span<const StateBlock> blocks, JSONRef json, QFNetResult& netResult);

}  // namespace gh
