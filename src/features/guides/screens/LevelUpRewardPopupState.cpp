/*
 * Frames the level reward panel as a full-screen popup and leaves the rewards themselves to
 * SupportBeginnerPanel. Start fills the panel once, and RefreshIfOpen fills it again when the
 * rewards have changed while the popup is on the stack.
 */
#include "features/guides/screens/LevelUpRewardPopupState.h"

#include "app/Game.h"
#include "features/guides/screens/SupportBeginnerPanel.h"

namespace gh {
namespace {

const PopupClass<LevelUpRewardPopupState> registered("BeginnerGuide/Popup_LevelUpReward", kFullScreen);

}  // namespace

void LevelUpRewardPopupState::RefreshIfOpen() {
    // The game is checked first, so the stack is not asked before it has started.
    if (!Game::IsStarted() || !Game::IsStackedSubGameState(kId)) return;
    if (SupportBeginnerPanel* panel = Game::Popup<LevelUpRewardPopupState>().CurrentTabPanel()) panel->update();
}

SupportBeginnerPanel* LevelUpRewardPopupState::CurrentTabPanel() const {
    GameObject* panel = Find("Popup/02Contents/Guidemap_LevelUp");
    // The first call adds the panel component to the object; later calls get the same one.
    return panel ? &panel->GetOrAddComponent<SupportBeginnerPanel>() : nullptr;
}

void LevelUpRewardPopupState::Start() {
    bars = {.frame = true, .titleKey = "BeginnerGuidePopupState_LevelUpTabText"};
    BindTap("Popup/Close_Button", [this] { Close(); }, kChoose);
    CurrentTabPanel()->update();
}

}  // namespace gh
