#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace gh {

class QFRuneInstance;

// What feeding runes to a rune costs, and what it would bring.
struct RunePowerUpPlan {
    using Rune = std::shared_ptr<QFRuneInstance>;

    static constexpr int32_t powerupRuneMaterialCount = 6;

    Rune target;  // May be none, and then all figures are 0.
    std::vector<Rune> materials;

    bool IsFull() const { return std::ssize(materials) >= powerupRuneMaterialCount; }
    bool IsMaterial(const QFRuneInstance& rune) const;
    std::vector<int64_t> MaterialIds() const;
    bool HasPreciousMaterial() const;  // Of legend quality, or better.

    int64_t Experience() const;  // The target's, afterwards.
    int32_t GetLevelUpByMaterial() const;
    bool IsLevelUp() const;
    bool IsMaxExpByMaterial() const;
    int32_t GetCost() const;            // In gold.
    int32_t GetBlessStoneCost() const;  // If they are used, for the levels gained.

    // --- Levels

    static int32_t MaxLevel();
    static int64_t ExperienceOf(int32_t level);              // With which it begins.
    static float ShareOf(int32_t level, double experience);  // How much of it is done; 1 at the highest.

    // --- Chances, in words

    static std::string OptionChance(const QFRuneInstance& rune, bool withStones);  // That the next level raises one.
    // That the quality rises: with the next level, or the first one at which it can. "" at the highest quality.
    static std::string QualityChance(const QFRuneInstance& rune);
};

}  // namespace gh
