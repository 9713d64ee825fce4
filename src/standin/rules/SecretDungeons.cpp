// The secret dungeons that the player and friends find in the story.

#include "standin/rules/SecretDungeons.h"

#include <algorithm>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SecretDungeonRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Friends.h"

namespace gh::StandIn {

namespace {

constexpr int64_t kOpenTime = 3 * 60 * 60, kFriendsPause = 2 * 60 * 60;
constexpr int32_t kChanceToFind = 4;  // One win in so many.

// --- How a dungeon stands

// Each helper attacks once.
SecretFight FightOf(StandInExchange& exchange, const SecretStage& stage) {
    const int64_t hitPoints = SecretBossRow(exchange.tables, stage.boss).dungeon_hp;
    std::vector<SecretBlow> blows;
    for (const int64_t id : stage.helpers) {
        const Person& helper = exchange.people.At(id);
        const int32_t share = helper.Figure("damage in secret dungeon " + std::to_string(stage.id), 5, 18);
        const int32_t delay = helper.Figure("time in secret dungeon " + std::to_string(stage.id), 60, kOpenTime / 2);
        blows.push_back({stage.opened + delay, id, hitPoints * share / 100});
    }
    for (const SecretStage::Attack& attack : stage.attacks)
        blows.push_back({attack.time, exchange.player.user_id, attack.damage});
    return {stage, hitPoints, std::move(blows), exchange.player.now};
}

JSONObject BlockOf(StandInExchange& exchange, const SecretStage& stage) {
    return SecretStageBlock(exchange.player, stage, FightOf(exchange, stage));
}

JSONObject Participants(StandInExchange& exchange, const SecretStage& stage) {
    auto list = JSONObject::Array();
    for (const auto& [id, damage] : FightOf(exchange, stage).damage) {
        if (id == exchange.player.user_id) continue;
        const Person& helper = exchange.people.At(id);
        list.Add(JSONObject::Object({{"user_id", id},
                                     {"platform_id", helper.PlatformId()},
                                     {"nickname", helper.player.nickname},
                                     {"count", 1},
                                     {"damage_sum", damage}}));
    }
    if (!stage.attacks.empty()) list.Add(SecretPartBlock(exchange.player, stage, FightOf(exchange, stage)));
    return list;
}

// --- Finding them

// The hit points that three attacks of a usual party can take, when each friend takes a tenth of all.
int64_t Reach(Player& player) {
    constexpr int64_t kOfBeginner = 50'000, kForEachLevel = 3'000;
    const auto friends = std::min<int64_t>(std::ssize(player.Of<Friends>().list), 9);
    return (kOfBeginner + kForEachLevel * player.Level()) * 10 / (10 - friends);
}

SecretStage& Open(StandInExchange& exchange, int64_t owner) {
    Player& player = exchange.player;
    const GhRSC& tables = exchange.tables;
    const auto isBoss = [&, reach = Reach(player)](const Unit& row) {
        const auto* boss = tables.secret_dungeon_unit->tDic.Find(row.quality * 100 + row.purpose);
        return IsHero(row) && boss && boss->dungeon_hp <= reach;
    };
    const auto isAtHand = [&](const Unit& row) {
        return IsHero(row) && std::ranges::count(player.heroes, row.unit_rsc_id, &OwnedHero::rsc_id) > 0;
    };
    SecretStage stage{.id = player.NewId(), .owner = owner, .opened = player.now, .closes = player.now + kOpenTime};
    stage.boss = DrawRow(player, tables.unit->dic, isBoss);
    const int32_t first = DrawRow(player, tables.unit->dic, isAtHand);
    const auto isAnother = [&](const Unit& row) { return IsHero(row) && row.unit_rsc_id != first; };
    stage.mission_heroes = {first, DrawRow(player, tables.unit->dic, isAnother)};
    for (const Friend& one : player.Of<Friends>().list) stage.helpers.push_back(one.id);
    return player.Of<SecretDungeons>().stages.emplace_back(std::move(stage));
}

// Those whose rewards are lost are gone. Friends find one now and then.
void RenewStages(StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& dungeons = player.Of<SecretDungeons>();
    std::erase_if(dungeons.stages, [&](const SecretStage& stage) { return stage.RewardLimit() <= player.now; });
    const auto& friends = player.Of<Friends>().list;
    if (player.now < dungeons.friends_pause || friends.empty()) return;
    const int64_t finder = std::next(friends.begin(), player.Roll(static_cast<int32_t>(friends.size())))->id;
    dungeons.friends_pause = Open(exchange, finder).closes + kFriendsPause;
}

const StandInReply listSecretStages("QFReqSecretStageList", [](StandInExchange& exchange) {
    RenewStages(exchange);
    auto own = JSONObject::Array(), shared = JSONObject::Array(), finders = JSONObject::Array(),
         parts = JSONObject::Array();
    for (const SecretStage& stage : exchange.player.Of<SecretDungeons>().stages) {
        (stage.owner == 0 ? own : shared).Add(BlockOf(exchange, stage));
        parts.Add(SecretPartBlock(exchange.player, stage, FightOf(exchange, stage)));
        if (stage.owner == 0) continue;
        const std::string& name = exchange.people.At(stage.owner).player.nickname;
        finders.Add(JSONObject::Object({{"user_id", stage.owner}, {"nickname", name}}));
    }
    exchange.Answer("secret_stage_list", own)
        .Answer("secret_stage_list_friend", shared)
        .Answer("secret_stage_friend_list", finders)
        .Answer("secret_stage_detail_mine", parts);
});

// --- Fighting

SecretStage& StageOfRequest(StandInExchange& exchange, std::string_view owner, std::string_view id) {
    SecretStage& stage = exchange.player.Of<SecretDungeons>().stages.At(exchange.Id(id));
    Require(exchange.Id(owner) == (stage.owner == 0 ? exchange.player.user_id : stage.owner),
            Code::FAILURE_SECRET_STAGE_WRONG_OWNER);
    return stage;
}

const StandInReply tellParticipants("QFReqSecretStageDetail", [](StandInExchange& exchange) {
    const SecretStage& stage = StageOfRequest(exchange, "user_id_owner", "secret_stage_id");
    exchange.Answer("secret_stage", BlockOf(exchange, stage))
        .Answer("secret_stage_detail", Participants(exchange, stage));
});

// The party that has attacked last attacks again, rested or not, and that costs more.
const StandInReply attack("QFReqSecretStageRun", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    SecretStage& stage = StageOfRequest(exchange, "ss_user_id", "ss_stage_id");
    const bool isAgain = exchange.reqdata["unit_id_list"].Count() == 0;
    const auto attempt = static_cast<int32_t>(stage.attacks.size()) + 1;
    Require(player.now <= stage.closes, Code::FAILURE_SECRET_STAGE_CLOSED);
    const SecretFight before = FightOf(exchange, stage);
    Require(!before.IsWon(), Code::FAILURE_SECRET_STAGE_ALREADY_CLEAR);
    Require(attempt <= exchange.tables.general->secret_dungeon_limit_max, Code::FAILURE_SECRET_STAGE_COUNT_FULL);
    if (!isAgain) ChooseSecretParty(exchange, stage, /*mustRest=*/true);

    const SecretDungeonUnit& boss = SecretBossRow(exchange.tables, stage.boss);
    const auto turn = [&](int32_t number) -> const SecretDungeonTurn& {
        return exchange.tables.secret_dungeon_turn->tDic.At(boss.id * 100 + number);
    };
    const SecretDungeonTurn& price = turn(isAgain ? attempt : 1);
    player.Spend({GoodsType{price.goods_type}, price.goods_amount, price.rsc_id});
    AttackSecretBoss(exchange, stage, before, turn(attempt).secret_dungeon_weight);
    exchange.Answer("secret_stage", BlockOf(exchange, stage))
        .Answer("secret_stage_user", SecretPartBlock(player, stage, FightOf(exchange, stage)))
        .AnswerGoods();
});

const StandInReply endRest("QFReqSecretStageCooltimeInit", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto heroes = JSONObject::Array(), pets = JSONObject::Array();
    for (OwnedHero& hero : player.heroes) {
        if (hero.secret_cooltime <= player.now) continue;
        hero.secret_cooltime = player.now;
        heroes.Add(JSONObject::Object({{"unit_id", hero.id}, {"date_secret_cooltime", DateText(player.now)}}));
    }
    for (OwnedPet& pet : player.pets) {
        if (pet.secret_cooltime <= player.now) continue;
        pet.secret_cooltime = player.now;
        pets.Add(Block(player, pet));
    }
    if (heroes.Count() + pets.Count() > 0) player.Spend({DIAMOND, exchange.tables.general->secret_dungeon_goods_reset});
    exchange.Answer("cooltime_unit_list", heroes).Answer("cooltime_pet_list", pets).AnswerGoods();
});

