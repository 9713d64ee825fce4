#include "data/MeasureReading.h"

#include <malloc.h>

#include <fstream>
#include <string>

#include "data/interop/ProtoSchema.h"

namespace gh {
namespace {

constexpr int kRowsPerTable = 400;

double StatusMegabytes(std::string_view name) {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with(name)) return std::stod(line.substr(name.size())) / 1024;
    }
    return 0;
}

double PeakMegabytes(const std::function<void()>& work) {
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5;  // Lowers the high-water mark to what is resident now.
    const double before = StatusMegabytes("VmRSS:");
    work();
    return StatusMegabytes("VmHWM:") - before;
}

}  // namespace

ByteView LargeDataFile() {
    static const std::string bytes = ProtoSchema().FullFile(kRowsPerTable)->SerializeAsString();
    return AsBytes(bytes);
}

void MeasureReading(benchmark::State& state, const std::function<void(ByteView)>& read) {
    const ByteView file = LargeDataFile();
    state.counters["file_MiB"] = static_cast<double>(file.size()) / (1 << 20);
    state.counters["peak_MiB"] = PeakMegabytes([&] { read(file); });
    for (auto _ : state) read(file);
    state.SetBytesProcessed(state.iterations() * std::ssize(file));
}

}  // namespace gh
