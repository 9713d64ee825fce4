#include "engine/base/Random.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <optional>
#include <random>

#include "engine/base/Math.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"

namespace gh::Random {
namespace {

// The standard fixes this engine's numbers but not those of its distributions, hence the arithmetic below.
struct Generator {
    std::mt19937 bits;
    bool seedChosen = false;
    std::deque<double> script;
    Oracle oracle;
};

std::optional<double> NextScripted() {
    auto& script = PerRun<Generator>().script;
    if (script.empty()) return std::nullopt;
    const double draw = script.front();
    script.pop_front();
    return draw;
}

}  // namespace

int Int(int from, int below) {
    if (below <= from) return from;
    if (const auto draw = NextScripted()) return std::clamp(FloorToInt(*draw), from, below - 1);
    const Oracle& oracle = PerRun<Generator>().oracle;
    if (const auto draw = oracle ? oracle(from, below) : std::nullopt) return std::clamp(*draw, from, below - 1);
    const auto range = static_cast<uint64_t>(int64_t{below} - from);
    return static_cast<int>(from + static_cast<int64_t>(PerRun<Generator>().bits() * range >> 32));
}

float Real(float from, float to) {
    if (const auto draw = NextScripted()) {
        return std::clamp(static_cast<float>(*draw), std::min(from, to), std::max(from, to));
    }
    constexpr float kLargest24BitNumber = (1 << 24) - 1;
    return std::lerp(from, to, static_cast<float>(PerRun<Generator>().bits() >> 8) / kLargest24BitNumber);
}

void Seed(uint32_t seed) {
    auto& generator = PerRun<Generator>();
    generator.bits.seed(seed);
    generator.seedChosen = true;
}

void SeedFromClock() {
    auto& generator = PerRun<Generator>();
    if (!generator.seedChosen) generator.bits.seed(static_cast<uint32_t>(Time::WallClock()));
}

void Aside(const std::function<void()>& step) {
    struct Restored {
        Generator& generator = PerRun<Generator>();
        Generator kept = std::exchange(generator, {});
        ~Restored() { generator = std::move(kept); }
    } restored;
    step();
}

void SetOracle(Oracle oracle) {
    PerRun<Generator>().oracle = std::move(oracle);
}

void Script(std::initializer_list<double> draws) {
    auto& script = PerRun<Generator>().script;
    script.insert(script.end(), draws);
}

}  // namespace gh::Random
