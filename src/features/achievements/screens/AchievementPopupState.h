#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class AchievementInstance;

// The goals of the day and of the week, the lasting ones, and those that are finished.
class AchievementPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ACHIEVEMENT_POPUP_STATE;

    enum class ACHIEVEMENT_TAB { DAILY, WEEKLY, NORMAL, COMPLETED_NORMAL };

    static void RefreshIfOpen();  // After the server has told how far the player has come.

    void Start() override;
    void GameLoop() override;
    void End() override;
    void SetAchievementPointUI() const;

private:
    using Record = std::shared_ptr<AchievementInstance>;

    void OnTab(ACHIEVEMENT_TAB tab);
    void ShowTab(ACHIEVEMENT_TAB tab);
    void SetTopTabFlags() const;
    ACHIEVEMENT_TAB SetDefaultTab() const;
    void SetAchievementScrollList() const;
    void UpdateAchievementTime() const;
    void OnAchievementRewardButton(const Record& record) const;

    ACHIEVEMENT_TAB achievement_tab = ACHIEVEMENT_TAB::DAILY;
};

}  // namespace gh
