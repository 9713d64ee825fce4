/*
 * Fills a scene with animated heroes from one parsed template and times two things over it: a
 * whole frame, and a single raycast. MakeCrowd sets both up before the timed loop, so neither
 * parsing nor instantiation is counted.
 */
#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/MethodList.h"
#include "engine/scene/Template.h"
#include "engine/view/Physics.h"

namespace gh {
namespace {

struct Walker : Component {
    void Methods(MethodList& method) override {
        // The hero's clip names Footstep, so this empty handler gives that event something to
        // call.
        method("Footstep", [] {});
    }
};

void MakeCrowd(int64_t count) {
    const auto model = Template::Parse(R"(
Hero      collider 80x160 clip walk 0.2 loop auto Footstep@0.1
  Model   skeleton bone=hand,30,50 walk 0.2 loop auto step@0.1
  Aura    particles 1 loop auto follower of=../Model bone=hand
)",
                                       "Hero");
    for (int i = 0; i < count; ++i) {
        GameObject& hero = model->Instantiate();
        hero.localPosition.x = 100.f * i;
        hero.AddComponent<Walker>();
    }
}

void FrameOfAnimatedModels(benchmark::State& state) {
    MakeCrowd(state.range());
    for (auto _ : state) StepFrame();
    EndRun();
}
BENCHMARK(FrameOfAnimatedModels)->Arg(200);

void NearestHitAmongColliders(benchmark::State& state) {
    MakeCrowd(state.range());
    // The ray starts at x = 500, where the sixth hero stands (i = 5, 100 * 5).
    for (auto _ : state) benchmark::DoNotOptimize(Physics::Raycast({{500, 0, -100}, {0, 0, 1}}));
    EndRun();
}
BENCHMARK(NearestHitAmongColliders)->Arg(200);

}  // namespace
}  // namespace gh
