/*
 * Runs the corner of the world map that counts the stars of a difficulty and hands out the reward
 * for earning them all. Init ties it to the map. The stars are then added dungeon by dungeon,
 * SetDugeonClearAch picks the achievement, and SetUIInit or OpenDungeonClearAchInfo draws the
 * closed or the open look from both. A claim goes to the server, and a successful answer draws the
 * open panel anew.
 */
#include "features/stages/screens/UIDungeonClearAchInfo.h"

#include "engine/controls/Control.h"
#include "engine/controls/ProgressBar.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/requests/QFReqAchievementReward.h"
#include "features/stages/screens/RewardIconFrame.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/AlignCenterObjects.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr std::string_view kStarInfo = "RewardButton/StageClearInfo", kNewMark = "RewardButton/Icon_New";
constexpr std::string_view kPerfectPanel = "PerfectClearReward";
constexpr std::string_view kClaimButton = "PerfectClearReward/Recieved/Button_Recieve";

struct PerfectClear {
    Achievement::PURPOSE_TYPE purpose;
    std::string_view title;
};

// By difficulty.
constexpr PerfectClear kPerfectClears[] = {
    {Achievement::PURPOSE_TYPE::NORMAL_AREA_ALL_PERFECT_CLEAR, "UIDungeonClearAchInfo_NormalReward"},
    {Achievement::PURPOSE_TYPE::HARD_AREA_ALL_PERFECT_CLEAR, "UIDungeonClearAchInfo_HardReward"},
    {Achievement::PURPOSE_TYPE::HELL_AREA_ALL_PERFECT_CLEAR, "UIDungeonClearAchInfo_HellReward"},
};

// A negative difficulty becomes a huge index through the cast, so the one comparison catches
// values on both sides of the table. Without a map the difficulty counts as None.
const PerfectClear* PerfectClearShownBy(const WorldMapUIPopupState* map) {
    const size_t index = static_cast<size_t>(map ? map->currentDifficult : DungeonDifficult::None);
    return index < std::size(kPerfectClears) ? &kPerfectClears[index] : nullptr;
}

}  // namespace

void UIDungeonClearAchInfo::Init(WorldMapUIPopupState& map) {
    // Clear resets every member, so it must come before the map and the corner are stored. The tap
    // is bound last, because the button is looked up below the corner.
    Clear();
    worldMapPopup = &map;
    corner_ = map.Find("LBPlacement");
    BindTap(kClaimButton, &UIDungeonClearAchInfo::OnDungeonClearAchReward);
}

void UIDungeonClearAchInfo::Clear() {
    // The button and the icon are dealt with while their references still stand; the reset below
    // drops them along with the stars, the achievement and the claim flag. Stars must therefore be
    // added after Init.
    if (auto* button = Find<Control>(kClaimButton)) button->onInput.Clear();
    if (rewardIconTrans) rewardIconTrans->DestroyImmediate();
    *this = {};
}

void UIDungeonClearAchInfo::SetDugeonClearAch() {
    const PerfectClear* goal = PerfectClearShownBy(worldMapPopup);
    // Without a goal for the shown difficulty, the achievement chosen before is kept. With a goal
    // but no such achievement, it becomes null.
    if (!goal) return;
    AchievementInstance* found = AchievementManager::GetAchievementByType(goal->purpose);
    // Shares ownership, so the achievement stays alive for as long as the panel refers to it.
    dungeonClearAch = found ? std::static_pointer_cast<AchievementInstance>(found->shared_from_this()) : nullptr;
}

void UIDungeonClearAchInfo::SetUIInit() {
    const bool isReached = dungeonClearAch && dungeonClearAch->Rewardable();
    SetActive(kPerfectPanel, false);
    // New means that the reward can be claimed and has not been: Rewardable alone stays true after
    // the claim, so the rewarded count has to be tested too.
    SetActive(kNewMark, isReached && dungeonClearAch->rewarded < 1);
    SetActive(kStarInfo, !isReached);
    SetText("RewardButton/StageClearInfo/Text", stars_.Text());
    // Comes after the new text and the change of visibility, because the row is laid out from its
    // present parts.
    if (auto* row = Find<AlignCenterObjects>(kStarInfo)) row->UpdatePosition(AlignCenterObjects::HideType::Self);
}

