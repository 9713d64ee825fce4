#include "features/pets/screens/PetRepresentPopupState.h"

#include <algorithm>
#include <tuple>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetBossSetting.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "lobby/VillageUnitManager.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<PetRepresentPopupState> registered("Popup_PetLeaderSelect");

constexpr std::string_view kOwnedPets = "07Canvas/Background/Mask/ScrollList";

QFPetRepresentDB& Leaders() {
    return Game::petManager().MyRepresentPet;
}

// Each has a place above the list, as far as there are places. The others are only marked in it.
size_t ShownLeaders() {
    return std::min<size_t>(Leaders().GetRepresentPet().size(), 3);
}

struct PetRepresentItem : ScreenComponent<> {
    void Show(const std::shared_ptr<QFPetInstance>& pet) {
        auto& icon = Get<PetIcon>("PetIcon");
        icon.SetPet(pet);
        icon.MarkRepresent(pet->IsRepresent());
        icon.SetSize(108, 108);
    }
};

std::string SlotOf(size_t index) {
    return Format("04PetLeader/{0}_Frame", index);
}

}  // namespace

void PetRepresentPopupState::Start() {
    m_bChanged = false;
    Leaders().BackupRepresentPetList();
    SetTextById("05Tip_box/02Tip/02Text", "PetRepresentPopupState_Tip", Game::RSC().general->pet_boss_count);
    BindClick("03Btn", &PetRepresentPopupState::OnInit);
    BindClick("02Btn", &PetRepresentPopupState::OnSave);
    for (size_t i = 0; i < ShownLeaders(); ++i) {
        BindClick(SlotOf(i), [this, i] {
            SetRepresentPet(Game::petManager().MyPetDB.GetQFPetInstanceById(Leaders().GetRepresentPet()[i]));
        });
    }
    Records<PetRepresentItem>(kOwnedPets).OnTap("", [this](const auto& pet) { SetRepresentPet(pet); });
    SetUI();
}

void PetRepresentPopupState::End() {
    Leaders().RollBackRepresentPetList();
    if (auto& screen = Game::Popup<PetManagePopupState>(); screen.IsOpen())
        screen.UpdateUI(PetManagePopupState::PET_MANAGE_POPUP_STATE::PET_MANAGE);
    if (std::exchange(m_bChanged, false) && Game::GameState == Game::PLAY_STATE)
        VillageUnitManager::LoadVillageUnitActors(PlayerInfo::villageUnit);
}

void PetRepresentPopupState::SetUI() const {
    const std::vector<int64_t> leaders = Leaders().GetRepresentPet();
    for (size_t i = 0; i < ShownLeaders(); ++i) {
        const auto pet = Game::petManager().MyPetDB.GetQFPetInstanceById(leaders[i]);
        auto& icon = Get<PetIcon>(SlotOf(i) + "/PetIcon");
        icon.Object().SetActive(pet != nullptr);
        icon.SetPet(pet);
        if (!pet) continue;
        icon.MarkRepresent(true);
        icon.SetSize(115, 115);
    }
    auto pets = Game::petManager().MyPetDB.GetOwnPetInstanceArray();
    std::ranges::stable_sort(
        pets, {}, [](const auto& pet) { return std::tuple(-static_cast<int32_t>(pet->Rarity()), pet->rsc_id); });
    Records<PetRepresentItem>(kOwnedPets).Show(std::move(pets));
}

void PetRepresentPopupState::SetRepresentPet(const std::shared_ptr<QFPetInstance>& pet) {
    if (!pet) return;
    Leaders().SetRepresentPet(pet->id);
    SetUI();
}

void PetRepresentPopupState::OnInit() {
    Leaders().InitPetList();
    SetUI();
}

void PetRepresentPopupState::OnSave() {
    m_bChanged = Leaders().IsChange();
    if (!m_bChanged) return Close();
    QFNetwork::RequestPacket<QFReqPetBossSetting>()->delSuccessCallback = [](QFNetResult& result) {
        auto& popup = Game::Popup<PetRepresentPopupState>();
        if (result.isSucces) {
            GameUI::ToastPopupMessegeWithTextID("PetRepresentPopupState_Completed");
            return popup.Close();
        }
        Leaders().RollBackRepresentPetList();
        if (popup.RootObj()) popup.SetUI();
    };
}

}  // namespace gh
