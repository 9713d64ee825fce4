#pragma once

#include <memory>

#include "app/PopupId.h"
#include "features/stages/DungeonDB.h"

namespace gh {

class QFNetResult;

// The screen of a dungeon outside the story, and the state from the server that it shows. It is opened from the world
// map, and again after a battle.
struct FeatureScreen {
    enum class Ask { WhenMissing, WhenStale, Always };
    using Request = std::shared_ptr<QFNetResult>;

    DUNGEON_CATEGORY category;
    SUB_GAME_STATE popup;
    DungeonDB::SubDB cache;
    Ask ask;
    Request (*request)();
    void (*refresh)();  // None for a screen that is pushed only once its state is there.

    // Of the tower and the equipment, jewel, pet, rune, event and advance dungeons. Raises an ArgumentError for others.
    static const FeatureScreen& Of(DUNGEON_CATEGORY category);

    // Answers the request for the state, or none when the state is known. A refusal leaves the screen closed.
    Request Open() const { return Open(ask); }
    Request Open(Ask when) const;

private:
    bool MustAsk(Ask when) const;
    void ShowState() const;
};

}  // namespace gh
