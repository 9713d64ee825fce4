// Heroes who are used up to make others grow, or sold.

#include "standin/rules/Growth.h"

#include <algorithm>

#include "data/schema/GeneralRows.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "features/items/SellPrices.h"
#include "standin/player/Draws.h"

namespace gh::StandIn {

JSONObject LostGear::Block() const {
    return JSONObject::Object({{"delete_equipment_list", equipment}, {"delete_jewel_list", jewels}});
}

void UseUp(Player& player, int64_t heroId, LostGear& lost) {
    const OwnedHero hero = player.heroes.At(heroId);
    Require(!hero.locked, Code::FAILURE_UNIT_MISSING_LOCK);
    Require(player.representative != heroId, Code::FAILURE_BOSS_UNIT_THIS_UINT_IS_BOSS_UNIT);
    const auto lose = [&](auto& things, int64_t id) {
        if (id == 0) return;
        Require(!things.At(id).locked, Code::FAILURE_UNIT_NOT_USED_MATERIAL);
        player.Discard(id);
    };
    for (const int64_t id : {hero.weapon, hero.armor, hero.accessory}) {
        if (id == 0) continue;
        for (const JewelSocket& socket : std::vector(player.equipment.At(id).sockets)) {
            if (socket.jewel == 0) continue;
            lost.jewels.push_back(socket.jewel);
            player.Discard(socket.jewel);
        }
        lost.equipment.push_back(id);
        lose(player.equipment, id);
    }
    for (const int64_t id : {hero.rune1, hero.rune2}) lose(player.runes, id);
    lose(player.cards, hero.card);
    player.Discard(heroId);
}

GrowingPair::GrowingPair(StandInExchange& exchange, Material wanted)
    : hero(exchange.player.heroes.At(exchange.Id("original_unit_id"))),
      material(exchange.player.heroes.At(exchange.Id("material_unit_id"))) {
    const int32_t highest = exchange.tables.general->unit_quality_limit;
    Require(hero.id != material.id, Code::FAILURE_UNIT_BREAKOUT_MAIN_UNIT_SAME_SUB_UNIT);
    Require(hero.quality >= highest && (wanted == Material::AnyGrade || material.quality >= highest),
            Code::FAILURE_UNIT_BREAKOUT_WRONG_QUALITY);
}

LostGear GrowingPair::UseUpMaterial(StandInExchange& exchange) const {
    exchange.Answer("original_unit_id", hero.id).Answer("material_unit_id", material.id);
    LostGear lost;
    UseUp(exchange.player, material.id, lost);
    return lost;
}

namespace {
namespace growth {

Unit::PurposeType PurposeOf(const Player& player, const OwnedHero& hero) {
    return player.tables.unit->dic.At(hero.rsc_id).Purpose();
}

// --- Power-up

struct PowerUp {
    enum End { Success, MaxLevel, Gold };  // Why it has ended. Materials that are used up are no reason of their own.

