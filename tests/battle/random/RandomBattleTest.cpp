/*
 * Plays a battle for each seed and fails on any fault; for every fifth seed it plays again and
 * compares the two stories line by line.
 */
#include "RandomBattle.h"
#include "support/Seeds.h"

namespace gh {
namespace {

class RandomBattleTest : public testing::TestWithParam<uint32_t> {};

TEST_P(RandomBattleTest, BreaksNoRuleAndGoesTheSameWayAgain) {
    constexpr uint32_t kOneReplayIn = 5;
    const RandomBattle::Story story = RandomBattle(GetParam()).PlayToTheEnd();
    if (HasFailure() || GetParam() % kOneReplayIn != 0) return;

    const RandomBattle::Story again = RandomBattle(GetParam()).PlayToTheEnd();
    // Stops at the shorter story's end, so only two ends together mean equality.
    const auto [first, second] = std::ranges::mismatch(story, again);
    if (first == story.end() && second == again.end()) return;
    ADD_FAILURE() << "FAULT the same seed has given another battle:\n  " << (first != story.end() ? *first : "its end")
                  << "\n  " << (second != again.end() ? *second : "its end");
}

INSTANTIATE_TEST_SUITE_P(, RandomBattleTest, Seeds(8), SeedName);

}  // namespace
}  // namespace gh
