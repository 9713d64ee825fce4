#pragma once

#include <algorithm>
#include <array>
#include <compare>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace gh {

// Something to sort by. It answers none for a thing whose static row is missing.
//
//     const SortKey<Hero> level{[](const Hero& hero) { return hero.lv; }};
//     const SortOrder<Hero> byLevel{level.High(), id.Low()};
template <class Thing>
struct SortKey {
    std::function<std::optional<int64_t>(const Thing&)> of;
    bool highFirst = false;

    SortKey High() const { return {of, true}; }
    SortKey Low() const { return {of, false}; }
    SortKey First() const { return High(); }  // For a flag.
    SortKey Last() const { return Low(); }
};

template <class Thing>
using SortOrder = std::vector<SortKey<Thing>>;  // The first key that differs decides.

// A thing's place in an order. What cannot be judged comes last.
class SortRank {
public:
    static SortRank OfNothing() {
        SortRank rank;
        rank.standing_ = Standing::Absent;
        return rank;
    }

    SortRank& Then(int64_t lowFirst) {
        values_.at(count_++) = lowFirst;
        return *this;
    }
    template <class Thing>
    SortRank& Then(const SortOrder<Thing>& order, const Thing& thing) {
        for (const SortKey<Thing>& key : order) {
            const std::optional<int64_t> value = key.of(thing);
            if (!value) standing_ = Standing::Unknown;
            Then(key.highFirst ? ~value.value_or(0) : value.value_or(0));
        }
        return *this;
    }

    auto operator<=>(const SortRank&) const = default;

private:
    enum class Standing { Known, Unknown, Absent };

    Standing standing_ = Standing::Known;
    std::array<int64_t, 12> values_{};
    size_t count_ = 0;
};

// Each thing's rank is worked out once.
template <class Thing>
void SortByRank(std::vector<std::shared_ptr<Thing>>& things, const auto& rankOf) {
    using Ranked = std::pair<SortRank, std::shared_ptr<Thing>>;
    std::vector<Ranked> ranked;
    ranked.reserve(things.size());
    for (const auto& thing : things) ranked.emplace_back(thing ? rankOf(*thing) : SortRank::OfNothing(), thing);
    std::ranges::stable_sort(ranked, {}, &Ranked::first);
    std::ranges::transform(ranked, things.begin(), &Ranked::second);
}

}  // namespace gh
