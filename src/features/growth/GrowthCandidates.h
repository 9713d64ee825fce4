#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

class QFUnitInstance;

// Those of the heroes whom a growth sub tab accepts, in their order: as its target while it has none, and then as that
// target's material. `isCancelling` is the second mode of the skill power-up.
std::vector<std::shared_ptr<QFUnitInstance>> GrowthCandidates(std::vector<std::shared_ptr<QFUnitInstance>> heroes,
                                                              int32_t subTab, const QFUnitInstance* target,
                                                              bool isCancelling);

}  // namespace gh
