#include "features/worldraid/screens/WorldRaidOpenNoticePopupState.h"

#include "app/Game.h"

namespace gh {

namespace {
const PopupClass<WorldRaidOpenNoticePopupState> registered("WorldRaid/Popup_NoticeWorldRaid");
}

void WorldRaidOpenNoticePopupState::OpenPopup(std::function<void()> onClosed) {
    Game::Push<WorldRaidOpenNoticePopupState>({std::move(onClosed)});
}

}  // namespace gh
