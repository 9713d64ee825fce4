#include "support/EngineTest.h"

#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"

namespace gh {
namespace {

constexpr int64_t kTestDate = 1'780'315'200;                // 2026-06-01 12:00 UTC
constexpr std::string_view kTestZone = "Pacific/Auckland";  // There it is another day than on any server.

}  // namespace

EngineTest::EngineTest() {
    ++running_;
    BeginRun();
}

EngineTest::~EngineTest() {
    EndRun();
    --running_;
    EXPECT_THAT(errors_, testing::IsEmpty()) << "errors were logged";
}

void EngineTest::BeginRun() {
    Folders::Get().data = dataFolder_.Path();
    Random::Seed(1);
    Time::SetWallClock(kTestDate);
    Settings::Set("time-zone", kTestZone);
    Log::AddListener([this](std::string_view text, std::string_view where, LogType type) {
        logged_.push_back(where.empty() ? std::string(text) : std::string(text) + " (in " + std::string(where) + ")");
        if (type != LogType::Log && type != LogType::Warning) errors_.push_back(logged_.back());
    });
}

void EngineTest::Restart() {
    EndRun();
    BeginRun();
}

void EngineTest::Step(int frames) {
    for (int i = 0; i < frames; ++i) StepFrame();
}

void EngineTest::RunFor(double realSeconds) {
    Step(RoundToInt(realSeconds / kFrameSeconds));
}

bool EngineTest::RunUntil(const std::function<bool()>& condition, double realSeconds) {
    const double end = Time::ExactRealtime() + realSeconds;
    while (!condition()) {
        if (Time::ExactRealtime() >= end) return false;
        Step();
    }
    return true;
}

GameObject& EngineTest::Make(std::string_view templateText, GameObject* parent) {
    const auto parsed = Template::Parse(templateText, "test");
    GameObject& instance = parsed->Instantiate(parent);
    instance.name = parsed->name;
    return instance;
}

std::vector<std::string> EngineTest::TakeErrors() {
    return std::exchange(errors_, {});
}

}  // namespace gh
