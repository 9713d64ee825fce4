// The end of a battle, and what a win pays. The client's word is taken for who has won.

#include <algorithm>
#include <set>

#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Strings.h"
#include "standin/StandInReply.h"
#include "standin/player/ArtifactEffects.h"
#include "standin/rules/Battles.h"
#include "standin/rules/FarmingDungeons.h"
#include "standin/rules/HeroBook.h"
#include "standin/rules/SecretDungeons.h"
#include "standin/rules/Tower.h"

namespace gh::StandIn {

namespace {

constexpr int32_t kFirstWinCrystals = 5, kPerfectWinCrystals = 10, kMostStars = 3, kMasterCrystals = 10;

// The battle that ends. What a win pays grows with its enemies.
struct Ending {
    const Stage& stage;
    OpenBattle battle;
    bool isWon;
    int32_t enemyLevel;

    int32_t PlayerExp() const { return isWon ? 15 + enemyLevel : 0; }
    int32_t HeroExp(const Player& player) const {
        const int32_t usual = isWon ? 20 + 20 * enemyLevel : 0;
        return static_cast<int32_t>(usual * player.BoosterTenths(BOOSTER_EXPERIENCE) / 10 +
                                    ArtifactShare(player, Artifact::ArtifactType::ExpUp, usual));
    }
    int32_t Gold() const {
        constexpr int32_t kRichest = 60;  // Stronger enemies come when heroes need little more.
        return isWon ? 200 + 100 * std::min(enemyLevel, kRichest) : 0;
    }
};

// Answers the reward block.
JSONObject PayDrops(Player& player, const Ending& ending) {
    if (ending.isWon) std::ranges::for_each(ending.battle.drops, [&](const Goods& drop) { player.Grant(drop); });
    return BattleRewardBlock(player, player.TakeGains());
}

// A new level brings as much energy as it holds.
void PayPlayerExp(StandInExchange& exchange, const Ending& ending, JSONObject& reward) {
    Player& player = exchange.player;
    const int32_t before = player.Level();
    player.exp += ending.PlayerExp();
    if (player.Level() > before) player.Grant({ACTION_POINT, player.EnergyLimit()});
    reward.AddField("user_exp", ending.PlayerExp());
    exchange.Answer("level", player.Level()).Answer("level_up", player.Level() > before ? 1 : 0);
}

// --- The story

// The player's own heroes in a list that may also name those whom they have summoned.
std::set<int64_t> OwnHeroesIn(const StandInExchange& exchange, std::string_view key) {
    std::set<int64_t> heroes;
    for (const JSONRef id : exchange.reqdata[key]) {
        if (exchange.player.heroes.Find(id.Int64())) heroes.insert(id.Int64());
    }
    return heroes;
}

// The fallen learn half as much. A kind of hero that reaches its top level for the first time earns crystals.
void PayHeroExp(StandInExchange& exchange, const Ending& ending) {
    std::vector<int32_t>& mastered = HeroBookOf(exchange.player).mastered;
    const std::set<int64_t> fallen = OwnHeroesIn(exchange, "unit_list_dead");
    std::set<int64_t> heroes = OwnHeroesIn(exchange, "unit_list_live");
    heroes.insert(fallen.begin(), fallen.end());
    const int32_t exp = ending.HeroExp(exchange.player);
    auto totals = JSONObject::Object(), masters = JSONObject::Array();
    for (const int64_t id : heroes) {
        OwnedHero& hero = exchange.player.heroes.At(id);
        exchange.player.AddExp(hero, fallen.contains(id) ? exp / 2 : exp);
        totals.AddField(std::to_string(id), hero.exp);
        if (hero.level < exchange.tables.general->master_lv || std::ranges::count(mastered, hero.rsc_id) > 0) continue;
        mastered.push_back(hero.rsc_id);
        const Goods reward{CRYSTAL, kMasterCrystals * hero.quality};
        exchange.player.Grant(reward);
        masters.Add(JSONObject::Object({{"unit_id", id}, {"type", reward.type}, {"qty", reward.amount}}));
    }
    exchange.player.TakeGains();  // They are no drops.
    exchange.Answer("unit_experience", totals).Answer("master", masters);
}

int32_t StarsWon(const StandInExchange& exchange) {
    const JSONRef lent = exchange.reqdata["unit_list_dead_frd"];
    const auto fallen = static_cast<int32_t>(OwnHeroesIn(exchange, "unit_list_dead").size()) + lent.Count();
    return std::max(kMostStars - fallen, 1);
}

void PayForStars(Player& player, const Stage& stage, int32_t stars, JSONObject& reward) {
    int32_t& best = player.stars[stage.stage_id];
    const int32_t first = best == 0 ? kFirstWinCrystals : 0;
    const int32_t perfect = best < kMostStars && stars == kMostStars ? kPerfectWinCrystals : 0;
    best = std::max(best, stars);
    if (first + perfect > 0) player.Grant({CRYSTAL, first + perfect});
    reward.AddField("crystal_win_first", first);
    reward.AddField("crystal_perfect", perfect);
}

// Its block has a battle's lists, but those of goods without "drop_" in their names.
void PayForDungeon(StandInExchange& exchange, int32_t dungeonId) {
    Player& player = exchange.player;
    if (std::ranges::count(player.cleared_dungeons, dungeonId) == 0) player.cleared_dungeons.push_back(dungeonId);
    const DungeonClearReward* row = exchange.tables.dungeon_clear_reward->GetDungeonClearReward(dungeonId);
    if (!row || std::ranges::count(player.rewarded_dungeons, dungeonId) > 0) return;
    player.rewarded_dungeons.push_back(dungeonId);

    player.TakeGains();
    for (const DungeonClearRewardItem& item : row->list)
        player.Grant({GoodsType{item.reward_type}, item.reward_amount, item.reward_rsc_id});
    const JSONObject lists = BattleRewardBlock(player, player.TakeGains());
    auto block = JSONObject::Object({{"provision_type", 0}});
    for (const auto [key, list] : lists.Members()) block.AddField(Strings::Replace(key, "drop_", ""), list);
    exchange.Answer("dungeon_reward", block);
}

void EndStoryStage(StandInExchange& exchange, const Ending& ending) {
    if (ending.isWon) PayHeroExp(exchange, ending);  // Before a dropped hero can get the id of a summoned creature.
    JSONObject reward = PayDrops(exchange.player, ending);
    const int32_t stars = ending.isWon ? StarsWon(exchange) : 0;
    PayPlayerExp(exchange, ending, reward);
    if (ending.isWon) {
        const int32_t gold = ending.Gold() * exchange.player.BoosterTenths(BOOSTER_GOLD) / 10;
        exchange.player.Grant({GOLD, gold});
        reward.AddField("user_gold", gold);
        reward.AddField("unit_exp", ending.HeroExp(exchange.player));
        PayForStars(exchange.player, ending.stage, stars, reward);
        if (ending.stage.DungeonClearStage()) PayForDungeon(exchange, ending.stage.dungeon_id);
    }
    exchange.Answer("star", stars).Answer("reward", reward);
    const int32_t boss = ending.isWon ? FindSecretDungeon(exchange) : 0;
    exchange.Answer("secret_stage_info", JSONObject::Object({{"open", boss == 0 ? 0 : 1}, {"unit_rsc_id", boss}}));
}

// --- Floors

void ClearFloor(StandInExchange& exchange, const Ending& ending) {
    int32_t& cleared = exchange.player.Of<Battles>().floors[ending.stage.dungeon_id];
    if (ending.isWon) cleared = std::max(cleared, ending.battle.floor);
    exchange.Answer("next_floor", cleared + 1);
}

void EndTowerFloor(StandInExchange& exchange, const Ending& ending) {
    JudgeTowerFloor(exchange, ending.stage, ending.battle.floor, ending.isWon);
    JSONObject reward = PayDrops(exchange.player, ending);
    PayPlayerExp(exchange, ending, reward);
    exchange.Answer("reward", reward);
}

void EndFarmingFloor(StandInExchange& exchange, const Ending& ending) {
    ClearFloor(exchange, ending);
    if (ending.isWon) {
        exchange.player.Grant({GOLD, ending.Gold()});
        PayFarmingFloor(exchange.player, ending.stage, ending.battle.floor);
    }
    exchange.Answer("reward", PayDrops(exchange.player, ending));
    if (ending.isWon) {
        PayBoosterFinds(exchange.player, ending.stage, ending.battle.floor);
        exchange.Answer("reward_booster", BattleRewardBlock(exchange.player, exchange.player.TakeGains()));
    }
    AnswerFarmingDay(exchange, ending.stage);
}

// --- Any battle

template <void (*pay)(StandInExchange&, const Ending&)>
void EndBattle(StandInExchange& exchange) {
    const OpenBattle battle = CloseBattle(exchange);
    const Stage& stage = StageOf(exchange.tables, battle.stage_id);
    pay(exchange, {stage, battle, exchange.retdata["winner"].Int32() == 1, EnemyLevelOf(exchange.tables, stage)});
    exchange.AnswerGoods();
}

const StandInReply endBattle[] = {
    {"QFReqBattleFinishNormal", EndBattle<EndStoryStage>},
    {"QFReqBattleFinishTower", EndBattle<EndTowerFloor>},
    {"QFReqBattleFinishTowerHard", EndBattle<EndTowerFloor>},
    {"QFReqBattleFinishTowerHell", EndBattle<EndTowerFloor>},
    {"QFReqBattleFinishEquipment", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishJewel", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishPet", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishMythologyEquipment", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishRune", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishEvent", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishAdvances", EndBattle<EndFarmingFloor>},
    {"QFReqBattleFinishFortress", EndBattle<EndFarmingFloor>},
};

}  // namespace

}  // namespace gh::StandIn
