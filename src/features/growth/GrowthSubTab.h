#pragma once

#include <cstdint>

// The numbers of the growth tab's sub tabs, by which shortcuts ask for them and preferences are stored.
namespace gh::GrowthSubTab {

inline constexpr int32_t kPowerUp = 1, kMix = 2, kMixRandom = 3, kTranscend = 4;
inline constexpr int32_t kSkillPowerUp = 5, kSkillEnhance = 6, kSeal = 7;

}  // namespace gh::GrowthSubTab
