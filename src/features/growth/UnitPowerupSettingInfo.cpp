#include "features/growth/UnitPowerupSettingInfo.h"

#include <algorithm>

#include "engine/text/JSONRecord.h"

namespace gh {
namespace {

void ReadEach(JSONRef list, auto& settings) {
    if (!list) return;
    for (size_t i = 0; i < settings.size() && list[i]; ++i) settings[i].SetData(list[i]);
}

}  // namespace

void UnitPowerupSettingInfo::SlotSetting::SetData(JSONRef data) {
    *this = {.except_light_dark_unit = false};  // A stored slot excludes them only when it says so.
    ReadJSON(data, *this);
}

void UnitPowerupSettingInfo::TargetSetting::SetData(JSONRef data) {
    continue_not_enough_material = data["continue_not_enough_material"].BoolOr(true);
    continue_by_last_quality = data["continue_by_last_quality"].BoolOr(true);
    ReadEach(data["slot_list"], slotSettingList);
}

int32_t UnitPowerupSettingInfo::TargetSetting::UsedSlotCount() const {
    return static_cast<int32_t>(
        std::ranges::count_if(slotSettingList, [](const SlotSetting& slot) { return slot.quality > 0; }));
}

JSONObject UnitPowerupSettingInfo::GetData() const {
    return JSONObject::Object({{"target_list", ToJSON(targetSettingList)}});
}

void UnitPowerupSettingInfo::SetData(JSONRef data) {
    if (data) ReadEach(data["target_list"], targetSettingList);
}

}  // namespace gh
