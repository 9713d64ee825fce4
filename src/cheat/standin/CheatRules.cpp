// What the stand-in server does for developers: what the features' own rules do, without price and chance. A program
// without these rules refuses the requests.

#include <algorithm>

#include "cheat/requests/CheatRequests.h"
#include "data/GeneralData.h"
#include "data/schema/CardRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/QuestRows.h"
#include "data/schema/RuneRows.h"
#include "data/schema/TicketRows.h"
#include "standin/StandInReply.h"
#include "standin/player/NewThings.h"
#include "standin/rules/Achievements.h"
#include "standin/rules/Arena.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Explorations.h"
#include "standin/rules/FarmingDungeons.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Guild.h"
#include "standin/rules/HeroBook.h"
#include "standin/rules/SeasonalEvents.h"
#include "standin/rules/WorldBoss.h"

namespace gh::StandIn {
namespace {

// Upper bound for numbers in requests. It fits int32_t, which ends at 2'147'483'647, but the sum
// of two such numbers does not.
constexpr int32_t kMost = 2'000'000'000;

// --- The player

void SetAmount(Player& player, GoodsType type, int64_t amount, int32_t rscId) {
    // The amount is reached by the difference, through Spend or Grant. With 500 held, a wish for
    // 200 spends 300 and a wish for 800 grants 300; an equal amount grants 0.
    const int64_t held = player.Amount(type, rscId);
    if (amount < held) return player.Spend({type, held - amount, rscId});
    player.Grant({type, amount - held, rscId});
}

const StandInReply setUser("QFReqCheatSetUser", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto type = exchange.reqdata["type"].Enum<GoodsType>();
    const int32_t value = exchange.Number("value", 0, kMost);
    // NONE stands for the player's level here, and the value is then a level instead of an amount.
    if (type == NONE) {
        const auto& levels = exchange.tables.user_level->list;
        // The level itself is not stored; the experience is set to the floor of the wanted level.
        // Level 7 reads row 6, a value of 0 counts as level 1, and a value beyond the table gives
        // the last level.
        player.exp = levels.at(std::clamp<size_t>(value, 1, levels.size()) - 1).exp_floor_this_level;
    } else {
        // Things are refused because they are not set to an amount; heroes and pets have requests
        // of their own below.
        Require(!IsThing(type));
        SetAmount(player, type, value, exchange.Number("rsc_id", 0, kMost));
    }
    exchange.Answer("user_level", player.Level()).Answer("user_experience", player.exp).AnswerGoods();
});

// A letter is taken as it is, so a ticket that does not exist must not get into one.
bool IsNoUnknownTicket(const GhRSC& tables, const Goods& goods) {
    const int32_t id = goods.rsc_id;
    // The type picks the table, and the pointer from Find becomes the answer, false when the id
    // has no row. Goods without a ticket table pass, since they cannot be an unknown ticket.
    switch (goods.type) {
        case UNIT_TICKET: return tables.ticket_unit->dic.Find(id);
        case EQUIPMENT_TICKET: return tables.ticket_equipment->dic.Find(id);
        case JEWEL_TICKET: return tables.ticket_jewel->dic.Find(id);
        case RUNE_TICKET: return tables.ticket_rune->dic.Find(id);
        case PET_TICKET: return tables.ticket_pet->dic.Find(id);
        case ADVANCES_SOUL_TICKET: return tables.ticket_advances_soul->dic.Find(id);
        case CARD_INSTANT: return tables.card_instant->tDic.Find(id);
        default: return true;
    }
}

const StandInReply sendMessage("QFReqCheatSendMessage", [](StandInExchange& exchange) {
    const Goods goods{exchange.reqdata["goods_type"].Enum<GoodsType>(), exchange.Number("count", 1, kMost),
                      exchange.Number("rsc_id", 0, kMost)};
    const bool isThing = IsThing(goods.type), isCurrency = Currency::Of(goods.type);
    // ShortageCode is used as a test: any code other than FAILURE_NOT_EXIST_ITEM means that goods
    // of this type are kept as a stock.
    const bool isStock = ShortageCode(goods.type) != Code::FAILURE_NOT_EXIST_ITEM;  // Some of them are of kinds.
    Require(isThing || isCurrency || isStock, Code::FAILURE_CHEAT_SEND_MESSAGE_UNKNOWN_GOODS_TYPE);
    // The order of these checks decides which code the developer sees. A thing must name its row
    // and a currency must not, while a stock may do either.
    Require(goods.rsc_id != 0 || !isThing, Code::FAILURE_CHEAT_SEND_MESSAGE_NEED_RSC_ID);
    Require(goods.rsc_id == 0 || !isCurrency, Code::FAILURE_CHEAT_SEND_MESSAGE_NOT_NEED_RSC_ID);
    // Among things, only tickets may come in numbers: a letter with 3 tickets passes, one with 3
    // of another thing is refused.
    Require(goods.amount == 1 || !isThing || IsTicket(goods.type), Code::FAILURE_CHEAT_SEND_MESSAGE_ONLY_ONE);
    Require(IsNoUnknownTicket(exchange.tables, goods), Code::FAILURE_NOT_EXIST_TICKET);
    exchange.player.Mail({.goods = goods});
});

const StandInReply setAchievements("QFReqCheatSetAchievementCount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    for (const JSONRef entry : exchange.reqdata["achieve_action_list"]) {
        const int32_t id = entry["achievement_rsc_id"].Int32();
        Require(exchange.tables.achievement->dic.Find(id), Code::FAILURE_NOT_EXIST_ACHIEVE_INFO);
        // The count is replaced, not added to: 10 over an earlier 7 gives 10, not 17.
        player.Of<Achievements>().of[id] = {.count = entry["action_count"].Int32(), .last = player.now};
    }
});

