#include "standin/rules/Tower.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/TowerRows.h"
#include "features/tower/HellPlaces.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Friends.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {

namespace {

constexpr int32_t kNormal = 1, kHard = 2, kHell = 3;  // Stage::lv
constexpr int32_t kMissions = 4, kHellParty = 26;

const Dungeon& TowerDungeon(const GhRSC& tables, int32_t level) {
    for (const auto& [id, dungeon] : tables.dungeon->dic) {
        if (dungeon.DungeonCategory() == DUNGEON_CATEGORY::TOWER_OF_TREASURE && dungeon.list.front().lv == level)
            return dungeon;
    }
    throw Refusal(Code::FAILURE_NOT_EXIST_TOWER_STATE);
}

int32_t& ClearedIn(Player& player, int32_t level) {
    return player.Of<Battles>().floors[TowerDungeon(player.tables, level).dungeon_id];
}

DateTime FirstOfMonth(int64_t now) {
    const DateTime today = TimeIn(kServerZone, now);
    return DateTime(today.Year(), today.Month(), 1);
}

int64_t NextReset(int64_t now) {
    const DateTime first = FirstOfMonth(now);
    return UtcOf(kServerZone, first.AddDays(DateTime::DaysInMonth(first.Year(), first.Month())));
}

// --- The state

JSONObject ClearStates(const Tower& tower, const Dungeon& dungeon, int32_t cleared) {
    auto states = JSONObject::Object();
    for (int32_t floor = 1; floor <= cleared; ++floor) {
        const auto achieved = tower.missions.find(dungeon.list[floor - 1].stage_id);
        const std::vector<int32_t> missions = achieved == tower.missions.end() ? std::vector{1} : achieved->second;
        if (dungeon.list.front().lv != kHell) {
            states.AddField(std::to_string(floor), missions.size());
            continue;
        }
        JSONObject& state = states.AddField(std::to_string(floor), JSONObject::Object());
        for (int32_t mission = 1; mission <= kMissions; ++mission)
            state.AddField(std::to_string(mission), std::ranges::count(missions, mission));
    }
    return states;
}

JSONObject ModeBlock(Player& player, int32_t level, bool isOpen) {
    const Dungeon& dungeon = TowerDungeon(player.tables, level);
    const int32_t cleared = ClearedIn(player, level);
    const bool isDone = cleared >= std::ssize(dungeon.list);
    return JSONObject::Object({{"mode_open", isOpen ? 1 : 0},
                               {"stage_id", isDone ? 0 : dungeon.list[cleared].stage_id},
                               {"floor", cleared + 1},
                               {"clear_state", ClearStates(TowerOf(player), dungeon, cleared)}});
}

JSONObject DrawnHeroes(const Tower& tower) {
    auto heroes = JSONObject::Object();
    for (const auto& [slot, kind] : tower.heroes) heroes.AddField(std::to_string(slot), kind);
    return heroes;
}

// What the client's HellModeInfo reads, from the state as from the answers to a draw and to a battle.
void AddHellData(JSONObject& block, const Tower& tower) {
    block.AddField("user_challenge_reset_data_list",
                   JSONObject::Object({{"challenge_unit_reset_count_all", tower.draws.all},
                                       {"challenge_unit_reset_count_single", tower.draws.single}}));
    block.AddField("clear_count_today", tower.new_floors);
    block.AddField("enter_highest_floor", tower.entered);
    block.AddField("floor_challenge_reset_info", ToJSON(tower.resets));
}

// Friends begin anew each month too, and are where they get by its tenth day.
JSONObject FriendsOn(StandInExchange& exchange, std::string_view tower, int32_t highest) {
    constexpr int32_t kDays = 10;
    const int32_t days = std::min(TimeIn(kServerZone, exchange.player.now).Day(), kDays);
    auto list = JSONObject::Array();
    for (const Friend& one : exchange.player.Of<Friends>().list) {
        const int32_t floor = exchange.people.At(one.id).Figure(tower, 0, highest) * days / kDays;
        list.Add(JSONObject::Object({{"friend_user_id", one.id}, {"floor", floor}}));
    }
    return list;
}

const StandInReply tellTower("QFReqTowerState", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const Tower& tower = TowerOf(player);
    JSONObject hell = ModeBlock(player, kHell, tower.hell_open);
    hell.AddField("challenge_unit_list", DrawnHeroes(tower));
    AddHellData(hell, tower);
    auto enemies = JSONObject::Array();
    for (const Stage& stage : TowerDungeon(exchange.tables, kHell).list) {
        const JSONObject waves = WavesBlock(player, stage);
        for (const JSONRef wave : waves) enemies.Add(wave);
    }
    exchange.Answer("next_update_time", DateText(NextReset(player.now)))
        .Answer("normal_mode", ModeBlock(player, kNormal, true))
        .Answer("hard_mode", ModeBlock(player, kHard, tower.hard_open))
        .Answer("hell_mode", hell)
        .Answer("stage_enemy_data_list_tower_hell", enemies)
        .Answer("friend_tower_state", FriendsOn(exchange, "floor in the tower", 50))
        .Answer("friend_tower_hard_state", FriendsOn(exchange, "floor in the hard tower", 50))
        .Answer("friend_tower_hell_state", FriendsOn(exchange, "floor in the hell tower", 10));
});

