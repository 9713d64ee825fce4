#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "app/PopupId.h"

namespace gh {

class PopupState;

// One popup object for every id, as its class has registered it (PopupClass in ui/PopupState.h). They remember what the
// player chose on them, so each account gets new ones. The ids of the developers' popups have no class in the players'
// program, and can't be opened there.
class PopupTable {
public:
    static PopupTable& Instance();
    static std::vector<SUB_GAME_STATE> IdsWithClass();

    PopupTable();
    ~PopupTable();

    PopupState* Find(SUB_GAME_STATE id);  // None for a number that is no id.
    // Makes this the popup of the id, which must be closed. Tests put their own so.
    void Put(SUB_GAME_STATE id, std::unique_ptr<PopupState> popup);
    void BeginAnew();

private:
    using Popups = std::unordered_map<SUB_GAME_STATE, std::unique_ptr<PopupState>>;

    Popups popups_;
    Popups former_;  // The last account's: the logout may have begun on one of them.
};

}  // namespace gh
