/*
 * Runs the pet screen, whose three tabs are panels of which one is open at a time. Start adds the
 * panels listed in kPetTabs and binds their buttons; later calls reach them through PanelOf, which
 * uses the same table. OnOpen stores the tab and the pet before the screen is pushed, so that
 * Start and SetUI find them. End clears the panels, and both End and ClearPool unload unused
 * assets when too many models have gathered.
 */
#include "features/pets/screens/PetManagePopupState.h"

#include <utility>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GeneralRows.h"
#include "engine/controls/RadioButton.h"
#include "features/guild/GuildMissionManager.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/EggHatchPanel.h"
#include "features/pets/screens/PetCombinePanel.h"
#include "features/pets/screens/PetManagePanel.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<PetManagePopupState> registered("Popup_Pet", kFullScreen);

using Tab = PetManagePopupState::PET_MANAGE_POPUP_STATE;

// The panel path names the object that gets the component and is also where PanelOf looks for it.
// The function pointer lets one constant table create panels of different types.
struct TabRow {
    Tab tab;
    std::string_view button, panel;
    PetTabPanel& (*add)(GameObject& object);
};

template <class Panel>
PetTabPanel& AddPanel(GameObject& object) {
    return object.AddComponent<Panel>();
}

// In the order of the tabs.
constexpr TabRow kPetTabs[] = {
    {Tab::PET_MANAGE, "01TopMenu/01", "02PetManage", AddPanel<PetManagePanel>},
    {Tab::EGG_HATCH, "01TopMenu/02", "03PetEgg", AddPanel<EggHatchPanel>},
    {Tab::PET_COMBINE, "01TopMenu/03", "04PetMix", AddPanel<PetCombinePanel>},
};

}  // namespace

PetManagePopupState::PetManagePopupState() {
    bars = {.energy = false,
            .points = {GameUI::SetVisiblePetPUI, GameUI::SetVisibleHatchingStoneUI},
            .frame = true,
            .titleKey = "Common_PetManage"};
}

// --- Opening and closing

void PetManagePopupState::OnOpen(PET_MANAGE_POPUP_STATE tab, int64_t pet_id) {
    auto& screen = Game::Popup<PetManagePopupState>();
    screen.m_currentManagePopup = tab;
    screen.m_petId = pet_id;
    // Tab and pet are stored by now, as both branches use them: an open screen redraws at once, a
    // closed one is pushed and draws in Start.
    screen.IsOpen() ? screen.SetUI() : Game::PushSubGameState(kId);
}

void PetManagePopupState::Start() {
    // All panels must be added and through Init before SetUI, which opens one and hides the
    // others.
    for (const TabRow& row : kPetTabs) {
        row.add(Get(row.panel)).Init();
        BindClick(row.button, [this, tab = row.tab] { OnTab(tab); });
    }
    BindTap("Close_Button", &PetManagePopupState::OnClose);
    SetUI();
    if (!TutorialManager::IsAhead(TutorialType::Pet)) return;
    TutorialManager::StartTutorial(TutorialType::Pet);
    TutorialManager::RunCurrentTutorial();
}

void PetManagePopupState::OnClose() {
    QFSound::PlaySE(kClick);
    Close();
}

void PetManagePopupState::End() {
    for (const TabRow& row : kPetTabs) PanelOf(row.tab).Clear();
    m_petId = 0;
    GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE::PET_HATCH);
    // The limit itself is still allowed: with a limit of 10, ten models unload nothing and an
    // eleventh does.
    if (IsPetOptimize() && createPetCount > Game::RSC().optimization->pet_popup_clear_count)
        GameUI::DelayedFrameAction(ContentsManager::UnloadUnusedAssets);
}

// --- The tabs

PetTabPanel& PetManagePopupState::PanelOf(PET_MANAGE_POPUP_STATE tab) const {
    // The enum value is the index, so the rows must keep the order of the enum. PET_COMBINE, for
    // example, is 2 and leads to 04PetMix.
    return Get<PetTabPanel>(kPetTabs[static_cast<size_t>(tab)].panel);
}