// --- Leagues and guild

const StandInReply setScore("QFReqCheatSetScore", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t kind = exchange.Number("type", 0, kMost), score = exchange.Number("score", 0, kMost);
    // Answered before the kinds part ways, so the arena branch can return early with a full reply.
    exchange.Answer("type", kind).Answer("score", score);
    if (kind == QFReqCheatSetScore::ARENA) {
        ArenaOf(player).score = score;
        return;
    }
    Require(kind == QFReqCheatSetScore::WORLD_BOSS);
    const int32_t boss = exchange.Number("boss_index", 1, 5);
    auto& record = player.Of<WorldBoss>();
    record.league = player.now;
    record.bosses[boss].high = score;
    // The high score is set as asked, even downwards, but the best one only rises. With a best of
    // 900, a score of 400 gives a high of 400 and leaves the best at 900.
    record.bosses[boss].best = std::max(record.bosses[boss].best, score);
    exchange.Answer("boss_index", boss);
});

const StandInReply setGuildLevel("QFReqCheatSetGuildLevel", [](StandInExchange& exchange) {
    KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, kMost));
    const auto& levels = exchange.tables.guild_level->list;
    // As with the player, a level is set through its experience: level 3 takes the floor in row 2.
    // The list starts at level 1, hence the minus one.
    guild.experience =
        levels.at(exchange.Number("guild_level", 1, static_cast<int32_t>(levels.size())) - 1).exp_floor_this_level;
    exchange.Answer("guild_id", guild.id).Answer("experience", guild.experience);
});

const StandInReply addArenaAttack("QFReqCheatAddPVPLog", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int64_t attacker = exchange.people.At(exchange.Id("pvp_user_id")).player.user_id;
    // Only the record of an attack is made, at the front of the list; no battle is fought and no
    // score changes. The attacker is looked up among the known people first, so the entry names
    // somebody who exists.
    ArenaOf(player).attacks.push_front({.id = player.NewId(), .attacker = attacker, .time = player.now});
});

// --- Events

