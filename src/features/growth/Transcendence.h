#pragma once

#include <cstdint>
#include <memory>

namespace gh {

class QFUnitInstance;

// What a hero becomes by transcending with another, who passes on all of its own steps and one more. The common steps
// raise the highest level; those beyond need blessed slots, and raise the stats.
struct Transcendence {
    using Hero = std::shared_ptr<QFUnitInstance>;

    Hero target, material;
    Hero result;  // Nobody owns it.
    int32_t cost = 0;
    bool isOverTranscend = false;  // There are more steps than slots for them.

    static Transcendence Of(const Hero& target, const Hero& material);

    bool AddsLevels() const;
    bool AddsBlessings() const;
    bool AddsStats() const;
};

}  // namespace gh
