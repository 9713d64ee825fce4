#pragma once

#include <benchmark/benchmark.h>

#include <functional>

#include "engine/codes/Bytes.h"

namespace gh {

// A deciphered data file of some megabytes with every field of every table set.
ByteView LargeDataFile();

// Times read, which builds the tree of that file and lets it go, and reports the peak memory of one such reading.
void MeasureReading(benchmark::State& state, const std::function<void(ByteView)>& read);

}  // namespace gh
