/*
 * Shows the first anniversary's rewards in lines of four days, with the last day set apart in a
 * larger place. The list holds line numbers; each line works out its days, and each day draws its
 * reward, its state and its shortcut. RewardUI scrolls to the line of the latest day and stamps it
 * there. The helpers in the inner namespace keep the step from day to line the same for drawing,
 * scrolling and stamping.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/SpriteText.h"
#include "engine/words/Says.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceStamp.h"
#include "features/events/screens/AttendanceUI.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "features/events/screens/OneYearAnniversaryEventPremiumPopupState.h"
#include "features/guides/QuestShortcuts.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {
namespace special {

// The template needs as many places, NormalReward_1 to NormalReward_4, in each line.
constexpr int32_t kDaysInLine = 4;

// The number of entries serves as the last day, so the days in the table must run from 1 without a
// gap.
int32_t LastDay() {
    return Game::RSC().one_year_anniversary_event->dic.Count();
}

int32_t LineOf(int32_t day) {
    return (day - 1) / kDaysInLine;
}

// Gives 0 while there is no record, which makes each day on the board a future one.
int32_t Latest() {
    const auto* info = Game::attendanceDB().Find<SupportAnniversaryInfo>();
    return info ? info->RewardIndex() : 0;
}

}  // namespace special

// A day: what it brings, and a way to what the player may try with it, which is open on that day alone.
struct AttendanceSpecialListItem : ScreenComponent<> {
    void Show(int32_t day);
    void Stamp() const { Get<AttendanceStamp>("Check").Stamp(); }
};

void AttendanceSpecialListItem::Show(int32_t day) {
    const int32_t today = special::Latest();
    // A day may have several entries, but the board shows the first. The day must be in the table
    // and have at least one.
    const OneYearAnniversaryEvent& reward = Game::RSC().one_year_anniversary_event->dic.At(day).front();
    SetText("05Number/Text_Num", std::to_string(day));
    SetTextById("01RewardTitle/Text_title", Format("OneYearAnniversaryEvent_RewardTitle{0}", day),
                reward.reward_amount);
    // The title is read back here as plain text, so it has to be set before this.
    Says::On(Get("02Reward/RewardImage"), LocalizedText::Get("AttendanceDaily_Day", day) + ", " +
                                              Get<SpriteText>("01RewardTitle/Text_title").PlainText());
    GoodsPicture::On(Get("02Reward/RewardImage"))
        .Show(static_cast<QFGoodsType::Type>(reward.reward_type), reward.reward_rsc_id);
    BindClick("02Reward/RewardImage", [day] {
        if (day == 1) return void(Game::Push<OneYearAnniversaryEventPremiumPopupState>());
        GameUI::ToastPopupMessegeWithTextID(Format("OneYearAnniversaryEvent_RewardToast{0}", day));
    });
    Get<AttendanceStamp>("Check").Show(reward.bGet);
    SetActive("Frame_Black", day < today);
    SetActive("Today", day == today);
    // With today at 5, day 4 gets the text for a missed day and day 6 the one for a day to come,
    // while day 5 gets neither.
    const std::string_view lockedKey = day < today   ? "OneYearAnniversaryEvent_LockShortCutAfter"
                                       : day > today ? "OneYearAnniversaryEvent_LockShortCutBefore"
                                                     : "";
    CloseFor("04Button/Button_On", lockedKey.empty() ? "" : LocalizedText::Get(lockedKey));
    BindTap(
        "04Button/Button_On",
        [day] {
            // Closing the popup may take this item with it, so the action holds a copy of the day
            // and uses nothing of the item.
            Game::PopSubGameState(CombineAttendancePopupState::kId, true);
            QuestShortcuts::FollowAnniversary(day);
        },
        "Silence");
}

// Four days. The last one of all has a larger place.
struct AttendanceSpecialContainer : ScreenComponent<> {
    void Show(int32_t line) {
        for (int32_t place = 1; place <= special::kDaysInLine; ++place)
            ShowDay(Format("NormalReward_{0}", place), line * special::kDaysInLine + place);
        ShowLastDay(line);
    }
    void Stamp(int32_t day) const {
        const int32_t place = day - special::LineOf(day) * special::kDaysInLine;
        const std::string slot = day == special::LastDay() ? "LastReward" : Format("NormalReward_{0}", place);
        Get(slot).GetOrAddComponent<AttendanceSpecialListItem>().Stamp();
    }

private:
    void ShowDay(std::string_view slot, int32_t day) const {
        SetActive(slot, day < special::LastDay());
        if (day < special::LastDay()) Get(slot).GetOrAddComponent<AttendanceSpecialListItem>().Show(day);
    }
    void ShowLastDay(int32_t line) const {
        // The larger place is switched both on and off, so it shows in the line of the last day
        // and in no other.
        const bool isHere = line == special::LineOf(special::LastDay());
        SetActive("LastReward", isHere);
        if (isHere) Get("LastReward").GetOrAddComponent<AttendanceSpecialListItem>().Show(special::LastDay());
    }
};

// The thirty days of the first anniversary.
class AttendanceSpecialUI : public AttendanceUI {
public:
    void Init() override;
    void SetUI() override;
    void RewardUI(std::span<const int32_t> steps) override;
    void TutorialScrollMove() override { ScrollMove(special::LastDay(), 1); }

private:
    auto& Lines() const { return Records<AttendanceSpecialContainer>("ScrollList"); }
    // Before the first claim the latest day is 0, which is treated as day 1.
    void ScrollMove(int32_t day, float seconds) const { Lines().ScrollTo(special::LineOf(std::max(day, 1)), seconds); }
};

const TemplateComponent<AttendanceSpecialUI> specialBoard("AttendanceSpecialUI");

void AttendanceSpecialUI::Init() {
    std::vector<int32_t> lines;
    for (int32_t line = 0; line <= special::LineOf(special::LastDay()); ++line) lines.push_back(line);
    Lines().Show(std::move(lines));
    ScrollMove(special::Latest(), 0);
}

void AttendanceSpecialUI::SetUI() {
    Lines().Refresh();
}

void AttendanceSpecialUI::RewardUI(std::span<const int32_t>) {
    const int32_t day = special::Latest();
    ScrollMove(day, 0);
    // Without a claimed day, or without a row for its line, nothing is stamped. The popup is told
    // of the end all the same.
    const auto* line = day > 0 ? Lines().RowOf(special::LineOf(day)) : nullptr;
    if (line) line->Stamp(day);
    RewardUIEnd(AttendanceStamp::kSeconds);
}

}  // namespace
}  // namespace gh
