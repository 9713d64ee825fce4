#include "features/achievements/screens/AchievementPopupState.h"

#include <algorithm>
#include <ranges>
#include <vector>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "engine/controls/Control.h"
#include "engine/controls/RadioButton.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/requests/QFReqAchievementReward.h"
#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/achievements/screens/AchievementRow.h"
#include "features/guild/GuildMissionManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/AskAgain.h"
#include "net/QFServerManager.h"
#include "platform/GameCenterManager.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using enum Achievement::CATEGORY;
using Tab = AchievementPopupState::ACHIEVEMENT_TAB;

const PopupClass<AchievementPopupState> registered("Popup_Achievement", kFullScreen);

constexpr std::string_view kGoals = "AchievementUI/Canvas/Background/Mask/ScrollList";
constexpr std::string_view kTimedPoints = "AchievementUI/03TitleBox/01PointBox",
                           kPlainPoints = "AchievementUI/03TitleBox/00PointBox";

// In the order of the list.
enum class Progress { Claimable, Ongoing, Rewarded, Unlisted };

struct GoalTab {
    Tab tab;
    std::string_view button;
    Achievement::CATEGORY category;
    Progress first = Progress::Claimable, last = Progress::Rewarded;
};

constexpr GoalTab kGoalTabs[] = {
    {Tab::DAILY, "AchievementUI/02TopMenu/01Button__Day", DAILY},
    {Tab::WEEKLY, "AchievementUI/02TopMenu/02Button_Week", WEEKLY},
    {Tab::NORMAL, "AchievementUI/02TopMenu/03Button_Normal", NORMAL, Progress::Claimable, Progress::Ongoing},
    {Tab::COMPLETED_NORMAL, "AchievementUI/02TopMenu/04Button_All", NORMAL, Progress::Rewarded},
};

const GoalTab& RowOf(Tab tab) {
    return kGoalTabs[static_cast<size_t>(tab)];
}

// Once the goal for all of the day's or the week's goals is reached, nobody has to finish the rest.
bool IsNeedless(const AchievementInstance& record) {
    if (record.RSC()->show_level <= 0) return false;
    return (record.Is(DAILY) && AchievementManager::IsDailyQuestCompleted()) ||
           (record.Is(WEEKLY) && AchievementManager::IsWeeklyQuestCompleted());
}

Progress ProgressOf(const AchievementInstance& record) {
    if (record.rewarded == 1) return Progress::Rewarded;
    if (record.IsWaiting()) return Progress::Claimable;
    return record.IsOpen() && record.IsShown() && !IsNeedless(record) ? Progress::Ongoing : Progress::Unlisted;
}

std::vector<AchievementManager::Record> GoalsOf(const GoalTab& tab) {
    std::vector<std::pair<Progress, AchievementManager::Record>> goals;
    for (const auto& entry : Game::achievementInstanceDic()) {
        if (!entry.Value->Is(tab.category)) continue;
        const Progress progress = ProgressOf(*entry.Value);
        if (progress >= tab.first && progress <= tab.last) goals.emplace_back(progress, entry.Value);
    }
    std::ranges::stable_sort(goals, {}, [&](const auto& goal) {
        return std::pair(goal.first, tab.tab == Tab::DAILY ? goal.second->RSC()->list_index : 0);
    });
    const auto records = goals | std::views::values;
    return {records.begin(), records.end()};
}

void MarkVillage(int32_t waiting) {
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::Achievement, waiting);
}

}  // namespace

void AchievementPopupState::RefreshIfOpen() {
    if (!Game::IsStarted() || !Game::IsStackedSubGameState(kId)) return;
    const auto& screen = Game::Popup<AchievementPopupState>();
    screen.SetTopTabFlags();
    screen.SetAchievementScrollList();
}

void AchievementPopupState::Start() {
    bars = {.frame = true, .titleKey = "AchievementPopupState_Achievement"};
    BindTap("AchievementUI/Close Button", [this] { Close(false); }, kChoose);
    for (const GoalTab& row : kGoalTabs) BindTap(row.button, [this, tab = row.tab] { OnTab(tab); });
    Records<AchievementRow>(kGoals).OnTap(
        "Button", [this](const Record& record) { OnAchievementRewardButton(record); }, kChoose);
    SetTopTabFlags();
    ShowTab(SetDefaultTab());
    SetAchievementPointUI();
    MarkVillage(0);
}