const StandInReply addLegendPoints("QFReqCheatEventBeLegendPoint", [](StandInExchange& exchange) {
    auto& round = exchange.player.Of<SeasonalEvents>().legend;
    // A begun of 0 means that the round has not started. It is started before the points are
    // added, and a running round keeps its time.
    if (round.begun == 0) round.begun = exchange.player.now;
    round.points += exchange.Number("point", 0, kMost);
    // The rule of the ordinary state request fills retdata, and the next line wraps that result
    // under "event_be_legend". The reply thus shows the state with the new points, so this has to
    // come after the addition.
    StandInReply::Apply("QFReqEventBeLegendState", exchange);
    exchange.retdata = JSONObject::Object({{"event_be_legend", exchange.retdata}});
});

void Collect(StandInExchange& exchange) {
    HeroBook& book = HeroBookOf(exchange.player);
    for (const JSONRef goods : exchange.reqdata["complete_goods_list"]) {
        // Pets have a list of their own in the book; every other type goes into the common one.
        auto& kinds = goods["goods_type"].Enum<GoodsType>() == PET ? book.pets : book.collected;
        const int32_t kind = goods["rsc_id"].Int32();
        // A kind is entered once, so sending the same list again changes nothing.
        if (std::ranges::count(kinds, kind) == 0) kinds.push_back(kind);
    }
}

// Both requests run the same code and write to the same book, so the rule makes no difference
// between the period and the regular event.
const StandInReply collect[] = {
    {"QFReqCheatEventCollectHeroPeriod", Collect},
    {"QFReqCheatEventCollectHeroRegular", Collect},
};

// --- Stages

void ClearStoryStage(Player& player, const Stage& stage) {
    constexpr int32_t kMostStars = 3;
    Require(stage.DungeonCategory() == DUNGEON_CATEGORY::NORMAL, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);
    player.stars[stage.stage_id] = kMostStars;
    // The dungeon counts as cleared only through the stage that DungeonClearStage marks, and it is
    // listed once however often that stage is cleared.
    if (stage.DungeonClearStage() && std::ranges::count(player.cleared_dungeons, stage.dungeon_id) == 0)
        player.cleared_dungeons.push_back(stage.dungeon_id);
}

const StandInReply clearStage("QFReqCheatStageClearNormalStage", [](StandInExchange& exchange) {
    ClearStoryStage(exchange.player, StageOf(exchange.tables, exchange.Id("stage_id")));
});

const StandInReply clearDungeon("QFReqCheatStageClearNormalDungeon", [](StandInExchange& exchange) {
    const Dungeon* dungeon = exchange.tables.dungeon->dic.Find(exchange.Number("dungeon_id", 1, kMost));
    Require(dungeon);
    // The dungeon gets no entry here. It is marked as cleared when the loop reaches the stage that
    // does so in ClearStoryStage, which also refuses stages that are not NORMAL.
    for (const Stage& stage : dungeon->list) ClearStoryStage(exchange.player, stage);
});

// With all below it.
template <DUNGEON_CATEGORY category>
void ClearFloor(StandInExchange& exchange) {
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    // Keeps each request to its own category, so the one for equipment cannot raise a floor of the
    // tower.
    Require(stage.DungeonCategory() == category, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);
    const auto& floors = exchange.tables.dungeon->dic.At(stage.dungeon_id).list;
    int32_t& cleared = exchange.player.Of<Battles>().floors[stage.dungeon_id];
    // The floor is the stage's place in its dungeon's list, counted from 1: the third stage is 2
    // past the start and gives 3. This needs StageOf to return a reference into that very list and
    // not a copy. A lower floor never takes back a higher one: with 7 cleared, asking for 3 leaves
    // 7.
    cleared = std::max(cleared, static_cast<int32_t>(&stage - floors.data()) + 1);
}

const StandInReply clearFloor[] = {
    {"QFReqCheatStageClearEquipment", ClearFloor<DUNGEON_CATEGORY::EQUIPMENT>},
    {"QFReqCheatStageClearJewel", ClearFloor<DUNGEON_CATEGORY::JEWEL>},
    {"QFReqCheatStageClearTower", ClearFloor<DUNGEON_CATEGORY::TOWER_OF_TREASURE>},
};

