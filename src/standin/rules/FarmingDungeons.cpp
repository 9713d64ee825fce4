#include "standin/rules/FarmingDungeons.h"

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"

namespace gh::StandIn {

namespace {

using Category = DUNGEON_CATEGORY;

constexpr int32_t kEventDungeons = 3, kEventTries = 3, kFirstEventType = 14;

std::vector<const Dungeon*> DungeonsOf(const GhRSC& tables, Category category) {
    std::vector<const Dungeon*> dungeons;
    for (const auto& [id, dungeon] : tables.dungeon->dic) {
        if (dungeon.DungeonCategory() == category) dungeons.push_back(&dungeon);
    }
    return dungeons;
}

int32_t NextFloor(Player& player, const Dungeon& dungeon) {
    return player.Of<Battles>().floors[dungeon.dungeon_id] + 1;
}

// --- The events. Each day one of the three dungeons is open; another opens the next day, and the third is over.

int32_t EventIndexOf(const GhRSC& tables, const Stage& stage) {
    const auto dungeons = DungeonsOf(tables, Category::EVENT);
    return static_cast<int32_t>(std::ranges::find(dungeons, stage.dungeon_id, &Dungeon::dungeon_id) - dungeons.begin());
}

// Counted from today: 0, 1 or -1.
int64_t DayOfEvent(int32_t index, int64_t now) {
    return (index + 2 + 2 * DayOf(now)) % kEventDungeons - 1;
}

JSONObject EventsBlock(int64_t now) {
    const DateTime today = TimeIn(dayZone, now).Date();
    auto events = JSONObject::Array();
    for (int32_t index = 0; index < kEventDungeons; ++index) {
        const DateTime day = today.AddDays(static_cast<int>(DayOfEvent(index, now)));
        events.Add(JSONObject::Object({{"event_type", kFirstEventType + index},
                                       {"date_start", DateText(UtcOf(dayZone, day))},
                                       {"date_end", DateText(UtcOf(dayZone, day.AddDays(1)) - 1)},
                                       {"free", 0},
                                       {"target", kEventTries}}));
    }
    return events;
}

const StandInReply tellEvents("QFReqFixedEventStateInfo", [](StandInExchange& exchange) {
    exchange.Answer("fixed_event_state_info", EventsBlock(exchange.player.now));
});

// --- The states

template <Category category>
void TellFloors(StandInExchange& exchange) {
    exchange.Answer("floor", NextFloor(exchange.player, *DungeonsOf(exchange.tables, category).at(0)));
}

void AnswerPetTries(StandInExchange& exchange) {
    exchange.Answer("try_count_max", exchange.tables.general->pet_dungeon_limit_normal);
    exchange.Answer("try_count_current", FarmingDayOf(exchange.player).pet_tries);
}

void AnswerRuneHeroes(StandInExchange& exchange) {
    exchange.Answer("used_unit_id_list", FarmingDayOf(exchange.player).rune_heroes);
}

const StandInReply tellFloors[] = {
    {"QFReqFarmingEquipmentState", TellFloors<Category::EQUIPMENT>},
    {"QFReqFarmingJewelState", TellFloors<Category::JEWEL>},
    {"QFReqFarmingMythologyEquipmentState", TellFloors<Category::GOD_EQUIPMENT>},
    {"QFReqFarmingAdvancesState", TellFloors<Category::ADVANCE>},
    {"QFReqFarmingPetState", TellFloors<Category::PET>},
    {"QFReqFarmingPetState", AnswerPetTries},
    {"QFReqFarmingRuneState", TellFloors<Category::RUNE>},
    {"QFReqFarmingRuneState", AnswerRuneHeroes},
};

const StandInReply tellEventDungeons("QFReqFarmingEventState", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto list = JSONObject::Object();
    for (int32_t index = 0; const Dungeon* dungeon : DungeonsOf(exchange.tables, Category::EVENT)) {
        list.AddField(std::to_string(index + 1),
                      JSONObject::Object({{"floor", NextFloor(player, *dungeon)},
                                          {"try_count", FarmingDayOf(player).event_tries[dungeon->dungeon_id]}}));
        ++index;
    }
    exchange.Answer("stage_info_list", list);
    exchange.Answer("periodic_info", JSONObject::Object({{"fixed_event_state_info", EventsBlock(player.now)},
                                                         {"booster_state", BoostersBlock(player)}}));
});

// --- The prizes

void DrawGear(Player& player, const Stage& stage, int32_t floor) {
    if (stage.DungeonCategory() == Category::EQUIPMENT)
        DrawEquipment(player, 1 + floor / 4, std::min(2 + floor / 3, 5));
    if (stage.DungeonCategory() == Category::JEWEL) DrawJewel(player, 1, 1 + floor / 4);
}

void PayMythPoint(Player& player) {
    if (player.Amount(MYTHOLOGY_EQUIPMENT_FARMING) < player.tables.general->mythology_efarmingp_limit)
        player.Grant({MYTHOLOGY_EQUIPMENT_FARMING, 1});
}

void PayEventFloor(Player& player, const Stage& stage, int32_t floor) {
    const std::vector<Goods> prizes[] = {{{GOLD, 7000 * floor}},
                                         {{POWERUP_STONE, 6 * floor}, {BLESSED_POWERUP_STONE, 6 * floor}},
                                         {{UNIT_TICKET_FRAGMENT, floor, 70110}}};
    for (const Goods& prize : prizes[EventIndexOf(player.tables, stage)]) player.Grant(prize);
}

}  // namespace

