#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <cstdlib>
#include <string>

// For tests that go by seed. A script plays other seeds than the usual ones through the environment (scripts/seeds.sh).
//
//     INSTANTIATE_TEST_SUITE_P(, RandomBattleTest, Seeds(8), SeedName);
namespace gh {

inline uint32_t NumberSetting(const char* name, uint32_t usual) {
    const char* given = std::getenv(name);
    return given ? static_cast<uint32_t>(std::stoul(given)) : usual;
}

inline auto Seeds(uint32_t usualCount) {
    return testing::Range(NumberSetting("FIRST_SEED", 0), NumberSetting("END_SEED", usualCount));
}

inline std::string SeedName(const testing::TestParamInfo<uint32_t>& seed) {
    return "Seed" + std::to_string(seed.param);
}

}  // namespace gh
