#include "features/events/screens/CombineAttendancePopupState.h"

#include <string>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/TexturesManager.h"
#include "core/UtilTimeText.h"
#include "engine/scene/Template.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceKind.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/UserEventStat.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/screens/AttendanceUI.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<CombineAttendancePopupState> attendancePopup("Popup_Attendance");

constexpr std::string_view kBoardTexture = "Textures/Popup_PackageGoods_36_37", kBoardPicture = "00BG/BG_Image";
constexpr std::string_view kKinds = "02MenuList", kBoards = "03Right", kInfo = "01Title/Text_Info";

std::string TextKey(std::string_view prefix, ATTENDANCE_TYPE type) {
    return std::string(prefix) + std::string(AttendanceKind::Of(type).name);
}

// Of the comeback's period; nothing once it is over.
std::string ComebackTimeLeft() {
    const int64_t left = UserEventStat::MyEventStat().Reward_Time_Finish - QFNetwork::EstimatedCurrentServerTime();
    return left < 1 ? "" : LocalizedText::Get("Common_PreLeft", UserEventStat::GetTimeString(left) + " ");
}

std::string CountdownOf(ATTENDANCE_TYPE type) {
    if (type == ATTENDANCE_TYPE::EVENT_COME_BACK) return ComebackTimeLeft();
    const auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    const TimeRewardBonusData* step = type == ATTENDANCE_TYPE::TIME_REWARD && rewards ? rewards->Running() : nullptr;
    return step ? Util::GetRemainTimeUnderMinutes(static_cast<int32_t>(step->remainTime)) : "";
}

struct AttendanceMenuListItem : ScreenComponent<> {
    void Show(ATTENDANCE_TYPE type) const {
        SetTextById("Text", TextKey("AttendanceMenuListItem_", type));
        ShowState(type);
    }
    void ShowState(ATTENDANCE_TYPE type) const {
        const std::string countdown = CountdownOf(type);
        SetActive("Text_Time", !countdown.empty());
        SetText("Text_Time", countdown);
        SetActive("New_Icon", Game::attendanceDB().IsRewardableByAttendanceType(type));
    }
};

}  // namespace

CombineAttendancePopupState::CombineAttendancePopupState() {
    bars = {.goods = false, .energy = false, .village = true};
}

// The kind is chosen before stale records are renewed.
void CombineAttendancePopupState::OnOpen(ATTENDANCE_TYPE type) {
    AttendanceDB& rewards = Game::attendanceDB();
    // What greets the player at a login need not wait for a board that does not come.
    if (!TutorialManager::IsTutorialCleared(TutorialType::NicknameSetting)) return rewards.SetShowOnVillage();
    Game::Popup<CombineAttendancePopupState>().m_currentType =
        type == ATTENDANCE_TYPE::NONE ? rewards.GetPriorityAttendacneType() : type;
    if (!rewards.IsRefreshMidnight()) return void(Game::Push<CombineAttendancePopupState>());
    QFNetwork::RequestPacket<QFReqCombineAttendance>()->delSuccessCallback = [&rewards](QFNetResult& result) {
        result.isSucces ? void(Game::Push<CombineAttendancePopupState>()) : rewards.SetShowOnVillage();
    };
}

// It shares the texture with a package, and shows the lower half.
void CombineAttendancePopupState::LoadTexture() {
    TexturesManager::Show(*this, kBoardPicture, kBoardTexture, {0, 0, 1, 0.5f});
}

void CombineAttendancePopupState::UnLoadTexture() {
    TexturesManager::Hide(*this, kBoardPicture, kBoardTexture);
}

void CombineAttendancePopupState::Start() {
    const auto kinds = Game::attendanceDB().OpenAttendance();
    if (kinds.empty()) return CommonClose();
    auto& list = Records<AttendanceMenuListItem>(kKinds);
    list.OnTap("", [this](ATTENDANCE_TYPE type) {
        if (type != m_currentType) Choose(type);
    });
    list.Show(kinds);
    Choose(m_currentType);
}

void CombineAttendancePopupState::End() {
    Game::attendanceDB().SetShowOnVillage();
}

void CombineAttendancePopupState::GameLoop() {
    SetTimes();
}

void CombineAttendancePopupState::Choose(ATTENDANCE_TYPE type) {
    m_currentType = type;
    GetReward();
    SetUI();
}

void CombineAttendancePopupState::GetReward() const {
    if (Game::attendanceDB().IsRewardableByAttendanceType(m_currentType)) AttendanceKind::Of(m_currentType).claim();
}

void CombineAttendancePopupState::SetUI() {
    Records<AttendanceMenuListItem>(kKinds).Select(m_currentType);
    const std::string name = TextKey("Attendance_", m_currentType);
    GameObject& boards = Get(kBoards);
    const auto model =
        boards.FindOptional(name) ? nullptr : ContentsManager::Load<Template>("Prefabs/Attendance/" + name);
    if (model) {
        GameObject& board = model->Instantiate(&boards);
        board.name = name;
        board.Get<AttendanceUI>("").Init();
    }
    for (GameObject* board : boards.Children()) board->SetActive(board->name == name);
    Board()->SetUI();
    SetTextById("01Title/Text_Title", TextKey("CombineAttendancePopupState_Title_", m_currentType));
    SetTimes();
}

void CombineAttendancePopupState::SetTimes() const {
    Records<AttendanceMenuListItem>(kKinds).ForEachRow(
        [](const auto& row, ATTENDANCE_TYPE type) { row.ShowState(type); });
    if (m_currentType != ATTENDANCE_TYPE::EVENT_COME_BACK)
        return SetTextById(kInfo, TextKey("CombineAttendancePopupState_Info_", m_currentType));
    const std::string left = ComebackTimeLeft();
    SetText(kInfo, left.empty() ? LocalizedText::Get("RewardReturnUserPopupState_FinishTime")
                                : LocalizedText::Get("RewardReturnUserPopupState_LeftTime", left));
}

void CombineAttendancePopupState::SetRewardUI(ATTENDANCE_TYPE type, std::span<const int32_t> steps) {
    if (type == m_currentType) Board()->RewardUI(steps);
}

// Meanwhile, more time in the game may have earned the next reward.
void CombineAttendancePopupState::RewardUIEnd() {
    if (IsOpen()) Choose(m_currentType);
}

AttendanceUI* CombineAttendancePopupState::Board() const {
    return &Get(kBoards).Get<AttendanceUI>(TextKey("Attendance_", m_currentType));
}

void CombineAttendancePopupState::TutorialScrollMove() const {
    if (m_currentType == ATTENDANCE_TYPE::SPECIAL_ATTENDANCE) Board()->TutorialScrollMove();
}

}  // namespace gh
