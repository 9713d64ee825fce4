#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

class QFUnitInstance;

// Whether a growth sub tab accepts the hero: as its target while it has none, and then as that target's material.
// `isCancelling` is the second mode of the skill power-up. If asked to, a toast tells why not. The seal has rules of
// its own, for which it must know all heroes.
bool IsGrowthCandidate(const QFUnitInstance& hero, int32_t subTab, const QFUnitInstance* target, bool isCancelling,
                       bool tellsWhy);

// Those of the heroes whom it accepts, in their order.
std::vector<std::shared_ptr<QFUnitInstance>> GrowthCandidates(std::vector<std::shared_ptr<QFUnitInstance>> heroes,
                                                              int32_t subTab, const QFUnitInstance* target,
                                                              bool isCancelling);

}  // namespace gh
