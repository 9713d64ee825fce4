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

void MeasureFramesWithoutAllocation(benchmark::State& state) {
    size_t inFrames = 0;
    for (auto _ : state) {
        const size_t before = allocations;
        StepFrame();
        inFrames += allocations - before;
    }
    if (inFrames > 0) state.SkipWithError(("the frames allocated " + std::to_string(inFrames) + " times").c_str());
}

}  // namespace gh