const StandInReply renewTries("QFReqCheatBattleCount", [](StandInExchange& exchange) {
    FarmingDay& day = FarmingDayOf(exchange.player);
    // Every field but the day returns to its default, which renews the tries. The day is kept so
    // that the record still belongs to the same day.
    day = {.day = day.day};
    exchange.player.Of<WorldBoss>().tries = 0;
});

const StandInReply bringBack("QFReqCheatExploreClose", [](StandInExchange& exchange) {
    auto& expeditions = exchange.player.Of<ExpeditionRecord>().of;
    const auto expedition = expeditions.find(exchange.Number("explore_rsc_id", 1, kMost));
    // An end of 0 marks an expedition that is no longer under way, so it is refused just like one
    // that was never sent.
    Require(expedition != expeditions.end() && expedition->second.ends != 0, Code::FAILURE_EXPLORE_ALREADY_REWARDED);
    // The expedition is not closed here, only its end is moved: an interval of 0 ends it now, a
    // greater one that much later. No reward is given in this rule.
    expedition->second.ends = exchange.player.now + exchange.Number("interval", 0, kMost);
});

const StandInReply startBoss("QFReqCheatBattleStartBoss", [](StandInExchange& exchange) {
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    AnswerEnemies(exchange, stage, {});
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

// The request is passed on to the rule of the ordinary finish with the same exchange, so what that
// rule checks and answers holds here too.
const StandInReply finishBoss("QFReqCheatBattleFinishBoss", [](StandInExchange& exchange) {
    StandInReply::Apply("QFReqBattleFinishBoss", exchange);
});

// --- Heroes

const StandInReply makeHero("QFReqCheatUnitCreate", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    // Grant returns the id of the new hero, which is then fetched by reference, so the lines below
    // change the owned hero itself.
    OwnedHero& hero = player.heroes.At(player.Grant({UNIT, 1, exchange.Number("unit_rsc_id", 1, kMost)}));
    // The quality the hero was granted with is the lower bound: one that starts at 3 can be given
    // 3 to 6.
    hero.quality = exchange.Number("unit_quality", hero.quality, 6);
    hero.powerup = exchange.Number("unit_powerup", 0, 100);
    hero.breakouts = exchange.Number("unit_breakout_cnt", 0, 100);
    hero.advanced = exchange.Flag("unit_awaken");
    hero.bless = exchange.Number("unit_bless", 0, 100);
    // Bounded by the bless just set, so it has to be read after it.
    hero.bless_active = exchange.Number("unit_bless_active", 0, hero.bless);
    hero.skill1_rate = exchange.Number("unit_extra_option1_capacity", 0, 100);
    hero.skill2_rate = exchange.Number("unit_extra_option2_capacity", 0, 100);
    // The level comes last, because its upper bound is asked of the hero with the quality, powerup
    // and breakouts set above.
    player.SetLevel(hero, exchange.Number("unit_level", 1, player.MaxLevel(hero)));
});

const StandInReply openRuneSpace("QFReqCheatUnitRuneSpaceOpen", [](StandInExchange& exchange) {
    OwnedHero& hero = exchange.player.heroes.At(exchange.Id("unit_id"));
    // Opening a space that is already open changes nothing and gets the same answer.
    hero.rune2_open = true;
    exchange.AnswerThing("original_unit", hero);
});

// --- Gear

const StandInReply raiseEquipment("QFReqCheatEquipmentPowerup", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedEquipment& piece = player.equipment.At(exchange.Id("equipment_id"));
    // Checked before the raise, so a piece one below the limit still reaches it and one at the
    // limit is refused.
    Require(piece.powerup < exchange.tables.general->equip_powerup_limit, Code::FAILURE_EQUIPMENT_ALREADY_MAX_LEVEL);
    RaiseEquipment(player, piece);
    // The success is a plain 1, as no chance is rolled.
    exchange.Answer("success", 1).AnswerThing("equipment", piece).AnswerGoods();
});

