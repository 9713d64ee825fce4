#include <cstdlib>
#include <iostream>

#include "app/LogoutSequence.h"
#include "app/startup/NetInitHelper.h"
#include "engine/base/Missing.h"
#include "engine/base/Time.h"
#include "engine/device/Application.h"
#include "engine/text/DateTime.h"
#include "play/random/RandomHand.h"
#include "support/HostileReply.h"
#include "support/PlayerTest.h"
#include "support/Seeds.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// The client reads replies whose numbers and texts are odd, and shows them on its screens. Meanwhile the server's clock
// jumps, and it goes away for a while. The client may log errors, but there is always a way on. SEED_STEPS says how
// many steps each seed plays, and has them told.
class OddServerTest : public SeasonedTest, public testing::WithParamInterface<uint32_t> {
protected:
    // Until the client asks for another login.
    void PlayASession() {
        line_.emplace(server.Address(), [this](const HttpCall& call) { return Answer(call); });
        if (ReadAllAnew()) {
            EnterVillage();
            while (stepsLeft_ > 0 && !Application::IsQuitRequested() && Game::Logout_Seq == Game::LOGOUT_SEQ_NULL)
                TakeStep();
        }
        TakeErrors();
        Missing::Take();
        line_.reset();
    }

    int stepsLeft_ = static_cast<int>(NumberSetting("SEED_STEPS", 30));

private:
    // Answers whether the client has taken it all.
    bool ReadAllAnew() {
        LogoutSequence::ClearCaches();
        isAway_ = false;
        const RoutineHandle requests = Game::Instance()->StartRoutine(NetInitHelper::NetInitStartCoroutine());
        const bool isOver = RunUntil([&] { return !requests.IsRunning() || ErrorDialogText(); }, 60);
        return isOver && !requests.IsRunning();
    }

    void TakeStep() {
        constexpr int64_t kDay = DateTime::kSecondsPerDay;
        if (dice_.OneIn(20)) Time::SetWallClock(Time::WallClock() + dice_.Pick({-400, -1, 1, 7, 400}) * kDay);
        if (dice_.OneIn(isAway_ ? 5 : 30)) isAway_ = !isAway_;
        hand_.TakeStep();
        --stepsLeft_;
        if (!RunUntil([] { return !GameUI::IsLockedInput(); }, 150)) throw Error("the input stays locked");
    }

    HttpAnswer Answer(const HttpCall& call) {
        if (isAway_) return {.fault = HttpAnswer::Fault::Drop};
        HttpAnswer answer = server.Serve(call);
        if (!dice_.OneIn(5)) return answer;
        return HostileReply::Changed(
            std::move(answer), [this](JSONObject data) { return HostileReply::WithOddValues(std::move(data), dice_); });
    }

    Dice dice_{GetParam()};
    RandomHand hand_{dice_, [tells = std::getenv("SEED_STEPS") != nullptr](const std::string& step) {
                         if (tells) std::cout << CurrentPlace() << ": " << step << std::endl;  // It outlasts a crash.
                     }};
    bool isAway_ = false;
    std::optional<HttpStandIn> line_;
};

TEST_P(OddServerTest, LeavesAWayOutOfEveryScreen) {
    for (PlayASession(); stepsLeft_ > 0; PlayASession()) Restart();
}

INSTANTIATE_TEST_SUITE_P(, OddServerTest, Seeds(4), SeedName);

}  // namespace
}  // namespace gh
