/*
 * Plays the client as a finger would: a step rolls the dice, settles on a spot or a key, tells of
 * itself, touches the screen and then lets frames run. Spots come from Choose, which gathers what
 * can be reached and leaves the pick to a Curiosity, or from Anywhere, which ignores what lies
 * there. All chance comes from the one Dice passed in, so an added, dropped or reordered draw
 * changes every later step of a seed. Faults found on the way are thrown as Error.
 */
#include "RandomHand.h"

#include "app/Game.h"
#include "app/GameStateTable.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "support/LooksLikeButton.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr double kSlowFrame = 0.1;  // Long waits pass as on a slow phone.

// The condition is asked before each frame, so none runs if it already holds; a request to quit
// ends the wait too.
void Pass(double seconds, double frame, const std::function<bool()>& isOver = {}) {
    const double end = Time::ExactRealtime() + seconds;
    while (Time::ExactRealtime() < end && !Application::IsQuitRequested() && !(isOver && isOver())) StepFrame(frame);
}

// An open popup counts as loaded even in the two loading states, unless the input is locked, so
// that it can be tapped.
bool IsLoading() {
    if (!Game::IsStarted() || GameUI::IsLockedInput()) return true;
    return !Game::SubGameStateOBJECT() &&
           (Game::GameState == Game::SCENELOAD_STATE || Game::GameState == Game::GAMEINIT_STATE);
}

}  // namespace

std::string CurrentPlace() {
    if (!Game::IsStarted() || !Game::CurrentGSO()) return "start";
    const PopupState* top = Game::SubGameStateOBJECT();
    return top ? top->PrefabName() : std::string(GameStateTable::NameOf(Game::GameState));
}

// The bounds are cumulative percentages, after typing has had its chance. Watching takes only roll
// 22 in the village, but 22 to 40 elsewhere: a roll of 30 taps at home and waits in a battle.
void RandomHand::TakeStep() {
    const int32_t roll = dice_.Between(1, 100);
    const bool isInVillage = Game::GameState == Game::PLAY_STATE;
    if (UIManager::Instance().Focus() && dice_.OneIn(2)) {
        Type();
    } else if (roll <= 3) {
        GoBack();
    } else if (roll <= 7) {
        Tap(Anywhere());
    } else if (roll <= 10) {
        Hold(AnyThing());
    } else if (roll <= 16) {
        // Drawn in a statement of its own, because C++ leaves the order of arguments open and the
        // draws must keep theirs.
        const Spot from = AnyThing();
        Drag(from, dice_.OneIn(2) ? Anywhere() : AnyThing());
    } else if (roll <= 21) {
        TapTwice(Choose(exploring_));
    } else if (roll <= (isInVillage ? 22 : 40)) {
        Watch();
    } else {
        Tap(Choose(exploring_));
    }
    Pause();
}

void RandomHand::TakeStepHome() {
    const int32_t roll = dice_.Between(1, 10);
    if (UIManager::Instance().Focus() && dice_.OneIn(2)) {
        Type();  // A new player gets nowhere without a name.
    } else if (roll <= 3) {
        GoBack();
    } else if (roll == 4) {
        Watch();
    } else {
        Tap(roll == 5 ? Anywhere() : Choose(homing_));
    }
    Pause();
}

// What looks like a button is heard, once its tap has come: something may slip in front of it.
void RandomHand::Tap(const Spot& spot) {
    tell_("tap " + spot.name);
    Finger::PressAt(spot.point);
    const Ref<Control> pressed = UIManager::Instance().Pressed();
    const std::string button = pressed && LooksLikeButton(*pressed) ? pressed->Object().Path() : "";
    if (pressed && pressed->AcceptsInput() && IsIdleButton(*pressed)) throw Error(button + " does nothing");
    bool isTapped = false;
    if (pressed) pressed->onInput.Add(&isTapped, [&](const POINTER_INFO& pointer) { isTapped |= pointer.IsTap(); });
    // Drops what has sounded up to the press, so that only sounds from the lift on can answer the
    // tap.
    AudioSource::TakePlayed();
    Finger::Lift();
    // The listener refers to a local variable and must not outlive this call; the variable's
    // address is its key.
    if (pressed) pressed->onInput.RemoveAllOf(&isTapped);
    if (isTapped && !button.empty() && QFSound::SE_ON && AudioSource::TakePlayed().empty())
        throw Error("a silent tap on " + button);
}

