#include "features/guides/screens/BeginnerGuidePopupState.h"

#include <algorithm>
#include <string>
#include <vector>

#include "app/Game.h"
#include "engine/controls/RadioButton.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/requests/QuestRequests.h"
#include "features/guides/screens/BeginnerGuideListItemContainer.h"
#include "features/guides/screens/BeginnerQuestPanel.h"
#include "features/guides/screens/GuideQuestPanel.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/GoodsInfo.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using Category = BeginnerQuest::CATEGORY;

const PopupClass<BeginnerGuidePopupState> registered("BeginnerGuide/Popup_BeginnerGuide", kFullScreen);

constexpr std::string_view kQuests = "Popup/03QuestList/ScrollList", kToReward = "Popup/03QuestList/Button_Left",
                           kMilestones = "Popup/02Contents/Guidemap_GuideQuest",
                           kDetails = "Popup/02Contents/Guidemap_BeginnerGuide";

struct QuestTab {
    Category category;
    std::string_view button, tipKey;
    TutorialType opener{};              // The tab's feature opens with it.
    BeginnerQuest::QUEST_TYPE shown{};  // Once all are done.
};

constexpr QuestTab kQuestTabs[] = {
    {Category::GuideQuest, "Popup/01Top/01TapMenu/Tab_GuideQuest", "guide_quest_Tip"},
    {Category::HeroGrowing, "Popup/01Top/01TapMenu/Tab_HeroGrowing", "BeginnerGuidePopupState_Tip_HeroGrowing",
     TutorialType{}, BeginnerQuest::QUEST_TYPE::HELL6_1_CLEAR_WITH_TART_SKILL},
    {Category::JewelDungeon, "Popup/01Top/01TapMenu/Tab_JewelDungeon", "BeginnerGuidePopupState_Tip_JewelDungeon",
     TutorialType::JewelDungeon, BeginnerQuest::QUEST_TYPE::JEWELDUNGEON_6FLOOR_CLEAR},
    {Category::EquipmentDungeon, "Popup/01Top/01TapMenu/Tab_EquipmentDungeon",
     "BeginnerGuidePopupState_Tip_EquipmentDungeon", TutorialType::EquipmentDungeon,
     BeginnerQuest::QUEST_TYPE::EQUIPDUNGEON_6FLOOR_CLEAR},
};

const QuestTab& RowOf(Category category) {
    return kQuestTabs[static_cast<size_t>(category)];
}

auto& QuestsOf(const ScreenPart& screen) {
    return screen.Records<BeginnerGuideListItemContainer>(kQuests);
}

// Numbered in the order of the list. The milestones stand beside it.
template <class Records>
std::vector<std::shared_ptr<IGuideInstance>> Numbered(const Records& records, auto isListed) {
    std::vector<std::shared_ptr<IGuideInstance>> quests;
    for (const auto& entry : records) {
        if (!isListed(*entry.Value)) continue;
        quests.push_back(entry.Value);
        entry.Value->number = static_cast<int32_t>(quests.size());
    }
    return quests;
}

std::vector<std::shared_ptr<IGuideInstance>> QuestsIn(Category category) {
    if (category == Category::GuideQuest)
        return Numbered(Game::guidequestInstanceDic(), [](const auto& quest) { return !quest.IsMilestone(); });
    return Numbered(Game::beginnerguideInstanceDic(),
                    [category](const auto& quest) { return quest.RSC()->Category() == category; });
}

const IGuideInstance* CurrentIn(Category category) {
    if (category == Category::GuideQuest) return GuideQuestManager::CurrentQuest();
    return BeginnerGuideManager::CurrentGuide(category);
}

void ExplainGuideQuestsOnce() {
    if (TutorialManager::IsTutorialCleared(TutorialType::GuideQuest)) return;
    GameUI::OpenExplainPopup(EXPLAIN_STATE::GUIDE_QUEST_MENU);
    TutorialManager::SetTutorialClear(TutorialType::GuideQuest, [] {
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
    });
}

}  // namespace

void BeginnerGuidePopupState::OpenPopup(Category tab) {
    Game::Push<BeginnerGuidePopupState>(tab);
}

void BeginnerGuidePopupState::RefreshIfOpen() {
    if (!Game::IsStarted() || !Game::IsStackedSubGameState(kId)) return;
    Game::Popup<BeginnerGuidePopupState>().Update();
}

