#include "features/pets/screens/PetEggInfoPopupState.h"

#include <vector>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/pets/screens/PetHatchSlotAddPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<PetEggInfoPopupState> registered("Popup_PetEggInfo");

std::string HatchingTime(const TicketPet& egg) {
    const std::string least = Util::TimeStampToFullyTimeStringDay(egg.hatch_min);
    if (egg.hatch_min == egg.hatch_max) return least;
    return LocalizedText::Get("PetEggInfoPopupState_TimeText", least,
                              Util::TimeStampToFullyTimeStringDay(egg.hatch_max));
}

// The slots were full already, as another phone of the player's may know.
void ReadSlotsAnew() {
    GameUI::ToastPopupMessegeWithTextID("QFNetError_FAILURE_PET_HATCHING_SLOT_ALREADY_FULL");
    QFNetwork::RequestPacket<QFReqPetHatchingState>()->delSuccessCallback = [](QFNetResult& result) {
        if (result.isSucces) PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH, 0);
    };
}

void FollowHatching(QFNetResult& result) {
    if (result.isSucces) {
        GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::PET_HATCH, {{QFGuild::CONDITION_TYPE::NONE, 1}});
    } else if (result.retCode == QFNetErrorCode::FAILURE_PET_HATCHING_SLOT_ALREADY_FULL) {
        ReadSlotsAnew();
    }
}

}  // namespace

void PetEggInfoPopupState::OnOpen(int32_t eggRscId) {
    if (eggRscId > 0 && Game::IsStackedSubGameState(PetManagePopupState::kId))
        Game::Push<PetEggInfoPopupState>({eggRscId});
}

void PetEggInfoPopupState::Start() {
    BindClick("03Button_Buy", &PetEggInfoPopupState::OnHatch);
    const auto egg = QFTicketManager::GetPetTicketByRSCID(given.m_eggRscId);
    if (!egg || !egg->RSC()) return Close();
    SetText("00Title_Name/Text", egg->RSC()->field_name);
    SetText("Text_Info", egg->RSC()->detail);
    SetText("02_Time/Time/01_Text_Time", HatchingTime(*egg->RSC()));
    Get<ItemIcon>("01Icon/EggIcon").SetItem(egg);
}

void PetEggInfoPopupState::OnHatch() {
    const QFPetHatchDB& slots = Game::petManager().MyHatchDB;
    if (slots.GetEmptyHatch()) return PlaceEgg();
    if (slots.GetLockHatchIndex() < 1)
        return GameUI::OpenMessagePopupWithTextID("Common_Notice", "PetEggInfoPopupState_NotLockHatch");
    // The left button is the one that buys.
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "PetEggInfoPopupState_OpenLockHatch",
                                                "PetEggInfoPopupState_AddPetSlot", "Common_Confirm", {}, [] {
                                                    Game::PopSubGameState(kId, true);
                                                    PetHatchSlotAddPopupState::OnOpen();
                                                });
}

void PetEggInfoPopupState::PlaceEgg() {
    const auto egg = QFTicketManager::GetPetTicketByRSCID(given.m_eggRscId);
    if (!egg) return;
    QFNetwork::RequestPacket<QFReqTicketChange>(std::vector{egg->id})->delSuccessCallback = FollowHatching;
    Close();
}

}  // namespace gh
