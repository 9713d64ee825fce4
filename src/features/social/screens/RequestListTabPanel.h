/*
 * Redraws the tab at each notice about received requests, and keeps the answers to them in private
 * handlers that init() ties to the buttons.
 */
#pragma once

#include "features/social/screens/PeopleTabPanel.h"

namespace gh {

// Who would like to be the player's friend.
class RequestListTabPanel : public PeopleTabPanel {
public:
    void init(PopupState& owner) override;
    void update() override;
    void UpdateFriendDB_RequestRecvList() override { update(); }

protected:
    Players Listed() const override;
    void Decorate(PlayerCard& card, const Player& player) const override;

private:
    void OnAccept(const Player& player);
    void OnDelete(const Player& player);
    void OnAllClearButton();
};

}  // namespace gh
