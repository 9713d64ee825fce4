#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/BuffRows.h"

namespace gh {

class BuffInstance;

// What the rules ask of a buff's rows. These raise an ArgumentError when a row is missing.
const Buff& BuffRow(int32_t buffRscId);
Pattern::PATTERN_TYPE TypeOf(const Buff& row);
Pattern::PATTERN_TYPE TypeOf(const BuffInstance& buff);
int32_t PatternOf(const BuffInstance& buff);
bool IsDebuff(const Buff& row);
bool IsDebuff(const BuffInstance& buff);

// Families of patterns.
bool IsShieldPattern(int32_t pattern);
bool IsSharePattern(int32_t pattern);
bool IsBlessingPattern(int32_t pattern);  // It stops so many blows.
bool IsRebirthPattern(int32_t pattern);   // It stops all of them, and ends in death or cure.

// Keeps a buff alive through a step that may remove it.
std::shared_ptr<BuffInstance> Share(BuffInstance& buff);

}  // namespace gh
