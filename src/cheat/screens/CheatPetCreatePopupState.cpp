/*
 * Edits the pet in petInfo and asks the server to create, write or delete it. That pet comes from
 * OnOpen, from a tap in the list through Choose, or else from the first kind in the pet table. The
 * step buttons change it and then call UpdateUI, which also brings experience and exceed count
 * back within their limits. ShowPet draws the rest and picks the buttons by whether the pet is
 * owned.
 */
#include "cheat/screens/CheatPetCreatePopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "cheat/requests/CheatRequests.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<CheatPetCreatePopupState> registered("Cheat/Popup_CheatPetCreate");

using SharedPet = std::shared_ptr<QFPetInstance>;

struct PetChoiceRow : ScreenComponent<> {
    void Show(const SharedPet& pet) {
        Get<PetIcon>("Icon").SetPet(pet);
        SetText("Name", pet->ColorName());
        SetActive("Owned", pet->IsOwn());
    }
};

}  // namespace

void CheatPetCreatePopupState::OnOpen(SharedPet pet) {
    // The order matters: an open popup ends first, so that its end can't clear the pet set next,
    // and the pet is set before the push, so that Start finds it.
    Game::EndSubGameState(kId);
    Game::Popup<CheatPetCreatePopupState>().petInfo = std::move(pet);
    Game::PushSubGameState(kId);
}

void CheatPetCreatePopupState::Start() {
    const std::pair<std::string_view, void (CheatPetCreatePopupState::*)()> steppers[] = {
        {"03Btn_LvPlus", &CheatPetCreatePopupState::OnLvPlus},
        {"03Btn_LvMinus", &CheatPetCreatePopupState::OnLvMinus},
        {"04Btn_ExpPlus", &CheatPetCreatePopupState::OnExpPlus},
        {"04Btn_ExpMinus", &CheatPetCreatePopupState::OnExpMinus},
        {"04Btn_ExceedCountPlus", &CheatPetCreatePopupState::OnExceedPlus},
        {"04Btn_ExceedCountMinus", &CheatPetCreatePopupState::OnExceedMinus},
    };
    for (const auto& [path, step] : steppers) BindClick(path, step);
    // petInfo is read at the tap, so the request carries the values as they stand then and not
    // those from Start.
    BindClick("01Button_Create", [this] { QFNetwork::RequestPacket<QFReqCheatPetCreate>(*petInfo); });
    BindClick("01Button_Write", [this] { QFNetwork::RequestPacket<QFReqCheatPetUpdate>(*petInfo); });
    BindClick("01Button_Delete", &CheatPetCreatePopupState::OnDelete);
    Records<PetChoiceRow>("Pets").OnTap("", [this](const SharedPet& pet) { Choose(*pet); });
    // Without a pet from OnOpen it takes the first kind, so the table needs at least one row.
    if (!petInfo) petInfo = QFPetInstance::OfKind(Game::RSC().pet_info->dic.begin()->key, 1);
    ShowPet();
}

// First the player's own, and then one of each kind.
void CheatPetCreatePopupState::OnTop() {
    // Gathered anew at each call, so the list follows what the player owns now.
    std::vector<SharedPet> pets = Game::petManager().MyPetDB.GetOwnPetInstanceArray();
    for (const auto& [id, row] : Game::RSC().pet_info->dic) pets.push_back(QFPetInstance::OfKind(id, 1));
    Records<PetChoiceRow>("Pets").Show(std::move(pets));
}

// A copy: what the player has changes once the server has agreed.
void CheatPetCreatePopupState::Choose(const QFPetInstance& pet) {
    petInfo = std::make_shared<QFPetInstance>();
    petInfo->Copy(&pet);
    ShowPet();
}

void CheatPetCreatePopupState::ShowPet() {
    // A pet that isn't owned can only be created, and an owned one only written or deleted.
    SetActive("01Button_Create", !petInfo->IsOwn());
    SetActive("01Button_Write", petInfo->IsOwn());
    SetActive("01Button_Delete", petInfo->IsOwn());
    Get<PetIcon>("PetProfile/Icon").SetPet(petInfo);
    SetText("PetProfile/Text_PetName", petInfo->ColorName());
    UpdateUI();
}

void CheatPetCreatePopupState::UpdateUI() {
    QFPetInstance& pet = *petInfo;
    SetText("PetProfile/Text_Level", pet.LvText());
    // At the top level experience is 0. Below it, the range is 0 to MaxExp - 1: with a MaxExp of
    // 100, 120 becomes 99 and -1 becomes 0. The outer max also gives 0 if MaxExp is 0.
    if (pet.LV() == pet.MaxLV())
        pet.Exp = 0;
    else
        pet.Exp = std::max(std::min(pet.Exp, pet.MaxExp() - 1), 0);
    SetText("PetProfile/Text_Exp", Format("Exp : {0} + {1}", pet.ExpText(), pet.ExceedCount()));
    // The exceed count lasts only at the top level with Exp equal to MaxExp; any other state sets
    // it back to 0.
    if (pet.LV() != pet.MaxLV() || pet.Exp != pet.MaxExp()) pet.SetExceedCount(0);
    SetText("PetProfile/Text_ExceedCount", Format("ExceedCount : {0}", pet.ExceedCount()));
}

// Once the server has agreed, it can be made anew.
void CheatPetCreatePopupState::OnDelete() {
    // The callback holds its own share of the pet, which thus outlives another choice made before
    // the reply. The buttons are drawn again only if that pet is still the one shown, and a
    // refusal changes nothing.
    QFNetwork::RequestPacket<QFReqCheatPetDelete>(*petInfo)->delSuccessCallback =
        [this, pet = petInfo](const QFNetResult& result) {
            if (!result.isSucces) return;
            pet->id = 0;
            if (petInfo == pet) ShowPet();
        };
}

// --- Its values

void CheatPetCreatePopupState::OnLvPlus() {
    petInfo->SetLV(std::min(petInfo->LV() + 1, petInfo->MaxLV()));
    UpdateUI();
}

void CheatPetCreatePopupState::OnLvMinus() {
    // Level 1 is the lowest. A step down from the top level also costs the exceed count, which
    // UpdateUI clears.
    petInfo->SetLV(std::max(petInfo->LV() - 1, 1));
    UpdateUI();
}

void CheatPetCreatePopupState::OnExpPlus() {
    // The upper limit is left to UpdateUI: at MaxExp - 1 a further step changes nothing on screen.
    ++petInfo->Exp;
    UpdateUI();
}

void CheatPetCreatePopupState::OnExpMinus() {
    petInfo->Exp = std::max(petInfo->Exp - 1, 0);
    UpdateUI();
}

void CheatPetCreatePopupState::OnExceedPlus() {
    // The same condition under which UpdateUI keeps the count; raised in any other state, it would
    // be cleared at once.
    if (petInfo->LV() == petInfo->MaxLV() && petInfo->Exp == petInfo->MaxExp())
        petInfo->SetExceedCount(petInfo->ExceedCount() + 1);
    else
        GameUI::ToastPopupMessege("You need to Pet Max Lv");
    UpdateUI();
}

void CheatPetCreatePopupState::OnExceedMinus() {
    petInfo->SetExceedCount(std::max(petInfo->ExceedCount() - 1, 0));
    UpdateUI();
}

}  // namespace gh
