#include "features/pets/screens/PetCombinePanel.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetCombination.h"
#include "features/pets/requests/QFReqPetList.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using PetRarity = QFPetEnum::PET_RARITY;

constexpr std::string_view kCandidates = "03Canvas/Background/Mask/ScrollList";
constexpr int kMostSlots = 5, kFewestLines = 4;

const QFPetManager& Pets() {
    return Game::petManager();
}

int32_t AllCopies() {
    int32_t copies = 0;
    for (const auto& pet : Pets().MyPetDB.GetOwnPetInstanceArray()) copies += pet->ExceedCount();
    return copies;
}

// A place on the list of candidates, which may be empty.
struct PetCombineItem : ScreenComponent<> {
    void Show(const PetCombinePanel::Pet& pet) {
        auto& icon = Get<PetIcon>("PetIcon");
        icon.SetPet(pet);
        if (!pet) return;
        icon.MarkPetLv(false);
        icon.SetAmount(true);
        icon.RefreshSpec();
    }
};

}  // namespace

void PetCombinePanel::Init() {
    BindClick("02Auto/Tab_ON", [this] { OnAuto(false); });
    BindClick("02Auto/Tab_OFF", [this] { OnAuto(true); });
    BindClick("Mix/Mix_Button", [this] { OnCombine(); });
    HelpPopupState::SetHelpBtn(&Object(), "Mix/00Title/HelpButton", HelpPopupState::MenuIndex::Pet_Combination,
                               "Mix/00Title/01Text");
    for (int slot = 0; slot < kMostSlots; ++slot) {
        const std::string button = Format("Mix/Material_Button_{0}", slot);
        SetActive(button, slot < SlotCount());
        BindTap(button, [this, slot] { OnRemove(static_cast<size_t>(slot)); }, kChoose);
    }
    auto& candidates = Records<PetCombineItem>(kCandidates);
    candidates.OnTap(
        "",
        [this](const Pet& pet) {
            if (pet) AddPet(pet->id);
        },
        kChoose);
    candidates.Decorate([this](const PetCombineItem& row, const Pet& pet) {
        auto& icon = row.Get<PetIcon>("PetIcon");
        icon.MarkSelect(pet && UsedCopies(pet->id) > 0);
        icon.SetBlind(pet && (pet->ExceedCount() < 1 || !IsCombinable(pet->Rarity())));
    });
    ShowAuto();
}

void PetCombinePanel::Open() {
    Object().SetActive(true);
    MaterialClear();
    Records<PetCombineItem>(kCandidates).View().ScrollTo(0);
}

// --- Questions

int32_t PetCombinePanel::SlotCount() {
    return std::min(Game::RSC().general->pet_combination_count, kMostSlots);
}

int32_t PetCombinePanel::UsedCopies(int64_t petId) const {
    return static_cast<int32_t>(std::ranges::count(m_materials, petId));
}

PetRarity PetCombinePanel::GetCurrentRarity() const {
    const auto first = m_materials.empty() ? nullptr : Pets().MyPetDB.GetQFPetInstanceById(m_materials.front());
    return first ? first->Rarity() : PetRarity::ALL;
}

// The first material decides the rarity of the others.
bool PetCombinePanel::IsCombinable(PetRarity rarity) const {
    return Pets().IsPetCombineExistByRarity(rarity) && (m_materials.empty() || rarity == GetCurrentRarity());
}

// The copies of one pet are used up before the next one's.
int64_t PetCombinePanel::GetAutoMaterialPetId(PetRarity rarity) const {
    const auto& candidates = Pets().MyPetDB.GetOwnPetInstanceCombineTargetDic();
    const auto ofRarity = candidates.find(rarity);
    if (ofRarity == candidates.end()) return 0;
    const auto next = std::ranges::find_if(ofRarity->second,
                                           [this](const Pet& pet) { return pet->ExceedCount() > UsedCopies(pet->id); });
    return next == ofRarity->second.end() ? 0 : (*next)->id;
}

std::string_view PetCombinePanel::WhyNot(const QFPetInstance* pet) const {
    if (std::ssize(m_materials) >= SlotCount()) return "PetCombinePanel_CombineEnoughMaterial";
    if (!pet || !Pets().IsPetCombineExistByRarity(pet->Rarity())) return "PetCombinePanel_CombineNotEnoughCount";
    if (!m_materials.empty() && pet->Rarity() != GetCurrentRarity()) return "PetCombinePanel_CombineNotRarity";
    if (UsedCopies(pet->id) >= pet->ExceedCount()) return "PetCombinePanel_CombineNotEnoughCount";
    return {};
}

// --- The materials

void PetCombinePanel::AddPet(int64_t petId) {
    const Pet pet = Pets().MyPetDB.GetQFPetInstanceById(petId);
    if (const std::string_view reason = WhyNot(pet.get()); !reason.empty())
        return GameUI::ToastPopupMessegeWithTextID(reason);
    m_materials.push_back(petId);
    while (Pets().MyPetFileData.GetPetMaterialAuto() && std::ssize(m_materials) < SlotCount()) {
        const int64_t next = GetAutoMaterialPetId(pet->Rarity());
        if (next == 0) break;
        m_materials.push_back(next);
    }
    UpdateState();
}

