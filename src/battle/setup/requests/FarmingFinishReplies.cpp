// What the end of a floor brings in each of the farming dungeons.

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/setup/requests/BattleReplyChecks.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GameGuideDB.h"
#include "features/guild/GuildMissionManager.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/DungeonRecord.h"
#include "net/replies/BattleRewards.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"

namespace gh {

namespace {
namespace farms {

using namespace BattleReplies;
using Purpose = Achievement::PURPOSE_TYPE;
using Quest = BeginnerQuest::QUEST_TYPE;

int32_t FoughtFloor() {
    return BattleInfo::Instance().CurrentFloor();
}

// --- What some of them read whatever the outcome

void PetTries(const Reply& reply) {
    // The reference points into the shared general row, so a maximum sent by the server replaces
    // the loaded one for later readers too. Without "try_count_max" the row keeps its value.
    int32_t& limit = Game::RSC().general->pet_dungeon_limit_normal;
    limit = reply.json["try_count_max"].Int32Or(limit);
    const int32_t used = reply.json["try_count_current"].Int32();
    // Each number is raised to 0 before the subtraction, so a negative one counts as none. A limit
    // of 5 with 3 used leaves 2 tries.
    GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount = std::max(limit, 0) - std::max(used, 0);
}

void HeroesUsedForRunes(const Reply& reply) {
    CommonPacket::ParserSub_UsedUnitIDList(reply.json["used_unit_id_list"]);
}

void BoosterItems(const Reply& reply) {
    CommonPacket::ParserSub__battle_result_reward_item(reply.json["reward_booster"], Battlefield::Running().result,
                                                       true);
    // Comes after the parse because it examines the filled reward of the running battle, not the
    // JSON.
    RequireSoundItems(Battlefield::Running().result.reward);
}

void ReportRunes(const Reply& reply) {
    // Indexed by quality minus 2, so the order of the entries matters: quality 3 takes index 1,
    // GET_RUNE_LEGEND.
    constexpr Purpose kFromQuality2[] = {Purpose::GET_RUNE_RARITY, Purpose::GET_RUNE_LEGEND, Purpose::GET_RUNE_GOD};
    for (const JSONRef rune : CommonPacket::Elements(reply.json["reward"]["rune"])) {
        const int32_t quality = rune["rune_quality"].Int32();
        // The range test keeps the index within 0 to 2. Runes of any other quality are passed over
        // without a report.
        if (quality >= 2 && quality <= 4) AchievementManager::DoAchievement(kFromQuality2[quality - 2], 0);
    }
}

// --- What a win counts for

struct GearDungeon {
    QFGuild::BATTLE_TYPE_VALUE guildBattle;
    Purpose firstClear;
    BeginnerQuest::CATEGORY line;
    // Each quest is paired with the floor that fulfils it. Neither dungeon has a pair for floor 5,
    // so a win there advances no beginner quest.
    std::pair<Quest, int32_t> floorQuests[5];
};
// WinGearFloor takes this object as a template argument by reference, which needs static storage;
// a local variable would not do.
constexpr GearDungeon kJewelDungeon{QFGuild::BATTLE_TYPE_VALUE::JEWEL_DUNGEON,
                                    Purpose::JEWEL_DUNGEON_WAVE_FIRST_CLEAR,
                                    BeginnerQuest::CATEGORY::JewelDungeon,
                                    {{Quest::JEWELDUNGEON_1FLOOR_CLEAR, 1},
                                     {Quest::JEWELDUNGEON_2FLOOR_CLEAR, 2},
                                     {Quest::JEWELDUNGEON_3FLOOR_CLEAR, 3},
                                     {Quest::JEWELDUNGEON_4FLOOR_CLEAR, 4},
                                     {Quest::JEWELDUNGEON_6FLOOR_CLEAR, 6}}};
constexpr GearDungeon kEquipmentDungeon{QFGuild::BATTLE_TYPE_VALUE::EQUIPMENT_DUNGEON,
                                        Purpose::EQUIPMENT_DUNGEON_FIRST_CLEAR,
                                        BeginnerQuest::CATEGORY::EquipmentDungeon,
                                        {{Quest::EQUIPDUNGEON_1FLOOR_CLEAR, 1},
                                         {Quest::EQUIPDUNGEON_2FLOOR_CLEAR, 2},
                                         {Quest::EQUIPDUNGEON_3FLOOR_CLEAR, 3},
                                         {Quest::EQUIPDUNGEON_4FLOOR_CLEAR, 4},
                                         {Quest::EQUIPDUNGEON_6FLOOR_CLEAR, 6}}};

// The dungeon is a template argument so that each instance takes nothing but the reply. That lets
// it stand in Farm::win, which Finish calls with the reply alone.
template <const GearDungeon& dungeon>
void WinGearFloor(const Reply&) {
    using enum QFGuild::CONDITION_TYPE;
    // Null for a kind of battle that keeps no clear times; the guild is then told 0. Finish has
    // already called SetByFloor for the fought floor on this record, before any win step runs.
    const DungeonRecord* clock = Battle::Kind().ClearTimes();
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::DUNGEON_CLEAR,
                                    {{BATTLE_TYPE, dungeon.guildBattle},
                                     {BATTLE_STATE_INDEX, Battle::CurrentStage().stage_id},
                                     {CLEAR_TIME, clock ? static_cast<int32_t>(clock->ClearTime()) : 0}});

