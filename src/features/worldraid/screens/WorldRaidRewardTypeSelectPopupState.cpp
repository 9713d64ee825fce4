/*
 * Lets the player choose how the place within the group is paid. OnOpen skips the question when
 * worldRaidUserInfo already holds a choice; otherwise a tap on either button asks for
 * confirmation, and only then does OnConfirm send the choice.
 */
#include "features/worldraid/screens/WorldRaidRewardTypeSelectPopupState.h"

#include "app/Game.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "features/worldraid/screens/WorldRaidPartySelectUIPopupState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {

namespace {
const PopupClass<WorldRaidRewardTypeSelectPopupState> registered("WorldRaid/Popup_WorldBossRewardTypeSelect");
}

void WorldRaidRewardTypeSelectPopupState::OnOpen() {
    if (Game::worldRaidManager().worldRaidUserInfo.reward_type != WorldRaidUserInfo::kNotChosen)
        return WorldRaidPartySelectUIPopupState::OnOpen();
    Game::Push<WorldRaidRewardTypeSelectPopupState>();
}

void WorldRaidRewardTypeSelectPopupState::Start() {
    Offer("Rival/Button", "WorldRaidRewardTypeSelectPopupState_OnRival", WorldRaidUserInfo::kRival);
    Offer("Fixed/Button", "WorldRaidRewardTypeSelectPopupState_OnFixed", WorldRaidUserInfo::kFixed);
}

void WorldRaidRewardTypeSelectPopupState::Offer(std::string_view button, std::string_view question,
                                                WorldRaidUserInfo::REWARD_TYPE type) {
    // Both handlers run after Offer has returned, so they capture by value. The question is only a
    // view, so its text must live as long as the binding, as the literals in Start do.
    BindClick(button, [=, this] {
        GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", question, "Common_Cancel", "Common_Confirm",
                                                    [=, this] { OnConfirm(type); });
    });
}

// The reply leads on to the party.
void WorldRaidRewardTypeSelectPopupState::OnConfirm(WorldRaidUserInfo::REWARD_TYPE type) {
    // The popup closes without waiting for the reply, and the choice is not written to
    // worldRaidUserInfo here.
    QFNetwork::RequestPacket<QFReqRaidMemberRewardType>(type);
    Close();
}

}  // namespace gh
