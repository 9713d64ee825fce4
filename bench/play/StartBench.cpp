#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <map>
#include <string>

#include "engine/base/Folders.h"
#include "engine/text/Format.h"
#include "support/Times.h"

namespace gh {
namespace {

using Clock = std::chrono::steady_clock;

// When the program printed each of its lines, in milliseconds from its start; nothing when it failed.
std::map<std::string, double> WalkToTheVillage(const std::filesystem::path& data) {
    const auto program = Folders::Get().built.parent_path() / "glimmerhold";
    const auto start = Clock::now();
    FILE* output =
        popen(Format("exec '{0}' --until village --data '{1}'", program.string(), data.string()).c_str(), "r");
    if (!output) return {};
    std::map<std::string, double> moments;
    for (char line[500]; std::fgets(line, sizeof line, output);) {
        moments.emplace(line, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    }
    if (pclose(output) != 0) moments.clear();
    return moments;
}

// The whole program with its stand-in servers, from an empty phone or from one that has played before. The splash takes
// no time on a walk. The goals: 300 ms to the title, 1000 ms from the touch to the village, 150 MB.
void Start(benchmark::State& state, bool isFirst) {
    const auto data = std::filesystem::temp_directory_path() / Format("glimmerhold-bench-{0}", getpid());
    if (!isFirst) WalkToTheVillage(data);
    double toTitle = 0, toVillage = 0;
    for (auto _ : state) {
        if (isFirst) std::filesystem::remove_all(data);
        const auto moments = WalkToTheVillage(data);
        if (moments.empty()) return state.SkipWithError("the village was not reached");
        toTitle += moments.at("The title waits for a touch.\n");
        toVillage += moments.at("State entered: village\n") - moments.at("Logging in.\n");
    }
    std::filesystem::remove_all(data);

    rusage usage{};
    getrusage(RUSAGE_CHILDREN, &usage);
    state.counters["to_title_ms"] = {toTitle, benchmark::Counter::kAvgIterations};
    state.counters["to_village_ms"] = {toVillage, benchmark::Counter::kAvgIterations};
    state.counters["peak_MB"] = static_cast<double>(usage.ru_maxrss) / 1024;
}
BENCHMARK_CAPTURE(Start, first, true)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(Times(10));
BENCHMARK_CAPTURE(Start, again, false)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(Times(10));

}  // namespace
}  // namespace gh