PetManagePanel& PetManagePopupState::PetManage() const {
    // The cast needs no check, because AddPanel put exactly this type on the object that the row
    // names. The same holds for the two methods below.
    return static_cast<PetManagePanel&>(PanelOf(Tab::PET_MANAGE));
}

EggHatchPanel& PetManagePopupState::EggHatch() const {
    return static_cast<EggHatchPanel&>(PanelOf(Tab::EGG_HATCH));
}

PetCombinePanel& PetManagePopupState::PetCombine() const {
    return static_cast<PetCombinePanel&>(PanelOf(Tab::PET_COMBINE));
}

void PetManagePopupState::OnTab(PET_MANAGE_POPUP_STATE tab) {
    if (std::exchange(m_currentManagePopup, tab) != tab) SetUI();
}

void PetManagePopupState::SetUI() {
    // Showing the egg tab counts as having seen the new ticket, so its flag is dropped before
    // SetMarkPet runs at the end.
    if (m_currentManagePopup == Tab::EGG_HATCH) Game::petManager().MyPetFileData.SetPetNewTicket(false);
    for (const TabRow& row : kPetTabs) {
        const bool isShown = row.tab == m_currentManagePopup;
        if (isShown) Get<RadioButton>(row.button).SetValue(true);
        isShown ? PanelOf(row.tab).Open() : PanelOf(row.tab).Hide();
    }
    UpdateCombineTab();
    Game::petManager().SetMarkPet();
}

void PetManagePopupState::UpdateUI(PET_MANAGE_POPUP_STATE tab) {
    // Without a root object there are no panels for PanelOf to find. A tab that is not shown can
    // be skipped, since SetUI calls Open on it when it is chosen.
    if (!RootObj() || tab != m_currentManagePopup) return;
    PanelOf(tab).UpdateUI();
    UpdateCombineTab();
}

void PetManagePopupState::UpdateCombineTab() const {
    SetActive("01TopMenu/03", Game::petManager().MyPetDB.IsExistCombineTargetPet());
}

void PetManagePopupState::SetMenuNewIcon() {
    const QFPetManager& pets = Game::petManager();
    SetActive("01TopMenu/01/Flag_NEW", pets.MyPetFileData.IsNewPetMenu());
    SetActive("01TopMenu/02/Flag_NEW", pets.MyPetFileData.GetIsNewPetTicket() || pets.MyHatchDB.GetFinishedHatch());
    SetActive("01TopMenu/03/Flag_NEW", pets.IsPetCombineExist());
    // The marks on the rarity buttons need the built panel, hence the check of the root. On
    // another tab they can wait, because PetManagePanel::Open draws them again.
    if (RootObj() && m_currentManagePopup == Tab::PET_MANAGE) PetManage().UpdateSortUI();
}

void PetManagePopupState::OnTop() {
    PanelOf(m_currentManagePopup).OnTop();
    UpdateCombineTab();
}

void PetManagePopupState::OnNoTop() {
    if (RootObj()) PanelOf(m_currentManagePopup).OnNoTop();
}

void PetManagePopupState::GameLoop() {
    PanelOf(m_currentManagePopup).GameLoop();
}

// --- The models

GameObject* PetManagePopupState::PetActorPool() const {
    return Find("Pool");
}

void PetManagePopupState::ClearPool() const {
    GameObject* pool = PetActorPool();
    // Above the limit the whole pool goes, not just the surplus: with a limit of 20, twenty models
    // stay, but twenty-one leave none. The loop ends only because DestroyImmediate takes the child
    // out at once, so that ChildCount falls.
    if (!pool || pool->ChildCount() <= Game::RSC().optimization->pet_ui_clear_count) return;
    while (pool->ChildCount() > 0) pool->Child(0).DestroyImmediate();
    // Unloading has to follow the destruction, as models that still exist keep their assets in
    // use.
    IsPetOptimize() ? GameUI::DelayedFrameAction(ContentsManager::UnloadUnusedAssets)
                    : ContentsManager::UnloadUnusedAssets();
}

bool PetManagePopupState::IsPetOptimize() {
    return Game::RSC().general->pet_optimize_on > 0;
}

}  // namespace gh