// --- The heroes of hell

bool Suits(const OwnedHero& hero, const Unit& row, const TowerUnitRandomSlot& slot) {
    return row.purpose == slot.purpose && hero.quality >= slot.quality && hero.level >= slot.level &&
           (slot.class_index == 0 || row.class_index == slot.class_index);
}

// Among the kinds who suit a place, the order is drawn. Those who have no place yet come first.
HellPlaces PlacesOf(Player& player, const Tower& tower) {
    HellPlaces places{.drawn = tower.heroes};
    for (const TowerUnitRandomSlot& slot : player.tables.tower_unit_random_slot->list) {
        std::set<int32_t> kinds;
        for (const OwnedHero& hero : player.heroes) {
            if (Suits(hero, player.tables.unit->dic.At(hero.rsc_id), slot)) kinds.insert(hero.rsc_id);
        }
        std::vector<int32_t>& order = places.suitable[slot.slot];
        while (!kinds.empty()) {
            const auto next = std::next(kinds.begin(), player.Roll(static_cast<int32_t>(kinds.size())));
            order.push_back(*next);
            kinds.erase(next);
        }
        std::ranges::stable_partition(order, [&](int32_t kind) { return places.IsFree(kind); });
    }
    return places;
}

void DrawMissing(const Player& player, Tower& tower, HellPlaces places) {
    for (const TowerUnitRandomSlot& slot : player.tables.tower_unit_random_slot->list) {
        if (!places.drawn.contains(slot.slot)) places.Fill(slot.slot);
    }
    tower.heroes = std::move(places.drawn);
}

const StandInReply drawForNewFloor("QFReqTowerHellChallengeUnitReset", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    Tower& tower = TowerOf(player);
    const auto floor = static_cast<int32_t>(exchange.Id("floor"));
    Require(tower.hell_open, Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HELL);
    Require(floor > tower.entered && floor <= ClearedIn(player, kHell) + 1, Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR);
    Require(tower.new_floors < exchange.tables.general->tower_hell_limit_clear_count,
            Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_MAX);
    tower.entered = floor;
    tower.heroes.clear();
    DrawMissing(player, tower, PlacesOf(player, tower));
    exchange.Answer("user_challenge_unit_list", DrawnHeroes(tower));
    AddHellData(exchange.retdata, tower);
});

const StandInReply drawAnew("QFReqTowerHellChallengeUnitResetForced", [](StandInExchange& exchange) {
    constexpr int32_t kAll = 1, kSingle = 2;
    Player& player = exchange.player;
    Tower& tower = TowerOf(player);
    const auto& prices = *exchange.tables.tower_unit_reset_cost;
    const bool isAll = exchange.Number("reset_type", kAll, kSingle) == kAll;
    Require(tower.entered > 0 && exchange.Id("floor") == tower.entered, Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR);
    Require(tower.draws.all + tower.draws.single < exchange.tables.general->tower_hell_limit_reset_count,
            Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_RESET_MAX);

    const int32_t number = ++(isAll ? tower.draws.all : tower.draws.single);
    ++(isAll ? tower.resets[tower.entered].all : tower.resets[tower.entered].single);
    const TowerUnitResetCost* price = (isAll ? prices.dic : prices.dic_unit).Find(number);
    if (price && price->goods_amount > 0)
        PayReduced(player, {GoodsType{price->goods_type}, price->goods_amount, price->goods_rsc_id},
                   Artifact::ArtifactType::HellTowerResetCostReduce);
    HellPlaces places = PlacesOf(player, tower);
    if (isAll) {
        places.drawn.clear();
        DrawMissing(player, tower, std::move(places));
    } else {
        const auto place = places.suitable.find(static_cast<int32_t>(exchange.Id("reset_slot")));
        Require(place != places.suitable.end(), Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_RESET_WRONG_SLOT);
        Require(std::ranges::any_of(place->second, [&](int32_t kind) { return places.IsFree(kind); }),
                Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_RESET_UNIT_LACK);
        places.Fill(place->first);
        tower.heroes = std::move(places.drawn);
    }
    exchange.Answer("user_challenge_unit_list", DrawnHeroes(tower));
    AddHellData(exchange.retdata, tower);
    exchange.AnswerGoods();
});

