#pragma once

#include "features/social/screens/PeopleTabPanel.h"

namespace gh {

// Whom the player has asked to be a friend.
class InvitedListTabPanel : public PeopleTabPanel {
public:
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void UpdateFriendDB_RequestSendList() override { update(); }

protected:
    Players Listed() const override;

private:
    void OnDelete(const Player& player);
    void OnAllClearButton();
};

}  // namespace gh
