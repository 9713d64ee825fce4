#pragma once

#include <cstdint>
#include <string_view>

#include "data/schema/ShopRows.h"

namespace gh {

class ScreenPart;

// How often a player may summon in one way. Only some regions have such limits, and then not for everything.
namespace SummonLimit {

using Action = VoradSummonLimit::ACTION_TYPE;

bool IsReached(Action action, int32_t rscId, int32_t wanted = 1);  // So many more are too many.
int32_t Left(Action action, int32_t rscId);                        // The largest number where there is no limit.
// Fills a line with the uses so far and the limit, or hides it.
void Show(const ScreenPart& screen, std::string_view line, Action action, int32_t rscId);

}  // namespace SummonLimit

}  // namespace gh
