#include "engine/audio/Mixer.h"

#include <benchmark/benchmark.h>

#include "support/Allocations.h"

namespace gh {
namespace {

// The 32 milliseconds that a device asks for, of as many sounds as there can be. The goal is a hundredth of that time.
void MixingManySounds(benchmark::State& state) {
    Mixer mixer;
    for (int i = 0; i < 48; ++i) {
        auto clip = std::make_shared<AudioClip>();
        clip->length = 1;
        mixer.Play(&state, {.clip = std::move(clip), .loop = true}, 1, 1.5f);
    }
    mixer.WaitUntilPrepared();
    std::vector<float> samples(1024);
    const size_t before = AllocationCount();
    for (auto _ : state) mixer.Mix(samples);
    if (AllocationCount() != before) state.SkipWithError("mixing allocates memory");
}
BENCHMARK(MixingManySounds)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
