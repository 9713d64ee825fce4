/*
 * Lists the event dungeons with their pictures, tries and times, and opens the one that is tapped.
 * AllEventDungeons joins the dungeon table, the events and the entries into one record per dungeon
 * when the popup starts. Show then draws a whole row, while GameLoop repeats only ShowState, so
 * that rows open and close by the server's clock without a new list.
 */
#include "features/dungeons/screens/EventDungeonSelectPopupState.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/screens/EventDungeonPopupState.h"
#include "features/events/EventInstance.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/EventEntries.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

const PopupClass<EventDungeonSelectPopupState> registered("Popup_EventDungeonSelect");

constexpr std::string_view kPictures[] = {"Boss_Gold", "Boss_PowerUpStone", "Boss_Blessing"};

std::vector<EventDungeonInfo> AllEventDungeons() {
    std::vector<EventDungeonInfo> list;
    for (const Dungeon* dungeon : DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::EVENT)) {
        // Each turn that gets this far adds one record, so the list's size is the dungeon's place
        // and thus its type.
        EventDungeonInfo info{.type = BattleInfo::EventDungeonType(list.size()), .dungeon = dungeon};
        // Dungeons beyond the known types are left out, as they would have no event or picture.
        if (info.type == BattleInfo::EventDungeonType::TypeCount) break;
        // Without an event both times stay 0, and ShowState then treats the dungeon as over.
        if (const EventInstance* event = EventInstance::GetEvent(EventEntries::EventOf(info.type)))
            std::tie(info.start_time, info.end_time) = std::tie(event->date_start, event->date_end);
        // No entries count as zero tries of zero.
        const EventEntries tries = EventEntries::Of(info.type).value_or(EventEntries{});
        std::tie(info.enter_count, info.limit_count) = std::tie(tries.left, tries.limit);
        list.push_back(info);
    }
    return list;
}

}  // namespace

void EventDungeonRow::Show(const EventDungeonInfo& info) const {
    SetText("01Title/Text_title", info.dungeon->field_name);
    for (size_t type = 0; type < std::size(kPictures); ++type)
        SetActive(Format("02BossImage/{0}", kPictures[type]), type == static_cast<size_t>(info.type));
    ShowState(info);
}

void EventDungeonRow::ShowState(const EventDungeonInfo& info) const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // Both ends belong to the event. From 1000 to 1600, time 900 is ahead with 100 seconds to go,
    // 1600 is still open and 1601 is over.
    const bool isAhead = now < info.start_time, isOpen = !isAhead && now <= info.end_time;
    SetActive("04Button/Button_On", isOpen);
    SetActive("04Button/Button_Off", !isOpen);
    SetTextById("04Button/Button_Off/Text_title", isAhead ? "EventDungeonUIPopupState_Ready_Text" : "Common_NotEnter");
    SetText("03TextInfo/Text_Challenge_number", isOpen ? Format("{0}/{1}", info.enter_count, info.limit_count) : "-/-");
    // Counts down to the end while open and to the start while ahead; afterwards only dashes
    // remain.
    SetText("03TextInfo/Text_Time_number",
            isOpen    ? Util::TimeStampToTimeString(info.end_time - now, true, 0, "[#f00000]")
            : isAhead ? LocalizedText::Get("EventDungeonUIPopupState_OpenTime",
                                           Util::TimeStampToTimeString(info.start_time - now))
                      : "--:--:--");
}

void EventDungeonSelectPopupState::Start() {
    bars = ScreenBars{};
    BindTap("CloseButton", [this] { Close(/*immediately=*/false); });
    auto& dungeons = Records<EventDungeonRow>("DungeonList");
    // Only Button_On is bound, so a dungeon that is ahead or over cannot be entered from its row.
    dungeons.OnTap(
        "04Button/Button_On",
        [](const EventDungeonInfo& info) {
            // Must come before the push, since the new screen reads the type as soon as it starts.
            BattleInfo::CurrentEventDungeonType = info.type;
            Game::Push<EventDungeonPopupState>();
        },
        "Silence");
    dungeons.Show(AllEventDungeons());
    HelpPopupState::SetHelpBtn(RootObj(), "helpBtn", HelpPopupState::MenuIndex::Dungeon_Event);
}

void EventDungeonSelectPopupState::GameLoop() {
    // Leaves name and picture alone, as they do not change with time.
    Records<EventDungeonRow>("DungeonList").ForEachRow([](const auto& row, const auto& info) { row.ShowState(info); });
}

}  // namespace gh
