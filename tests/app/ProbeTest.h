/*
 * Gives tests popups and game states that report on themselves. A probe passes its name and the
 * running hook to the fixture's Note, which extends the shared log and then runs the action that
 * the test has filed under that very entry. AddPopup and AddState build the probes and put them
 * into the global tables, so they come before the step that opens such an id. TakeLog hands the
 * log over for comparison.
 */
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>

#include "app/GameStateTable.h"
#include "app/PopupTable.h"
#include "engine/assets/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "support/GameTest.h"
#include "ui/PopupState.h"

namespace gh {

// Popups and game states that write their hooks into one log, as "A.Start B.OnTop", and do what a test asks in them.
class ProbeTest : public GameTest {
protected:
    template <class Base>
    struct Probe : Base {
        // Set by MakeProbe after construction, so no hook may run before that.
        ProbeTest* test = nullptr;
        std::string name;

        void Note(const std::string& hook) { test->Note(name + "." + hook); }
        // The base starts before the entry is noted and ends after it, so an action filed under
        // either entry finds the base in its started state.
        void Start() override {
            Base::Start();
            Note("Start");
        }
        void End() override {
            Note("End");
            Base::End();
        }
        // From here on the base's own hook is not called.
        void Suspend() override { Note("Suspend"); }
        void Resume() override { Note("Resume"); }
        // Kept out of the log; a later call overwrites it.
        void InputListener() override { test->listening = name + (Input::PrimaryWentUp() ? " to a lift" : ""); }
        void GameLoop() override { Note("GameLoop"); }
        void OnWindowSizeChanged(int width, int) override { Note("Resized" + std::to_string(width)); }
    };

    // A dialog that can be closed.
    struct PlainPopup : PopupState {
        static constexpr const char* kTemplate = "Prefabs/ModelessPopupUIs/Popup_Plain";

        void Start() override { bNotifyPopup = true; }
        std::string TemplatePath() const override { return kTemplate; }
    };

    struct PopupProbe : Probe<PlainPopup> {
        void OnTop() override { Note("OnTop"); }
        void OnNoTop() override { Note("OnNoTop"); }
        void OnPressBackKey() override { PopupState::OnPressBackKey(); }
    };

    struct StateProbe : Probe<GameStateObject> {
        // The entry follows a frame after the loader begins, so a state that is replaced at once
        // leaves "Start" without "Loader".
        Routine Loader() override {
            co_await NextFrame();
            Note("Loader");
        }
        void OnOrientationChanged(ScreenOrientation) override { Note("Turned"); }
    };

    PopupState& AddPopup(std::string name, SUB_GAME_STATE id) {
        // Stored under the path that PlainPopup::TemplatePath answers, or the popup would not find
        // its dialog.
        Resources::Provide(
            PlainPopup::kTemplate,
            Template::Parse("Popup_Plain\n  Popup .dialog\n    Close_Button .primary key=Common_Close closes",
                            "Popup_Plain"));
        PopupTable::Instance().Put(id, MakeProbe<PopupProbe>(std::move(name)));
        return *Game::GetSubGSO(id);
    }
    // One without a scene.
    void AddState(std::string name, GAME_STATE id) {
        GameStateTable::Instance().Put(id, MakeProbe<StateProbe>(std::move(name)));
        Game::GetGSO(id)->sceneName.clear();
    }
    std::string TakeLog() { return std::exchange(log_, {}); }

    std::map<std::string, std::function<void()>> once;  // By entry of the log.
    std::string listening;                              // Who got the last frame's input.

private:
    template <class T>
    std::unique_ptr<T> MakeProbe(std::string name) {
        auto probe = std::make_unique<T>();
        probe->test = this;
        probe->name = std::move(name);
        return probe;
    }
    // The entry is logged first, so whatever the action causes stands after it. Extracting takes
    // the action out before it runs: it runs once, even if it leads to the same entry again, and
    // may file new actions.
    void Note(const std::string& entry) {
        log_ += log_.empty() ? entry : " " + entry;
        if (const auto action = once.extract(entry)) action.mapped()();
    }

    std::string log_;
};

}  // namespace gh
