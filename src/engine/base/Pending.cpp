#include "engine/base/Pending.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/base/PerRun.h"

namespace gh {
namespace {

struct Calls {
    std::map<std::string, int, std::less<>> counts;
    std::array<const std::string*, 1000> newest{};  // A ring, since some operations are reached every frame.
    size_t written = 0;
};

}  // namespace

void Pending(std::string_view operation) {
    auto& calls = PerRun<Calls>();
    auto entry = calls.counts.find(operation);
    if (entry == calls.counts.end()) entry = calls.counts.emplace(operation, 0).first;
    ++entry->second;
    calls.newest[calls.written++ % calls.newest.size()] = &entry->first;
}

int PendingCount(std::string_view operation) {
    const auto& counts = PerRun<Calls>().counts;
    const auto entry = counts.find(operation);
    return entry == counts.end() ? 0 : entry->second;
}

std::vector<std::string> TakePendingCalls() {
    auto& calls = PerRun<Calls>();
    std::vector<std::string> names;
    for (size_t i = calls.written - std::min(calls.written, calls.newest.size()); i < calls.written; ++i) {
        names.push_back(*calls.newest[i % calls.newest.size()]);
    }
    calls.written = 0;
    return names;
}

}  // namespace gh
