/*
 * Turns spaced hex digits into bytes by removing the spaces before decoding.
 */
#pragma once

#include <string>

#include "engine/codes/Hex.h"

namespace gh {

// HexBytes("C2 3E 00")
inline Bytes HexBytes(std::string digits) {
    std::erase(digits, ' ');
    return Hex::Decode(digits);
}

}  // namespace gh
