// The first minutes in the village: the first reward, a name, and the hero that the anniversary brings.

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/requests/BeginnerPackRequests.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "features/events/screens/OneYearAnniversaryEventPremiumPopupState.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "platform/AdTrackManager.h"
#include "platform/AttributionManager.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"

namespace gh::lessons {
namespace {

// --- The beginner's first pack, and the name

constexpr int32_t kFirstPack = 1;

bool HasFirstPack() {
    const gh::BeginnerPack* pack = Game::RSC().beginner_pack->dic.Find(kFirstPack);
    return !pack || pack->bGet || TutorialManager::IsTutorialCleared(BeginnerPack);
}

void TellOfLearntPlayer() {
    AdTrackManager::SendAdTrackTutorial();
    AttributionManager::SetTutorialCompleted();
}

const Lesson NicknameSettingProcess(
    {.type = NicknameSetting, .kind = Forced, .total = 6},
    {
        {1, Lock, Await(IsVillageReady), JumpIf(HasFirstPack, 4), Open(LEVELUP_REWARD_POPUP_STATE), Pause(0.1f),
         Explain(BEGINNER_PACK_POPUP_1)},
        {2, PointAt(InPopup(LEVELUP_REWARD_POPUP_STATE,
                            "Popup/02Contents/Guidemap_LevelUp/RewardList/Reward01/"
                            "Button_Get/FrameButton_normal"))},
        {3, Lock, Ask<QFReqSupportBeginnerPackAction>(4, kFirstPack), Clear(BeginnerPack),
         Await([] { return Game::IsStackedSubGameState(STARTER_REWARD_POPUP_GET_STATE); }),
         PointAt(InPopup(STARTER_REWARD_POPUP_GET_STATE, "Button_OK"))},
        {4, CloseAll, JumpIf([] { return !PlayerInfo::username.empty(); }, 6), Explain(NICKNAME_SETTING_1)},
        {5, GameUI::OpenNicknamePopup},
        // The next one follows at once, or the village would open the board by itself.
        {6, AwaitClear(NicknameSetting), TellOfLearntPlayer, RunOn, ThenStart(OneYearEvent)},
    });

// --- The anniversary's special board, whose first day brings a legend

constexpr auto kGift = ONE_YEAR_ANNIVERSARY_EVENT_PREMIUM_POPUP_STATE;
constexpr auto kBoard = COMBINE_ATTENDANCE_POPUP_STATE;

OneYearAnniversaryEventPremiumPopupState& Gift() {
    return Game::Popup<OneYearAnniversaryEventPremiumPopupState>();
}

CombineAttendancePopupState& Board() {
    return Game::Popup<CombineAttendancePopupState>();
}

GameObject* LastGift() {
    return Board().Find("03Right/Attendance_SPECIAL_ATTENDANCE/ScrollList/Rows/7/LastReward");
}

bool IsGiftTaken() {
    const AttendanceInfo* board = Game::attendanceDB().GetAttendanceInfoByType(ATTENDANCE_TYPE::SPECIAL_ATTENDANCE);
    return !board || !board->IsRewardable();
}

// With the first day's gift taken, or none to present, it only leads to the map. After a midnight the server is asked
// before the board opens.
const Lesson OneYearEventProcess(
    {.type = OneYearEvent, .kind = Forced, .total = 11, .skipped = {DungeonClearReward, PartyManagement}},
    {
        {1, Lock, Await(IsVillageReady), Ask<QFReqSupportAnniversaryState>(9), RunOn},
        {2, Clear(OneYearEvent), JumpIf(IsGiftTaken, 9), Ask<QFReqSupportAnniversaryReward>(9), Open(kGift),
         Explain(ONEYEAR_ANNIVERSARY_EVENT_1)},
        {3, JumpIf([] { return !QFReqSupportAnniversaryReward::isRewardable; }, 5),
         [] { Gift().Tutorial_UnitSummon_1Day(); }, RunOn},
        {4, Await([] { return Gift().bUnitSummon_Day1 && Gift().IsTop(); }), Explain(ONEYEAR_ANNIVERSARY_EVENT_2)},
        {5, PointAt(InPopup(kGift, "00BG/CloseFrame/Button_Close"))},
        {6, [] { Gift().Tutorial_ClosePremiumPopup_1Day(); },
         Await([] { return QFNetwork::PacketQueue.empty() && !QFNetwork::FailedPacket; }), AwaitAnswerToAlert(),
         JumpIf([] { return !Game::IsStackedSubGameState(kBoard); }, 9), AwaitTop(kBoard),
         Explain(ONEYEAR_ANNIVERSARY_EVENT_3)},
        {7, [] { Board().TutorialScrollMove(); }, Lock, Pause(1), Explain(ONEYEAR_ANNIVERSARY_EVENT_4, LastGift)},
        {8, PointAt(InPopup(kBoard, "01Title/CloseFrame/Button_Close"))},
        {9, CloseAll, JumpIf([] { return TutorialManager::IsTutorialCleared(DungeonClearReward); }, 11),
         Explain(ONEYEAR_ANNIVERSARY_EVENT_5)},
        {10, PointAt(InVillage("MainHUD/MainMenuUIGroup/Group/01NormalDungeonButton"))},
        {11, Open(WORLD_MAP_UI_POPUP_STATE), StepOn},
    });

}  // namespace
}  // namespace gh::lessons
