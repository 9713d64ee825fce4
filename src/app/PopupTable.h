#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <vector>

#include "app/PopupId.h"

namespace gh {

class PopupState;

// One popup object for every id, with its template and full-screen flag. The developers' popups
// have no class in the players' program, and can't be opened there.
class PopupTable {
public:
    static constexpr size_t kCount = static_cast<size_t>(SUB_GAME_STATE::SUB_GAME_STATE_MAX);

    static PopupTable& Instance();
    static std::vector<SUB_GAME_STATE> IdsWithClass();

    PopupTable();
    ~PopupTable();

    PopupState* Find(SUB_GAME_STATE id);  // None for a number that is no id.
    // Makes this the popup of the id, which must be closed. Tests put their own so.
    void Put(SUB_GAME_STATE id, std::unique_ptr<PopupState> popup);

private:
    std::array<std::unique_ptr<PopupState>, kCount> popups_;
};

}  // namespace gh