// The player loses what the request names as its materials, which may be nothing.
void UseUpMaterials(StandInExchange& exchange, std::string_view key, int64_t target) {
    const std::vector<int64_t> materials = exchange.Ids(key);
    // The thing being raised must not be among its own materials. Without this check it would be
    // discarded, and the caller would go on with a reference to something that is gone.
    Require(std::ranges::count(materials, target) == 0);
    for (const int64_t id : materials) exchange.player.Discard(id);
    exchange.Answer(key, materials);
}

const StandInReply raiseJewel("QFReqCheatJewelPowerup", [](StandInExchange& exchange) {
    OwnedJewel& jewel = exchange.player.jewels.At(exchange.Id("jewel_id_base"));
    Require(jewel.level < GeneralData::jewel_powerup_lv_max, Code::FAILURE_JEWEL_ALREADY_MAX_LEVEL);
    UseUpMaterials(exchange, "jewel_id_material", jewel.id);
    exchange.Answer("jewel_id_base", jewel.id)
        .Answer("jewel_powerup_level", ++jewel.level)
        .Answer("jewel_powerup_skill", jewel.legend_skill)
        .AnswerGoods();
});

const StandInReply raiseRune("QFReqCheatRunePowerup", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedRune& rune = player.runes.At(exchange.Id("original_rune_id"));
    Require(rune.level < exchange.tables.rune_powerup_level->maxLevel);
    UseUpMaterials(exchange, "material_rune_id_list", rune.id);
    // Tells the client that the raise brought neither an option nor a new quality, so only the
    // level changes.
    const auto gained = JSONObject::Object(
        {{"option_up", 0}, {"quality_up", false}, {"rune_rsc_id_base", rune.rsc_id}, {"rune_rsc_id_new", 0}});
    // Keyed by the level before the raise, so it is built ahead of the increment: a rune going
    // from 4 to 5 is listed under "4".
    exchange.Answer("combine_state_list", JSONObject::Object({{std::to_string(rune.level), gained}}));
    ++rune.level;
    // Called after the increment, so that it works with the new level; the rune is answered only
    // after both.
    player.CompleteExp(rune);
    exchange.Answer("original_rune_id", rune.id).AnswerThing("powerup_rune", rune).AnswerGoods();
});

// --- Pets

void SetPet(StandInExchange& exchange, OwnedPet& pet) {
    const GhRSC& tables = exchange.tables;
    // The highest level depends on the rarity, which is found through the pet's own row. A rarity
    // with 30 rows allows levels 1 to 30.
    const auto& levels = tables.pet_level_up->dic.At(tables.pet_info->dic.At(pet.rsc_id).rarity);
    pet.level = exchange.Number("pet_level", 1, static_cast<int32_t>(levels.size()));
    // Taken as sent, without a comparison with the level set above.
    pet.exp = exchange.Number("pet_experience", 0, kMost);
    pet.exceeds = exchange.Number("pet_exceed_count", 0, kMost);
    exchange.AnswerThing("pet_info", pet);
}

const StandInReply makePet("QFReqCheatPetCreate", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    // A new pet is granted first and then treated like an existing one, so making and changing a
    // pet share their bounds and their reply.
    SetPet(exchange, player.pets.At(player.Grant({PET, 1, exchange.Number("pet_rsc_id", 1, kMost)})));
});

const StandInReply changePet("QFReqCheatPetUpdate", [](StandInExchange& exchange) {
    SetPet(exchange, exchange.player.pets.At(exchange.Id("pet_id")));
});

const StandInReply deletePet("QFReqCheatPetDelete", [](StandInExchange& exchange) {
    const OwnedPet& pet = exchange.player.pets.At(exchange.Id("pet_id"));
    // Answered before the pet is discarded, because the reference is no longer valid afterwards.
    exchange.Answer("pet_rsc_id", pet.rsc_id);
    exchange.player.Discard(pet.id);
});

}  // namespace
}  // namespace gh::StandIn
