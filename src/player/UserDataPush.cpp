/*
 * Turns the player's push switches and quiet hours into consents, a remote switch and local
 * notifications. Settings enter through SetPushData or AddPushData. RecomputePushes then derives
 * _pushAllOnOff, which isPushOn consults, so it has to run before consents are passed on or
 * notifications cancelled. CancelUnwantedPushes only takes notifications away; the two Reschedule
 * methods register them again.
 */
#include <algorithm>

#include "engine/text/JSONObject.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/screens/OptionPushSettingPopupState.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using PushSwitch = PushSettingData::PUSH_TYPE;
using Local = PushManager::PUSH_TYPE;

constexpr int32_t kHour = 3600, kDay = 24 * kHour;

// AddPushData ignores a type that is not listed here, so a new switch needs its entry before the
// server's value for it is kept.
constexpr PushSwitch kSwitches[] = {
    PushSwitch::AP_RECHARGED_PUSH, PushSwitch::BP_RECHARGED_PUSH,  PushSwitch::EXPLORE_END_PUSH,
    PushSwitch::SUMMON_HERO_PUSH,  PushSwitch::REWARD_RETURN_USER, PushSwitch::SD_FIND_PUSH,
    PushSwitch::ARENA_DEFEAT_PUSH, PushSwitch::VELMORA_NOTICE,     PushSwitch::VELMORA_NIGHT,
};

// The local notifications that have a switch.
constexpr struct SwitchedPush {
    PushSwitch setting;
    Local notification;
    // When false, switching off leaves a pending notification in place until all local ones are
    // unregistered together.
    bool cancelledWhenOff;
    bool followsGoods;
} kSwitchedPushes[] = {
    {PushSwitch::AP_RECHARGED_PUSH, Local::AP_RECHARGED, true, true},
    {PushSwitch::BP_RECHARGED_PUSH, Local::BP_RECHARGED, true, true},
    {PushSwitch::EXPLORE_END_PUSH, Local::EXPLORE_END, true, false},
    {PushSwitch::SUMMON_HERO_PUSH, Local::SUMMON_HERO, false, false},
    {PushSwitch::REWARD_RETURN_USER, Local::REWARD_RETURN_USER, true, false},
};

// The night on the player's clock, in the seconds of the server's day.
PushDoNotDisturb FirstQuietHours() {
    // 23 o'clock is 82800. A difference of -32400 gives 50400; one of +18000 gives 100800, which
    // passes the end of the day and becomes 14400. One correction is enough while the difference
    // stays below a day.
    int32_t start = OptionPushSettingPopupState::GetDiffTime(true) + UserData::defaultHour * kHour;
    if (start < 0) start += kDay;
    if (start > kDay) start -= kDay;
    return {.dnd_on = true, .startTime = start, .interval = UserData::defaultInterval * kHour};
}

}  // namespace

bool UserData::isPushOn(PushSwitch type) const {
    const PushSettingData* setting = _pushSettingData.Find(type);
    // A type without an entry counts as off, and so does every type while _pushAllOnOff is set.
    return !_pushAllOnOff && setting && setting->push_on == 1;
}

void UserData::AddPushData(PushSwitch type, int32_t on) {
    if (std::ranges::count(kSwitches, type) > 0) _pushSettingData.Add(type, {on});
}

void UserData::SetPushData(JSONRef json) {
    _pushDoNotDisturb.SetData(json["push_do_not_disturb"]);
    const JSONRef list = json["push_setting_data_list"];
    // Without a list the old switches stay and the push module is told nothing, though the quiet
    // hours above were already read.
    if (list.IsNull()) return;
    _pushSettingData.Clear();
    for (const JSONRef setting : list) AddPushData(setting["push_type"].Enum<PushSwitch>(), setting["push_on"].Int32());

    // The server lists switches, but the consents are the phone's. Without them a player who wants nothing but notices
    // would count as wanting nothing, and lose the consent.
    if (_pushSettingData.Count() > 0 && !_pushSettingData.Find(PushSwitch::VELMORA_NOTICE)) {
        PushManager::SetAgreeNotice();
        PushManager::SetAgreeNight();
    }
    SetServerPushData();
}

JSONObject& UserData::GetPushData(JSONObject& json) const {
    // Until the player chooses, the request carries the default hours, but the stored ones stay
    // untouched and IsFirstPushData remains true.
    json.AddField("push_do_not_disturb", (IsFirstPushData() ? FirstQuietHours() : _pushDoNotDisturb).GetData());
    JSONObject& settings = json.AddField("push_setting_data_list", JSONObject::Array());
    for (const auto& entry : _pushSettingData) {
        if (entry.Key == PushSwitch::VELMORA_NOTICE || entry.Key == PushSwitch::VELMORA_NIGHT) continue;
        settings.Add(JSONObject::Object({{"push_type", entry.Key}, {"push_on", entry.Value.push_on}}));
    }
    return json;
}

void UserData::SetServerPushData() {
    RecomputePushes();
    // Consents are withdrawn only when nothing is on; otherwise the phone's own stay as they are.
    // UpdatePushData passes on the player's choice in both directions.
    if (_pushAllOnOff) PushManager::SetAgree(false, false);
    CancelUnwantedPushes();
}

void UserData::UpdatePushData() {
    PushManager::LogView("UpdatePushData");
    RecomputePushes();
    PushManager::SetAgree(isPushOn(PushSwitch::VELMORA_NOTICE), isPushOn(PushSwitch::VELMORA_NIGHT));
    CancelUnwantedPushes();
}

void UserData::RescheduleLocalPushes() const {
    PushManager::UnRegisterAllLocalPush();
    for (const SwitchedPush& push : kSwitchedPushes) {
        if (isPushOn(push.setting)) PushManager::RegisterLocalPush(push.notification, 0);
    }
}

void UserData::RescheduleRechargePushes() const {
    for (const SwitchedPush& push : kSwitchedPushes) {
        // A switch that is off is skipped, not cancelled here; CancelUnwantedPushes does that.
        if (!push.followsGoods || !isPushOn(push.setting)) continue;
        PushManager::UnRegisterLocalPush(push.notification);
        PushManager::RegisterLocalPush(push.notification, 0);
    }
}

void UserData::RecomputePushes() {
    // Only Korean players are asked about the night by itself; for the others it ends with the consent to notices.
    const bool nightIsOwnChoice = LocalizedText::GetLanguageCode() == "KOR";
    // Assumes that all are off until one switch proves otherwise, so an empty list counts as all
    // off. Outside Korean the night switch proves nothing: if it alone is on, it is set to 0 and
    // everything is off.
    _pushAllOnOff = true;
    for (auto& entry : _pushSettingData) {
        if (entry.Key == PushSwitch::VELMORA_NIGHT && !nightIsOwnChoice) {
            if (!isPushOn(PushSwitch::VELMORA_NOTICE)) entry.Value.push_on = 0;
        } else if (entry.Value.push_on == 1) {
            _pushAllOnOff = false;
        }
    }
    PushManager::SetRemotePushOn(!_pushAllOnOff);
}

void UserData::CancelUnwantedPushes() const {
    if (_pushAllOnOff) return PushManager::UnRegisterAllLocalPush();
    for (const SwitchedPush& push : kSwitchedPushes) {
        if (push.cancelledWhenOff && !isPushOn(push.setting)) PushManager::UnRegisterLocalPush(push.notification);
    }
}

}  // namespace gh
