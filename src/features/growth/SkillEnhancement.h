#pragma once

#include <cstdint>
#include <string>

namespace gh {
class QFUnitInstance;
}

// The chance, in percent, with which a hero casts the stronger form of its first (0) or second (1) active skill. Each
// enhancement raises it by a draw, and the rest up to a higher limit can be bought right after it.
namespace gh::SkillEnhancement {

inline constexpr int32_t kFull = 100;
inline constexpr int32_t kFirstOption = 100;  // The server's number for the first skill; the second one follows.

// The most that a material can add to that skill; 0 without one.
int32_t MostGain(const QFUnitInstance& hero, const QFUnitInstance* material, int32_t order);
int32_t PriceOf(int32_t points);  // In gold, to buy them.

// "30%, up to +15%", with its own colours. Without a material it ends after the chance.
std::string ChanceText(const QFUnitInstance& hero, const QFUnitInstance* material, int32_t order);

}  // namespace gh::SkillEnhancement
