/*
 * Gives each mission icon its new mark and its tap action, both looked up by kind in one table, so
 * that most subclasses only pass a kind to the constructor. UpdateState sets the mark from the
 * manager's count and representative, and SetNewIcon later corrects it for the representative's
 * list entry when the list opens or closes. The unit collection icon adds a timer that swaps its
 * label between a name and a countdown.
 */
#include "lobby/icons/MissionSideIcons.h"

#include "app/Game.h"
#include "engine/words/Says.h"
#include "features/collection/CollectionManager.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/screens/BeginnerGuidePopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"

namespace gh {
namespace {

// The flag followsGuideQuests makes UpdateState clear the GameCenter mark once the guide quests
// are completed.
struct MissionGoal {
    bool (*isNew)();
    void (*open)();
    bool followsGuideQuests = false;
};

// By kind, from 1.
constexpr MissionGoal kMissionGoals[] = {
    {[] { return GuideQuestManager::RewardableCount() + BeginnerGuideManager::RewardableCount() > 0; },
     [] { BeginnerGuidePopupState::OpenPopup(BeginnerGuideManager::GetDefaultTab()); }, true},
    {VillageRules::HasBeLegendReward, [] { Game::PushSubGameState(Game::BELEGEND_POPUP_STATE); }},
    {[] { return Game::collectionManager().IsNew(); }, UnitCollectPopupState::OnOpen},
    {[] { return BeginnerGuideManager::RewardableCount(BeginnerQuest::CATEGORY::SupportBeginner) > 0; },
     [] { Game::PushSubGameState(Game::LEVELUP_REWARD_POPUP_STATE); }, true},
    {VillageRules::HasFloraReward, [] { Game::PushSubGameState(Game::FLORA_EVENT_POPUP_STATE); }},
};

// Kind values start at 1, so kind 1 reads element 0. There is no range check: a new kind needs its
// row at the matching place.
const MissionGoal& GoalOf(MissionSideIcon::Kind kind) {
    return kMissionGoals[static_cast<int>(kind) - 1];
}

}  // namespace

void MissionSideIcon::UpdateState() {
    type = IconType::MissionCollection;
    ISideIcon::UpdateState();
    const auto& manager = VillageSideIconManager::Instance();
    const bool represents = manager.RepresentMissionIcon == kind_;
    // With several icons, both copies of the representative hide their mark here and the others
    // show their own. With 3 icons and BeLegendIcon representing, the two BeLegendIcon copies stay
    // unmarked until SetNewIcon runs for the one in the list. A lone representative shows its mark
    // itself.
    if (manager.MissionIconCount > 1) {
        SetActive("Button/New_Icon", !represents && GoalOf(kind_).isNew());
    } else if (represents) {
        SetActive("Button/New_Icon", GoalOf(kind_).isNew());
    }
    if (GoalOf(kind_).followsGuideQuests && GuideQuestManager::IsCompleted())
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::GameCenter, 0);
}

void MissionSideIcon::SetNewIcon() {
    SetActive("Button/New_Icon",
              VillageSideIconManager::Instance().bMissionCollectionPopupOpen && GoalOf(kind_).isNew());
}

void MissionSideIcon::OnTap() {
    GoalOf(kind_).open();
    HideAllPanels();
}

void UnitCollectSideIcon::UpdateState() {
    MissionSideIcon::UpdateState();
    // The timer starts first because UpdateByTimer may stop it at once when no event is running;
    // the direct call also fills the label without waiting for a tick.
    StartTimer();
    UpdateByTimer();
}

void UnitCollectSideIcon::UpdateByTimer() {
    const CollectionManager& books = Game::collectionManager();
    const bool isEvent = books.GetRemainTime() > 0;
    SetActive("Bubble", isEvent);
    const std::string name = LocalizedText::Get("UnitCollectSideIcon_HeroCollect");
    SetText("Button/Text_InApp", isEvent ? books.GetRemainTimeText() : name);
    // While the label holds only the remaining time, the name goes into the pattern given to Says,
    // so that it is not lost.
    Says::On(Get("Button/Text_InApp"), isEvent ? name + ", {0}" : "{0}");
    isEvent ? VillageRules::ShowEventSign(Get("Bubble/EventNoti")) : StopTimer();
}

}  // namespace gh
