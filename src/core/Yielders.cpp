#include "core/Yielders.h"

#include <unordered_map>

#include "engine/base/PerRun.h"

namespace gh::Yielders {
namespace {

constexpr float kCommonLengths[] = {0.01f, 0.02f, 0.03f, 0.1f, 0.15f, 0.2f, 0.3f, 0.5f, 1, 2, 2.5f, 10};

using Waits = std::unordered_map<float, Seconds>;

const Seconds& Ensure(Waits& waits, float seconds) {
    return waits.try_emplace(seconds, Seconds{seconds}).first->second;
}

struct Cache {
    Cache() {
        for (const float seconds : kCommonLengths) Ensure(_timeIntervalFix, seconds);
    }

    Waits _timeIntervalFix;
    Waits _timeIntervalVariable;
};

}  // namespace

const Seconds& Get(float seconds) {
    Cache& cache = PerRun<Cache>();
    return Ensure(cache._timeIntervalFix.contains(seconds) ? cache._timeIntervalFix : cache._timeIntervalVariable,
                  seconds);
}

void Set(float seconds) {
    Ensure(PerRun<Cache>()._timeIntervalFix, seconds);
}

void ClearVariableDic() {
    PerRun<Cache>()._timeIntervalVariable.clear();
}

}  // namespace gh::Yielders