// --- The missions of a floor

// Those of the party who are the player's, as the battle's end names them.
std::vector<const Unit*> Fighters(const StandInExchange& exchange) {
    std::vector<const Unit*> fighters;
    for (const std::string_view key : {"unit_list_live", "unit_list_dead"}) {
        for (const JSONRef id : exchange.reqdata[key]) {
            if (const OwnedHero* hero = exchange.player.heroes.Find(id.Int64()))
                fighters.push_back(&exchange.tables.unit->dic.At(hero->rsc_id));
        }
    }
    return fighters;
}

bool HasPurpose(const std::vector<const Unit*>& fighters, std::initializer_list<Unit::PurposeType> purposes) {
    return std::ranges::any_of(
        fighters, [&](const Unit* row) { return std::ranges::count(purposes, Unit::PurposeType{row->purpose}) > 0; });
}

// In hell: drawn anew once at most, nobody fell, no myth. Else no hero of more than six, five and four stars.
std::vector<int32_t> Achieved(const StandInExchange& exchange, const Tower& tower, int32_t level, int32_t floor) {
    using enum Unit::PurposeType;
    const std::vector<const Unit*> fighters = Fighters(exchange);
    std::vector<int32_t> missions{1};
    if (level == kHell) {
        const auto resets = tower.resets.find(floor);
        if (resets == tower.resets.end() || resets->second.all + resets->second.single <= 1) missions.push_back(2);
        if (exchange.Flag("unit_dead_state")) missions.push_back(3);
        if (!HasPurpose(fighters, {HERO_GOD})) missions.push_back(4);
    } else if (!HasPurpose(fighters, {HERO_LEGEND, HERO_GOD})) {
        int32_t stars = 0;
        for (const Unit* row : fighters) stars = std::max(stars, row->quality);
        for (const int32_t mission : {2, 3, 4}) {
            if (stars <= 8 - mission) missions.push_back(mission);
        }
    }
    return missions;
}

void PayMission(Player& player, const TowerReward& reward, int32_t mission) {
    const Goods prizes[] = {{GoodsType{reward.reward_type}, reward.reward_qty, reward.reward_id},
                            {GoodsType{reward.reward_type_1}, reward.reward_qty_1, reward.reward_id_1},
                            {GoodsType{reward.reward_type_2}, reward.reward_qty_2, reward.reward_id_2},
                            {GoodsType{reward.reward_type_3}, reward.reward_qty_3, reward.reward_id_3}};
    if (const Goods& prize = prizes[mission - 1]; prize.amount > 0) player.Grant(prize);
}

void NoteWin(StandInExchange& exchange, Tower& tower, const Stage& stage, int32_t floor) {
    Player& player = exchange.player;
    int32_t& cleared = ClearedIn(player, stage.lv);
    std::vector<int32_t>& known = tower.missions[stage.stage_id];
    if (known.empty() && floor <= cleared) known = {1};
    if (floor > cleared && stage.lv == kHell) ++tower.new_floors;
    cleared = std::max(cleared, floor);

    const auto& rewards = exchange.tables.tower_reward_info->dic.At(stage.dungeon_id);
    const auto reward = std::ranges::find(rewards, stage.stage_id, &TowerReward::stage_id);
    for (const int32_t mission : Achieved(exchange, tower, stage.lv, floor)) {
        if (std::ranges::count(known, mission) > 0) continue;
        known.push_back(mission);
        if (reward != rewards.end()) PayMission(player, *reward, mission);
    }
    const GeneralProtocol& general = *exchange.tables.general;
    tower.hard_open = tower.hard_open || stage.stage_id == general.tower_hard_open_stage_id;
    tower.hell_open = tower.hell_open || stage.stage_id == general.tower_hell_open_stage_id;
}

