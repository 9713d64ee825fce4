// What can be done about the dungeon that is chosen on the screen of the secret dungeons.

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "features/items/SlotExpandType.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/requests/QFReqSecretStageReward.h"
#include "features/secret/screens/SecretDungeonEventRewardInfoPopupState.h"
#include "features/secret/screens/SecretDungeonEventRewardPreviewPopupState.h"
#include "features/secret/screens/SecretDungeonNoticePopupState.h"
#include "features/secret/screens/SecretDungeonRewardInfoPopupState.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "features/secret/screens/SecretRetry.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {

void SecretDungeonUIPopupState::BindActions() {
    // After a refused request none is chosen, but the last one shows still.
    const auto bind = [this](std::string_view button, auto action) {
        BindClick(Format("SecretUI/Middle_Right/{0}", button), [this, action] {
            if (!selectedDungeon) selectedDungeon = ShownDungeon();
            if (selectedDungeon && selectedDungeon->boss_rsc_id != 0) (this->*action)();
        });
    };
    bind("01Title/03Button_Reward", &SecretDungeonUIPopupState::OnRewardInfoButton);
    bind("02Friends/BT_RankReward", &SecretDungeonUIPopupState::OnRankInfoButton);
    bind("04Start_Button_Party", &SecretDungeonUIPopupState::OnGoToPartyButton);
    bind("05Start_Button_Restart", &SecretDungeonUIPopupState::OnRestartButton);
    bind("06Reward_Button", &SecretDungeonUIPopupState::OnRewardButton);
    BindClick("SecretUI/Middle_Right/08Event_Button",
              [] { GameUI::ToastPopupMessegeWithTextID("SecretDungeonUIPopupState_WaitingForNextTurn"); });
}

void SecretDungeonUIPopupState::AskForLists(bool withEvents) {
    selectedDungeon = nullptr;
    QFNetwork::RequestPacket<QFReqSecretStageList>();
    if (withEvents) QFNetwork::RequestPacket<QFReqSecretStageEventList>();
}

void SecretDungeonUIPopupState::OnRewardInfoButton() const {
    if (dynamic_cast<const EventSecretDungeonInfo*>(selectedDungeon.get()))
        return SecretDungeonEventRewardInfoPopupState::Open(selectedDungeon->boss_rsc_id);
    SecretDungeonRewardInfoPopupState::Open(selectedDungeon->boss_rsc_id);
}

void SecretDungeonUIPopupState::OnRankInfoButton() const {
    const SecretDungeonUserInfo& player = *selectedDungeon->myInfo;
    SecretDungeonEventRewardPreviewPopupState::Open(selectedDungeon->boss_rsc_id, player.Rank(), player.Percentage);
}

void SecretDungeonUIPopupState::OnGoToPartyButton() {
    if (!selectedDungeon->myInfo || !selectedDungeon->myInfo->DungeonParty()) return;
    const auto refuse = [this](std::string_view why) {
        SecretDungeonNoticePopupState::Open(why, [this] { AskForLists(/*withEvents=*/true); });
    };
    const auto* event = dynamic_cast<const EventSecretDungeonInfo*>(selectedDungeon.get());
    const int32_t attacks = selectedDungeon->myInfo->AttackCount();
    if ((event && event->IsLastTurnUsed()) || attacks >= Game::RSC().general->secret_dungeon_limit_max)
        return refuse("PartySelectUIPopupState_BossCannotPlay");
    if (selectedDungeon->IsCleared()) return refuse("SecretDungeonNoticePopupState_CannotEnterByCleared");
    if (selectedDungeon->IsExpired()) return refuse("SecretDungeonNoticePopupState_CannotEnterByExpired");
    SecretPartySelectPopupState::Open(selectedDungeon);
}

// The reply opens the popup with the goods. Whether or not it succeeds, the list has changed.
void SecretDungeonUIPopupState::OnRewardButton() {
    if (!selectedDungeon->IsRewardable())
        return SecretDungeonNoticePopupState::Open("SecretDungeonNoticePopupState_CannotReward",
                                                   [this] { AskForLists(/*withEvents=*/true); });
    if (UnitManager::IsSlotFull()) return FollowUps::OfferHeroHall(SlotExpandType::UnitSlot, "Common_NoSlot");
    if (const auto* event = dynamic_cast<const EventSecretDungeonInfo*>(selectedDungeon.get())) {
        QFNetwork::RequestPacket<QFReqSecretStageEventReward>(event->event_id)->delSuccessCallback = [](QFNetResult&) {
            Deselect();
            QFNetwork::RequestPacket<QFReqSecretStageEventList>();
        };
        return;
    }
    QFNetwork::RequestPacket<QFReqSecretStageReward>(selectedDungeon->owner_id, selectedDungeon->stage_id)
        ->delSuccessCallback = [](QFNetResult&) {
        Deselect();
        QFNetwork::RequestPacket<QFReqSecretStageList>();
    };
}

void SecretDungeonUIPopupState::OnRestartButton() {
    SecretRetry::Ask(
        *selectedDungeon, [this] { AskForLists(/*withEvents=*/false); },
        [dungeon = selectedDungeon] { SecretRetry::Attack(dungeon); });
}

}  // namespace gh
