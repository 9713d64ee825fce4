#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <optional>

// The game's one random generator. The order of draws is part of a battle's course, so the engine itself never draws.
// The same seed gives the same draws on every machine.
namespace gh::Random {

int Int(int from, int below);      // The upper end is left out; `from` when the range is empty.
float Real(float from, float to);  // Both ends can come up.

void Seed(uint32_t seed);
// Seeds from the wall clock, unless a test or a tool has chosen a seed.
void SeedFromClock();
// For who only watches the game: afterwards the draws go on as if the step had made none.
void Aside(const std::function<void()>& step);

// The next draws give these numbers, cut to the range that is asked for.
void Script(std::initializer_list<double> draws);
// Is asked for each whole number that is not scripted, and answers none to leave it to chance. May be empty.
using Oracle = std::function<std::optional<int>(int from, int below)>;
void SetOracle(Oracle oracle);

}  // namespace gh::Random