    End end = Success;
    JSONObject outcomes = JSONObject::Array(), lost = JSONObject::Array();
};

bool IsFullyPoweredUp(const Player& player, const OwnedHero& hero) {
    return hero.powerup >= player.tables.general->unit_powerup_limit;
}

int32_t PowerUpCost(const Player& player, const OwnedHero& hero) {
    return player.tables.unit_powerup_cost->unitCostPowerupList.at(hero.quality - 1).list.at(hero.powerup);
}

// A failure makes the next success likelier.
bool TryPowerUp(Player& player, OwnedHero& hero, const OwnedHero& material) {
    Require(material.breakouts == 0, Code::FAILURE_UNIT_POWERUP_BREAKOUT_MATERIAL);
    Require(material.quality <= hero.quality, Code::FAILURE_UNIT_POWERUP_HIGH_QUALITY_MATERIAL);
    const auto& rates = player.tables.unit_powerup_rate->list;
    const UnitPowerupRate& rate = rates.at(std::min<size_t>(hero.quality - material.quality, rates.size() - 1));
    player.Spend({GOLD, PowerUpCost(player, hero)});
    const bool success = player.Roll(1000) < rate.rate + hero.powerup_bonus_rate;
    hero.powerup += success ? 1 : 0;
    hero.powerup_bonus_rate = success ? 0 : hero.powerup_bonus_rate + rate.sub.at(material.quality - 1);
    return success;
}

PowerUp TryAll(Player& player, OwnedHero& hero, const std::vector<int64_t>& materials, bool isOneEnough) {
    PowerUp run;
    for (const int64_t id : materials) {
        if (run.outcomes.Count() > 0 && player.Amount(GOLD) < PowerUpCost(player, hero)) {
            run.end = PowerUp::Gold;
            return run;
        }
        const bool success = TryPowerUp(player, hero, player.heroes.At(id));
        run.outcomes.Add(success ? 1 : 0);
        LostGear lost;
        UseUp(player, id, lost);
        run.lost.Add(lost.Block());
        if (IsFullyPoweredUp(player, hero)) run.end = PowerUp::MaxLevel;
        if (run.end != PowerUp::Success || (success && isOneEnough)) return run;
    }
    return run;
}

const StandInReply powerUp("QFReqUnitPowerup", [](StandInExchange& exchange) {
    constexpr int32_t kMost = 6;
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("original_unit_id"));
    const std::vector<int64_t> materials = exchange.Ids("material_unit_id_list");
    const bool isOneEnough = exchange.Flag("first_sucess_break");
    Require(!materials.empty() && std::ssize(materials) <= kMost, Code::FAILURE_UNIT_POWERUP_WRONG_SUBUNIT_COUNT);
    Require(std::ranges::count(materials, hero.id) == 0, Code::FAILURE_UNIT_POWERUP_MAIN_UNIT_INCLUDED);
    Require(!IsFullyPoweredUp(player, hero), Code::FAILURE_UNIT_ALREADY_POWERUP_MAX_LEVEL);

    const PowerUp run = TryAll(player, hero, materials, isOneEnough);
    exchange.Answer("original_unit_id", hero.id).Answer("material_unit_id_list", materials);
    exchange.Answer("first_sucess_break", isOneEnough ? 1 : 0).Answer("combine_break_info", run.end);
    exchange.Answer("combine_state_list", run.outcomes).Answer("deleted_goods_list", run.lost);
    exchange.Answer("powerup_unit", JSONObject::Object({{"unit_id", hero.id},
                                                        {"powerup_lv", hero.powerup},
                                                        {"powerup_bonus_rate", hero.powerup_bonus_rate}}));
    exchange.AnswerGoods();
});

// --- Mixing

// Two fully grown heroes of a grade make one of the next. A monster for it makes anybody one of the highest.
OwnedHero& MixInto(Player& player, OwnedHero& hero, const OwnedHero& material) {
    constexpr int32_t kLevelByMonster = 30;
    const bool isByMonster = PurposeOf(player, material) == Unit::PurposeType::EVOLUTION_MONSTER;
    const int32_t highest = player.tables.general->unit_quality_limit;
    const int32_t paidGrade = isByMonster ? highest - 1 : hero.quality;
    player.Spend({GOLD, player.tables.unit_evolution_cost->list.at(paidGrade - 1).nFix});
    hero.quality = paidGrade + 1;
    hero.powerup = hero.powerup_bonus_rate = hero.breakouts = 0;
    player.SetLevel(hero, isByMonster ? kLevelByMonster : 1);
    return hero;
}

// Any common hero can come of it.
OwnedHero& MixAtRandom(Player& player, int32_t quality) {
    player.Spend({GOLD, player.tables.unit_evolution_cost->list.at(quality - 1).nRandom});
    const int64_t id = Draw(player, UNIT_APPOINT, player.tables.unit->dic, [=](const Unit& row) {
        return row.Purpose() == Unit::PurposeType::HERO_NORMAL && row.quality <= quality + 1;
    });
    OwnedHero& hero = player.heroes.At(id);
    hero.quality = quality + 1;
    player.SetLevel(hero, 1);
    return hero;
}

void RequireFullyGrown(const Player& player, const OwnedHero& hero) {
    Require(hero.level >= player.MaxLevel(hero), Code::FAILURE_UNIT_NOT_MASTER_MAX_LEVEL);
    Require(IsFullyPoweredUp(player, hero), Code::FAILURE_UNIT_NOT_POWERUP_MAX_LEVEL);
}

const StandInReply evolve("QFReqUnitEvolution", [](StandInExchange& exchange) {
    constexpr int32_t kRandom = 3, kFixed = 4;
    Player& player = exchange.player;
    const int32_t type = exchange.Number("type", kRandom, kFixed);
    OwnedHero& hero = player.heroes.At(exchange.Id("original_unit_id"));
    const OwnedHero& material = player.heroes.At(exchange.Id("material_unit_id"));
    Require(hero.id != material.id, Code::FAILURE_UNIT_CREATE_MAIN_UNIT_SAME_SUB_UNIT);
    Require(hero.quality < exchange.tables.general->unit_quality_limit, Code::FAILURE_UNIT_CREATE_WRONG_NEXT_QUALITY);
    const bool isByMonster = PurposeOf(player, material) == Unit::PurposeType::EVOLUTION_MONSTER;
    if (type == kRandom || !isByMonster) {
        Require(hero.quality == material.quality, Code::FAILURE_UNIT_CREATE_NOT_SAME_QUALITY);
        RequireFullyGrown(player, hero);
        RequireFullyGrown(player, material);
    }

    exchange.Answer("type", type).Answer("original_unit_id", hero.id).Answer("material_unit_id", material.id);
    const OwnedHero& grown = type == kFixed ? MixInto(player, hero, material) : MixAtRandom(player, hero.quality);
    LostGear lost;
    UseUp(player, material.id, lost);
    if (type == kRandom) UseUp(player, hero.id, lost);
    exchange.AnswerAll(lost.Block()).AnswerThing("gacha_unit", grown).AnswerGoods();
});

// --- Transcending

int32_t StepsOf(const OwnedHero& hero) {
    return hero.breakouts + hero.bless_active;
}

int32_t CostOfSteps(const GhRSC& tables, const OwnedHero& hero) {
    int32_t cost = 0;
    for (int32_t step = 0; step < hero.breakouts; ++step) cost += tables.unit_breakout_cost->list.at(step);
    for (int32_t step = 0; step < hero.bless_active; ++step) cost += tables.unit_bless_cost_info->list.at(step);
    return cost;
}

// The material passes on its blessings, its steps and one more.
const StandInReply transcend("QFReqUnitBreakout", [](StandInExchange& exchange) {
    const GeneralProtocol& general = *exchange.tables.general;
    const GrowingPair pair(exchange);
    OwnedHero& hero = pair.hero;
    const auto purpose = PurposeOf(exchange.player, pair.material);
    const bool isMonster =
        purpose == Unit::PurposeType::TRANSCEND_MONSTER || purpose == Unit::PurposeType::TRANSCEND_LEGEND_MONSTER;
    Require(isMonster || hero.rsc_id == pair.material.rsc_id, Code::FAILURE_UNIT_BREAKOUT_NOT_SAME_UNIT);

    const int32_t steps = StepsOf(hero) + StepsOf(pair.material) + 1;
    const int32_t paid =
        CostOfSteps(exchange.tables, StepsOf(pair.material) > StepsOf(hero) ? pair.material : OwnedHero(hero));
    const int32_t before = StepsOf(hero);
    hero.bless = std::min(hero.bless + pair.material.bless, general.max_bless_cnt);
    hero.breakouts = std::min(steps, general.max_breakout_cnt);
    if (steps > hero.breakouts) hero.bless_active = std::min(steps - hero.breakouts, hero.bless);
    Require(StepsOf(hero) > before, Code::FAILURE_UNIT_BREAKOUT_NEED_BLESS_UNIT);
    exchange.player.Spend({GOLD, CostOfSteps(exchange.tables, hero) - paid});
    exchange.Answer("breakout_unit", JSONObject::Object({{"breakout_cnt", hero.breakouts},
                                                         {"level_max", exchange.player.MaxLevel(hero)},
                                                         {"bless", hero.bless},
                                                         {"bless_active", hero.bless_active}}));
    exchange.AnswerAll(pair.UseUpMaterial(exchange).Block()).AnswerGoods();
});

// --- Selling

const StandInReply sellHeroes("QFReqUnitSale", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const std::vector<int64_t> heroes = exchange.Ids("sale_unit_id_list");
    Require(!heroes.empty(), Code::FAILURE_UNIT_SALE_WRONG_SALE_COUNT);
    LostGear lost;
    for (const int64_t id : heroes) {
        const OwnedHero& hero = player.heroes.At(id);
        player.Grant(
            {GOLD, SellPrices::OfHero(player.tables, PurposeOf(player, hero), hero.quality, hero.powerup, hero.level)});
        UseUp(player, id, lost);
    }
    exchange.Answer("sale_unit_id_list", heroes).AnswerAll(lost.Block()).AnswerGoods();
});

// --- Sealing

// One of the same kind must stay, who is fully grown. The steps behind the hero multiply price and fragments.
const StandInReply seal("QFReqUnitSeal", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const GeneralProtocol& general = *exchange.tables.general;
    const OwnedHero& hero = player.heroes.At(exchange.Id("original_unit_id"));
    const auto currency = static_cast<GoodsType>(
        exchange.Number("purchase_goods_type", static_cast<int32_t>(CRYSTAL), static_cast<int32_t>(DIAMOND)));
    Require(currency == CRYSTAL || currency == DIAMOND, Code::FAILURE_UNIT_SEAL_WRONG_PURCHASE_GOODS_TYPE);
    Require(hero.quality >= general.unit_seal_condition_unit_quality, Code::FAILURE_UNIT_SEAL_WRONG_QUALITY);
    const auto staysBehind = [&](const OwnedHero& other) {
        return other.id != hero.id && other.rsc_id == hero.rsc_id &&
               other.quality >= general.unit_seal_condition_unit_quality &&
               other.level >= general.unit_seal_condition_unit_level;
    };
    Require(std::ranges::any_of(player.heroes, staysBehind), Code::FAILURE_UNIT_SEAL_WRONG_TOTAL_UNIT_CONDITION);

    const int32_t times = StepsOf(hero) + 1;
    const UnitSealInfo& row = exchange.tables.unit_seal_info->dic.At(static_cast<int32_t>(PurposeOf(player, hero)));
    player.Spend({currency, times * (currency == CRYSTAL ? row.seal_cost_crystal : row.seal_cost_diamond)});
    const Goods fragments{static_cast<GoodsType>(row.seal_result_type), times * row.seal_result_initial_quantity,
                          row.seal_result_rsc_id};
    player.Grant(fragments);
    auto list = JSONObject::Array();
    list.Add(FragmentBlock(fragments));
    exchange.Answer("original_unit_id", hero.id);
    exchange.Answer("seal_goods_info", JSONObject::Object({{"fragment_list", list}}));
    LostGear lost;
    UseUp(player, hero.id, lost);
    exchange.AnswerAll(lost.Block()).AnswerGoods();
});

}  // namespace growth
}  // namespace
}  // namespace gh::StandIn
