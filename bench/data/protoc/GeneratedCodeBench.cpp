// What ReadDataFile has to beat. The generated code has less to do: it keeps a map as a list of entries, looks for no
// double key and checks no value record.

#include <GhRSC.pb.h>

#include "data/MeasureReading.h"

namespace gh {
namespace {

void Parse(interop::GhRSC_MetaInfo& root, ByteView file, benchmark::State& state) {
    if (!root.ParseFromArray(file.data(), static_cast<int>(file.size()))) state.SkipWithError("The file was refused");
}

void ReadWithProtocCode(benchmark::State& state) {
    MeasureReading(state, [&](ByteView file) {
        interop::GhRSC_MetaInfo root;
        Parse(root, file, state);
    });
}
BENCHMARK(ReadWithProtocCode)->Unit(benchmark::kMillisecond);

void ReadWithProtocCodeInArena(benchmark::State& state) {
    MeasureReading(state, [&](ByteView file) {
        google::protobuf::Arena arena;
        Parse(*google::protobuf::Arena::CreateMessage<interop::GhRSC_MetaInfo>(&arena), file, state);
    });
}
BENCHMARK(ReadWithProtocCodeInArena)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
