#pragma once

#include <string>

#include "features/social/screens/PeopleTabPanel.h"

namespace gh {

// Where the player looks for new friends: by their nickname, on Facebook, and among those whom the server recommends.
class SearchFriendTabPanel : public PeopleTabPanel {
public:
    void init(PopupState& owner) override;
    void open() override;
    void UpdateFriendDB_RecommendList() override { update(); }
    void hide() override;

protected:
    Players Listed() const override;
    void Decorate(PlayerCard& card, const Player& player) const override;

private:
    static int64_t SecondsToRefresh();
    void Refresh();
    void OnFriendAtGame();
    Routine UpdateTimer() const;

    void OnCommit();
    void Search(const std::string& name);
    void AskToSend(const Player& player);
    void OnSend(const Player& player);

    void OnFBInviteDialog();
    void OpenFBInvitation();

    RoutineHandle timer_;
};

}  // namespace gh
