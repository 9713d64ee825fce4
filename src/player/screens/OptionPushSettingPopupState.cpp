/*
 * Lets the player edit a working copy of the account's push settings and writes it back on OK.
 * Start binds the handlers, builds both timers and then fills the screen: SetInfo sets the quiet
 * hours, CreateScroll the rows. The state of the rows lives in switches_, which ShowSwitches
 * draws, while the quiet hours stay in their controls until OK reads them. OnOKBtn compares,
 * stores and then tells the opener; OnCancelBtn only closes, so the edits are lost with the popup.
 */
#include "player/screens/OptionPushSettingPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/base/Error.h"
#include "engine/controls/Toggle.h"
#include "engine/device/DeviceClock.h"
#include "net/QFNetwork.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/screens/Option_ToggleListItem.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum PushSettingData::PUSH_TYPE;

const PopupClass<OptionPushSettingPopupState> registered("Popup_OptionPushSetting");

// The order here is the order of switches_, and each name ends a text key, as in
// "OptionInfoPopupState_SD_FIND_PUSH". VELMORA_NOTICE must keep its row, because ToggleChange
// looks it up without a check whenever the night switch is on.
constexpr std::pair<PushSettingData::PUSH_TYPE, std::string_view> kRows[] = {
    {AP_RECHARGED_PUSH, "AP_RECHARGED_PUSH"},   {BP_RECHARGED_PUSH, "BP_RECHARGED_PUSH"},
    {EXPLORE_END_PUSH, "EXPLORE_END_PUSH"},     {SUMMON_HERO_PUSH, "SUMMON_HERO_PUSH"},
    {REWARD_RETURN_USER, "REWARD_RETURN_USER"}, {SD_FIND_PUSH, "SD_FIND_PUSH"},
    {ARENA_DEFEAT_PUSH, "ARENA_DEFEAT_PUSH"},   {VELMORA_NOTICE, "VELMORA_NOTICE"},
    {VELMORA_NIGHT, "VELMORA_NIGHT"},
};

constexpr std::string_view kPushSwitches = "OptionList/Push_Setting/Scroll_PushSetting";

std::string InTimerSetting(std::string_view path) {
    return std::string("OptionList/SubTitle_Background/Push_Timer/Timer_Setting/").append(path);
}

UserData& Account() {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    if (!account) throw NullReferenceError("there are no push settings before the login");
    return *account;
}

// Korean players are asked about the night by itself, and each change of a consent is confirmed with its date.
bool AsksForConsent() {
    return LocalizedText::GetLanguageCode() == "KOR";
}

// Silent for every other language, so callers need not ask first. The day comes from the device's
// clock, not the server's.
void ToastConsent(std::string_view key) {
    if (AsksForConsent()) GameUI::ToastPopupMessege(LocalizedText::Get(key, DeviceClock::Now().ToString("yyyy.MM.dd")));
}

void ToastAgreeNotice(bool agree) {
    ToastConsent(agree ? "OptionPushSettingPopupState_AgreeNoti" : "OptionPushSettingPopupState_NotAgreeNoti");
}

void ToastAgreeNight(bool agree) {
    ToastConsent(agree ? "OptionPushSettingPopupState_AgreeNight" : "OptionPushSettingPopupState_NotAgreeNight");
}

}  // namespace

void OptionPushSettingPopupState::OpOpen(std::function<void()> onOk) {
    Game::Push<OptionPushSettingPopupState>(std::move(onOk));
    QFSound::PlaySE("UI_Button_Choose");
}

// The tolerance is added away from zero because the division cuts towards zero. A server three
// hours ahead may measure as 10797 seconds: 10802 / 600 gives 18 steps, thus 10800, where 10797
// alone would give 17 steps and 10200. A difference below 595 seconds comes out as 0.
int32_t OptionPushSettingPopupState::GetDiffTime(bool clientToServer) {
    constexpr int64_t kDay = DateTime::kSecondsPerDay, kStep = 600;
    constexpr int64_t kTolerance = 5;  // The estimate of the server's clock lags by the way of its reply.
    const int64_t serverAhead = QFNetwork::EstimatedCurrentServerDateTime() - DeviceClock::Now();
    int64_t difference = clientToServer ? serverAhead : -serverAhead;
    // Only the time of day matters, so whole days drop out and the sign stays: 90000 becomes 3600,
    // and -90000 becomes -3600.
    if (difference < -kDay || difference > kDay) difference %= kDay;
    difference += difference < 0 ? -kTolerance : kTolerance;
    return static_cast<int32_t>(difference / kStep * kStep);
}

