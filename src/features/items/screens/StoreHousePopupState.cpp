/*
 * Runs the storehouse screen: four tabs over one list, the keeper's words, the link to the summon
 * chances and the animation of an advanced hero's step. The list holds the current category, and
 * ShowCategory brings the tab button, the rows, the words and the link in line with it. Start,
 * OnTab and Refresh all go through ShowCategory. The static storeHouseAni is raised during the
 * animation and holds back the back key.
 */
#include "features/items/screens/StoreHousePopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/controls/RadioButton.h"
#include "features/growth/screens/AdvancesTutoPopupState.h"
#include "features/growth/screens/AdvancesUnitSummonPopup.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/summons/SummonRates.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using Category = StoreHousePopupState::Category;

const PopupClass<StoreHousePopupState> registered("Popup_StoreHouseUI", kFullScreen);
// The flag is static, so it outlives each popup object and has to be reset apart from it.
const ResetAtRunEnd storeHouseAniReset(StoreHousePopupState::storeHouseAni);

struct Tab {
    Category category;
    std::string_view path;
    TutorialType tutorial{};  // None for a tab that explains itself.
    EXPLAIN_STATE page{};
};

// Start binds a button for each row and ShowCategory selects by the row's path, so a new category
// needs a row here.
constexpr Tab kTabs[] = {
    {Category::Scroll, "StoreHouseListPlacement/GoodsList/Tap_01Summon", TutorialType::SummonHouse,
     EXPLAIN_STATE::TUTO_SUMMON_HOUSE},
    {Category::Fragment, "StoreHouseListPlacement/GoodsList/Tap_02Fragment"},
    {Category::MagicCube, "StoreHouseListPlacement/GoodsList/Tap_03MagicCube", TutorialType::EquipmentCreation,
     EXPLAIN_STATE::EQUIPMENT_CREATION_MENU},
    {Category::Advance, "StoreHouseListPlacement/GoodsList/Tap_04Advance"},
};

const Tab& TabOf(Category category) {
    // The match is dereferenced without a test, which relies on every category having its row in
    // kTabs.
    return *std::ranges::find(kTabs, category, &Tab::category);
}

void ExplainOnce(const Tab& tab) {
    if (tab.tutorial == TutorialType{} || TutorialManager::IsTutorialCleared(tab.tutorial)) return;
    // Marked as cleared before the delay, so a second tap within the half second finds it cleared
    // and does not queue the same page again.
    TutorialManager::SetTutorialClear(tab.tutorial);
    GameUI::DelayedAction([page = tab.page] { GameUI::OpenExplainPopup(page); }, 0.5f);
}

void ForgetNews() {
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::SummonHouse, 0);
    Game::newTicketList.clear();
    Game::newFragementList.clear();
    Game::newCoreEquipCreate = false;
}

}  // namespace

StoreHousePopupState::StoreHousePopupState() {
    bars = {.points = {GameUI::SetVisibleAdvancesFarmingP}, .frame = true, .titleKey = "Common_StoreHouse"};
}

void StoreHousePopupState::Start() {
    isRootObjFromPopupPool = true;  // It opens on the same tab again.
    storeHouseAni = false;
    SetActive("Block", false);
    BindTap("StoreHouseListPlacement/GoodsList/00CloseButton", [this] { Close(); }, kChoose);
    for (const Tab& tab : kTabs) BindClick(tab.path, [this, category = tab.category] { OnTab(category); });
    BindClick("Button_Link/Button", SummonRates::Open);
    List()->Open();
    // Comes after Open(), since it takes the category from the list.
    ShowCategory(List()->tCategory);
    ForgetNews();
    // The scroll page is due on opening, whichever tab is shown. OnTab therefore leaves it out.
    ExplainOnce(TabOf(Category::Scroll));
    // The popup can open straight on this tab without a call of OnTab, so the advance tutorial is
    // started from here too.
    if (ScrollCategory() == Category::Advance) AdvancesTutoPopupState::OnOpen(0.3f);
}

// A step that is left midway, as by a lost session, must not keep chat and shop closed.
void StoreHousePopupState::End() {
    storeHouseAni = false;
    ForgetNews();  // What came meanwhile was used or seen.
}

void StoreHousePopupState::OnPressBackKey() {
    // During the step animation the key is swallowed, not kept for later.
    if (!storeHouseAni) PopupState::OnPressBackKey();
}

StoreHouseUIItemList* StoreHousePopupState::List() const {
    // Null without a root object. The public methods test for this, which is how they do nothing
    // while the popup is closed.
    return RootObj() ? Find<StoreHouseUIItemList>("") : nullptr;
}

