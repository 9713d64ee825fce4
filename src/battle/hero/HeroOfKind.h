#pragma once

#include <cstdint>
#include <memory>

namespace gh {

class QFUnitInstance;

// A hero whom nobody owns, for screens that show what one of a kind is like: with the stars that it comes with. Its
// RSC() is none for a kind that this client's data does not know.
std::shared_ptr<QFUnitInstance> HeroOfKind(int32_t rscId, int32_t level = 1);

}  // namespace gh
