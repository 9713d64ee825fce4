#include "features/collection/screens/UnitCollectPopupState.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "engine/controls/RadioButton.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/collection/screens/CollectionItem.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using Category = UnitCollectPopupState::Category;

const PopupClass<UnitCollectPopupState> registered("Popup_HeroCollect", kFullScreen);

constexpr Category kTabs[] = {Category::UNIT, Category::PET, Category::EVENT, Category::SUMMON};
constexpr std::string_view kEntries = "03Canvas/Background/Mask/ScrollList";

std::string TabPath(Category tab) {
    return Format("01TopMenu/0{0}", static_cast<int32_t>(tab));
}

// What can be claimed comes first. Of the missions, the one that stands for all others does.
CollectionManager::Entries EntriesOf(Category tab) {
    auto entries = Game::collectionManager().GetCollectionInfoByCollectionCategory(tab);
    if (tab != Category::SUMMON) {
        std::ranges::stable_sort(entries, {},
                                 [](const auto& entry) { return std::pair(entry->GetStateInt(), entry->GetIndex()); });
    } else if (!entries.empty()) {
        std::ranges::rotate(entries, entries.end() - 1);
    }
    return entries;
}

// New ones come with the first look after their time. What can still be claimed is not taken from under the player's
// eyes.
bool AreMissionsOver() {
    const auto missions = EntriesOf(Category::SUMMON);
    return !missions.empty() && missions.front()->GetRemainTime() < 1 &&
           !Game::collectionManager().IsNewByCollectionCategory(Category::SUMMON);
}

}  // namespace

void UnitCollectPopupState::OnOpen() {
    Game::PushSubGameState(kId);
}

void UnitCollectPopupState::RefreshIfOpen() {
    if (Game::IsStackedSubGameState(kId)) Game::Popup<UnitCollectPopupState>().SetUI();
}

void UnitCollectPopupState::Start() {
    bars = {.frame = true, .titleKey = "Common_HeroCollect"};
    for (const Category tab : kTabs) BindClick(TabPath(tab), Action([this, tab] { OnTab(tab); }));
    auto& entries = Records<CollectionItem>(kEntries);
    for (const std::string_view button : {"Button", "Button_Disable"}) entries.OnTap(button, CollectionItem::OnReward);
    entries.OnTap("Button_Reset", CollectionItem::OnReset);
    currentTab = Category::SUMMON;
    Get<RadioButton>(TabPath(currentTab)).SetValue(true);
    SetUI();
    // A refresh that the server has refused leaves them unread.
    if (!Game::collectionManager().IsDataCompleted() && !QFNetwork::IsExistPacketQueue<QFReqEventCollectHeroState>())
        Game::collectionManager().SendRefreshPacket(false);
    if (AreMissionsOver()) QFNetwork::RequestPacketByUnLock<QFReqEventSummonMissionState>();
}

void UnitCollectPopupState::GameLoop() {
    UpdateTimes();
}

void UnitCollectPopupState::OnTop() {
    SetInfifnityScroll(true);
    UpdateTimes();
}

// The events are fetched each time, since they come and go.
void UnitCollectPopupState::OnTab(Category tab) {
    if (tab == currentTab) return;
    currentTab = tab;
    if (tab != Category::EVENT) return SetUI();
    LoadingUI(true);
    QFNetwork::RequestPacketByUnLock<QFReqEventCollectHeroState>();
}

void UnitCollectPopupState::SetUI() const {
    const CollectionManager& books = Game::collectionManager();
    LoadingUI(!books.IsDataCompleted());
    if (!books.IsDataCompleted()) return;
    SetActive("03Canvas/MissionInfo", currentTab == Category::SUMMON);
    Records<CollectionItem>(kEntries).Show(EntriesOf(currentTab));
    for (const Category tab : kTabs) SetActive(TabPath(tab) + "/Flag_GET", books.IsNewByCollectionCategory(tab));
    SetUnitCollectCount();
}

void UnitCollectPopupState::LoadingUI(bool active) const {
    SetActive("04Loading", active);
    SetActive(kEntries, !active);
    for (const Category tab : kTabs) SetActive(TabPath(tab) + "/Flag_GET", false);
}

void UnitCollectPopupState::SetUnitCollectCount() const {
    const CollectionManager& books = Game::collectionManager();
    SetTextById(
        "02PointBox/01Text_Title",
        currentTab == Category::SUMMON ? "UnitCollectPopupState_MissionCount" : "UnitCollectPopupState_CollectionCount",
        books.GetCompletedCountByCollectionCategory(currentTab), books.GetTotalCountByCollectionCategory(currentTab));
}

// Under a popup the list stands still.
void UnitCollectPopupState::SetInfifnityScroll(bool active) const {
    RecordView& view = Records<CollectionItem>(kEntries).View();
    view.StopMovement();
    view.vertical = active;
}

void UnitCollectPopupState::UpdateTimes() const {
    Records<CollectionItem>(kEntries).ForEachRow([](auto& row, const auto&) { row.UpdateTime(); });
}

}  // namespace gh
