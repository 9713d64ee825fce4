#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "app/PopupId.h"

namespace gh {

class PopupState;

// One popup object for every id, as its class has registered it (PopupClass in ui/PopupState.h). The ids of the
// developers' popups have no class in the players' program, and can't be opened there.
class PopupTable {
public:
    static PopupTable& Instance();
    static std::vector<SUB_GAME_STATE> IdsWithClass();

    PopupTable();
    ~PopupTable();

    PopupState* Find(SUB_GAME_STATE id);  // None for a number that is no id.
    // Makes this the popup of the id, which must be closed. Tests put their own so.
    void Put(SUB_GAME_STATE id, std::unique_ptr<PopupState> popup);

private:
    std::unordered_map<SUB_GAME_STATE, std::unique_ptr<PopupState>> popups_;
};

}  // namespace gh
