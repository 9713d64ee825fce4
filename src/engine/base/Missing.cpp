#include "engine/base/Missing.h"

#include <set>

#include "engine/base/PerRun.h"

namespace gh::Missing {
namespace {

struct Gaps : std::set<std::string> {};

// Names can come from outside, so the list must not grow without end.
constexpr size_t kMostGaps = 10'000;

}  // namespace

void Note(std::string_view where, std::string_view what) {
    auto& gaps = PerRun<Gaps>();
    if (gaps.size() < kMostGaps) gaps.insert(std::string(where).append(": ").append(what));
}

std::vector<std::string> Take() {
    const Gaps gaps = std::exchange(PerRun<Gaps>(), {});
    return {gaps.begin(), gaps.end()};
}

}  // namespace gh::Missing
