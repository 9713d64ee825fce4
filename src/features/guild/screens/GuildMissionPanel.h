#pragma once

#include <cstdint>

#include "features/guild/screens/GuildMissionBingo.h"
#include "features/guild/screens/GuildMissionInfoPopup.h"
#include "features/guild/screens/GuildRefreshTimePanel.h"

namespace gh {

// The tab with the guild's missions: the bingo board, what a chosen mission asks for, and the guild's level.
class GuildMissionPanel : public GuildRefreshTimePanel {
public:
    static GuildMissionPanel* Shown();  // None unless the guild screen is open on it.

    void init(PopupState& owner) override;
    void update() override;

    void OpenMissionInfo(int32_t index) const;  // -1 closes it.
    int32_t GetMissionInfoIndex() const;        // -1 while none is shown.
    void SetBingoState(GuildMissionBingo::BINGO_STATE state, GuildMissionBingo::Step step = {}) const;
    bool isMissionBingoAni() const { return Bingo().IsBingoAniLock(); }

    void UpdateUIByMissionAction() const;  // The server has counted what the player has reported.
    void GuildLevelUpAni(int32_t experience);
    void UpdateGuildUI() const;
    void SetParticipationBtn() const;

protected:
    GuildRefreshTimeInfo* Record() const override;
    std::string_view RefreshButton() const override { return "Bingo_Menu/1_Refresh"; }
    bool IsRefreshTextLong() const override { return false; }
    void OnRefreshInput() override;
    void SetUI() override;
    void SetUIWait() override;
    void HideUI() override;

private:
    GuildMissionBingo& Bingo() const;
    GuildMissionInfoPopup& InfoPopup() const;
    void ShowLevel(int32_t experience) const;
    void ShowLineCount() const;
    void ShowRemainTime() const;
    void SetBingoView(bool showsMissions) const;
    void OnParticipationReward() const;
    Routine FillGauge(int32_t from, int32_t gain);

    RoutineHandle levelUp_;
};

}  // namespace gh
