#include "features/guides/NoticeGuideBanner.h"

#include <algorithm>
#include <vector>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "core/UtilNumber.h"
#include "core/UtilScene.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Control.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/Template.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/requests/QFReqAchievementReward.h"
#include "features/achievements/screens/AchievementRow.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/ScreenNotice.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

using Kind = NoticeGuideData::NoticeGuideType;

constexpr std::string_view kButton = "Button", kComes = "AchievementGuideOn", kGoes = "AchievementGuideOff";

constexpr float kReadingSeconds = 1.5f;

const AchievementInstance* AchievementOf(const NoticeGuideData& data) {
    const auto* record = Game::achievementInstanceDic().Find(data.m_achievement_rsc_id);
    return record ? record->get() : nullptr;
}

bool IsMission(const NoticeGuideData& data, QFGuild::MISSION_STATE state) {
    const auto* mission = GuildDataManager::myGuildInfo().GetMissionInfoInstanceByIndex(data.m_reward_rsc_id);
    return mission && mission->mission_state == state;
}

}  // namespace

struct NoticeGuideBanner::Look {
    Kind type;
    std::string_view model;
    std::string_view sign;  // Which of the model's pictures is shown; by default the record names one.
};

const NoticeGuideBanner::Look& NoticeGuideBanner::LookOf(Kind type) {
    static constexpr Look kLooks[] = {
        {Kind::Achievement, "AchievementGuide"},
        {Kind::PGSQuest, "PGSQuestGuide", "IconPGS"},
        {Kind::StarterQuest, "PGSQuestGuide", "IconQuest"},
        {Kind::LevelupPackage, "PGSQuestGuide", "IconLevelup1"},
        {Kind::GuildMissionComplete, "GuildAchievementGuide"},
        {Kind::SummonMissionGetUnit, "GuildAchievementGuide"},
        {Kind::AchievementReward, "AchievementGuideReward"},
        {Kind::PetHatch, "PetHatchGuide", "IconEgg"},
    };
    static constexpr Look kOther{{}, "QuestGuide"};
    const auto* look = std::ranges::find(kLooks, type, &Look::type);
    return look == std::end(kLooks) ? kOther : *look;
}

bool NoticeGuideBanner::ShowNoticeGuide(ScrollList& banners, const NoticeGuideData& data) {
    const auto model = ContentsManager::Load<Template>(Format("Prefabs/NoticeGuide/{0}", LookOf(data.m_type).model));
    banners.Object().SetActive(true);
    banners.Collider()->SetSize({});  // Beside its banners, the list takes no touches.
    ListItem* item = banners.AppendNew(model.get(), RowMotion::Eased);
    if (!item) return true;
    if (!banners.Object().GetComponentInParent<ScreenNotice>()->HasRoomFor(
            {item->ItemSize().x, banners.ContentLength()})) {
        banners.Remove(*item, RemovedRow::Destroy);
        return false;
    }
    Util::SetLayer_ChildrenObjects(item->Object(), banners.Object().layer);
    auto& banner = item->Object().GetOrAddComponent<NoticeGuideBanner>();
    banner.data_ = data;
    banner.Fill();
    return true;
}

bool NoticeGuideBanner::IsClaimed(const NoticeGuideData& data) {
    if (data.m_type == Kind::GuildMissionComplete) return IsMission(data, QFGuild::MISSION_STATE::REWARDED);
    if (data.m_type == Kind::TimeBonusReward) {
        const auto* gifts = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
        return gifts && gifts->GetCompletedTimeReward().empty();
    }
    const AchievementInstance* record = data.m_type == Kind::Achievement ? AchievementOf(data) : nullptr;
    return record && record->rewarded > 0;
}

bool NoticeGuideBanner::IsAbout(int32_t rscId) const {
    return (data_.m_type == Kind::Achievement && data_.m_achievement_rsc_id == rscId) ||
           (data_.m_type == Kind::GuildMissionComplete && data_.m_reward_rsc_id == rscId);
}

void NoticeGuideBanner::EnableButton(bool enabled) const {
    if (auto* button = RootObj()->FindOptional<Control>(kButton)) button->SetControlIsEnabled(enabled);
}

// --- What it shows

