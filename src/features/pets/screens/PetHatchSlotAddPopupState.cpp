#include "features/pets/screens/PetHatchSlotAddPopupState.h"

#include "app/Game.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/HatchingRequests.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/pets/screens/CrystalOffer.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<PetHatchSlotAddPopupState> registered("Popup_PetEgg_SlotAdd");

}  // namespace

void PetHatchSlotAddPopupState::OnOpen() {
    const QFPetHatchDB& slots = Game::petManager().MyHatchDB;
    if (slots.GetLockHatchIndex() > 0 && slots.GetHatchOpenCost() > 0) return Game::PushSubGameState(kId);
    GameUI::ToastPopupMessegeWithTextID("PetHatchItem_NotLockHatch");
    QFNetwork::RequestPacket<QFReqPetHatchingState>();
}

void PetHatchSlotAddPopupState::Start() {
    Get<CurrencyText>("Popup867x378/Confirm_Button/Cost")
        .SetCost(QFGoodsType::Type::CRYSTAL, Game::petManager().MyHatchDB.GetHatchOpenCost());
    BindClick("Popup867x378/Confirm_Button", &PetHatchSlotAddPopupState::OnConfirm);
}

void PetHatchSlotAddPopupState::OnConfirm() {
    const QFPetHatchDB& slots = Game::petManager().MyHatchDB;
    if (UserStat::MyStat().Crystal() < slots.GetHatchOpenCost()) {
        OfferCrystals<PetHatchSlotAddPopupState>();
    } else {
        QFNetwork::RequestPacket<QFReqPetHatchingSlotBuy>(slots.GetLockHatchIndex());
    }
    Close();
}

}  // namespace gh