// What is left unclaimed still waits.
void AchievementPopupState::End() {
    MarkVillage(AchievementManager::CountClaimable());
}

// At midnight the goals begin anew, also under the player's eyes.
void AchievementPopupState::GameLoop() {
    UpdateAchievementTime();
    if (AchievementManager::IsUpdateState) AskAgain::IfPassed<QFReqAchievementState>(0);
}

// --- The tabs

void AchievementPopupState::OnTab(ACHIEVEMENT_TAB tab) {
    if (tab == achievement_tab) return;
    QFSound::PlaySE(kClick);
    ShowTab(tab);
}

void AchievementPopupState::ShowTab(ACHIEVEMENT_TAB tab) {
    achievement_tab = tab;
    Get<RadioButton>(RowOf(tab).button).SetValue(true);
    SetAchievementScrollList();
    const bool isTimed = RowOf(tab).category != NORMAL;
    SetActive(kTimedPoints, isTimed);
    SetActive(kPlainPoints, !isTimed);
    UpdateAchievementTime();
}

void AchievementPopupState::SetTopTabFlags() const {
    const auto isWaiting = [](Achievement::CATEGORY category) {
        return std::ranges::any_of(Game::achievementInstanceDic(), [category](const auto& entry) {
            return entry.Value->Is(category) && entry.Value->IsWaiting();
        });
    };
    for (const GoalTab& row : kGoalTabs) {
        if (row.tab != Tab::COMPLETED_NORMAL) SetActive(std::string(row.button) + "/Flag_GET", isWaiting(row.category));
    }
}

// The first where something waits.
AchievementPopupState::ACHIEVEMENT_TAB AchievementPopupState::SetDefaultTab() const {
    for (const Tab tab : {Tab::DAILY, Tab::WEEKLY, Tab::NORMAL}) {
        if (Get(std::string(RowOf(tab).button) + "/Flag_GET").ActiveSelf()) return tab;
    }
    return Tab::DAILY;
}

void AchievementPopupState::SetAchievementScrollList() const {
    SetTextById(std::string(kGoals) + "/Empty",
                achievement_tab == Tab::NORMAL ? "AchievementPopupState_AllFinished" : "AchievementPopupState_Empty");
    Records<AchievementRow>(kGoals).Show(GoalsOf(RowOf(achievement_tab)));
}

// --- Points and time

void AchievementPopupState::SetAchievementPointUI() const {
    if (Game::GameState != Game::PLAY_STATE || !IsOpen()) return;
    const int32_t points = UserStat::MyStat().AchievementPoint();
    for (const std::string_view box : {kPlainPoints, kTimedPoints})
        SetText(std::string(box) + "/03Text_PointNumber", std::to_string(points));
    if (!QFServerManager::IsChinaUser()) GameCenterManager::ReportScoreToLeaderBoard(points);
}

// The week ends with Sunday.
void AchievementPopupState::UpdateAchievementTime() const {
    constexpr int kDaysInWeek = 7, kSoon = 600;
    if (RowOf(achievement_tab).category == NORMAL) return;
    const DateTime now = QFNetwork::LocalServerDateTimeWithTimeZone();
    int64_t left = Util::GetRemainTimeToTodayMidnight(now.Stamp());
    if (achievement_tab == Tab::WEEKLY)
        left += (kDaysInWeek - static_cast<int>(now.Weekday())) % kDaysInWeek * DateTime::kSecondsPerDay;
    SetTextById(std::string(kTimedPoints) + "/06TimeLeft", "Common_PreLeft",
                Util::TimeStampToTimeString(left, false, kSoon, "[#f00000]") + " ");
}

// --- Claiming

void AchievementPopupState::OnAchievementRewardButton(const Record& record) const {
    auto& goals = Records<AchievementRow>(kGoals);
    if (QFReqAchievementReward::IsClaimed(*record)) return goals.Refresh();
    if (const AchievementRow* row = goals.RowOf(record)) row->Get<Control>("Button").SetControlIsEnabled(false);
    QFNetwork::RequestPacket<QFReqAchievementReward>(record->rsc_id)
        ->SetCallback(goals, [&goals, id = record->rsc_id](const QFNetResult& result) {
            if (result.isSucces)
                return GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_ACHIEVEMENT_REWARD,
                                                       {{QFGuild::CONDITION_TYPE::ACHIEVEMENT_ID, id}});
            goals.Refresh();
            QFReqAchievementReward::ToastRefusal(result.retCode);
        });
}

}  // namespace gh
