#pragma once

#include "features/dungeons/screens/PlayedNoticePopupState.h"

namespace gh {

// The title card of the sky castle.
class SkyCastleIntroPopupState : public PlayedNoticePopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_INTRO_POPUP_STATE;
    static void Open(std::function<void()> onClosed);
};

// Tells that it has opened.
class SkyCastleOpenDungeonPopupState : public PlayedNoticePopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_OPEN_DUNGEON_POPUP_STATE;
    static void OpenPopup(std::function<void()> onClosed);
};

// Tells that the second or the third level of an area has opened.
class SkyCastleDifficultyNoticePopupState : public PlayedNoticePopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_DIFFICULTY_NOTICE_POPUP_STATE;
    static void Open(int32_t level, std::function<void()> onClosed);

    void Start() override;
    void End() override;
};

}  // namespace gh
