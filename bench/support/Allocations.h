#pragma once

#include <benchmark/benchmark.h>

namespace gh {

size_t AllocationCount();  // Of this thread, so far.

// Times frames of whatever is in the scene. The benchmark fails when more than so many of them allocate memory.
void MeasureFramesWithoutAllocation(benchmark::State& state, int mayAllocate = 0);

}  // namespace gh