void UIDungeonClearAchInfo::OpenDungeonClearAchInfo() {
    SetActive(kPerfectPanel, true);
    SetActive(kStarInfo, false);
    if (const PerfectClear* goal = PerfectClearShownBy(worldMapPopup)) {
        SetTextById("PerfectClearReward/Recieved/Text_title_Recieve", goal->title);
        SetTextById("PerfectClearReward/Star_ProgressBar/Text_title", goal->title);
    }
    // The titles depend on the difficulty alone and are set even without an achievement; the icon
    // and the progress need one.
    if (!dungeonClearAch) return;
    ShowRewardIcon();
    ShowProgress();
}

void UIDungeonClearAchInfo::ShowRewardIcon() {
    // The panel can be opened again while it already has an icon, for example after a claim, so
    // the old one goes first.
    if (rewardIconTrans) rewardIconTrans->DestroyImmediate();
    const Achievement& row = *dungeonClearAch->RSC();
    const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
    GameObject& frame = Get("PerfectClearReward/RewardFrame");
    rewardIconTrans = QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_SMALL,
                                                                 row.reward_rsc_id, 0, 0, /*isGlow=*/true);
    if (rewardIconTrans) RewardIconFrame::Place(*rewardIconTrans, frame);
    // Tied to the frame and not to the icon, so goods without an icon have their summary as well.
    GameUI::ItemSimpleSummaryByImg(&frame, type, row.reward_rsc_id);
}

void UIDungeonClearAchInfo::ShowProgress() const {
    // There are three states. Not reached shows the bar with the star count; reached with rewarded
    // 0 hides the bar and shows the claim button and the new mark; reached with rewarded 1 shows
    // the bar with the text for completion in place of the count.
    const bool isReached = dungeonClearAch->Rewardable();
    const bool isReceived = isReached && dungeonClearAch->rewarded > 0;
    const bool isWaiting = isReached && !isReceived;

    const ObjectPart progress(Find("PerfectClearReward/Star_ProgressBar"));
    progress.Get<ProgressBar>("GaugeBar").value = stars_.Share();
    progress.SetText("GaugeBar/Total", stars_.Text());
    progress.SetActive("GaugeBar/Total", !isReceived);
    progress.SetActive("Text_ClearAll", isReceived);
    progress.SetActive("", !isWaiting);
    SetActive("PerfectClearReward/RewardFrame/Completed", isReceived);
    SetActive("PerfectClearReward/Recieved", isWaiting);
    SetActive(kNewMark, isWaiting);
}

void UIDungeonClearAchInfo::OnDungeonClearAchReward() {
    if (!dungeonClearAch) return;
    QFSound::PlaySE(kClick);
    if (!dungeonClearAch->Rewardable()) return;
    if (QFReqAchievementReward::IsClaimed(*dungeonClearAch))
        return GameUI::ToastPopupMessegeWithTextID("Common_AlreadyDungeonClearAchReward");
    // Set before the request and lowered by OnClaimAnswered on success and on failure alike, so it
    // covers just the time of waiting.
    isGetRewardDungeon = true;
    // The corner is dereferenced for the callback, so Init must have found it.
    QFNetwork::RequestPacket<QFReqAchievementReward>(dungeonClearAch->rsc_id)
        ->SetCallback(*corner_, [this](const QFNetResult& result) { OnClaimAnswered(result); });
}

void UIDungeonClearAchInfo::OnClaimAnswered(const QFNetResult& result) {
    isGetRewardDungeon = false;
    // Opening again redraws the icon and the progress from the achievement. After a refusal the
    // panel stays as it was and a toast gives the reason.
    if (result.isSucces) return OpenDungeonClearAchInfo();
    QFReqAchievementReward::ToastRefusal(result.retCode);
}

}  // namespace gh
