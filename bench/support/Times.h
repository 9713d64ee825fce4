#pragma once

#include <cstdlib>

namespace gh {

// How often to do what takes long: as often as usual, or once where ./check only looks whether the benchmarks still
// run.
inline int Times(size_t usual) {
    return std::getenv("BENCH_ONCE") ? 1 : static_cast<int>(usual);
}

}  // namespace gh
