#pragma once

#include <string>

#include "features/social/screens/PeopleTabPanel.h"

namespace gh {

// The player's friends.
class FriendListTabPanel : public PeopleTabPanel {
public:
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void hide() override;

protected:
    Players Listed() const override;
    void Decorate(PlayerCard& card, const Player& player) const override;

private:
    std::string WhyNoGift() const;  // Empty when one can be sent.
    void OnGiftButton();
    void OnSortButton();
    void OnDelete(const Player& player);

    bool isByConnection_ = false;  // Otherwise by level.
};

}  // namespace gh
