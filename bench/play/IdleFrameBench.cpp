#include <benchmark/benchmark.h>

#include "battle/presentation/CharTransition.h"
#include "engine/controls/Control.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/words/TextView.h"
#include "features/pets/QFPetActor.h"
#include "standin/StandInAccounts.h"
#include "support/Allocations.h"
#include "support/StartupTest.h"
#include "support/Times.h"
#include "ui/GameUI.h"

// A frame of the whole client, logged in at the stand-in servers, while the player does nothing. It must not allocate,
// unless something ticks.
namespace gh {
namespace {

constexpr int kFrames = 3600;   // A minute,
constexpr int kTicks = 3 * 60;  // in which the game's loop, a countdown and the chat each tick once a second.

class Idler : public StartupTest {
public:
    Idler() {
        // The fullest village.
        servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("seasoned"); });
        servers->chat.isQuiet = true;
        RunToTitle();
        TouchAndRunToVillage();
    }

    // The rewards of the day and whatever else greets the player in turn.
    static void PutGreetingsAway() {
        do {
            Game::ClearSubGameState();
            Settle();
        } while (Game::SubGameStateOBJECT());
    }

    static void Settle() { RunFor(10); }

private:
    void TestBody() override {}
};

// Only a frame in which a hero or a pet makes up its mind may allocate, so none does.
void KeepEveryoneStanding() {
    for (CharTransition* hero : GameObject::FindComponentsInScenes<CharTransition>()) hero->AllClearAction();
    for (QFPetActor* pet : GameObject::FindComponentsInScenes<QFPetActor>()) pet->Suspend();
}

void IdleFrame(benchmark::State& state, void (*prepare)()) {
    Idler player;
    player.PutGreetingsAway();
    KeepEveryoneStanding();
    prepare();
    player.Settle();
    MeasureFramesWithoutAllocation(state, kTicks);
}

// Goal: under 50 microseconds. The way is so slow that nobody arrives while the frames are timed.
void SendAllHeroesWalking() {
    for (CharTransition* hero : GameObject::FindComponentsInScenes<CharTransition>()) {
        hero->SetForcedCharWalkAction({-hero->GetPosition().x, -250, 0}, 1000);
        hero->CancelInvoke();
    }
}

void RestTheMouseOnADialog() {
    GameUI::OpenMessagePopup("Title", "Text");
    Input::SetMousePresent(true);
    InputQueue::Move(Finger::PointOf(TextView::FindControl("OK")->Object()));
}

BENCHMARK_CAPTURE(IdleFrame, Village, [] {})->Iterations(Times(kFrames))->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(IdleFrame, VillageWalking, SendAllHeroesWalking)
    ->Iterations(Times(kFrames))
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(IdleFrame, Dialog, RestTheMouseOnADialog)->Iterations(Times(kFrames))->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
