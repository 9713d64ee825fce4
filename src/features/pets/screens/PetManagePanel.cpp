/*
 * Fills the tab with the pet kinds of one rarity, sorted, filtered and overlaid with the player's
 * own pets. Init makes one entry for each kind meant for users; UpdateUI then resets these
 * entries, copies the owned pets into them and hands the filtered result to the record list.
 * Rarity, own-only view and icon state are kept in the pet settings, and m_currentRarity is the
 * working copy of the first. Requests for models wait in a queue that a single routine works off,
 * telling the rows when a model is ready.
 */
#include "features/pets/screens/PetManagePanel.h"

#include <algorithm>
#include <tuple>

#include "app/CachingListIndexableAssetBundle.h"
#include "app/Game.h"
#include "data/schema/PetRows.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/Toggle.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManageItem.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/pets/screens/PetRepresentPopupState.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

constexpr std::string_view kKinds = "03Canvas/Background/ScrollList", kOwnOnly = "00ToggleBtn";

constexpr std::pair<QFPetEnum::PET_RARITY, std::string_view> kRarityButtons[] = {
    {QFPetEnum::PET_RARITY::HIGH, "02TitleBox/1"},
    {QFPetEnum::PET_RARITY::RARE, "02TitleBox/2"},
    {QFPetEnum::PET_RARITY::LEGEND, "02TitleBox/3"},
    {QFPetEnum::PET_RARITY::GOD, "02TitleBox/4"},
};

QFPetFileInfo& Settings() {
    return Game::petManager().MyPetFileData;
}

PetManagePopupState& PetScreen() {
    return Game::Popup<PetManagePopupState>();
}

}  // namespace

void PetManagePanel::Init() {
    for (const auto& [rarity, button] : kRarityButtons) BindClick(button, [this, rarity] { OnSort(rarity); });
    BindClick("02TitleBox/05Represent", [] { Game::Push<PetRepresentPopupState>(); });
    BindTap("TipBox/Button_01", [this] { OnIconState(true); }, "Silence");
    BindTap("TipBox/Button_02", [this] { OnIconState(false); }, "Silence");
    Get<Toggle>(kOwnOnly).onChange.Set([this] { OnToggle(); });

    // The handlers keep the list by reference and look up the row from its data at the moment of
    // the tap. RowOf can give null when no row shows that data, and the tap is then dropped.
    auto& kinds = Records<PetManageItem>(kKinds);
    const auto turn = [&kinds](PetManageItem::PET_ITEM_STATE side) {
        return [&kinds, side](const PetManageItem::Data& data) {
            if (PetManageItem* row = kinds.RowOf(data)) row->Turn(side);
        };
    };
    kinds.OnTap("01Front/03BackUIButton", turn(PetManageItem::PET_ITEM_STATE::BACK));
    kinds.OnTap("02Back/BackButton", turn(PetManageItem::PET_ITEM_STATE::FRONT));

    // The entries are made once, from the table. Later refreshes sort and overwrite these same
    // objects and add none.
    for (const auto& [id, row] : Game::RSC().pet_info->dic) {
        if (QFPetEnum::PET_PURPOSE{row.purpose} == QFPetEnum::PET_PURPOSE::USER)
            m_petInstanceList.push_back(QFPetInstance::OfKind(id, 1));
    }
    m_currentRarity = Settings().GetPetManageRarity();
    ShowIconState();
}

void PetManagePanel::Open() {
    Object().SetActive(true);
    Get<Toggle>(kOwnOnly).ShowOn(Settings().GetPetManageOwnView());
    // The asked-for pet must be looked up before UpdateUI, which sets the id back to 0. Its rarity
    // replaces the remembered one, since the filter in UpdatePetList would otherwise leave it out.
    const auto wanted = Game::petManager().MyPetDB.GetQFPetInstanceById(PetScreen().SelectPetId());
    if (wanted) {
        m_currentRarity = wanted->Rarity();
        Settings().SetPetManageRarity(m_currentRarity);
    }
    UpdateUI();
    // With a pet asked for, UpdatePetList has already scrolled to it, and a jump to the top would
    // undo that.
    if (!wanted) Records<PetManageItem>(kKinds).View().ScrollTo(0);
}

void PetManagePanel::Clear() {
    Settings().SetPetManageRarity(m_currentRarity);
    // The routine visits the rows after making a model, so it is stopped before the rows are
    // ended.
    m_petCreateEnumerator.Stop();
    Records<PetManageItem>(kKinds).End();
}

GameObject* PetManagePanel::FirstCard() const {
    return Records<PetManageItem>(kKinds).View().RowAt(0);
}

// --- Drawing

void PetManagePanel::UpdateUI() {
    UpdatePetList();
    UpdateSortUI();
    SetPetCount();
}

