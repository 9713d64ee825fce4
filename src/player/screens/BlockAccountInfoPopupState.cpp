#include "player/screens/BlockAccountInfoPopupState.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "engine/text/DateTime.h"
#include "net/QFNetwork.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const PopupClass<BlockAccountInfoPopupState> registered("Popup_BlockAccountInfo");

constexpr int32_t kRedBelowSeconds = 600;

Routine OpenAfterSceneLoad() {
    while (Game::GameState == Game::SCENELOAD_STATE) co_await NextFrame();
    Game::PushSubGameState(BlockAccountInfoPopupState::kId);
}

std::string RemainingTimeText(int64_t seconds) {
    if (seconds < 0) return "";
    if (seconds >= BlockAccountInfoPopupState::PersistentBlockDays * DateTime::kSecondsPerDay) {
        return TitleText::Get("BlockAccountInfoPopupState_persistentBlock");
    }
    return Util::TimeStampToTimeString(seconds, true, kRedBelowSeconds, "[#f00000]");
}

}  // namespace

void BlockAccountInfoPopupState::OpenPopup() {
    Game::Instance()->StartRoutine(OpenAfterSceneLoad());
}

void BlockAccountInfoPopupState::SetUIText() {
    SetText("Popup/Text_Title", TitleText::Get("BlockAccountInfoPopupState_popupTitle"));
    SetText("Popup/Label_AmbrelID", TitleText::Get("BlockAccountInfoPopupState_labelAccount"));
    SetText("Popup/Label_BlockReason", TitleText::Get("BlockAccountInfoPopupState_labelBlockReason"));
    SetText("Popup/Label_BlockTime", TitleText::Get("BlockAccountInfoPopupState_labelBlockTime"));
    SetText("Popup/Confirm_Button/Text_YES", TitleText::Get("txt_confirm"));
    SetText("Popup/OneOnOne_Button/Text_NO", TitleText::Get("OptionInfoPopupState_CS"));

    if (PlayerInfo::blockInfoList.empty()) return;
    SetText("Popup/Text_AmbrelID", PlayerInfo::socialInfo.id);
    SetText("Popup/Text_BlockReason", PlayerInfo::blockInfoList.front().GetStringBlockReason());
    ShowRemainingTime();
}

void BlockAccountInfoPopupState::Start() {
    BindTap("Popup/Confirm_Button", &BlockAccountInfoPopupState::OnConfirm);
    BindClick("Popup/OneOnOne_Button", &BlockAccountInfoPopupState::OnOneOnOneButton);
}

void BlockAccountInfoPopupState::ShowRemainingTime() const {
    if (PlayerInfo::blockInfoList.empty()) return;
    const int64_t end = PlayerInfo::blockInfoList.front().end_time;
    SetText("Popup/Text_BlockTime", RemainingTimeText(end - QFNetwork::EstimatedCurrentServerTime()));
}

void BlockAccountInfoPopupState::OnConfirm() {
    Close();
    Game::LogoutSeq(/*autoLogin=*/false, /*platformLogout=*/true);
}

void BlockAccountInfoPopupState::OnOneOnOneButton() {
    VaneManager::OneOnOneInquiry();
}

}  // namespace gh
