#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct EventDungeonNotice {
    std::function<void()> onClosed;
};

// Announces over the world map that event dungeons have opened or soon will. It closes by itself.
class EventOpenDungeonPopupState : public PopupWith<EventDungeonNotice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVENT_OPEN_DUNGEON_POPUP_STATE;

    static void OpenPopup(std::function<void()> onClosed);

    void Start() override;
    void OnPressBackKey() override {}
    void End() override;

private:
    Routine CloseWhenPlayed();
};

}  // namespace gh