// --- The reward

// Every helper adds to the gold, also when the boss has survived.
void PayAll(Player& player, const SecretFight& fight, GoodsType type, int64_t amount) {
    const auto helpers = static_cast<int64_t>(fight.damage.size()) - 1;
    const int64_t bonus = type == GOLD ? helpers * player.tables.general->secret_dungeon_clear_gold_bonus : 0;
    player.Grant({type, amount * (100 + bonus) / 100});
}

void PayForWin(Player& player, const SecretDungeonReward& row, const SecretStage& stage, const SecretFight& fight) {
    if (row.reward_1_type != 0 && fight.RankOf(player.user_id) <= row.reward_1_rank_limit)
        player.Grant({GoodsType{row.reward_1_type}, row.reward_1_amount, stage.boss});
    if (row.reward_2_type != 0) player.Grant({GoodsType{row.reward_2_type}, row.reward_2_amount, row.reward_2_rsc_id});
    PayAll(player, fight, GoodsType{row.clear_reward_type}, row.clear_reward_amount);
}

const StandInReply paySecretReward("QFReqSecretStageReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    SecretStage& stage = StageOfRequest(exchange, "ss_user_id", "ss_stage_id");
    const SecretFight fight = FightOf(exchange, stage);
    RequireSecretReward(player, stage, fight);
    const int32_t key = SecretBossRow(exchange.tables, stage.boss).id;
    const SecretDungeonReward& row = exchange.tables.secret_dungeon_reward->tDic.At(key);
    if (fight.IsWon())
        PayForWin(player, row, stage, fight);
    else
        PayAll(player, fight, GoodsType{row.fail_reward_type}, row.fail_reward_amount);
    if (const auto paidAttacks = std::ssize(stage.attacks) - 1; paidAttacks > 0) {
        const SecretDungeonGoodsReward& more = exchange.tables.secret_dungeon_goods_reward->tDic.At(key);
        player.Grant(
            {GoodsType{more.goods_reward_type}, more.goods_reward_amount * paidAttacks, more.goods_reward_rsc_id});
    }
    stage.rewarded = player.now;
    exchange.AnswerGains("goods_info")
        .Answer("secret_stage", BlockOf(exchange, stage))
        .Answer("secret_stage_user", SecretPartBlock(player, stage, FightOf(exchange, stage)))
        .AnswerGoods();
});

}  // namespace

// Not in the first dungeon, and not while the player can attack one of their own, or soon after it has closed.
int32_t FindSecretDungeon(StandInExchange& exchange) {
    Player& player = exchange.player;
    const int64_t pause = exchange.tables.general->secret_dungeon_cool_time;
    const int32_t limit = exchange.tables.general->secret_dungeon_limit_max;
    const bool isQuiet = std::ranges::none_of(player.Of<SecretDungeons>().stages, [&](const SecretStage& stage) {
        if (stage.owner != 0) return false;
        const SecretFight fight = FightOf(exchange, stage);
        if (fight.IsWon() || fight.closes < player.now) return player.now < fight.closes + pause;
        return std::ssize(stage.attacks) < limit;
    });
    if (player.cleared_dungeons.empty() || !isQuiet || player.Roll(kChanceToFind) != 0) return 0;
    return Open(exchange, 0).boss;
}

}  // namespace gh::StandIn
