#pragma once

#include <array>
#include <cstdint>
#include <iterator>

#include "engine/text/JSONObject.h"

namespace gh {

// The rules by which the automatic power-up picks its materials. The game server keeps them for the account.
class UnitPowerupSettingInfo {
public:
    static constexpr int TargetSettingMaxCount = 6, SlotSettingMaxCount = 6;

    // Which heroes may fill one material slot.
    struct SlotSetting {
        int32_t quality = 0;  // 0: the slot is not used.
        bool use_lv1 = false, use_lv2_lv29 = false, use_lv30 = true;
        bool except_light_dark_unit = true, use_poweruped_unit = false, use_blessed_unit = false;

        void Fields(auto&& f) {
            f("quality", quality);
            f("use_lv1", use_lv1);
            f("use_lv2_lv29", use_lv2_lv29);
            f("use_lv30", use_lv30);
            f("except_light_dark_unit", except_light_dark_unit);
            f("use_poweruped_unit", use_poweruped_unit);
            f("use_blessed_unit", use_blessed_unit);
        }
        void SetData(JSONRef data);
    };

    // The rules for targets of one quality.
    struct TargetSetting {
        int32_t Quality = 0;
        std::array<SlotSetting, SlotSettingMaxCount> slotSettingList;
        bool continue_not_enough_material = true, continue_by_last_quality = true;

        void Fields(auto&& f) {
            f("slot_list", slotSettingList);
            f("continue_not_enough_material", continue_not_enough_material);
            f("continue_by_last_quality", continue_by_last_quality);
        }
        void SetData(JSONRef data);

        SlotSetting* GetSlot(int32_t slot) { return ByNumber(slotSettingList, slot); }  // From 1.
        int32_t UsedSlotCount() const;
        bool IsExistData() const { return UsedSlotCount() > 0; }
    };

    std::array<TargetSetting, TargetSettingMaxCount> targetSettingList{{{1}, {2}, {3}, {4}, {5}, {6}}};

    void Init() { *this = {}; }
    JSONObject GetData() const;
    void SetData(JSONRef data);  // Targets and slots that it lacks stay as they are.

    TargetSetting* GetTarget(int32_t quality) { return ByNumber(targetSettingList, quality); }  // None for any other.

private:
    template <class List>
    static typename List::value_type* ByNumber(List& list, int32_t number) {
        return number >= 1 && number <= std::ssize(list) ? &list[number - 1] : nullptr;
    }
};

}  // namespace gh