    const AchievementInstance* floors = AchievementManager::GetAchievementByType(dungeon.firstClear);
    // do_cnt serves as the highest floor cleared in sequence. With a count of 3 a win on floor 4
    // moves it on, while a repeat of floor 2 or a win on floor 6 changes nothing.
    if (floors && FoughtFloor() - 1 == floors->do_cnt) AchievementManager::DoAchievement(dungeon.firstClear, 1);

    const auto quest = CheckBeginnerQuest(dungeon.line);
    // The current quest and the fought floor must match in the same pair. While
    // JEWELDUNGEON_4FLOOR_CLEAR is the quest, a win on floor 4 counts and a win on floor 3 does
    // not.
    if (quest && std::ranges::count(dungeon.floorQuests, std::pair(*quest, FoughtFloor())) > 0)
        BeginnerGuideManager::DoQuest(*quest, 1, 0);
}

void WinEventFloor(const Reply&) {
    constexpr Purpose kByType[] = {Purpose::EVENT_DUNGEON_GOLD_CLEAR, Purpose::EVENT_DUNGEON_POWERUPSTONE_CLEAR,
                                   Purpose::EVENT_DUNGEON_BLESSED_CLEAR};
    // As an unsigned number a negative type becomes very large, so the one comparison below guards
    // both ends of the table. The table must stay in the order of the event types.
    const auto type = static_cast<size_t>(BattleInfo::CurrentEventDungeonType);
    if (type < std::size(kByType)) AchievementManager::DoAchievement(kByType[type], 1);
}

// --- What they share

struct Farm {
    bool countsPlays = true;
    Step usage = nullptr;  // Also after giving up.
    // A single slot, called after Reward for a win and a loss alike. Setting it replaces the
    // booster items instead of adding to them; nullptr leaves the step out.
    Step moreItems = BoosterItems;
    Step win = nullptr;
};

void ClearFloorsBelow(int32_t nextFloor) {
    const bool isEvent = Battle::Category() == DUNGEON_CATEGORY::EVENT;
    // Only event dungeons are told apart by type here; every other category passes 0.
    DungeonDB::Instance().ClearFloorsBelow(nextFloor, Battle::Category(),
                                           isEvent ? static_cast<size_t>(BattleInfo::CurrentEventDungeonType) : 0);
}

void Finish(const Reply& reply, const Farm& farm) {
    Battle& battle = Battlefield::Running();
    // Usage and the play count come before the check for giving up, so an abandoned battle still
    // updates both.
    if (farm.usage) farm.usage(reply);
    if (farm.countsPlays) Game::gameGuideDB().IncreasePlayCntByDungeonCategory(Battle::Category());
    if (DungeonRecord* clock = Battle::Kind().ClearTimes()) clock->SetByFloor(FoughtFloor());
    // Has to be set before the first IsWon() below, which decides the next floor and whether the
    // win steps run.
    battle.result.winner = reply.json["winner"].Int32();
    // An abandoned battle ends here: no floor is cleared, no reward is read and the state never
    // becomes JUDGE.
    if (IsGivenUp(reply)) return battle.BattleEnd();

    // Without "next_floor" the outcome decides: a win on floor 4 gives 5 and so clears floor 4, a
    // loss there gives 4.
    ClearFloorsBelow(reply.json["next_floor"].Int32Or(FoughtFloor() + (battle.result.IsWon() ? 1 : 0)));
    Reward(reply);
    if (farm.moreItems) farm.moreItems(reply);
    if (battle.result.IsWon()) {
        ReportUnhurtWin();
        if (farm.win) farm.win(reply);
    }
    battle.SetState(BATTLE_STATE::JUDGE);
    Read(reply, {Goods, Periodic});
}

}  // namespace farms
}  // namespace

void QFReqBattleFinishEquipment::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    farms::Finish({json, netResult}, {.win = farms::WinGearFloor<farms::kEquipmentDungeon>});
}

void QFReqBattleFinishJewel::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    farms::Finish({json, netResult}, {.win = farms::WinGearFloor<farms::kJewelDungeon>});
}

void QFReqBattleFinishPet::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    farms::Finish({json, netResult}, {.usage = farms::PetTries});
}

void QFReqBattleFinishMythologyEquipment::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    // All defaults: the play is counted, booster items are read, and a win has no step beyond the
    // shared ReportUnhurtWin.
    farms::Finish({json, netResult}, {});
}

void QFReqBattleFinishRune::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    // ReportRunes takes the place of BoosterItems, so "reward_booster" is not read for this
    // dungeon.
    farms::Finish({json, netResult}, {.usage = farms::HeroesUsedForRunes, .moreItems = farms::ReportRunes});
}

void QFReqBattleFinishEvent::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    // No play is counted and no booster items are read; a win counts towards the achievement of
    // the current event type.
    farms::Finish({json, netResult}, {.countsPlays = false, .moreItems = nullptr, .win = farms::WinEventFloor});
}

void QFReqBattleFinishAdvances::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    // Booster items are still read, since moreItems keeps its default.
    farms::Finish({json, netResult}, {.countsPlays = false});
}

}  // namespace gh
