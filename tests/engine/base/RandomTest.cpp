/*
 * Replays a seeded sequence to show that a draw made aside uses up neither the scripted 5 nor the
 * next seeded number.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

namespace gh {
namespace {

TEST(RandomTest, WhatIsDrawnAsideChangesNoLaterDraw) {
    const auto draw = [] { return Random::Int(0, 1'000'000); };
    Random::Seed(7);
    const int first = draw(), second = draw();
    Random::Seed(7);
    EXPECT_EQ(draw(), first);
    Random::Script({5});
    Random::Aside(draw);
    EXPECT_EQ(draw(), 5);
    EXPECT_EQ(draw(), second);
}

}  // namespace
}  // namespace gh
