#pragma once

#include <memory>
#include <string>

#include "app/GameStateId.h"
#include "app/PopupId.h"
#include "data/ViewObserver.h"
#include "engine/scene/Routine.h"

namespace gh {

enum class ScreenOrientation;

// Base of the game states and of the popups. There is one object for each id, which lives for the whole run: its
// fields keep their values from one visit to the next.
class GameStateObject : public ViewObserver {
public:
    enum class GS_State { NONE = -1, INITIALIZE, LOADING, PLAYING, SUSPEND, ENDING };

    std::string sceneName;
    GAME_STATE game_state = GAME_STATE::GAME_STATE_MAX;
    SUB_GAME_STATE sub_game_state = SUB_GAME_STATE::SUB_GAME_STATE_MAX;

    GameStateObject() = default;
    GameStateObject(const GameStateObject&) = delete;
    GameStateObject& operator=(const GameStateObject&) = delete;

    GS_State State() const { return m_state; }

    virtual Routine Loader() { return {}; }  // After Start, behind the loading screen, when a scene was loaded.
    virtual void Start() {}
    virtual void InputListener() {}  // Every frame while it is in front.
    virtual void GameLoop() {}       // About once a second.
    virtual void End() {}
    virtual void Resume() {}   // The full-screen popup that covered it is gone.
    virtual void Suspend() {}  // A full-screen popup covers it.
    virtual void ConfigCameraSetting() {}
    virtual float NoticeRoom() const { return 0; }  // So high is what it keeps free for them below its upper bar.
    virtual void OnWindowSizeChanged(int /*previousWidth*/, int /*previousHeight*/) {}
    virtual void OnOrientationChanged(ScreenOrientation /*previous*/) {}

protected:
    GS_State m_state = GS_State::INITIALIZE;
};

void RegisterGameStateClass(GAME_STATE id, std::unique_ptr<GameStateObject> (*make)());

// Makes T the class of the game state T::kId. Stands in the class's .cpp file:
//     const GameStateClass<TitleState> registered;
template <class T>
struct GameStateClass {
    GameStateClass() {
        RegisterGameStateClass(T::kId, [] { return std::unique_ptr<GameStateObject>(new T()); });
    }
};

}  // namespace gh
