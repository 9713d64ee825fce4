#pragma once

#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <random>

namespace gh {

// Chance for whoever makes up a battle or plays at random. It leaves the game's own generator alone.
class Dice {
public:
    explicit Dice(uint32_t seed) : generator_(seed) {}

    int32_t Between(int32_t least, int32_t most) {
        return least + static_cast<int32_t>(generator_() % static_cast<uint32_t>(most - least + 1));
    }
    bool OneIn(int32_t cases) { return Between(1, cases) == 1; }

    auto Pick(const auto& choices) {
        return std::data(choices)[Between(0, static_cast<int32_t>(std::size(choices)) - 1)];
    }
    template <class T>
    T Pick(std::initializer_list<T> choices) {
        return Pick<std::initializer_list<T>>(choices);
    }

private:
    std::mt19937 generator_;
};

// Each choice comes up once in so many seeds.
auto InTurn(const auto& choices, uint32_t seed) {
    return std::data(choices)[seed % std::size(choices)];
}

}  // namespace gh
