#include "features/pets/screens/PetEggHatchForcedPopupState.h"

#include "app/Game.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/HatchingRequests.h"
#include "features/pets/screens/CrystalOffer.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<PetEggHatchForcedPopupState> registered("Popup_PetEggHatch_confirm");

}  // namespace

void PetEggHatchForcedPopupState::OnOpen(int32_t hatchIndex) {
    if (hatchIndex >= 1) Game::Push<PetEggHatchForcedPopupState>({hatchIndex});
}

const QFPetHatch* PetEggHatchForcedPopupState::Slot() const {
    return Game::petManager().MyHatchDB.GetHatchByIndex(given.m_hatchIndex);
}

void PetEggHatchForcedPopupState::Start() {
    BindClick("01Btn", &PetEggHatchForcedPopupState::OnHatcingStone);
    BindClick("02Btn", &PetEggHatchForcedPopupState::OnCrystal);
    const QFPetHatch* slot = Slot();
    if (!slot || !slot->PetTicket()) return Close();

    const auto egg = std::make_shared<QFPetTicketInstance>();
    egg->rsc_id = slot->pet_ticket_rsc_id;
    auto& icon = Get<ItemIcon>("Egg/01_EggIcon");
    icon.SetItem(egg);
    icon.SetSize(163, 163);
    SetTextById("Text_Advice", "PetEggHatchForcedPopupState_InfoText", slot->PetTicket()->field_name);
    ShowPrices();
}

void PetEggHatchForcedPopupState::ShowPrices() const {
    const QFPetHatch* slot = Slot();
    if (!slot) return;
    Get<CurrencyText>("01Btn/CurrencyText")
        .SetCost(QFGoodsType::Type::HATCHING_STONE, QFPetHatch::GetEggForcedFinishCostByHatchingStone());
    Get<CurrencyText>("02Btn/CurrencyText")
        .SetCost(QFGoodsType::Type::CRYSTAL, slot->GetEggForcedFinishCostByCrystal());
    const bool isDone = slot->RemainTime() < 1;
    for (const std::string_view button : {"01Btn", "02Btn"})
        CloseFor(button, isDone ? LocalizedText::Get("PetEggHatchForcedPopupState_AlreadyFinish") : "");
}

// The egg may have hatched while the player was thinking.
bool PetEggHatchForcedPopupState::IsFinished() {
    const QFPetHatch* slot = Slot();
    if (slot && slot->hatch_state != QFPetHatch::HATCH_STATE::STATE_FINISHED && slot->RemainTime() >= 1) return false;
    GameUI::ToastPopupMessegeWithTextID("PetEggHatchForcedPopupState_AlreadyFinish");
    Close();
    return true;
}

void PetEggHatchForcedPopupState::OnCrystal() {
    if (IsFinished()) return;
    if (UserStat::MyStat().Crystal() < Slot()->GetEggForcedFinishCostByCrystal())
        return OfferCrystals<PetEggHatchForcedPopupState>();
    Pay(QFGoodsType::Type::CRYSTAL);
}

void PetEggHatchForcedPopupState::OnHatcingStone() {
    if (IsFinished()) return;
    if (UserStat::MyStat().HatchingStone() < QFPetHatch::GetEggForcedFinishCostByHatchingStone())
        return GameUI::ToastPopupMessegeWithTextID("PetEggHatchForcedPopupState_NotEnoughHatchingStone");
    Pay(QFGoodsType::Type::HATCHING_STONE);
}

void PetEggHatchForcedPopupState::Pay(QFGoodsType::Type goods) {
    QFNetwork::RequestPacket<QFReqPetHatchingForcedFinish>(given.m_hatchIndex, goods);
    Close();
}

}  // namespace gh