// What is new comes first, then what is rare.
void PetManagePanel::SetPetList() {
    // The key sorts upwards and false comes before true, so new kinds lead. As one rarity is
    // listed at a time, rsc_id decides the rest on screen: a new kind 7 stands before an old kind
    // 3.
    std::ranges::stable_sort(m_petInstanceList, {}, [](const auto& pet) {
        return std::tuple(!pet->IsNewPetCount(), -static_cast<int32_t>(pet->Rarity()), pet->rsc_id);
    });
    // Init runs on the entries before the owned pets are copied in, so the copied state is what
    // remains. An owned pet whose kind is not in the list is skipped, and of two pets of one kind
    // the later in the array is copied last.
    for (const auto& pet : m_petInstanceList) pet->Init();
    for (const auto& owned : Game::petManager().MyPetDB.GetOwnPetInstanceArray()) {
        const auto shown = std::ranges::find(m_petInstanceList, owned->rsc_id, &QFPetInstance::rsc_id);
        if (shown != m_petInstanceList.end()) (*shown)->Copy(owned.get());
    }
}

void PetManagePanel::UpdatePetList() {
    SetPetList();
    const bool isOwnOnly = Get<Toggle>(kOwnOnly).IsOn();
    std::vector<PetManageItem::Data> listed;
    PetManageItem::Data wanted;
    for (const auto& pet : m_petInstanceList) {
        if (pet->Rarity() != m_currentRarity || (isOwnOnly && !pet->IsOwn())) continue;
        listed.push_back(std::make_shared<PetManageItemData>(pet));
        // This keeps the very pointer that was listed, because the vector itself is moved away
        // before ScrollTo needs the entry.
        if (pet->IsOwn() && pet->id == PetScreen().SelectPetId()) wanted = listed.back();
    }
    auto& kinds = Records<PetManageItem>(kKinds);
    kinds.Renew(std::move(listed));
    if (wanted) kinds.ScrollTo(wanted);
    // The request is spent after one refresh, so later ones do not scroll to that pet again.
    PetScreen().InitSelectedPet();
}

// PetManagePopupState::SetMenuNewIcon calls this by itself when marks change, so it touches the
// rarity buttons and leaves the list alone.
void PetManagePanel::UpdateSortUI() const {
    for (const auto& [rarity, button] : kRarityButtons) {
        if (rarity == m_currentRarity) Get<RadioButton>(button).SetValue(true);
        SetActive(std::string(button) + "/New", Settings().IsNewPetByRarity(rarity));
    }
}

// Of the kinds that there are, some are nobody's to own.
void PetManagePanel::SetPetCount() const {
    // This counts the listed entries, so UpdatePetList has to run first. The own-only filter does
    // not change the result, as it drops only kinds that are not owned: 5 owned of 12 read (5/12)
    // either way.
    const auto owned =
        std::ranges::count_if(Records<PetManageItem>(kKinds).All(), [](const auto& data) { return data->IsOwn(); });
    SetText("00ToggleBtn/Text", Format("{0} ({1}/{2})", LocalizedText::Get("PetManagePanel_CheckHavePet"), owned,
                                       QFPetManager::GetPetCountByRarity(m_currentRarity)));
}

void PetManagePanel::ShowIconState() const {
    SetActive("TipBox/Button_01", !Settings().GetPetIconState());
    SetActive("TipBox/Button_02", Settings().GetPetIconState());
}

void PetManagePanel::SetScrollRect(bool isScrollable) const {
    Records<PetManageItem>(kKinds).View().SetEnabled(isScrollable);
}

// --- Taps

void PetManagePanel::OnSort(PET_RARITY rarity) {
    // The new rarity is stored and the old one compared, so a tap on the current rarity leaves
    // pool, queue and scroll position as they are.
    if (std::exchange(m_currentRarity, rarity) == rarity) return;
    PetScreen().ClearPool();
    // Models still queued belong to the former rarity, whose cards are about to go, so the routine
    // is stopped and the queue emptied before the list is redrawn.
    m_petCreateEnumerator.Stop();
    m_petModelCreateList.clear();
    Records<PetManageItem>(kKinds).View().ScrollTo(0);
    UpdateUI();
}

void PetManagePanel::OnToggle() {
    QFSound::PlaySE(kClick);
    Settings().SetPetManageOwnView(Get<Toggle>(kOwnOnly).IsOn());
    Records<PetManageItem>(kKinds).View().ScrollTo(0);
    UpdateUI();
}

void PetManagePanel::OnIconState(bool isIcon) {
    Settings().SetPetIconState(isIcon);
    ShowIconState();
    UpdateUI();
}

// --- Models for a slow phone

void PetManagePanel::CreatePetModel(int32_t rscId, int32_t imgId) {
    m_petModelCreateList.push_back({rscId, imgId});
    // One routine serves the whole queue. A request that comes while it runs is only appended, and
    // the loop reaches it in turn.
    if (!m_petCreateEnumerator.IsRunning()) m_petCreateEnumerator = StartRoutine(CreateModels());
}

Routine PetManagePanel::CreateModels() {
    while (!m_petModelCreateList.empty()) {
        // This is a copy, since pop_front destroys the element and the values are needed after
        // both waits. Three requests take six waits for a frame.
        const CreatePetInfo next = m_petModelCreateList.front();
        m_petModelCreateList.pop_front();
        ++PetManagePopupState::createPetCount;
        co_await NextFrame();
        Game::petCache().Add(next.img_id);
        co_await NextFrame();
        // The rows may show other kinds by now, so all are told and the ones with this kind take
        // the model.
        Records<PetManageItem>(kKinds).ForEachRow(
            [&](auto& row, const auto&) { row.UpdateModel(next.rsc_id, next.img_id); });
    }
}

}  // namespace gh
