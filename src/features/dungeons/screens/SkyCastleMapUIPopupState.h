/*
 * Declares the screen that holds the islands and moves between them. Start puts them in the list
 * through which the other methods reach them, so it must have run first.
 */
#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

class ScrollList;
class SkyCastleAreaUI;

// The map of the sky castle: three islands side by side.
class SkyCastleMapUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_MAP_POPUP_STATE;
    static constexpr int32_t kAreas = 3;

    static void Open();

    void Start() override;
    // Renews the time on each pass of the loop; the rest waits for SetUI.
    void GameLoop() override { ShowRemainTime(); }

    void SetUI();
    SkyCastleAreaUI& GetAreaUI(int32_t number) const;  // From 1.
    bool IsRewardUIOpened() const;
    void SetMapScroll(int32_t area, bool immediate) const;

private:
    ScrollList& Areas() const;
    void OnShowRewardButton() const;
    void Move(int32_t by) const;
    void ShowArrows() const;
    void ShowRemainTime() const;
};

}  // namespace gh