// --- Opening and closing

void OptionPushSettingPopupState::Start() {
    PushManager::SetAgreeNotice();
    PushManager::SetAgreeNight();

    Get("OptionList").localPosition = {0, 30, 0};
    SetActive("Toggle_AllOnOff", true);
    BindClick("Button/Button_Input", &OptionPushSettingPopupState::OnOKBtn);
    BindClick("Button/Button_Cancel", &OptionPushSettingPopupState::OnCancelBtn);
    QuietHours().onChange.Set(this, &OptionPushSettingPopupState::PushTimerChange);
    AllOff().onChange.Set(this, &OptionPushSettingPopupState::AllToggleChange);
    // Both timers must exist before SetInfo, which uses them unchecked.
    _minTimer.emplace(Get(InTimerSetting("Timer/Min_Timer")));
    _maxTimer.emplace(Get(InTimerSetting("Timer/Max_Timer")));

    SetInfo(Account());
    CreateScroll(Account());
}

void OptionPushSettingPopupState::SetInfo(const UserData& account) {
    const int32_t start = account.pushDoNotDisturbStartTime();
    _minTimer->SetTime(start);
    // The account keeps a start and a length, so the end is their sum and may lie past midnight.
    // The sum is widened first so that it cannot overflow 32 bits.
    _maxTimer->SetTime(int64_t{start} + account.pushDoNotDisturbInterval());
    QuietHours().ShowOn(account.IsPushDoNotDisturb());
    AllOff().ShowOn(account.IsPushAllOnOff());
    UpdateCovers();
}

void OptionPushSettingPopupState::CreateScroll(const UserData& account) {
    switches_.clear();
    for (const auto& [type, name] : kRows) {
        // Without a row this consent is neither shown nor stored, since StoreSwitches goes through
        // switches_ alone, and SwitchOf answers null for it.
        if (type == VELMORA_NIGHT && !AsksForConsent()) continue;
        switches_.push_back(
            {{static_cast<int32_t>(type)}, Format("OptionInfoPopupState_{0}", name), account.isPushOn(type)});
    }
    Option_ToggleListItem::ListAt(*this, kPushSwitches,
                                  std::bind_front(&OptionPushSettingPopupState::ToggleChange, this));
    ShowSwitches();
}

void OptionPushSettingPopupState::ShowSwitches() const {
    Records<Option_ToggleListItem>(kPushSwitches).Show(switches_);
}

// --- The switches

Toggle& OptionPushSettingPopupState::AllOff() const {
    return Get<Toggle>("Toggle_AllOnOff/CheckBox");
}

Toggle& OptionPushSettingPopupState::QuietHours() const {
    return Get<Toggle>(InTimerSetting("Toggle_TimerOnOff"));
}

// What has no effect is dimmed and takes no touches.
void OptionPushSettingPopupState::UpdateCovers() const {
    // The two covers are never on together: all off shows the first, quiet hours off shows the
    // second unless all is off, and otherwise neither is shown. This reads the toggles, so it must
    // follow every change of them, also one made with ShowOn.
    SetActive(InTimerSetting("Frame_black"), AllOff().IsOn());
    SetActive(InTimerSetting("Frame_black_Timer"), !AllOff().IsOn() && !QuietHours().IsOn());
}

// The whole OptionValue is compared, so this finds a row only because CreateScroll leaves the
// names empty. The pointer goes into switches_ and ends when that is filled again.
OptionSwitch* OptionPushSettingPopupState::SwitchOf(PUSH_TYPE type) {
    const auto found = std::ranges::find(switches_, OptionValue{static_cast<int32_t>(type)}, &OptionSwitch::value);
    return found == switches_.end() ? nullptr : &*found;
}

