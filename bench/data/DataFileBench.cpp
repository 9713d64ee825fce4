#include "data/MeasureReading.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/wire/GhRSCProtocol.h"

namespace gh {
namespace {

void ReadDataFile(benchmark::State& state) {
    MeasureReading(state, [](ByteView file) { benchmark::DoNotOptimize(GhRSCProtocol::FromBytes<GhRSC>(file)); });
}
BENCHMARK(ReadDataFile)->Unit(benchmark::kMillisecond);

void FindRow(benchmark::State& state) {
    const auto rsc = GhRSCProtocol::FromBytes<GhRSC>(LargeDataFile());
    std::vector<int32_t> ids;
    for (const auto& [id, unit] : rsc->unit->dic) ids.push_back(id);
    while (state.KeepRunningBatch(std::ssize(ids))) {
        for (const int32_t id : ids) benchmark::DoNotOptimize(rsc->unit->dic.Find(id));
    }
}
BENCHMARK(FindRow);

}  // namespace
}  // namespace gh
