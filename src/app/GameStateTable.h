#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <string_view>

#include "app/GameStateId.h"

namespace gh {

class GameStateObject;

// One object for every game state, with the name of its scene.
class GameStateTable {
public:
    static constexpr size_t kCount = static_cast<size_t>(GAME_STATE::GAME_STATE_MAX);

    static GameStateTable& Instance();
    static std::string_view NameOf(GAME_STATE id);  // In plain words, for the log.

    GameStateTable();
    ~GameStateTable();

    GameStateObject* Find(GAME_STATE id) const;  // None for a number that no state has.
    // Makes this the object of the state, which must not be current. Tests put their own so.
    void Put(GAME_STATE id, std::unique_ptr<GameStateObject> state);

private:
    std::array<std::unique_ptr<GameStateObject>, kCount> states_;
};

}  // namespace gh
