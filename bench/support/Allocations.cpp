/*
 * Replaces the global new and delete so that each thread counts its own allocations, and uses that
 * count to find frames that allocate.
 */
#include "support/Allocations.h"

#include <cstdlib>
#include <new>
#include <string>

#include "engine/scene/Frame.h"

namespace {

thread_local size_t allocations = 0;

}  // namespace

void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++allocations;
    return std::malloc(size);
}

// Goes through the form above, which does the counting, so one request adds one.
void* operator new(size_t size) {
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept {
    std::free(memory);
}

void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

namespace gh {

size_t AllocationCount() {
    return allocations;
}

void MeasureFramesWithoutAllocation(benchmark::State& state, int mayAllocate) {
    int allocating = 0;
    for (auto _ : state) {
        const size_t before = allocations;
        StepFrame();
        // Adds 1 for a frame, however often it allocated.
        allocating += allocations != before;
    }
    if (allocating > mayAllocate) state.SkipWithError((std::to_string(allocating) + " frames allocated").c_str());
}

}  // namespace gh
