#include <benchmark/benchmark.h>
#include <rapidjson/document.h>

#include <nlohmann/json.hpp>
#include <string>

#include "core/JSONObjectPool.h"
#include "engine/text/Format.h"

// Building and dropping the tree of a 1 MB reply. The pooled nodes may take twice as long as a well-kept library.
namespace gh {
namespace {

// A list of heroes, as the largest replies are.
const std::string& Reply() {
    static const std::string reply = [] {
        std::string heroes;
        for (int64_t n = 0; heroes.size() < 1 << 20; ++n) {
            heroes += Format(R"({0}{{"unit_id":{1},"unit_rsc_id":{2},"level_now":{3},"exp":{4},"is_lock":{5},)"
                             R"("rate":{6:F3},"name":"Hero \uc601\uc6c5 {2}","date_created":"2020-03-04 05:06:07",)"
                             R"("skill_list":[{{"skill_rsc_id":{2},"level":1}},{{"skill_rsc_id":{4},"level":{3}}}],)"
                             R"("equipment":[{1},0,{4}]}})",
                             n ? "," : "", 9000000000 + n * 7919, 10000 + n % 977, 1 + n % 60, n * n % 100003,
                             n % 3 ? "false" : "true", n % 1000 / 7.0);
        }
        return R"({"api":"UnitState","retcode":100,"retdata":{"unit_list":[)" + heroes + "]}}";
    }();
    return reply;
}

void ReadReply(benchmark::State& state, bool (*read)(const std::string&)) {
    const std::string& reply = Reply();
    for (auto _ : state) {
        if (!read(reply)) state.SkipWithError("the reply was misread");
    }
    state.SetBytesProcessed(state.iterations() * reply.size());
}

bool Pooled(const std::string& text) {
    auto tree = JSONObjectPool::New(text);
    const bool whole = tree->HasField("retdata");
    JSONObjectPool::Store(std::move(tree));
    return whole;
}

bool RapidJson(const std::string& text) {
    rapidjson::Document tree;
    return !tree.Parse(text.c_str()).HasParseError();
}

bool Nlohmann(const std::string& text) {
    return nlohmann::json::parse(text).contains("retdata");
}

BENCHMARK_CAPTURE(ReadReply, pooled, Pooled)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ReadReply, rapidjson, RapidJson)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ReadReply, nlohmann, Nlohmann)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
