#pragma once

#include <cstdint>
#include <span>

#include "features/events/AttendanceInfo.h"
#include "ui/PopupState.h"

namespace gh {

class AttendanceUI;

// The daily rewards: one board for each kind. Choosing a kind claims what it has.
class CombineAttendancePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::COMBINE_ATTENDANCE_POPUP_STATE;

    CombineAttendancePopupState();

    // On this kind; without one, on the first that has something to claim.
    static void OnOpen(ATTENDANCE_TYPE type = ATTENDANCE_TYPE::NONE);

    void LoadTexture() override;
    void UnLoadTexture() override;
    void Start() override;
    void GameLoop() override;
    void End() override;
    void OnPressBackKey() override { CommonClose(); }

    void SetUI();  // Draws the chosen board and the list anew. It claims nothing, so a refused claim is not repeated.
    void SetRewardUI(ATTENDANCE_TYPE type, std::span<const int32_t> steps);  // After a claim.
    void RewardUIEnd();                                                      // The board has celebrated it.

    // --- For the tutorials

    void CommonClose() { Close(false); }
    void TutorialScrollMove() const;

private:
    void Choose(ATTENDANCE_TYPE type);
    void GetReward() const;
    void SetTimes() const;
    AttendanceUI* Board() const;

    ATTENDANCE_TYPE m_currentType = ATTENDANCE_TYPE::DAILY;
};

}  // namespace gh