FarmingDay& FarmingDayOf(Player& player) {
    FarmingDay& today = player.Of<FarmingDay>();
    if (today.day != DayOf(player.now)) today = {.day = DayOf(player.now)};
    return today;
}

void EnterFarmingFloor(StandInExchange& exchange, const Stage& stage) {
    FarmingDay& today = FarmingDayOf(exchange.player);
    if (stage.DungeonCategory() == Category::PET)
        Require(++today.pet_tries <= exchange.tables.general->pet_dungeon_limit_normal,
                Code::FAILURE_STAGE_PET_ALREADY_MAX_TRY_COUNT);
    if (stage.DungeonCategory() == Category::EVENT) {
        const int32_t index = EventIndexOf(exchange.tables, stage);
        Require(DayOfEvent(index, exchange.player.now) == 0, Code::FAILURE_BATTLE_EVENT_NOT_WORKING);
        Require(++today.event_tries[stage.dungeon_id] <= kEventTries, Code::FAILURE_BATTLE_EVENT_BATTLE_COUNT_FULL);
    }
    if (stage.DungeonCategory() == Category::RUNE) {
        for (const JSONRef hero : exchange.reqdata["unit_check"]) today.rune_heroes.push_back(hero["unit_id"].Int64());
        AnswerRuneHeroes(exchange);
    }
}

void PayFarmingFloor(Player& player, const Stage& stage, int32_t floor) {
    switch (stage.DungeonCategory()) {
        case Category::EQUIPMENT: DrawGear(player, stage, floor); return PayMythPoint(player);
        case Category::JEWEL: return DrawGear(player, stage, floor);
        case Category::GOD_EQUIPMENT: {
            const auto isMythic = [](const Equipment& row) { return row.attribute != 0; };
            const int64_t piece = Draw(player, EQUIPMENT_APPOINT, player.tables.equipment->dic, isMythic);
            return AddOptions(player, player.equipment.At(piece));
        }
        case Category::PET: player.Grant({PET_POINT, 40 * floor}); return;
        case Category::RUNE: DrawRune(player, 1, 1 + floor); return;
        case Category::EVENT: return PayEventFloor(player, stage, floor);
        case Category::ADVANCE:  // Souls of an element, and the wandering ones that every advanced hero takes.
            player.Grant({ADVANCES_SOUL, 10 * floor, 20021 + player.Roll(5)});
            player.Grant({ADVANCES_SOUL, 10 * floor, 20010});
            return;
        default: return;
    }
}

void PayBoosterFinds(Player& player, const Stage& stage, int32_t floor) {
    const GoodsType booster = stage.DungeonCategory() == Category::JEWEL ? BOOSTER_JFARMING : BOOSTER_EFARMING;
    for (int32_t finds = player.BoosterTenths(booster) / 10; finds > 1; --finds) DrawGear(player, stage, floor);
}

void AnswerFarmingDay(StandInExchange& exchange, const Stage& stage) {
    if (stage.DungeonCategory() == Category::PET) AnswerPetTries(exchange);
    if (stage.DungeonCategory() == Category::RUNE) AnswerRuneHeroes(exchange);
}

}  // namespace gh::StandIn
