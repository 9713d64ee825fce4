/*
 * Times two things on a list of 400 records built from a text template: opening it and scrolling
 * through it. Both benchmarks get their list from OpenList, and both call EndRun last, so that the
 * next one does not start in their scene.
 */
#include <numeric>

#include "engine/base/PerRun.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "support/Allocations.h"
#include "ui/rows/RecordList.h"

// A list of 400 records opens within a frame of 16 ms, and scrolling through it allocates nothing.
namespace gh {
namespace {

constexpr int kRecords = 400;
constexpr const char* kList = R"(
List         stack records 800x600
  Row        row sprite 800x80
    Icon     sprite 60x60
    Name     text "Name"
    Buy      button 160x60 "Buy")";

struct GoodsRow : ScreenComponent<> {
    // Shown for even numbers only, so a row reused for a neighbouring record has to switch its
    // name on or off.
    void Show(int number) { Get<SpriteText>("Name").rendererEnabled = number % 2 == 0; }
};

auto& OpenList(const Template& screen) {
    std::vector<int> numbers(kRecords);
    std::iota(numbers.begin(), numbers.end(), 0);
    auto& list = ObjectPart(screen.Instantiate()).Records<GoodsRow>("");
    list.Show(std::move(numbers));
    return list;
}

void ListOfRecordsOpening(benchmark::State& state) {
    const auto screen = Template::Parse(kList, "List");
    for (auto _ : state) {
        GameObject& list = OpenList(*screen).Object();
        // Taking the list down is left out of the time, as is parsing the template above.
        state.PauseTiming();
        list.Destroy();
        StepFrame();
        state.ResumeTiming();
    }
    EndRun();
}
BENCHMARK(ListOfRecordsOpening)->Unit(benchmark::kMicrosecond);

void ListOfRecordsScrolling(benchmark::State& state) {
    RecordView& view = OpenList(*Template::Parse(kList, "List")).View();
    StepFrame();
    const auto pass = [&] {
        for (int record = 0; record < kRecords; ++record) view.ScrollTo(record);
        view.ScrollTo(0);
    };
    // First-time allocations fall into this pass, outside the count.
    pass();
    size_t allocated = 0;
    for (auto _ : state) {
        const size_t before = AllocationCount();
        pass();
        allocated += AllocationCount() - before;
    }
    if (allocated > 0) state.SkipWithError("scrolling allocated");
    EndRun();
}
BENCHMARK(ListOfRecordsScrolling)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
