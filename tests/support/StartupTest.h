#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "standin/StandInServers.h"
#include "support/GameTest.h"

namespace gh {

// Fixture for the whole client as a player starts it, from the first scene on, with all stand-ins around it. The first
// scene is loaded and no frame has run, so the servers can still be told what to do.
//
//     RunToTitle();
//     TouchAndRunToVillage();
class StartupTest : public GameTest {
protected:
    static constexpr std::string_view kTouch = "Tap to start";

    StartupTest();

    // Ends the run and starts the next with the same data folder and new servers. What is to happen to the phone
    // between the two happens `meanwhile`.
    void Restart(const std::function<void()>& meanwhile = [] {});

    // These raise an error that shows the screen when it does not come.
    static void RunToTitle();  // Until it waits for the touch.
    static void RunToVillage();
    static void TouchAndRunToVillage();
    static std::string RunToDialog();  // Answers its message.

    // The names of the requests that have reached the game server since the last call.
    std::vector<std::string> TakeSentApis();

    std::optional<StandInServers> servers;  // The phone of these tests is theirs, not ThePhone.

private:
    void StartRun();
    static void RunTo(std::string_view goal, const std::function<bool()>& isReached);
};

}  // namespace gh
