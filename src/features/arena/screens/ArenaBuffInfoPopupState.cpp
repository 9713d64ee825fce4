#include "features/arena/screens/ArenaBuffInfoPopupState.h"

#include "battle/buffs/ArenaBuffSys.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "engine/base/Math.h"
#include "features/arena/ArenaDay.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<ArenaBuffInfoPopupState> registered("Popup_ArenaBuffInfo");

// Until the day is over, and for a later one until it begins.
int64_t SecondsFor(int32_t daysAhead) {
    constexpr int64_t kDay = 86400;
    return Util::GetRemainTimeToTodayMidnight(QFNetwork::LocalServerTimeWithTimeZone()) +
           std::max(daysAhead - 1, 0) * kDay;
}

struct ArenaDayRow : ScreenComponent<> {
    void Show(int32_t daysAhead) {
        const ArenaDay day = ArenaDay::Today().After(daysAhead);
        day.ShowIcon(Get("Icon"));
        if (day.Element() == Unit::AttributeType::NONE)
            SetTextById("Text_Info", "Common_NoneBuffBonusOfAttribute");
        else
            SetTextById("Text_Info", "ArenaBuffInfoPopupState_BuffBonusOfAttribute", day.ElementName(),
                        RoundToInt(100 * ArenaBuffSys::GetAttributeAdvantageValue(day.Element())));
        SetTextById("Text_Time",
                    daysAhead == 0 ? "ArenaBuffInfoPopupState_RemainTime" : "ArenaBuffInfoPopupState_BeginsIn",
                    Util::TimeStampToTimeString(SecondsFor(daysAhead)));
    }
};

}  // namespace

void ArenaBuffInfoPopupState::Start() {
    constexpr auto kAlways = ArenaBuffInfo::BUFF_TYPE::REDUCE_DMG;
    if (const std::string name = ArenaBuffSys::GetStrBuffName(kAlways); !name.empty())
        SetText("05NowInfo/Text_Info",
                LocalizedText::Get(name) + ": " + LocalizedText::Get(ArenaBuffSys::GetStrBuffDesc(kAlways)));
    Get("02NowInfo").GetOrAddComponent<ArenaDayRow>().Show(0);
    Records<ArenaDayRow>("04AfterInfo").Show({1, 2, 3, 4});
}

}  // namespace gh
