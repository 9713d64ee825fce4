#include "play/Pace.h"

#include <algorithm>
#include <chrono>

#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/controls/ScrollList.h"
#include "engine/device/Application.h"
#include "engine/input/Finger.h"
#include "engine/io/HttpRequest.h"
#include "engine/scene/Frame.h"
#include "engine/words/TextView.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh::Walk {
namespace {

constexpr std::chrono::seconds kPromptAnswer{2};
constexpr double kSettlingTime = 0.5;  // For a dialog to open, or an answer of the phone to arrive.

// While a slow server is asked the game's clock follows the real one, so that time limits mean what they say.
void NextFrame() {
    if (!Http::WaitUntilIdle(kPromptAnswer)) Time::SkipRealtime(kPromptAnswer.count());
    StepFrame();
}

// A map that glides to a place lets nobody tap anything on it.
bool IsListGliding() {
    bool isGliding = false;
    GameObject::ForEachInScenes<ScrollList>([&](const ScrollList& list) { isGliding |= list.IsBlockingInput(); });
    return isGliding;
}

// The bar with goods and chat stays in reach while a show runs.
bool LeadsOn(const Control* control) {
    const Ref<GameObject> common = GameUI::uiCommonUI();
    const GameObject* bar = common ? common->Find("InfoUIGroup") : nullptr;
    return control->AnswersTaps() && !(bar && control->Object().IsChildOf(*bar));
}

// What was reached in the frame before mostly still is, and to look at all takes long.
bool CanGoOn(Ref<Control>& reached) {
    if (reached && Finger::Look(reached->Object()).point) return true;
    const std::vector<Control*> controls = Finger::ReachableControls();
    const auto found = std::ranges::find_if(controls, LeadsOn);
    reached = found == controls.end() ? nullptr : *found;
    return reached || TextView::AsksForTouch();
}

}  // namespace

bool RunUntil(double seconds, const std::function<bool()>& holds) {
    const double end = Time::ExactRealtime() + seconds;
    while (!holds()) {
        if (Application::IsQuitRequested() || Time::ExactRealtime() >= end) return false;
        NextFrame();
    }
    return true;
}

void RunFor(double seconds) {
    RunUntil(seconds, [] { return false; });
}

bool IsAskingServer() {
    return !QFNetwork::PacketQueue.empty() && !QFNetwork::IsExistNetErrorAlertPopup();
}

void Settle() {
    double quietSince = Time::ExactRealtime();
    Ref<Control> reached;
    RunUntil(kPatience, [&] {
        const bool isBusy = IsAskingServer() || Http::IsBusy() || IsListGliding();
        if (isBusy || !CanGoOn(reached)) quietSince = Time::ExactRealtime();
        return Time::ExactRealtime() - quietSince >= kSettlingTime;
    });
}

}  // namespace gh::Walk
