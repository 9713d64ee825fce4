#pragma once

#include <benchmark/benchmark.h>

namespace gh {

size_t AllocationCount();  // Of this thread, so far.

// Times frames of whatever is in the scene. The benchmark fails when one of them allocates memory.
void MeasureFramesWithoutAllocation(benchmark::State& state);

}  // namespace gh
