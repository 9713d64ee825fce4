/*
 * Runs the friends screen as four tabs, of which one is open at a time. Start() initialises every
 * panel from kSocialTabs and then opens the first tab, and from there updateTab() makes each
 * switch by hiding the old panel and opening the new one. selectedTabIndex is the single record of
 * what is open. Notices from UserDB lead to SetFriendCount(), which rewrites the counters and the
 * "new" flags.
 */
#include "features/social/screens/SocialPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "features/social/QFSocial.h"
#include "features/social/screens/FriendListTabPanel.h"
#include "features/social/screens/InvitedListTabPanel.h"
#include "features/social/screens/RequestListTabPanel.h"
#include "features/social/screens/SearchFriendTabPanel.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using SocialTab = SocialPopupState::TAB_PANEL_TYPE;

const PopupClass<SocialPopupState> registeredPopup("Popup_SocialUIGroup", kFullScreen);

struct SocialTabRow {
    SocialTab tab;
    std::string_view button, object;
    AbstractTabPanel& (*PanelOn)(GameObject& object);
};

// The rows must stay in the order of TAB_PANEL_TYPE without NONE, because a tab's value minus one
// indexes both this table and tabPanelList. A fifth tab also needs a larger tabPanelList.
constexpr SocialTabRow kSocialTabs[] = {
    {SocialTab::FRIEND_LIST_PANEL, "SocialUI/01Top/TopButton01", "SocialUI/03Middle_FriendGame",
     AbstractTabPanel::On<FriendListTabPanel>},
    {SocialTab::SEARCH_FRIEND_PANEL, "SocialUI/01Top/TopButton02", "SocialUI/04Middle_LookFriend",
     AbstractTabPanel::On<SearchFriendTabPanel>},
    {SocialTab::REQUESTED_FRIEND_PANEL, "SocialUI/01Top/TopButton03", "SocialUI/05Middle_Request",
     AbstractTabPanel::On<RequestListTabPanel>},
    {SocialTab::INVITED_FRIEND_PANEL, "SocialUI/01Top/TopButton04", "SocialUI/06Middle_RequestSend",
     AbstractTabPanel::On<InvitedListTabPanel>},
};

}  // namespace

void SocialPopupState::Start() {
    bars = {.frame = true, .titleKey = "Common_Friend"};
    BindTap("SocialUI/01Top/Close Button", [this] { Close(); }, kChoose);
    for (size_t index = 0; const SocialTabRow& row : kSocialTabs) {
        AbstractTabPanel& panel = row.PanelOn(Get(row.object));
        tabPanelList[index++] = panel;
        // Every panel is initialised before updateTab() below opens one of them.
        panel.init(*this);
        BindClick(row.button, [this, tab = row.tab] { updateTab(tab); });
    }
    updateTab(FirstTab());
    Observe(UserDB::Instance());
    if (TutorialManager::IsTutorialCleared(TutorialType::FriendMenu)) return;
    // Marked as cleared before the explanation opens, so it is not shown again on the next visit.
    TutorialManager::SetTutorialClear(TutorialType::FriendMenu);
    GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_SOCIAL_MENU);
}

void SocialPopupState::End() {
    // If this object is started again, a tab left selected here would make updateTab() return
    // early and its panel would not be opened.
    selectedTabIndex = SocialTab::NONE;
}

// Whoever comes back from a friendly match looks at the friends.
SocialPopupState::TAB_PANEL_TYPE SocialPopupState::FirstTab() {
    const QFSocial& social = QFSocial::Instance();
    const bool isForFriends =
        social.friendly_match_available == QFSocial::FriendType::Friend || social.newFriendCount() > 0;
    // Requests come first only when nothing draws the player to the friends. Two requests and no
    // new friend open the request tab; with one new friend as well, the friend list opens.
    return !isForFriends && QFSocial::ReceivedList().Count() > 0 ? SocialTab::REQUESTED_FRIEND_PANEL
                                                                 : SocialTab::FRIEND_LIST_PANEL;
}

AbstractTabPanel* SocialPopupState::CurrentTabPanel() const {
    // NONE is 0 and has no panel, so the tabs start at 1: SEARCH_FRIEND_PANEL is 2 and sits at
    // index 1.
    return selectedTabIndex == SocialTab::NONE ? nullptr
                                               : tabPanelList.at(static_cast<size_t>(selectedTabIndex) - 1).get();
}

void SocialPopupState::updateTab(TAB_PANEL_TYPE tab) {
    if (tab == selectedTabIndex) return;
    // The old panel must be hidden before selectedTabIndex changes, since CurrentTabPanel() looks
    // it up through that field. At the first call there is none to hide.
    if (AbstractTabPanel* shown = CurrentTabPanel()) shown->hide();
    selectedTabIndex = tab;
    Get<RadioButton>(kSocialTabs[static_cast<size_t>(tab) - 1].button).SetValue(true);
    CurrentTabPanel()->open();
}

void SocialPopupState::SetFriendCount() const {
    const QFSocial& social = QFSocial::Instance();
    const GeneralProtocol& general = *Game::RSC().general;
    const int32_t normal = social.countNormal(), limit = general.friend_common_max_limit;
    const ObjectPart top(Get("SocialUI/01Top"));
    top.SetTextById("001Friend/Text_Number", "SocialPopupState_FriendCount", social.count(), social.slotCount());
    // The number turns red as soon as the limit is reached: 50 of 50 is red, 49 of 50 is not.
    top.SetText("001Friend/Text_Number_Normal", (normal >= limit ? "[#FF0000FF]" : "") +
                                                    LocalizedText::Get("SocialPopupState_NormalFriends", normal, limit,
                                                                       general.friend_beginner_condition_level));
    top.SetTextById("001Friend/Text_Number_Newbie", "SocialPopupState_BeginnerFriends", social.countBeginner());
    top.SetActive("TopButton01/Flag_NEW", social.newFriendCount() > 0);
    top.SetActive("TopButton03/Flag_NEW", QFSocial::ReceivedList().Count() > 0);
}

std::string SocialPopupState::InputHint() const {
    return LocalizedText::Get("Util_PlaceHolderSocial");
}

}  // namespace gh
