/*
 * Turns the damage of one attack into a row of single blows with small random differences that
 * still add up exactly.
 */
#include "features/secret/SecretBlows.h"

#include "engine/base/Random.h"

namespace gh {

std::vector<int64_t> SecretBlows::Split(int64_t damage, int32_t heroes) {
    constexpr float kDamageRandomRange = 0.1f;  // Half of it to each side.
    const int32_t count = kRounds * heroes;
    if (count == 0) return {};
    // Both divisions round down: 1010 for 4 heroes gives 20 blows with a share of 50, and a change
    // of at most 2. The 10 left over falls to the last blow, along with what the changes add up
    // to.
    const int64_t share = damage / kRounds / heroes;
    const auto most = static_cast<int32_t>(static_cast<float>(share) * kDamageRandomRange * 0.5f);
    std::vector<int64_t> blows;
    for (int64_t left = damage; std::ssize(blows) < count; left -= blows.back()) {
        const int32_t change = Random::Int(-most, most);
        blows.push_back(std::ssize(blows) + 1 == count ? left : share + change);
    }
    return blows;
}

}  // namespace gh
