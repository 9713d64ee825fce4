#include "features/collection/screens/SummonCollectionResetPopupState.h"

#include "app/Game.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<SummonCollectionResetPopupState> registered("Popup_HeroCollectMissionReset");

// While the player was choosing, they may have begun anew by themselves.
void Reset(const CollectionInfoInstance& mission, QFGoodsType::Type currency) {
    constexpr int32_t kForNothing = 0;
    const bool isPaid = mission.GetRemainTime() >= 1;
    const auto request =
        QFNetwork::RequestPacket<QFReqEventSummonMissionState>(isPaid ? static_cast<int32_t>(currency) : kForNothing);
    request->delSuccessCallback = [isPaid](QFNetResult& result) {
        if (result.isSucces) {
            Game::collectionManager().isSummonMissionLast = false;
            if (isPaid) {
                Game::collectionManager().collectMissionBannerQue.clear();
                GameUI::ToastPopupMessegeWithTextID("SummonCollectionResetPopupState_Reset");
            }
        }
        if (result.isSucces || isPaid) Game::PopSubGameState(SummonCollectionResetPopupState::kId, true);
    };
}

}  // namespace

void SummonCollectionResetPopupState::OnOpen(std::shared_ptr<CollectionInfoInstance> mission) {
    Game::Push<SummonCollectionResetPopupState>(
        {.secondsLeft = [mission] { return mission->GetRemainTime(); },
         .textKey = "SummonCollectionResetPopupState_Text",
         .restart = [mission = std::move(mission)](QFGoodsType::Type currency) { Reset(*mission, currency); }});
}

}  // namespace gh