void PetCombinePanel::OnRemove(size_t slot) {
    if (slot >= m_materials.size()) return;
    m_materials.erase(m_materials.begin() + static_cast<std::ptrdiff_t>(slot));
    UpdateState();
}

void PetCombinePanel::MaterialClear() {
    m_materials.clear();
    UpdateState();
}

// --- Drawing

void PetCombinePanel::UpdateState() {
    ShowSlots();
    ShowChance();
    UpdateUI();
}

// The next slot to be filled is lit.
void PetCombinePanel::ShowSlots() const {
    for (int slot = 0; slot < SlotCount(); ++slot) {
        const ObjectPart button(Get(Format("Mix/Material_Button_{0}", slot)));
        const bool isFilled = slot < std::ssize(m_materials);
        button.SetActive("Light", slot == std::ssize(m_materials));
        button.SetActive("Text", !isFilled);
        auto& icon = button.Get<PetIcon>("Target_Hero");
        icon.SetPet(isFilled ? Pets().MyPetDB.GetQFPetInstanceById(m_materials[static_cast<size_t>(slot)]) : nullptr);
        if (isFilled) icon.MarkPetLv(false);
    }
}

void PetCombinePanel::ShowChance() const {
    const bool isFull = std::ssize(m_materials) >= SlotCount();
    CloseFor("Mix/Mix_Button", isFull ? "" : LocalizedText::Get("PetCombinePanel_CombineNotEnoughMaterial"));
    if (!isFull) return SetTextById("Mix/Result_Text/Text", "PetCombinePanel_NotEnoughMaterial");
    const int32_t chance = Pets().CombineDB.GetCombineRateByRarity(GetCurrentRarity());
    const int32_t raised = Pets().CombineDB.GetAccumulationCombineRateByRarity(GetCurrentRarity());
    raised < 1 ? SetTextById("Mix/Result_Text/Text", "PetCombinePanel_AddPercent", chance)
               : SetTextById("Mix/Result_Text/Text", "PetCombinePanel_AddPercentAccumulate", chance, raised);
}

// Copies of the pets tell how many of theirs are left. Empty places fill up the list. Every pet keeps its place, so
// that a second tap takes what the player sees there.
void PetCombinePanel::UpdateUI() {
    std::vector<Pet> listed;
    for (const auto& [rarity, pets] : Pets().MyPetDB.GetOwnPetInstanceCombineTargetDic()) {
        for (const Pet& pet : pets) {
            listed.push_back(std::make_shared<QFPetInstance>());
            listed.back()->Copy(pet.get());
            listed.back()->SetExceedCount(pet->ExceedCount() - UsedCopies(pet->id));
        }
    }
    std::ranges::stable_sort(
        listed, {}, [](const Pet& pet) { return std::tuple(-static_cast<int32_t>(pet->Rarity()), pet->rsc_id); });
    auto& candidates = Records<PetCombineItem>(kCandidates);
    const auto lanes = static_cast<size_t>(candidates.View().Lanes());
    listed.resize(std::max((listed.size() + lanes - 1) / lanes, size_t{kFewestLines}) * lanes);
    candidates.Show(std::move(listed));
}

void PetCombinePanel::ShowAuto() const {
    const bool isAuto = Pets().MyPetFileData.GetPetMaterialAuto();
    SetActive("02Auto/Tab_ON", isAuto);
    SetActive("02Auto/Tab_OFF", !isAuto);
}

// --- Taps

void PetCombinePanel::OnAuto(bool isAuto) {
    Game::petManager().MyPetFileData.SetPetMaterialAuto(isAuto);
    ShowAuto();
}

void PetCombinePanel::OnCombine() {
    GameUI::OpenMessageTwoButtonPopupWithTextID("PetCombinePanel_ConfirmTitle", "PetCombinePanel_ConfirmText",
                                                "Common_Cancel", "Common_Confirm", GameUI::Final([panel = Ref(*this)] {
                                                    if (panel && !panel->combining_.IsRunning())
                                                        panel->combining_ =
                                                            panel->StartRoutine(panel->Combine(panel->m_materials));
                                                }));
}

// After a lost reply it combines again only when the server has not used the copies up.
Routine PetCombinePanel::Combine(std::vector<int64_t> materials) {
    for (const int32_t copies = AllCopies(); AllCopies() == copies;) {
        const auto request = QFNetwork::RequestPacketByTimeOut<QFReqPetCombination>(materials);
        co_await request->Finished();
        if (request->IsPacketProcessFinished) co_return;
        const auto pets = QFNetwork::RequestPacket<QFReqPetList>();
        co_await pets->Finished();
        if (!pets->isSucces) co_return;
    }
    Game::petManager().SetMarkPet();
    MaterialClear();
}

}  // namespace gh
