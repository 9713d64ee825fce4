#pragma once

#include "ui/AbstractTabPanel.h"

namespace gh {

// The arena's tab of the attacks on the player's defence, of which a lost one can be avenged once.
class ArenaDefenceLogPanel : public AbstractTabPanel {
public:
    void open() override;
    void update() override;

    void UpdateRankDB_State() override { Ask(); }  // A match has changed the score, and may have been a revenge.
    void UpdateRankDB_MatchingLogList() override { update(); }
    void UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) override;
    void UpdateAmbrelUserDB() override;

private:
    static void Ask();
};

}  // namespace gh
