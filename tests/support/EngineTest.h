#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/GameObject.h"
#include "support/TempFolder.h"

namespace gh {

// Fixture for whatever runs on the engine: a run of its own with an empty data folder, a fixed seed and a fixed date.
// The test fails when an error is logged that it has not taken.
class EngineTest : public testing::Test {
public:
    static bool IsRunning() { return running_ > 0; }

protected:
    EngineTest();
    ~EngineTest() override;

    static void Step(int frames = 1);
    static void RunFor(double realSeconds);
    // Steps frames until the condition holds; false when it has not after so many seconds on the engine's clock.
    [[nodiscard]] static bool RunUntil(const std::function<bool()>& condition, double realSeconds = 10);

    // An instance of a template that is given as text, under the template's plain name.
    static GameObject& Make(std::string_view templateText, GameObject* parent = nullptr);

    // Ends the run and begins the next with the same data folder, as when the player starts the client again.
    void Restart();

    // The errors logged since the last call.
    std::vector<std::string> TakeErrors();
    // Every line logged in this test, errors included.
    const std::vector<std::string>& Logged() const { return logged_; }
    void ForgetLog() { logged_.clear(); }

private:
    void BeginRun();

    static inline int running_ = 0;

    TempFolder dataFolder_;
    std::vector<std::string> errors_, logged_;
};

}  // namespace gh
