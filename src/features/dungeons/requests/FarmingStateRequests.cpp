/*
 * Takes the server's replies about the farming dungeons into DungeonDB. Most replies go through
 * ReadFloors(), which clears the floors below the one reported and marks that part of the database
 * as present; the event reply does the same for several dungeons at once. Buttons and popups are
 * refreshed only after the new numbers are stored, because they are told to update without being
 * given any. The pet and event replies also set a timer that makes their part out of date at
 * midnight.
 */
#include "features/dungeons/requests/FarmingStateRequests.h"

#include <algorithm>

#include "app/Game.h"
#include "core/RefreshInstanceManager.h"
#include "core/UtilTime.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/dungeons/screens/PetDungeonPopupState.h"
#include "features/dungeons/screens/UnitAdvanceDungeonPopupState.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/buttons/UIAdvanceDungeon.h"
#include "features/stages/screens/buttons/UIPetDungeon.h"
#include "net/replies/SmallStates.h"
#include "player/requests/QFReqBoosterState.h"

namespace gh {

namespace {

using Cache = DungeonDB::SubDB;

constexpr int32_t kFirstFloor = 1;  // There, none is cleared.

void ReadFloors(JSONRef json, Cache cache, DUNGEON_CATEGORY category) {
    DungeonDB& dungeons = DungeonDB::Instance();
    // The floor in the reply is the first one not cleared: 5 clears 1 to 4. A reply without it
    // counts as 1 and clears none.
    dungeons.ClearFloorsBelow(json["floor"].Int32Or(kFirstFloor), category);
    dungeons.SetExist(cache);
}

// Nothing is sent then: the next screen that needs the state asks for it.
template <Cache cache>
void RefreshAtMidnight(std::string_view id) {
    using Timers = RefreshInstanceManager;
    // The lambda needs no capture, as cache is a template argument and thus a constant.
    const auto renew = [](const Timers::Timer& timer) {
        timer->EndAction();
        DungeonDB::Instance().SetNeedUpdate(cache);
    };
    Timers::UpdateInstance(id, Util::GetTimestampOfTodayMidnight(), renew, Timers::RefreshType::AllTime,
                           Timers::RefreshTimeZone::LocalTime);
}

template <class Button>
Button* ButtonOnMap(DUNGEON_CATEGORY category) {
    // Null while the world map is not on the stack, so callers have to test the result.
    return Game::IsStackedSubGameState(Game::WORLD_MAP_UI_POPUP_STATE) ? UIDungeon::Of<Button>(category) : nullptr;
}

void ReadEventDungeon(JSONRef json, size_t index) {
    DungeonDB& dungeons = DungeonDB::Instance();
    // The order must match the server's numbering: dungeon "1" arrives as index 0 and sets the
    // gold count. A reply without try_count leaves the old count in place.
    int32_t* const entered[] = {&dungeons.goldDungeonEnterCount, &dungeons.powerupDungeonEnterCount,
                                &dungeons.blessedDungeonEnterCount};
    if (const JSONRef tries = json["try_count"]; !tries.IsNull()) *entered[index] = tries.Int32();
    dungeons.ClearFloorsBelow(json["floor"].Int32Or(kFirstFloor), DUNGEON_CATEGORY::EVENT, index);
}

}  // namespace

void QFReqFarmingEquipmentState::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadFloors(json, Cache::Equipment, DUNGEON_CATEGORY::EQUIPMENT);
}

void QFReqFarmingJewelState::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadFloors(json, Cache::Jewel, DUNGEON_CATEGORY::JEWEL);
}

void QFReqFarmingMythologyEquipmentState::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadFloors(json, Cache::MythologyEquipment, DUNGEON_CATEGORY::GOD_EQUIPMENT);
    // Comes after ReadFloors(), so that observers find the new floors.
    DungeonDB::Instance().NotifyViewObserver(Cache::MythologyEquipment);
}

void QFReqFarmingRuneState::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadFloors(json, Cache::Rune, DUNGEON_CATEGORY::RUNE);
    CommonPacket::ParserSub_UsedUnitIDList(json["used_unit_id_list"]);
}

void QFReqFarmingAdvancesState::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadFloors(json, Cache::UnitAdvance, DUNGEON_CATEGORY::ADVANCE);
    if (auto* button = ButtonOnMap<UIAdvanceDungeon>(DUNGEON_CATEGORY::ADVANCE)) button->UpdateTryCount();
    Game::Popup<UnitAdvanceDungeonPopupState>().UpdateAsset();
}

void QFReqFarmingPetState::ReceivePacket(JSONRef json, QFNetResult&) {
    // A reference, so the server's limit replaces the one in the general data. If the reply has
    // none, the present limit stays.
    int32_t& limit = Game::RSC().general->pet_dungeon_limit_normal;
    limit = json["try_count_max"].Int32Or(limit);
    // With a limit of 5 and 2 entries used, 3 remain. With 7 used the difference is -2, which
    // becomes 0, and a negative number from the server counts as 0 on either side.
    GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount =
        std::max(std::max(limit, 0) - std::max(json["try_count_current"].Int32(), 0), 0);
    ReadFloors(json, Cache::Pet, DUNGEON_CATEGORY::PET);
    if (auto* button = ButtonOnMap<UIPetDungeon>(DUNGEON_CATEGORY::PET)) {
        button->UpdateTryCount();
        button->UpdateEventMark();
    }
    Game::Popup<PetDungeonPopupState>().UpdateTryCount();
    RefreshAtMidnight<Cache::Pet>(RefreshInstanceManager::PET_DUNGEON_STATE);
}

// The dungeons count from "1" without gaps.
void QFReqFarmingEventState::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    constexpr size_t kEventDungeons = 3;
    const JSONRef dungeons = json["stage_info_list"];
    // The cap keeps the index within the three counters of ReadEventDungeon(), even if the server
    // lists more dungeons.
    const size_t count = std::min<size_t>(dungeons.Count(), kEventDungeons);
    for (size_t index = 0; index < count; ++index) {
        // The keys are text and start at "1", so index 0 looks up "1". A key that is missing is
        // passed over, and that dungeon keeps its state.
        if (const JSONRef dungeon = dungeons[std::to_string(index + 1)]; !dungeon.IsNull())
            ReadEventDungeon(dungeon, index);
    }
    if (const JSONRef periodic = json["periodic_info"]; !periodic.IsNull()) {
        QFReqFixedEventStateInfo::ReqFixedEventStateInfo(periodic, netResult);
        QFReqBoosterState::ReqBoosterState(periodic, netResult);
    }
    DungeonDB::Instance().SetExist(Cache::Event);
    RefreshAtMidnight<Cache::Event>(RefreshInstanceManager::EVENT_DUNGEON_STATE);
}

}  // namespace gh
