/*
 * Asks the player to confirm or cancel, closes and runs the matching callback. A tick box beside
 * the buttons stores at once, whichever button follows, whether the notice is still wanted.
 * Opening does not look at that setting.
 */
#include "features/dungeons/screens/MythologyFarmingPointLimitPopupState.h"

#include "app/Game.h"
#include "engine/controls/Toggle.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const PopupClass<MythologyFarmingPointLimitPopupState> registered("Popup_NoticeEquipMythLimit");

constexpr auto kSetting = UserCommonData::GAME_SETTING::MYTHOLOGY_FARMING_POINT_LIMIT_NOTI;

}  // namespace

void MythologyFarmingPointLimitPopupState::OnOpen(std::function<void()> confirm, std::function<void()> cancel) {
    Game::Push<MythologyFarmingPointLimitPopupState>({std::move(confirm), std::move(cancel)});
}

void MythologyFarmingPointLimitPopupState::Start() {
    BindClick("Confirm_Button", [this] { CloseAndRun(given.onConfirm); });
    BindClick("Cancel_Button", [this] { CloseAndRun(given.onCancel); });
    auto& box = Get<Toggle>("ToggleBtn/Check");
    // The box is the reverse of the setting: a setting of true shows an empty box, and a tick
    // stores false. OnGameSettingToggle must keep the same reversal.
    box.ShowOn(!UserDataManager::CommonData().GetGameSetting(kSetting));
    box.onChange.Set([this](Control&) { OnGameSettingToggle(); });
}

void MythologyFarmingPointLimitPopupState::OnGameSettingToggle() const {
    const bool isTicked = Get<Toggle>("ToggleBtn/Check").IsOn();
    // The toast answers a tick; taking the tick away is saved silently.
    if (isTicked) GameUI::ToastPopupMessegeWithTextID("MythologyFarmingPointLimitPopupState_GameSettingNoti");
    UserDataManager::CommonData().SetGameSetting(kSetting, !isTicked, /*isSave=*/true);
}

// Whoever has opened it may wait for an answer.
void MythologyFarmingPointLimitPopupState::OnPressBackKey() {
    CloseAndRun(given.onCancel);
}

}  // namespace gh
