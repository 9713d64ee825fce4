#pragma once

#include <functional>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Announces a new league of the world raid.
class WorldRaidOpenNoticePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_OPEN_NOTICE_POPUP_STATE;

    static void OpenPopup(std::function<void()> onClosed) {
        Pending("WorldRaidOpenNoticePopupState::OpenPopup", onClosed);
    }
};

inline const PopupClass<WorldRaidOpenNoticePopupState> kWorldRaidOpenNoticePopupClass;

}  // namespace gh
