// The fights against the bosses of secret dungeons, which take place on the server.

#include <algorithm>
#include <limits>
#include <set>

#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SecretDungeonRows.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/SecretDungeons.h"

namespace gh::StandIn {

namespace {

constexpr int32_t kMostFighters = 5;

}  // namespace

// Once the boss is dead, nobody attacks any more, and all are paid.
SecretFight::SecretFight(const SecretStage& stage, int64_t total, std::vector<SecretBlow> blows, int64_t now)
    : hitPoints(total), closes(stage.closes) {
    std::ranges::stable_sort(blows, {}, &SecretBlow::time);
    for (const SecretBlow& blow : blows) {
        if (blow.time > std::min(now, stage.closes) || IsWon()) return;
        const int64_t taken = std::min(blow.damage, Left());
        dealt += taken;
        damage[blow.user] += taken;
        if (IsWon()) closes = blow.time;
    }
}

int32_t SecretFight::RankOf(int64_t user) const {
    const auto own = damage.find(user);
    if (own == damage.end()) return 0;
    return 1 + static_cast<int32_t>(
                   std::ranges::count_if(damage, [&](const auto& other) { return other.second > own->second; }));
}

const SecretDungeonUnit& SecretBossRow(const GhRSC& tables, int32_t boss) {
    const Unit& row = tables.unit->dic.At(boss);
    return tables.secret_dungeon_unit->tDic.At(row.quality * 100 + row.purpose);
}

JSONObject SecretStageBlock(const Player& player, const SecretStage& stage, const SecretFight& fight) {
    return JSONObject::Object(
        {{"secret_stage_id", stage.id},
         {"user_id", stage.owner == 0 ? player.user_id : stage.owner},
         {"unit_rsc_id", stage.boss},
         {"hp_max", fight.hitPoints},
         {"hp_now", fight.Left()},
         {"hp_damaged", fight.dealt},
         {"mission_hero",
          IdListBlock("unit_rsc_id", std::vector<int64_t>(stage.mission_heroes.begin(), stage.mission_heroes.end()))},
         {"date_close_time", DateText(fight.closes)},
         {"date_reward_limit", DateText(stage.RewardLimit())}});
}

JSONObject SecretPartBlock(const Player& player, const SecretStage& stage, const SecretFight& fight) {
    const auto damage = fight.damage.find(player.user_id);
    auto heroes = JSONObject::Array();
    for (const int64_t id : stage.heroes) {
        const OwnedHero* hero = player.heroes.Find(id);  // Whoever is gone leaves the place empty.
        heroes.Add(
            hero ? JSONObject::Object({{"unit_id", id}, {"unit_rsc_id", hero->rsc_id}, {"costume_id", hero->costume}})
                 : JSONObject::Object({{"unit_id", 0}}));
    }
    const OwnedPet* pet = player.pets.Find(stage.pet);
    return JSONObject::Object(
        {{"secret_stage_id", stage.id},
         {"user_id", player.user_id},
         {"nickname", player.nickname},
         {"count", stage.attacks.size()},
         {"damage_sum", damage == fight.damage.end() ? 0 : damage->second},
         {"party",
          JSONObject::Object({{"unit_list", heroes}, {"pet", pet ? Block(player, *pet) : JSONObject::Object()}})},
         {"date_rewarded", stage.rewarded == 0 ? "" : DateText(stage.rewarded)}});
}

void ChooseSecretParty(StandInExchange& exchange, SecretStage& stage, bool mustRest) {
    Player& player = exchange.player;
    const std::vector<int64_t> ids = exchange.Ids("unit_id_list");
    Require(!ids.empty() && ids.size() <= kMostFighters, Code::FAILURE_SECRET_STAGE_INVALID_PARTY);
    OwnedPet* pet = player.pets.Find(exchange.Id("pet_id"));
    const int64_t rested = player.now + SecretBossRow(exchange.tables, stage.boss).dungeon_cooltime;
    std::set<int32_t> kinds;
    for (const int64_t id : ids) {
        OwnedHero& hero = player.heroes.At(id);
        Require(kinds.insert(hero.rsc_id).second, Code::FAILURE_SECRET_STAGE_INVALID_PARTY);
        if (!mustRest) continue;
        Require(hero.secret_cooltime <= player.now, Code::FAILURE_SECRET_STAGE_NO_COOLTIME);
        hero.secret_cooltime = rested;
    }
    if (pet && mustRest) {
        Require(pet->secret_cooltime <= player.now, Code::FAILURE_SECRET_STAGE_NO_COOLTIME);
        pet->secret_cooltime = rested;
    }
    stage.heroes = ids;
    stage.pet = pet ? pet->id : 0;
    stage.power = exchange.Number("power_2", 1, std::numeric_limits<int32_t>::max());
}

// Whoever is gone when the party attacks again is missed.
void AttackSecretBoss(StandInExchange& exchange, SecretStage& stage, const SecretFight& before, int32_t bonus) {
    constexpr int64_t kDamageOfTenPower = 24;
    Player& player = exchange.player;
    const auto fighters =
        std::ranges::count_if(stage.heroes, [&](int64_t id) { return player.heroes.Find(id) != nullptr; });
    Require(fighters > 0, Code::FAILURE_SECRET_STAGE_INVALID_PARTY);
    const int64_t strength = stage.power * kDamageOfTenPower / 10 * fighters / std::ssize(stage.heroes);
    const SecretDungeonTurnLevel* level = exchange.tables.secret_dungeon_turn_level->tDic.Find(player.Level());
    const int64_t percent = 100 + bonus + (level ? level->ratio : 0);
    const int64_t damage = std::min(strength * percent / 100 * (95 + player.Roll(11)) / 100, before.Left());
    stage.attacks.push_back({player.now, damage});
    exchange.Answer("damage", damage);
}

void RequireSecretReward(const Player& player, const SecretStage& stage, const SecretFight& fight) {
    Require(fight.closes < player.now && player.now < stage.RewardLimit(), Code::FAILURE_SECRET_STAGE_CLOSED);
    Require(!stage.attacks.empty(), Code::FAILURE_SECRET_STAGE_USER_NO_DAMAGE);
    Require(stage.rewarded == 0, Code::FAILURE_REWARD_ALREADY_REWARDED);
}

}  // namespace gh::StandIn
