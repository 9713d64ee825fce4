#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

// A hundred objects, each with a control, a sprite or a label.
constexpr const char* kScreen = R"(
Screen             sprite 1200x700
  Goods            list 400x600 at=0,0,-100
  Name             field at=400,300
  Tabs             sprite
    {00..03}       radio "Tab"
  Option{0..4}     toggle key=Option_Name
  Slot{01..19}     button 120x120 at=-400,0 "Buy"
    Icon           sprite 100x100 picture=coin
    Stock          bar
)";

void InstanceOfAScreenOfControls(benchmark::State& state) {
    const auto screen = Template::Parse(kScreen, "Screen");
    for (auto _ : state) {
        GameObject& instance = screen->Instantiate();
        state.PauseTiming();
        instance.Destroy();
        StepFrame();
        state.ResumeTiming();
    }
    EndRun();
}
BENCHMARK(InstanceOfAScreenOfControls)->Unit(benchmark::kMicrosecond);

void FrameOfDraggingALongList(benchmark::State& state) {
    GameObject& camera = Template::Parse("Camera z=-1000 camera", "Camera")->Instantiate();
    UIManager::Instance().SetCamera(camera.Get<Camera>(""), kAllLayers);
    ScrollList& list = Template::Parse(kScreen, "Screen")->Instantiate().Get<ScrollList>("Goods");
    const auto row = Template::Parse("Row item 400x100\n  Buy button 400x100 \"Buy\"", "Row");
    for (int i = 0; i < state.range(); ++i) list.AppendNew(row.get());

    InputQueue::Press({640, 360});
    int frame = 0;
    for (auto _ : state) {
        InputQueue::Move({640, 400.f + frame++ % 200});
        StepFrame();
    }
    if (frame > 1 && list.ScrollPosition() == 0) state.SkipWithError("the list did not move");
    EndRun();
}
BENCHMARK(FrameOfDraggingALongList)->Arg(300)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
