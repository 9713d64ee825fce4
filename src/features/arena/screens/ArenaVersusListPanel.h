#pragma once

#include "ui/AbstractTabPanel.h"

namespace gh {

// The arena's tab of the opponents, with the bonus for the next wins over them.
class ArenaVersusListPanel : public AbstractTabPanel {
public:
    static void AskForNewOpponents();  // The server takes the price.

    void init(PopupState& owner) override;
    void open() override;
    void update() override;

    void UpdateRankDB_State() override;
    void UpdateRankDB_MatchingList() override { update(); }
    void UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) override;
    void UpdateRankDB_RankInfo() override { UpdateList(); }
    void UpdateAmbrelUserDB() override;

private:
    static void AskForWhatLacks();
    void UpdateWinBonus() const;
    void UpdateList() const;
    static void OnRefreshButton();
};

}  // namespace gh