void RandomHand::TapTwice(const Spot& spot) {
    tell_("tap twice " + spot.name);
    Finger::TapAt(spot.point);
    Finger::TapAt(spot.point);
}

void RandomHand::Hold(const Spot& spot) {
    const bool goesBack = dice_.OneIn(5);
    tell_("hold " + spot.name + (goesBack ? " and go back meanwhile" : ""));
    Finger::PressAt(spot.point);
    Pass(dice_.Pick({0.4, 1.5}), kSlowFrame);
    if (goesBack) Finger::Back();
    Finger::Lift();
}

void RandomHand::Drag(const Spot& from, const Spot& to) {
    tell_("drag " + from.name + " to " + to.name);
    Finger::PressAt(from.point);
    if (dice_.OneIn(2)) return Finger::CarryTo(to.point);
    Finger::MoveTo(to.point, 4);
    Finger::Lift();
}

void RandomHand::Type() {
    const std::string_view start = dice_.Pick({"Ann", "", " ", "왕", "[#FF0000]", "👩‍👧"});
    const std::string text =
        dice_.OneIn(20) ? std::string(100'000, 'W') : Format("{0}{1}", start, dice_.Between(0, 99));
    // The cut shortens only the long run of W. The other texts stay under 20 bytes, so no
    // character is split.
    tell_("type " + text.substr(0, 20));
    Finger::Type(text);
    if (UIManager::Instance().Focus() && dice_.OneIn(2)) Finger::Done();
}

void RandomHand::GoBack() {
    tell_("back");
    Finger::Back();
}

// Long enough for a battle to end by itself.
void RandomHand::Watch() {
    const double seconds = dice_.Pick({2, 8, 30, 90});
    tell_(Format("wait up to {0} s", seconds));
    // The place is noted once, at the start: a popup that opens after 4 of 30 seconds ends the
    // wait there.
    Pass(seconds, kSlowFrame, [place = CurrentPlace()] { return CurrentPlace() != place; });
}

void RandomHand::Pause() {
    // With 0 frames the next step follows at once, on a screen that is still moving.
    if (dice_.OneIn(5)) return Pass(dice_.Between(0, 3) * kFrameSeconds, kFrameSeconds);
    Pass(dice_.Pick({0.2, 0.5, 1.0}), dice_.Pick({0.03, kSlowFrame}));
    // If loading takes longer than this, the hand goes on regardless.
    Pass(30, kSlowFrame, std::not_fn(IsLoading));
}

// Among the controls that a finger reaches, mostly those of the top popup; without one also among the figures.
RandomHand::Spot RandomHand::Choose(Curiosity& curiosity) {
    std::vector<std::string> names;
    std::vector<Vector2> points;
    const PopupState* top = Game::IsStarted() ? Game::SubGameStateOBJECT() : nullptr;
    // One time in eight the controls outside the popup are offered as well.
    const bool staysInPopup = top && top->RootObj() && !dice_.OneIn(8);
    for (const Control* control : Finger::ReachableControls()) {
        if (staysInPopup && !control->Object().IsChildOf(*top->RootObj())) continue;
        names.push_back(control->Object().Path());
        points.push_back(*Finger::Look(control->Object()).point);
    }
    std::vector<Seen> sight;
    if (!top) GatherSight(sight);
    for (const Seen& seen : sight) {
        if (!dynamic_cast<const SkeletonAnimation*>(seen.renderer)) continue;
        // The number goes on from the controls: after five of them the first figure is number 5.
        names.push_back(Format("figure {0} in the {1}", names.size(), CurrentPlace()));
        points.push_back(seen.Shown().Center());
    }
    if (names.empty()) return Anywhere();
    const size_t chosen = curiosity.Choose(names, dice_);
    return {names[chosen], points[chosen]};
}

RandomHand::Spot RandomHand::AnyThing() {
    // A fresh one for each call, so that holds and drags neither follow nor change what exploring_
    // has learned.
    Curiosity untaught;
    return Choose(untaught);
}

RandomHand::Spot RandomHand::Anywhere() {
    const int32_t x = dice_.Between(0, Screen::Width() - 1), y = dice_.Between(0, Screen::Height() - 1);
    // Only the name counts y from the opposite edge: at a height of 720, y = 0 is told as 720.
    return {Format("{0},{1}", x, Screen::Height() - y), {static_cast<float>(x), static_cast<float>(y)}};
}

}  // namespace gh
