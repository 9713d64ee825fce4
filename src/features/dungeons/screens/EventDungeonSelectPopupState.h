#pragma once

#include <cstdint>

#include "battle/setup/BattleInfo.h"
#include "ui/PopupState.h"

namespace gh {

struct Dungeon;

// An event dungeon as the list shows it. The tries are those at the opening; the times follow the clock.
struct EventDungeonInfo {
    BattleInfo::EventDungeonType type{};
    const Dungeon* dungeon = nullptr;
    int64_t start_time = 0, end_time = 0;  // 0 without an event.
    int32_t enter_count = 0, limit_count = 0;

    bool operator==(const EventDungeonInfo&) const = default;
};

struct EventDungeonRow : ScreenComponent<> {
    void Show(const EventDungeonInfo& info) const;
    void ShowState(const EventDungeonInfo& info) const;  // Whether it is open, and for how long.
};

// The three event dungeons: which of them is open, and for how long.
class EventDungeonSelectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVENT_DUNGEON_SELECT_POPUP_STATE;

    void Start() override;
    void GameLoop() override;
};

}  // namespace gh
