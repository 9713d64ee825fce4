#pragma once

#include <array>

#include "ui/PopupState.h"

namespace gh {

class AbstractTabPanel;

// The friends screen: the friends, a search for new ones, and the requests both ways.
class SocialPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SOCIAL_POPUP_STATE;

    enum class TAB_PANEL_TYPE {
        NONE,
        FRIEND_LIST_PANEL,
        SEARCH_FRIEND_PANEL,
        REQUESTED_FRIEND_PANEL,
        INVITED_FRIEND_PANEL,
    };

    AbstractTabPanel* CurrentTabPanel() const;  // None while it is closed.
    void updateTab(TAB_PANEL_TYPE tab);
    void SetFriendCount() const;  // On the counters and the tabs' marks.

    void Start() override;
    std::string InputHint() const override;
    void UpdateFriendDB() override { SetFriendCount(); }
    void UpdateFriendDB_RequestRecvList() override { SetFriendCount(); }
    void End() override;

private:
    static TAB_PANEL_TYPE FirstTab();

    TAB_PANEL_TYPE selectedTabIndex = TAB_PANEL_TYPE::NONE;
    std::array<Ref<AbstractTabPanel>, 4> tabPanelList;
};

}  // namespace gh
