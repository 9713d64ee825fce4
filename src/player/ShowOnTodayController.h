#pragma once

#include <cstdint>

#include "core/QFDictionary.h"

namespace gh {

class JSONObject;
class JSONRef;

// The day on which each once-a-day popup was last shown or dismissed; 0 is no mark. Packages use their static id.
class ShowOnTodayController {
public:
    static constexpr int32_t StarterRewardID = 1;
    static constexpr int32_t ThreeDaysBonusID = 2;
    static constexpr int32_t EventDailyCheck = 3;
    static constexpr int32_t ThreeDaysBonusIDOneDay = 4;
    static constexpr int32_t PackageInShopShown = 5;
    static constexpr int32_t SevenDaysBonusID = 10;
    static constexpr int32_t SevenDaysBonusIDOneDay = 11;
    static constexpr int32_t New_SevenDaysBonusID = 12;
    static constexpr int32_t New_SevenDaysBonusIDOneDay = 13;
    static constexpr int32_t EventRewardReturnUser = 15;
    static constexpr int32_t OneYearAnniversary = 16;
    static constexpr int32_t PackageCollectionAutoOpen = 17;
    static constexpr int32_t InterruptDailyPopupOnVillage = 18;
    static constexpr int32_t InterruptComebackPopupOnVillage = 19;
    static constexpr int32_t InterruptTwoYearPopupOnVillage = 20;
    static constexpr int32_t InterruptOneYearPopupOnVillage = 21;
    static constexpr int32_t InterruptThreeYearPopupOnVillage = 22;
    static constexpr int32_t InterruptTimeRewardPopupOnVillage = 23;

    static int64_t Today();  // The number of the day, in the player's zone.
    bool IsToday(int32_t id) { return GetByID(id) == Today(); }

    int64_t GetByID(int32_t id);  // An id that is asked for is listed from then on.
    void SetByID(int32_t id, int64_t value);
    void ClearData();

    JSONObject GetJSON() const;
    void SetByJSON(JSONRef marks);  // Marks that it does not name stay.

private:
    QFDictionary<int32_t, int64_t> m_saveData;
};

}  // namespace gh
