#pragma once

#include <functional>
#include <map>
#include <utility>

#include "app/PopupId.h"

namespace gh {

// Tells EveryPopupTest how to open a popup that a plain push leaves without its arguments. A feature lists its own in a
// file of openings/:
//     const SampleOpening notice(Game::MESSAGE_POPUP, [] { GameUI::OpenMessagePopup("Title", "Text"); });
struct SampleOpening {
    SampleOpening(SUB_GAME_STATE id, std::function<void()> open) { All()[id] = std::move(open); }

    static std::map<SUB_GAME_STATE, std::function<void()>>& All() {
        static std::map<SUB_GAME_STATE, std::function<void()>> all;
        return all;
    }
};

}  // namespace gh
