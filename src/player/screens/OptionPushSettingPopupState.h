#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "player/PushSettingData.h"
#include "player/screens/OptionLimitTimer.h"
#include "ui/PopupState.h"

namespace gh {

struct OptionSwitch;
struct OptionValue;
class Toggle;
class UserData;

// The screen on which the player switches notifications and chooses the quiet hours. Nothing is stored before OK.
class OptionPushSettingPopupState : public PopupWith<std::function<void()>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_PUSH_SETTING_STATE;

    static void OpOpen(std::function<void()> onOk);  // It runs when OK has stored a change, and may be empty.

    // Seconds to add to a time of day on the device to get the server's, or the other way round; in whole steps of ten
    // minutes.
    static int32_t GetDiffTime(bool clientToServer);

    void Start() override;

private:
    using PUSH_TYPE = PushSettingData::PUSH_TYPE;

    Toggle& AllOff() const;  // Ticked means that every notification is off.
    Toggle& QuietHours() const;
    OptionSwitch* SwitchOf(PUSH_TYPE type);  // None for one that this player is not asked about.

    void SetInfo(const UserData& account);
    void CreateScroll(const UserData& account);
    void ShowSwitches() const;
    void UpdateCovers() const;

    void ToggleChange(const OptionValue& value, bool on);
    void AllToggleChange();
    void PushTimerChange();

    void OnOKBtn();
    void OnCancelBtn();
    bool isCompareChangeData(UserData& account) const;  // Stores the screen, and answers whether it differed.
    bool StoreQuietHours(UserData& account) const;
    bool StoreSwitches(UserData& account) const;

    std::optional<OptionLimitTimer> _minTimer, _maxTimer;
    std::vector<OptionSwitch> switches_;
};

}  // namespace gh
