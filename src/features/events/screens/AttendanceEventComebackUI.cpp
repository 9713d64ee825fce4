/*
 * Shows what a returning player gets on each day. Init passes the days of the static table to the
 * list, and Show fills up to two reward slots for a day. RewardUI stamps the latest day, and the
 * popup draws anew after the effect.
 */
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/words/Says.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceUI.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

struct AttendanceEventComebackItem : ScreenComponent<> {
    // Gives 0 while there is no record of the comeback event.
    static int32_t Latest() {
        const auto* info = Game::attendanceDB().Find<EventComeBackInfo>();
        return info ? info->RewardIndex() : 0;
    }
    void Show(int32_t day);
};

// The rewards of a player who has come back, up to two for each day.
class AttendanceEventComebackUI : public AttendanceListUI<AttendanceEventComebackItem> {
public:
    void Init() override;
    void RewardUI(std::span<const int32_t> steps) override;
};

const TemplateComponent<AttendanceEventComebackUI> comebackBoard("AttendanceEventComebackUI");

void AttendanceEventComebackItem::Show(int32_t day) {
    // The day must be a key of this table, which holds because Init takes the days from it.
    const RewardReturnUser& row = Game::RSC().reward_return_user->dic.At(day);
    SetText("05Number/Text_Num", std::to_string(day));
    for (const int32_t slot : {1, 2}) {
        // Slot 1 fills Icon1 and Text01, slot 2 fills Icon2 and Text02. A slot without a reward
        // has its icon hidden and is then left.
        const RewardReturnUserInfo* reward = row.dic_reward.Find(slot);
        const std::string icon = Format("Icon{0}", slot);
        SetActive(icon, reward);
        if (!reward) continue;
        const auto type = static_cast<QFGoodsType::Type>(reward->reward_type);
        const std::string words =
            QFGoodsTypeInstance::GetCountedName(type, reward->reward_amount, reward->reward_rsc_id);
        SetText(Format("01RewardTitle/Text0{0}", slot), words);
        GoodsPicture::On(Get(icon)).Show(type, reward->reward_rsc_id);
        Says::On(Get(icon), words);
    }
    const bool isClaimed = !Game::attendanceDB().IsRewardableByAttendanceType(ATTENDANCE_TYPE::EVENT_COME_BACK);
    // The check mark comes from the row's own flag, while the glow needs two things: nothing left
    // to claim, and this being the latest day.
    Get<AttendanceStamp>("Check").Show(row.bGet, isClaimed && day == Latest());
}

void AttendanceEventComebackUI::Init() {
    std::vector<int32_t> days;
    for (const auto& [day, row] : Game::RSC().reward_return_user->dic) days.push_back(day);
    Rewards().Show(std::move(days));
}

void AttendanceEventComebackUI::RewardUI(std::span<const int32_t>) {
    // The day is the same key that Init gave the list, so the stamp can find its row.
    Stamp(AttendanceEventComebackItem::Latest());
    RewardUIEnd(AttendanceStamp::kSeconds);
}

}  // namespace
}  // namespace gh
