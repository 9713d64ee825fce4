#pragma once

#include <cstdint>

#include "core/QFDictionary.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The stored form of numbers by number, which several preference records share: {"18":20000,"3":19990}.
using NumbersByNumber = QFDictionary<int32_t, int64_t>;

JSONObject ToNumberedMembers(const NumbersByNumber& numbers);
// Replaces or adds what the object names. A member whose name is no number is passed over.
void ReadNumberedMembers(JSONRef object, NumbersByNumber& numbers);

}  // namespace gh