Category StoreHousePopupState::ScrollCategory() const {
    const StoreHouseUIItemList* list = List();
    return list ? list->tCategory : Category::Scroll;
}

// --- The tabs

void StoreHousePopupState::OnTab(Category category) {
    ShowCategory(category);
    if (category != Category::Scroll) ExplainOnce(TabOf(category));
    if (category == Category::Advance) AdvancesTutoPopupState::OnOpen(0.01f);
}

void StoreHousePopupState::ShowCategory(Category category) {
    StoreHouseUIItemList* list = List();
    if (!list) return;
    Get<RadioButton>(TabOf(category).path).SetValue(true);
    list->Refresh(category);
    // This and the next call read the category from the list, not from the parameter, so they have
    // to follow the list's Refresh.
    UpdateSpeakText();
    UpdateLinkUI();
}

void StoreHousePopupState::Refresh() {
    if (!List()) return;
    // Gathered before the rows are drawn, or the list would show the state from before the change.
    // The player stays on the same tab.
    Game::storeHouseInfoList().Gather();
    ShowCategory(ScrollCategory());
}

void StoreHousePopupState::UpdatePopup(StoreHouseUIItemList::ITEM_LIST_TYPE type) {
    if (const StoreHouseUIItemList* list = List()) list->PopupUpdateByItemListType(type);
}

void StoreHousePopupState::ShowPopup(StoreHouseUIItemList::ITEM_LIST_TYPE type) {
    if (StoreHouseUIItemList* list = List()) list->Popup_Show(type);
}

void StoreHousePopupState::ClosePopup() {
    if (StoreHouseUIItemList* list = List()) list->ClosePopup();
}

// --- Advanced heroes

void StoreHousePopupState::AdvancesUnitStepUp(int32_t rscId, const std::shared_ptr<QFUnitInstance>& created) {
    if (!List()) return;
    // The animation is played just for the hero on display; for another one the rows are simply
    // brought up to date.
    if (List()->IsAdvancedHeroShown(rscId))
        StartRoutine(StepUpAni(rscId, created));
    else
        Refresh();
}

// Meanwhile the player can touch nothing here.
Routine StoreHousePopupState::StepUpAni(int32_t rscId, std::shared_ptr<QFUnitInstance> created) {
    constexpr float kUntilHeroComes = 1.4f;
    // The flag stops the back key and Block stops touches. They are raised together here and
    // lowered together below. The routine takes created by value, because it goes on after
    // AdvancesUnitStepUp has returned.
    storeHouseAni = true;
    SetActive("Block", true);
    QFSound::PlaySE(created ? "rebirth_get" : "rebirth_start");
    // PlayStepUp returns how long to wait. If it gives 2 seconds, an ordinary step waits 2 and the
    // last one 2 + 1.4 = 3.4.
    co_await Seconds(Get<AdvancesUnitSummonPopup>("Popup06_Advence_Summon").PlayStepUp());
    if (created) co_await Seconds(kUntilHeroComes);
    storeHouseAni = false;
    SetActive("Block", false);
    Refresh();
    // Follows Refresh, so that the hero is shown again after the rows were drawn anew.
    List()->ShowAdvancedHero(rscId);
    if (created) ClassUpUIPopupState::PlayGachaSuccess({.m_resultUnit = created, .gachaType = GachaType::AdvancedHero});
}

// --- The keeper's words

void StoreHousePopupState::UpdateSpeakText() const {
    // No test for null here: ShowCategory, which calls this, has already left if there is no list.
    const StoreHouseUIItemList& list = *List();
    const auto key = [&list]() -> std::string_view {
        switch (list.tCategory) {
            case Category::Scroll:
                return list.IsSummmonScroll() ? "StoreHousePopupState_SpeakScrollHave"
                                              : "StoreHousePopupState_SpeakScrollEmpty";
            case Category::Fragment:
                return list.IsEmpty() ? "StoreHousePopupState_SpeakFragmentEmpty"
                                      : "StoreHousePopupState_SpeakFragmentHave";
            case Category::MagicCube: return "StoreHousePopupState_SpeakEquipmentCreateTip";
            case Category::Advance: return "StoreHousePopupState_SpeakAdvanceTip";
        }
        // Reached just by a value outside the four categories; each case above returns.
        return {};
    };
    SetTextById("BubblePlacement/BubbleTalk/Text", key());
}

// --- The chances of summons

void StoreHousePopupState::UpdateLinkUI() const {
    // With IsForAll the link is there on every tab; with IsRequired alone it is there on the
    // scroll tab and nowhere else.
    SetActive("Button_Link",
              (ScrollCategory() == Category::Scroll && SummonRates::IsRequired()) || SummonRates::IsForAll());
}

}  // namespace gh
