#pragma once

#include "battle/setup/BattleInfo.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The floors of the event dungeon.
class EventDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVENT_DUNGEON_POPUP_STATE;

    void SetDungeonType(BattleInfo::EventDungeonType type) { Pending("EventDungeonPopupState::SetDungeonType", type); }
};

inline const PopupClass<EventDungeonPopupState> kEventDungeonPopupClass;

}  // namespace gh