// A floor that was chosen, or fought for, while the month turned lies above the player again.
void RequireReached(Player& player, const Tower& tower, const Stage& stage, int32_t floor) {
    const int32_t reached = ClearedIn(player, stage.lv) + 1;
    Require(floor <= (stage.lv == kHell ? std::min(reached, tower.entered) : reached),
            Code::FAILURE_BATTLE_TOWER_RESET);
}

}  // namespace

Tower& TowerOf(Player& player) {
    Tower& tower = player.Of<Tower>();
    const DateTime first = FirstOfMonth(player.now);
    const int32_t month = first.Year() * 12 + first.Month();
    if (std::exchange(tower.month, month) != month && tower.day != 0) {
        std::map<int32_t, int32_t> most;
        for (const int32_t level : {kNormal, kHard, kHell}) {
            const int32_t id = TowerDungeon(player.tables, level).dungeon_id;
            most[id] = MostFloors(player, id);
            ClearedIn(player, level) = 0;
        }
        tower = {.hard_open = tower.hard_open, .hell_open = tower.hell_open, .month = month, .former = std::move(most)};
    }
    if (std::exchange(tower.day, DayOf(player.now)) != DayOf(player.now)) {
        tower.new_floors = 0;
        tower.draws = {};
    }
    // Until January 2027, a draw marked places by a 0 for which there was somebody. The last such draw ends with it.
    if (std::erase_if(tower.heroes, [](const auto& place) { return place.second == 0; }) > 0)
        DrawMissing(player, tower, PlacesOf(player, tower));
    return tower;
}

int32_t MostFloors(Player& player, int32_t dungeonId) {
    const auto in = [dungeonId](const std::map<int32_t, int32_t>& floors) {
        const auto known = floors.find(dungeonId);
        return known == floors.end() ? 0 : known->second;
    };
    return std::max(in(player.Of<Battles>().floors), in(player.Of<Tower>().former));
}

int32_t TowerCost(Player& player, const Stage& stage) {
    const Tower& tower = TowerOf(player);
    const auto achieved = tower.missions.find(stage.stage_id);
    return achieved != tower.missions.end() && achieved->second.size() == kMissions ? 0 : stage.cost;
}

// In hell, only the drawn heroes may fight, and only on the floor for which they are drawn.
void EnterTowerFloor(StandInExchange& exchange, const Stage& stage, int32_t floor) {
    Player& player = exchange.player;
    const Tower& tower = TowerOf(player);
    Require(stage.lv != kHard || tower.hard_open, Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HARD);
    if (stage.lv != kHell) return RequireReached(player, tower, stage, floor);
    Require(tower.hell_open, Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HELL);
    Require(floor == tower.entered, Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR);
    for (const int64_t member : player.parties[kHellParty].members) {
        const OwnedHero* hero = player.heroes.Find(member);
        const bool isDrawn =
            hero && std::ranges::any_of(tower.heroes, [&](const auto& drawn) { return drawn.second == hero->rsc_id; });
        Require(!hero || isDrawn, Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_UNIT_MISMATCH);
    }
}

void JudgeTowerFloor(StandInExchange& exchange, const Stage& stage, int32_t floor, bool isWon) {
    Player& player = exchange.player;
    Tower& tower = TowerOf(player);
    RequireReached(player, tower, stage, floor);
    if (isWon) NoteWin(exchange, tower, stage, floor);
    const Dungeon& dungeon = exchange.tables.dungeon->dic.At(stage.dungeon_id);
    const int32_t cleared = ClearedIn(player, stage.lv);
    const bool isDone = cleared >= std::ssize(dungeon.list);
    exchange.Answer("next_floor", cleared + 1).Answer("next_stage_id", isDone ? 0 : dungeon.list[cleared].stage_id);
    if (floor <= cleared) {
        const JSONObject states = ClearStates(tower, dungeon, cleared);
        const JSONRef state = states[std::to_string(floor)];
        exchange.Answer("clear_state",
                        stage.lv == kHell ? JSONObject::Object({{std::to_string(floor), *state}}) : *state);
    }
    if (stage.lv == kHell) AddHellData(exchange.retdata, tower);
}

}  // namespace gh::StandIn