void NoticeGuideBanner::Fill() {
    SetText("Text_Title", data_.m_title);
    if (const std::string_view sign = LookOf(data_.m_type).sign; !sign.empty()) {
        const bool isSecondPackage = data_.m_type == Kind::LevelupPackage && data_.m_nIconImgID != 0;
        SetActive(isSecondPackage ? "IconLevelup2" : sign, true);
    } else {
        ZORIconCreater::SetForcedZORIconPath(data_.m_iconType, RootObj(), "IconAchievement", data_.m_nIconImgID,
                                             data_.m_iconSize.x, data_.m_iconSize.y);
    }
    if (RootObj()->FindOptional("Reward")) ShowReward();
    if (data_.m_type == Kind::Achievement) ShowProgress();
    if (!RootObj()->FindOptional(kButton)) return;

    const bool claims = data_.m_type == Kind::Achievement || data_.m_type == Kind::GuildMissionComplete;
    SetTextById("Button/Text_Receive", claims ? "Common_GetReward" : "Common_Move");
    BindClick(kButton, &NoticeGuideBanner::OnButton);
    if (data_.m_type == Kind::PetHatch)
        SetActive(kButton,
                  Game::GameState == Game::PLAY_STATE && !Game::IsStackedSubGameState(PetManagePopupState::kId));
    if (data_.m_type == Kind::GuildMissionComplete) EnableButton(IsMission(data_, QFGuild::MISSION_STATE::CLEAR));
    if (data_.m_type == Kind::Achievement) {
        const AchievementInstance* record = AchievementOf(data_);
        EnableButton(record && record->IsClaimable() && record->IsOpen());
    }
}

void NoticeGuideBanner::ShowReward() const {
    const bool hasReward = data_.m_type != Kind::SummonMissionGetUnit;
    SetActive("Reward", hasReward);
    if (!hasReward) return;
    const bool isMission = data_.m_type == Kind::GuildMissionComplete;  // Its reward id is a place on the board.
    GoodsPicture::On(Get("Reward/icon")).Show(data_.m_rewardType, isMission ? 0 : data_.m_reward_rsc_id);
    SetText("Reward/Text_RewardQuantity2",
            isMission ? ""
                      : QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::AMOUNT,
                                                                   data_.m_rewardCount));
}

void NoticeGuideBanner::ShowProgress() const {
    SetActive("Complete", data_.m_bRewarable);
    SetActive("Text_ProgressNumber", !AchievementRow::HidesProgress(data_.m_achievement_purposeType));
    SetText("Text_ProgressNumber", Format("{0}/{1}", Util::HugeNumberToContractedString(data_.m_nDoCount),
                                          Util::HugeNumberToContractedString(data_.m_nGoalCount)));
}

// --- The button

void NoticeGuideBanner::OnButton() {
    EnableButton(false);
    if (data_.m_type == Kind::SummonMissionGetUnit) {
        if (!Game::IsStackedSubGameState(Game::UNIT_COLLECTION_POPUP_STATE)) UnitCollectPopupState::OnOpen();
        return;
    }
    if (data_.m_type == Kind::PetHatch) {
        if (Game::GameState == Game::PLAY_STATE)
            PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH, 0);
    } else {
        Claim();
    }
    OffAchievementGuide();
}

void NoticeGuideBanner::Claim() {
    const auto request =
        data_.m_type == Kind::Achievement
            ? QFNetwork::RequestPacketByUnLock<QFReqAchievementReward>(data_.m_achievement_rsc_id)
            : QFNetwork::RequestPacketByUnLock<QFReqGuildMemberMissionReward>(
                  QFGuild::MISSION_REWARD_TYPE::MISSION_UNIT_REWARD, std::vector{data_.m_reward_rsc_id + 1});
    request->delSuccessCallback = [data = data_, banner = Ref(*this)](const QFNetResult& result) {
        if (result.isSucces) {
            if (data.m_type == Kind::Achievement)
                GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_ACHIEVEMENT_REWARD,
                                                {{QFGuild::CONDITION_TYPE::ACHIEVEMENT_ID, data.m_achievement_id}});
            return;
        }
        if (banner) banner->EnableButton(true);
        if (data.m_type == Kind::Achievement) return QFReqAchievementReward::ToastRefusal(result.retCode);
        if (result.retCode == ServerReturnCodes::FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_GUILD ||
            result.retCode == ServerReturnCodes::FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_MEMBER)
            GameUI::ToastPopupMessegeWithTextID("NoticeGuideData_GuildMissionUpdate");
    };
}

// --- Coming and going

void NoticeGuideBanner::OffAchievementGuide() {
    isRead_ = true;
    if (std::exchange(isLeaving_, true)) return;
    StopAllRoutines();
    StartRoutine(Leave());
}

Routine NoticeGuideBanner::ComeAndGo() {
    auto& clips = Get<Animation>("");
    clips.Play(kComes);
    co_await Seconds(kReadingSeconds);
    isRead_ = true;
    co_await Until([&clips] { return !clips.IsPlaying(kComes); });
    isLeaving_ = true;
    StartRoutine(Leave());
}

Routine NoticeGuideBanner::Leave() {
    auto& clips = Get<Animation>("");
    clips.Play(kGoes);
    co_await Until([&clips] { return !clips.IsPlaying(kGoes); });
    auto& item = Get<ListItem>("");
    if (ScrollList* banners = item.List()) banners->Remove(item, RemovedRow::Destroy, RowMotion::Eased);
}

}  // namespace gh
