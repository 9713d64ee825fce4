/*
 * Reads small blocks of replies straight into objects that the game already holds: static data
 * rows, the player's heroes, the enemy pets, the settings and the arena's rules. The local helpers
 * turn JSON into plain values first, and the public parsers then look up the target and store
 * them. Areas, limits and heroes that cannot be found are passed over. Lists differ in how they
 * treat a null element: it ends the limits and the used heroes, but is merely skipped among the
 * arena events.
 */
#include "net/replies/SmallStates.h"

#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetManager.h"
#include "features/social/QFSocial.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/Reading.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh::CommonPacket {

namespace {

// The order of the tests decides. A lock value of 0 wins over both flags, and rewarded is asked
// before done, so an area with both at 1 is Ready. With the lock at 1, rewarded 0 and done 1 give
// Reward, and two zeros give Exploring.
Explore::State ExploreStateOf(JSONRef json) {
    if (json["explore_state_locked"].Int64() == 0)
        return Explore::State::Locked;  // The key says that the lock is open.
    if (Flag(json["explore_state_rewarded"])) return Explore::State::Ready;
    return Flag(json["explore_state_done"]) ? Explore::State::Reward : Explore::State::Exploring;
}

std::vector<int32_t> Numbers(JSONRef list) {
    std::vector<int32_t> numbers;
    for (const JSONRef number : list) numbers.push_back(number.Int32());
    return numbers;
}

// event_value and event_info are read according to event_type: a count and a list for QualityLimit
// and BanUnit, a count alone for GodUnitLimit. Other types get just their id, type and times, and
// the limit fields stay as a new ArenaEvent has them.
ArenaInfo::ArenaEvent ReadArenaEvent(JSONRef json) {
    using enum ArenaInfo::RuleEventType;
    ArenaInfo::ArenaEvent event;
    event.event_id = json["event_id"].Int32();
    event.event_type = json["event_type"].Enum<ArenaInfo::RuleEventType>();
    if (event.event_type == QualityLimit) {
        event.qualityLimitCount = json["event_value"].Int32();
        event.qualityLimitList = Numbers(json["event_info"]);
    } else if (event.event_type == BanUnit) {
        event.banUnitCount = json["event_value"].Int32();
        event.banUnitList = Numbers(json["event_info"]);
    } else if (event.event_type == GodUnitLimit) {
        event.limitGodCount = json["event_value"].Int32();
    }
    event.rule_event_start_time = TimeStamp(json["date_start"]);
    event.rule_event_end_time = TimeStamp(json["date_finish"]);
    return event;
}

}  // namespace

void ParserSub__explore_item(JSONRef json) {
    if (json.IsNull()) return;
    Explore* area = Game::RSC().explore->Dic().Find(json["explore_rsc_id"].Int32());
    if (!area) return;
    area->state = ExploreStateOf(json);
    area->time = static_cast<int32_t>(TimeStamp(json["date_explore_close_time"]));
}

void ParserSub__vorad_limit(JSONRef list) {
    for (const JSONRef json : ElementsBeforeNull(list)) {
        const auto action = json["limit_type"].Enum<VoradSummonLimit::ACTION_TYPE>();
        // The row is found by action and id together. Rows that the list does not name keep their
        // earlier count.
        VoradSummonLimit* limit = Game::RSC().vorad_summon_limit->GetLimitInfo(action, json["rsc_id"].Int32());
        if (limit) limit->count = json["count"].Int32();
    }
}

void ParserSub__virtual_battle(JSONRef json) {
    if (json.IsNull()) return;
    const int64_t userId = json["user_id"].Int64();
    const bool accepts = json["flag_virtual_battle"].Int64() == 1;
    // An id of 0 counts as the player's own. If the player is 7, then 7 and 0 change the player's
    // setting, while 9 changes the flag for the visited player.
    if (userId != 0 && userId != UserStat::MyStat().Userid) {
        QFSocial::visit_friendly_match_on = accepts;
    } else {
        UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH, accepts,
                                                     true);
    }
}

void ParserSub_BattleEnemeyPet(JSONRef reply) {
    QFPetDB& pets = Game::petManager().EnemyPetDB;
    // Reset first, so that the pets of an earlier enemy do not stay among the new ones.
    pets.InitPetDB();
    pets.SetJsonToData(reply, "battle_enemy_pet_list");
}

void ParserSub_UsedUnitIDList(JSONRef ids) {
    const auto* units = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (ids.IsNull() || !units) return;
    // The list is the full set, not a change to it, so all flags are lowered before the named ones
    // are raised. An empty list therefore clears every hero, while a null one has already returned
    // and changes nothing.
    for (const auto& unit : *units) unit.Value->IsUsedRuneDungeon = false;
    for (const JSONRef id : ElementsBeforeNull(ids)) {
        if (const auto& unit = units->Item(id.Int64())) unit->IsUsedRuneDungeon = true;
    }
}

void ParserSub__arena_rule_event(JSONRef list) {
    if (list.IsNull()) return;
    ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    // Reset after the null check, so a reply without the list keeps the present rules.
    arena.InitLimitRule();
    arena.registeredEventCount = list.Count();
    for (const JSONRef json : Elements(list)) {
        const ArenaInfo::ArenaEvent event = ReadArenaEvent(json);
        arena.ArenaEventDic.Add(event.event_id, event);
    }
    // Must follow the loop, since before it ArenaEventDic does not yet hold the new events.
    arena.SetCurrentEvent();
    if (ArenaInfo::IsArenaOpen())
        VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::Arena,
                                                                0);
}

}  // namespace gh::CommonPacket
