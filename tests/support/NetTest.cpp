#include "support/NetTest.h"

#include <utility>

#include "app/Game.h"
#include "data/GameDBManager.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

NetworkErrorAlertPopupState& ErrorDialog() {
    return Game::Popup<NetworkErrorAlertPopupState>();
}

// A dialog that is still opening counts as unrest, or a test would look for its text too early.
// Once it is there, the queue rests even with packets left in it. Without a dialog, a failed
// packet must be gone too, though the queue is empty.
bool IsQueueAtRest() {
    if (NetworkErrorAlertPopupState::IsOpening()) return false;
    return QFNetwork::IsExistNetErrorAlertPopup() || (QFNetwork::PacketQueue.empty() && !QFNetwork::FailedPacket);
}

}  // namespace

NetTest::NetTest() {
    Connect();
    OpenSession();
}

void NetTest::Connect() {
    network_.emplace("https://", HttpAnswer{.fault = HttpAnswer::Fault::Silence});
    server.PointClientHere();
}

void NetTest::OpenSession() {
    QFServerManager::SetCountryCheckServer();
    QFNetwork::BeginSession(server.OpenSession(), 0);
    QFNetwork::Set_Server_time(static_cast<int32_t>(Time::WallClock()));
    UserStat::MyStat().Userid = kUserId;
}

void NetTest::RunRequests() {
    // Far more than the limit of one exchange, and than the frames of a long queue.
    EXPECT_TRUE(RunUntil(IsQueueAtRest, 600)) << "the queue does not come to rest";
}

void NetTest::LetCachesAge() {
    constexpr float kDay = 24 * 60 * 60;
    // The day lasts for one timer update only. The old interval is put back before a frame runs,
    // or everything else would leap ahead as well.
    const float interval = std::exchange(Game::IntervalGameLoopTime, kDay);
    GameDBManager::UpdateTimer();
    Game::IntervalGameLoopTime = interval;
}

void NetTest::Tap(std::string_view captionOrPath) {
    LetCachesAge();
    GameTest::Tap(captionOrPath);
}

void NetTest::Settle(double seconds) {
    // The clips run only when the tap's own requests are answered, and what they send in turn is
    // waited for by the second call.
    RunRequests();
    RunFor(seconds);
    RunRequests();
}

void NetTest::TapAndSettle(std::string_view captionOrPath, double seconds) {
    Tap(captionOrPath);
    Settle(seconds);
}

std::vector<std::string> NetTest::TakeSentApis() {
    std::vector<std::string> apis;
    for (auto& request : server.TakeSeen()) apis.push_back(std::move(request.api));
    return apis;
}

std::optional<std::string> NetTest::ErrorDialogText() {
    if (!ErrorDialog().IsOpen()) return std::nullopt;
    return ErrorDialog().Get<SpriteText>("Popup/Text_Notice").Text();
}

void NetTest::ConfirmErrorDialog() {
    // The dialog has one button or two. When the single one is inactive, the confirming one of the
    // pair is tapped.
    const GameObject& only = ErrorDialog().Get("Popup/OneConfirm_Button");
    Finger::Tap(only.ActiveSelf() ? only : ErrorDialog().Get("Popup/Confirm_Button"));
}

void NetTest::CancelErrorDialog() {
    Finger::Tap(ErrorDialog().Get("Popup/Cancel_Button"));
}

}  // namespace gh
