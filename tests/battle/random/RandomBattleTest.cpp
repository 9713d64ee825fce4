#include <cstdlib>

#include "RandomBattle.h"

namespace gh {
namespace {

// scripts/random-battles sets these to play others.
uint32_t SeedSetting(const char* name, uint32_t usual) {
    const char* given = std::getenv(name);
    return given ? static_cast<uint32_t>(std::stoul(given)) : usual;
}

class RandomBattleTest : public testing::TestWithParam<uint32_t> {};

TEST_P(RandomBattleTest, BreaksNoRuleAndGoesTheSameWayAgain) {
    constexpr uint32_t kOneReplayIn = 5;
    const RandomBattle::Story story = RandomBattle(GetParam()).PlayToTheEnd();
    if (HasFailure() || GetParam() % kOneReplayIn != 0) return;

    const RandomBattle::Story again = RandomBattle(GetParam()).PlayToTheEnd();
    const auto [first, second] = std::ranges::mismatch(story, again);
    if (first == story.end() && second == again.end()) return;
    ADD_FAILURE() << "FAULT the same seed has given another battle:\n  " << (first != story.end() ? *first : "its end")
                  << "\n  " << (second != again.end() ? *second : "its end");
}

INSTANTIATE_TEST_SUITE_P(, RandomBattleTest, testing::Range(SeedSetting("FIRST_SEED", 0), SeedSetting("END_SEED", 8)),
                         [](const auto& seed) { return "Seed" + std::to_string(seed.param); });

}  // namespace
}  // namespace gh