void OptionPushSettingPopupState::ToggleChange(const OptionValue& value, bool on) {
    QFSound::PlaySE("UI_Button_Click");
    const PUSH_TYPE type{value.number};
    SwitchOf(type)->on = on;
    if (type == VELMORA_NOTICE) ToastAgreeNotice(on);
    if (type == VELMORA_NIGHT) ToastAgreeNight(on);

    // Notices at night need the consent to notices.
    OptionSwitch* night = SwitchOf(VELMORA_NIGHT);
    // This happens in two ways. Turning the night on without the notices is refused with a
    // message; turning the notices off takes the night with them, without that message.
    const bool isNightRefused = night && night->on && !SwitchOf(VELMORA_NOTICE)->on;
    if (isNightRefused) night->on = false;
    if (isNightRefused && type == VELMORA_NIGHT) {
        GameUI::ToastPopupMessegeWithTextID("OptionPushSettingPopupState_NotUseNightPush");
    } else if (on && AllOff().IsOn()) {
        AllOff().ShowOn(false);  // Without its handler, which would turn the other rows on too.
        UpdateCovers();
    }
    // All rows are drawn again, because the night switch may have changed without being touched,
    // or may still show the "on" that was just refused.
    ShowSwitches();
}

// The consent to notices at night is never given wholesale.
void OptionPushSettingPopupState::AllToggleChange() {
    QFSound::PlaySE("UI_Button_Click");
    UpdateCovers();
    const bool on = !AllOff().IsOn();
    ToastAgreeNotice(on);
    // Unticking turns on every row but the night, and ticking turns all off. What the rows said
    // before is not remembered, so ticking and unticking does not bring it back.
    for (OptionSwitch& row : switches_) row.on = on && PUSH_TYPE{row.value.number} != VELMORA_NIGHT;
    ShowSwitches();
}

void OptionPushSettingPopupState::PushTimerChange() {
    QFSound::PlaySE("UI_Button_Click");
    UpdateCovers();
}

// --- OK and cancel

void OptionPushSettingPopupState::OnOKBtn() {
    // The storing call has to stand first in the condition: with the operands swapped, an empty
    // callback would keep the settings from being stored.
    if (const auto changed = given; isCompareChangeData(Account()) && changed) changed();
    Close();
}

void OptionPushSettingPopupState::OnCancelBtn() {
    Close();
}

bool OptionPushSettingPopupState::isCompareChangeData(UserData& account) const {
    // Each result gets its own constant so that both parts are stored. Joined as calls with ||,
    // changed hours would skip the switches.
    const bool hoursChanged = StoreQuietHours(account);
    const bool switchesChanged = StoreSwitches(account);
    if (!hoursChanged && !switchesChanged) return false;
    account.UpdatePushData();
    return true;
}

// Hours that end before they start run over midnight.
bool OptionPushSettingPopupState::StoreQuietHours(UserData& account) const {
    const bool on = QuietHours().IsOn();
    const int32_t start = OptionLimitTimer::IntoOneDay(_minTimer->GetTime());
    // From 22:00 to 08:00 the difference is minus 14 hours, which has to be brought into one day
    // as 10. Equal times give a length of 0.
    const int32_t length = OptionLimitTimer::IntoOneDay(_maxTimer->GetTime() - _minTimer->GetTime());
    // This comparison must come before the setters, which overwrite the values it reads.
    const bool changed = on != account.IsPushDoNotDisturb() || start != account.pushDoNotDisturbStartTime() ||
                         length != account.pushDoNotDisturbInterval();
    account.SetIsPushDoNotDisturb(on);
    account.SetPushDoNotDisturbStartTime(start);
    account.SetPushDoNotDisturbInterval(length);
    return changed;
}

// Every row is written: while all are off, a stored consent reads as off too, and must not come back unseen.
bool OptionPushSettingPopupState::StoreSwitches(UserData& account) const {
    bool changed = false;
    for (const OptionSwitch& row : switches_) {
        const PUSH_TYPE type{row.value.number};
        changed |= row.on != account.isPushOn(type);
        account.AddPushData(type, row.on ? 1 : 0);
    }
    return changed;
}

}  // namespace gh
