#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Error.h"
#include "net/ServerReturnCodes.h"

namespace gh::StandIn {

using Code = ServerReturnCodes;

// The stand-in's own codes, which the client answers with its general error dialog.
inline constexpr int32_t kCannotSave = 998;
inline constexpr int32_t kBadRequest = 999;  // An argument is missing or absurd.

// Ends a rule: the client gets the code, and nothing that the rule has done is kept.
class Refusal : public Error {
public:
    explicit Refusal(int32_t code) : Error("refused with " + std::to_string(code)), code(code) {}

    const int32_t code;
};

inline void Require(bool condition, int32_t code = kBadRequest) {
    if (!condition) throw Refusal(code);
}

}  // namespace gh::StandIn
