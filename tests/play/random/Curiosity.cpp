#include "Curiosity.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <numeric>

namespace gh {
namespace {

constexpr double kLureOfDepth = 4;  // For each touch on the way, or the village's many buttons would take all the time.
constexpr size_t kDeepest = 7;

double Novelty(int tries) {
    return 1 / std::pow(1.0 + tries, 2);
}

std::string WithoutDigits(std::string name) {
    std::erase_if(name, [](unsigned char letter) { return std::isdigit(letter); });
    return name;
}

size_t DrawByWeight(const std::vector<double>& weights, Dice& dice) {
    constexpr int32_t kShares = 1'000'000;
    double left = std::accumulate(weights.begin(), weights.end(), 0.0) * dice.Between(0, kShares - 1) / kShares;
    size_t index = 0;
    while (index + 1 < weights.size() && (left -= weights[index]) >= 0) ++index;
    return index;
}

}  // namespace

size_t Curiosity::Choose(std::span<const std::string> things, Dice& dice) {
    for (const std::string& thing : things) {
        Kind& kind = KindOf(thing);
        if (!kind.way.empty()) continue;
        if (taste_ == Taste::OfItsOwn) kind.appeal = dice.Pick({1, 1, 5, 25});
        kind.way = wayHere_;
        kind.way.push_back(thing);
    }
    if (patience_-- == 0) SetOut(dice);

    const auto next = NextOnTheWay(things);
    const size_t chosen = next ? *next : DrawNearby(things, dice);
    Kind& kind = KindOf(things[chosen]);
    if (!next) ++kind.tries;
    ++tries_[things[chosen]];
    wayHere_ = kind.way;
    wayHere_.back() = things[chosen];
    return chosen;
}

Curiosity::Kind& Curiosity::KindOf(const std::string& thing) {
    return kinds_[WithoutDigits(thing)];
}

void Curiosity::SetOut(Dice& dice) {
    std::vector<double> weights;
    for (const auto& [name, kind] : kinds_)
        weights.push_back(kind.appeal * Novelty(kind.tries) *
                          std::pow(kLureOfDepth, std::min(kind.way.size(), kDeepest)));
    Kind& goal = std::next(kinds_.begin(), DrawByWeight(weights, dice))->second;
    ++goal.tries;
    wayAhead_ = goal.way;
    patience_ = dice.Between(8, 24);
}

// The farthest one that is in reach.
std::optional<size_t> Curiosity::NextOnTheWay(std::span<const std::string> things) {
    for (auto step = wayAhead_.end(); step != wayAhead_.begin(); --step) {
        const auto thing = std::ranges::find(things, step[-1]);
        if (thing == things.end()) continue;
        wayAhead_.erase(wayAhead_.begin(), step);
        return thing - things.begin();
    }
    return std::nullopt;
}

size_t Curiosity::DrawNearby(std::span<const std::string> things, Dice& dice) {
    std::vector<double> weights;
    std::map<const Kind*, double> weightOfKind;
    for (const std::string& thing : things)
        weightOfKind[&KindOf(thing)] += weights.emplace_back(Novelty(tries_[thing]));
    for (size_t i = 0; i < things.size(); ++i) {
        const Kind& kind = KindOf(things[i]);
        weights[i] *= kind.appeal * Novelty(kind.tries) / weightOfKind[&kind];
    }
    return DrawByWeight(weights, dice);
}

}  // namespace gh
