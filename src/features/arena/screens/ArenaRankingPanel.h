#pragma once

#include "ui/AbstractTabPanel.h"

namespace gh {

// The arena's tab of the rankings: the best of all servers in this league, the player's friends, and the best of the
// last league.
class ArenaRankingPanel : public AbstractTabPanel {
public:
    enum class RankingType { TopRanking = 1, FriendRanking = 2, PrevTopRanking = 3 };

    RankingType rank_type = RankingType::TopRanking;

    void init(PopupState& owner) override;
    void open() override;
    void update() override;

    void UpdateRankDB_State() override;
    void UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) override;
    void UpdateRankDB_RankInfo() override { update(); }
    void UpdateAmbrelUserDB() override;

private:
    static void RefreshRankState();
    void OnRankingType(int choice);
};

}  // namespace gh
