/*
 * Shows the floors of one event dungeon and a countdown to the end of its event.
 * BattleInfo::CurrentEventDungeonType picks the dungeon, so it must be set before the screen is
 * pushed. The title, reward, restriction text and time left all follow from it. GameLoop keeps the
 * countdown running and closes the screen at its end.
 */
#include "features/dungeons/screens/EventDungeonPopupState.h"

#include "battle/setup/BattleInfo.h"
#include "core/UtilTimeText.h"
#include "data/schema/DungeonRows.h"
#include "features/events/EventInstance.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/EventEntries.h"

namespace gh {

namespace {

const PopupClass<EventDungeonPopupState> registered("Popup_EventDungeonListUI", kFullScreen);

using Type = BattleInfo::EventDungeonType;

// Has no titleKey, so the title is the name of the dungeon at DungeonIndex.
constexpr FloorsPopupState::Kind kEvents{
    .root = "EventDungeonUI", .category = DUNGEON_CATEGORY::EVENT, .party = PartySet::ServerParty::Type::Event};

int32_t SecondsLeft() {
    return EventInstance::GetRemaintTime(EventEntries::EventOf(BattleInfo::CurrentEventDungeonType));
}

}  // namespace

EventDungeonPopupState::EventDungeonPopupState() : BossFloorsPopupState(kEvents, "Common_EventDungeon_BossText") {}

// The enum value doubles as the place in the category, so the two must keep the same order.
size_t EventDungeonPopupState::DungeonIndex() const {
    return static_cast<size_t>(BattleInfo::CurrentEventDungeonType);
}

void EventDungeonPopupState::Start() {
    BossFloorsPopupState::Start();
    // Without entries for the event the counter shows zero tries of zero.
    const EventEntries tries = EventEntries::Current().value_or(EventEntries{});
    SetTextById(In("ChanceLeft/Text_Energy"), "PetDungeonPopupState_ChallengeCount", tries.left, tries.limit);
    ShowTimeLeft(SecondsLeft());

    const std::string goal = In("03Middle_SubPanel/01DungeonInfoPanel/02BossInfo/Text_Goal");
    constexpr std::string_view kIcons[] = {"Icon_Gold", "Icon_PowerUpStone", "Icon_Blessing"};
    // One icon stays on. Type 1 shows Icon_PowerUpStone, and the reward text, which counts from 1,
    // ends in 02.
    for (size_t type = 0; type < std::size(kIcons); ++type)
        SetActive(Format("{0}/Icon/{1}", goal, kIcons[type]), type == DungeonIndex());
    SetTextById(goal + "/Text_Goal", Format("EventDungeonListUI_PopupState_Reward0{0}", DungeonIndex() + 1));
    // Lists the floors right away instead of waiting for a reply to do it.
    RefreshList();
}

void EventDungeonPopupState::GameLoop() {
    const int32_t left = SecondsLeft();
    // The last second is still shown; at zero or below the screen closes.
    left < 1 ? Close(/*immediately=*/false) : ShowTimeLeft(left);
}

void EventDungeonPopupState::ShowTimeLeft(int32_t seconds) const {
    SetTextById(In("02Top_TapMenu/Time/Time_Text"), "Common_RemainTime",
                Util::TimeStampToTimeString(seconds, true, 0, "[#f00000]"));
}

// All floors of an event dungeon share one text, whatever the stage. Its number counts from 0,
// unlike that of the reward text.
std::string EventDungeonPopupState::RestrictionOf(const Stage&) const {
    return LocalizedText::Get(Format("EventDungeonPopupState_DungeonInfo{0}", DungeonIndex()));
}

// Titles the party screen with the floor's name alone, where the base class puts the dungeon's
// name before it.
void EventDungeonPopupState::OpenPartyScreen(const DungeonFloor& floor) {
    PartySelectUIPopupState::OpenPopup(floor.stage->field_name, PartySet::ServerParty::Type::Event,
                                       BattleInfo::AutoRepeatPlayState::None, /*isAgainGame=*/false);
}

}  // namespace gh
