#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "app/startup/StartClient.h"
#include "battle/presentation/CharTransition.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/display/TextView.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "features/pets/QFPetActor.h"
#include "lobby/PlayState.h"
#include "standin/StandInServers.h"
#include "support/Allocations.h"
#include "ui/GameUI.h"

// A frame of the whole client, logged in at the stand-in servers, while the player does nothing. It must not allocate,
// unless something ticks.
namespace gh {
namespace {

constexpr double kLongestStart = 120;
constexpr int kFrames = 3600;   // A minute,
constexpr int kTicks = 3 * 60;  // in which the game's loop, a countdown and the chat each tick once a second.

void Step() {
    Http::WaitUntilIdle(std::chrono::seconds(60));
    StepFrame();
}

bool WalkToVillage() {
    StartClient();
    while (!PlayState::IsPlaying() || SceneLoadState::IsLoading()) {
        if (Time::ExactRealtime() > kLongestStart) return false;
        const Control* start = TextView::FindControl("Touch to start");
        start ? Finger::Tap(start->Object()) : Step();
    }
    return true;
}

void Settle() {
    for (const double end = Time::ExactRealtime() + 10; Time::ExactRealtime() < end;) Step();
}

// The rewards of the day and whatever else greets the player in turn.
void PutGreetingsAway() {
    do {
        Game::ClearSubGameState();
        Settle();
    } while (Game::SubGameStateOBJECT());
}

// Only a frame in which a hero or a pet makes up its mind may allocate, so none does.
void KeepEveryoneStanding() {
    for (CharTransition* hero : GameObject::FindComponentsInScenes<CharTransition>()) hero->AllClearAction();
    for (QFPetActor* pet : GameObject::FindComponentsInScenes<QFPetActor>()) pet->Suspend();
}

void IdleFrame(benchmark::State& state, void (*prepare)()) {
    const auto storage = Folders::Get().built / "bench-storage";
    Folders::Get().data = storage;
    Settings::Set("account", "seasoned");  // The fullest village.
    {
        StandInServers servers;
        servers.chat.isQuiet = true;
        if (WalkToVillage()) {
            PutGreetingsAway();
            KeepEveryoneStanding();
            prepare();
            Settle();
            MeasureFramesWithoutAllocation(state, kTicks);
        } else {
            state.SkipWithError("the village was not reached");
        }
        EndRun();
    }
    std::filesystem::remove_all(storage);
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

BENCHMARK_CAPTURE(IdleFrame, Village, [] {})->Iterations(kFrames)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(IdleFrame, VillageWalking, SendAllHeroesWalking)->Iterations(kFrames)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(IdleFrame, Dialog, RestTheMouseOnADialog)->Iterations(kFrames)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace gh