void BeginnerGuidePopupState::Start() {
    bars = {.frame = true, .titleKey = "SideIcon_GuideQuest"};
    BindTap("Popup/Close_Button", [this] { Close(); }, kChoose);
    for (const QuestTab& tab : kQuestTabs) {
        BindTap(tab.button, [this, category = tab.category] {
            if (category == currentTab) return;
            QFSound::PlaySE(kClick);
            SetSubTab(category);
        });
    }
    auto& quests = QuestsOf(*this);
    quests.OnTap("04Button/Button_On", [this](const Record& quest) { OnRewardButton(quest); });
    quests.OnTap("04Button/Complete", [](const Record&) {
        GameUI::ToastPopupMessegeWithTextID("GuideQuestListItemContainer_CompletedQuest");
    });
    quests.OnTap("03HelpButton/HelpButton", [this](const Record& quest) { OnHelpButton(quest); });
    for (const size_t place : {0, 1}) {
        quests.OnTap(std::string(BeginnerGuideListItemContainer::kRewards[place]) + "/Touch",
                     [place](const Record& quest) {
                         const QFGoodsTypeInstance reward = quest->Rewards().at(place);
                         GoodsInfo::Tell(reward.GoodsType, reward.GoodsRSCID);
                     });
    }
    BindClick(kToReward, &BeginnerGuidePopupState::OnLeftShortCut);
    SetSubTab(given);
}

// --- The tabs

void BeginnerGuidePopupState::SetSubTab(Category tab) {
    currentTab = tab;
    Get<RadioButton>(RowOf(tab).button).SetValue(true);
    SetActive(kMilestones, tab == Category::GuideQuest);
    SetActive(kDetails, tab != Category::GuideQuest);
    SetTextById("Popup/03Bottom/Text_Tip", RowOf(tab).tipKey);
    ShowCenterToastPopup();
    Update();
    if (tab == Category::GuideQuest) ExplainGuideQuestsOnce();
}

void BeginnerGuidePopupState::Update() {
    UpdateTopTabNewIcon();
    UpdateList();
    if (currentTab == Category::GuideQuest) return Get(kMilestones).GetOrAddComponent<GuideQuestPanel>().update();
    const BeginnerGuideInstance* shown = BeginnerGuideManager::CurrentGuide(currentTab);
    if (!shown) shown = BeginnerGuideManager::GetQuestByType(currentTab, RowOf(currentTab).shown);
    Get(kDetails).GetOrAddComponent<BeginnerQuestPanel>().Show(shown);
}

void BeginnerGuidePopupState::UpdateTopTabNewIcon() const {
    for (const QuestTab& tab : kQuestTabs)
        SetActive(std::string(tab.button) + "/Icon_New", BeginnerGuideManager::RewardableCount(tab.category) > 0);
}

void BeginnerGuidePopupState::ShowCenterToastPopup() const {
    const TutorialType opener = RowOf(currentTab).opener;
    const bool isClosed = opener != TutorialType{} && !TutorialManager::IsStartLevelReached(opener);
    SetActive("Popup/03QuestList/ToastPopup", isClosed);
    if (isClosed)
        SetTextById("Popup/03QuestList/ToastPopup/Text", "BeginnerGuidePanel_CannotStartMissionByUserLevel",
                    TutorialManager::GetStartLevel(opener));
}

// --- The list

void BeginnerGuidePopupState::UpdateList() const {
    auto& quests = QuestsOf(*this);
    quests.Show(QuestsIn(currentTab));
    UpdateLeftShortCut();
    if (quests.All().empty()) return;
    const IGuideInstance* current = CurrentIn(currentTab);
    const auto found = std::ranges::find(quests.All(), current, &Record::get);
    // The one before it is also seen, as its reward may wait.
    quests.ScrollTo(found == quests.All().begin() ? *found : *std::prev(found));
}

void BeginnerGuidePopupState::UpdateLeftShortCut() const {
    SetActive(kToReward, std::ranges::any_of(QuestsOf(*this).All(), &IGuideInstance::IsClaimable, &Record::operator*));
}

void BeginnerGuidePopupState::OnLeftShortCut() const {
    auto& quests = QuestsOf(*this);
    const auto first = std::ranges::find_if(quests.All(), &IGuideInstance::IsClaimable, &Record::operator*);
    if (first != quests.All().end()) quests.ScrollTo(*first, 0.5f);
    SetActive(kToReward, false);
}

void BeginnerGuidePopupState::OnRewardButton(const Record& quest) const {
    if (!quest->Rewardable()) return quest->FollowByType();
    currentTab == Category::GuideQuest ? QFNetwork::RequestPacket<QFReqQuestGuideBeginnerReward>(quest->rsc_id)
                                       : QFNetwork::RequestPacket<QFReqQuestBeginnerReward>(quest->rsc_id);
}

void BeginnerGuidePopupState::OnHelpButton(const Record& quest) const {
    if (const auto* beginner = dynamic_cast<const BeginnerGuideInstance*>(quest.get()))
        return Get(kDetails).GetOrAddComponent<BeginnerQuestPanel>().Show(beginner);
    if (const auto page = BeginnerGuideListItemContainer::HelpPageOf(*quest)) HelpPopupState::OnOpen(*page);
}

}  // namespace gh
