/*
 * Times three costs of the scene engine: a frame full of updates and waiting routines, the
 * building of one large template instance, and the painting of stacked screens. Each benchmark
 * builds its scene first and keeps that work out of the timed loop, then finishes with EndRun.
 */
#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/controls/UIManager.h"
#include "engine/display/Painter.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/view/Camera.h"
#include "support/Allocations.h"

namespace gh {
namespace {

class Idler : public Component {
public:
    void Update() override { Object().localPosition.x += 1; }

    // The kind picks what the routine waits for, again and again. It must be 0, 1 or 2: with
    // another value no branch suspends, and the loop would spin forever.
    Routine Idle(int kind) {
        while (true) {
            if (kind == 0) co_await Seconds(0.5f);
            if (kind == 1) co_await NextFrame();
            if (kind == 2) co_await Until([this] { return Object().localPosition.x < 0; });
        }
    }
};

// 10,000 objects, 1,000 components with a frame step, 500 waiting routines. The goal is 500 microseconds.
void BusyFrame(benchmark::State& state) {
    UIManager::Instance();
    for (int i = 0; i < 1000; ++i) {
        GameObject& object = GameObject::Create("Idler");
        for (int child = 0; child < 9; ++child) GameObject::Create("Limb", &object);
        Idler& walker = object.AddComponent<Idler>();
        // Even i gives 500 routines, and i % 3 spreads them over the kinds: i = 0, 2, 4 start
        // kinds 0, 2, 1, and so on.
        if (i % 2 == 0) walker.StartRoutine(walker.Idle(i % 3));
    }
    // The first frame after the objects are made is run here, outside the measured ones.
    StepFrame();
    MeasureFramesWithoutAllocation(state);
    EndRun();
}
BENCHMARK(BusyFrame)->Unit(benchmark::kMicrosecond);

constexpr std::string_view kHundredNodes = R"(
    Shop            sprite 1500x880 grid=5 clip Open 0.3
      Title         text "The village shop" size=36
      {Buy,Sell}    button "A caption"
      Tabs/{1..3}   radio
      Goods{01..15} sprite
        Icon        sprite 96x96 picture=potion
        Name        text "Potion of [#FFD040]vigour"
        Buy         button 200x50 "1,200"
        Sold        off z=-1 at=0,0 sprite 200x60)";

// The goal is 100 microseconds.
void InstanceOfAHundredNodes(benchmark::State& state) {
    const auto shop = Template::Parse(kHundredNodes, "shop");
    for (auto _ : state) {
        GameObject& instance = shop->Instantiate();
        // Only Instantiate is timed. The instance is destroyed and a frame stepped while the clock
        // stands, so instances don't pile up from one iteration to the next.
        state.PauseTiming();
        instance.DestroyImmediate();
        StepFrame();
        state.ResumeTiming();
    }
    EndRun();
}
BENCHMARK(InstanceOfAHundredNodes)->Unit(benchmark::kMicrosecond);

// A screen over a shade over another screen. The goal is 8 milliseconds.
void PaintAFullScreen(benchmark::State& state) {
    Template::Parse("Camera at=0,0,-100 camera size=480", "camera")->Instantiate();
    const auto shop = Template::Parse(kHundredNodes, "shop");
    shop->Instantiate();
    Template::Parse("Shade sprite 2000x1000 color=#000000A0", "shade")->Instantiate();
    shop->Instantiate();
    Painter painter;
    // No frame is stepped between the paintings, so each one draws the same scene. Handing over
    // the pixel pointer keeps the result in use for the optimiser.
    for (auto _ : state) benchmark::DoNotOptimize(painter.Paint().pixels.data());
    EndRun();
}
BENCHMARK(PaintAFullScreen)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
