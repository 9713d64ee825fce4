// The world boss: one for each weekday, and a league in which everybody is ranked by the sum of the best scores.

#include "standin/rules/WorldBoss.h"

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Friends.h"
#include "standin/rules/Leagues.h"

namespace gh::StandIn {

namespace {

constexpr int32_t kBosses = 5, kAllOpenDay = 6;

// --- The ranking

struct Contender {
    const Player* player;
    int64_t platformId;
    int32_t score;
};

// The others fight a little each day of the league, in some leagues better than in others.
int32_t ScoreOf(const Person& person, const League& league, int64_t now) {
    const int64_t strength = person.Figure("strength against the world boss", 12, 130);
    const int64_t days = std::min(league.DaysFought(person, now), kAllOpenDay);
    if (days == 0) return 0;
    const int32_t luck = person.Figure("luck against the world boss of " + std::to_string(league.start), 0, 999);
    return static_cast<int32_t>(strength * strength * strength * days / kAllOpenDay * (9500 + luck) / 10000) + luck;
}

int32_t TotalOf(const WorldBoss& record) {
    int32_t total = 0;
    for (const auto& [index, boss] : record.bosses) total += boss.high;
    return total;
}

// The ranking names no server: all are of the player's own, whom the player can visit.
std::vector<const Person*> RivalsOf(StandInExchange& exchange) {
    std::vector<const Person*> rivals = exchange.people.All();
    std::erase_if(rivals, [](const Person* person) { return person->IsAbroad(); });
    return rivals;
}

std::vector<Contender> RankingAt(StandInExchange& exchange, const WorldBoss& record, int64_t now) {
    const League league = League::At(record.league);  // While its results are settled, the next one is announced.
    std::vector<Contender> all;
    for (const Person* person : RivalsOf(exchange)) {
        if (const int32_t score = ScoreOf(*person, league, now))
            all.push_back({&person->player, person->PlatformId(), score});
    }
    if (const int32_t total = TotalOf(record)) all.push_back({&exchange.player, 0, total});
    std::ranges::stable_sort(all, std::greater(), &Contender::score);
    return all;
}

// 0 for a player who has not fought.
int32_t OwnRank(const StandInExchange& exchange, const std::vector<Contender>& ranking) {
    const auto own = std::ranges::find(ranking, &exchange.player, &Contender::player);
    return own == ranking.end() ? 0 : static_cast<int32_t>(own - ranking.begin()) + 1;
}

int32_t RateOf(int32_t rank, size_t players) {
    return static_cast<int32_t>((100 * static_cast<size_t>(rank) + players - 1) / players);
}

const RewardRankBossRaid& RewardOf(const GhRSC& tables, int32_t rank, int32_t rate) {
    constexpr int32_t kByRank = 1;
    static const RewardRankBossRaid kNone;
    const auto& rows = tables.reward_rank_boss_raid->list;
    if (rows.empty()) return kNone;
    const auto row = std::ranges::find_if(
        rows, [&](const RewardRankBossRaid& row) { return (row.rank_type == kByRank ? rank : rate) <= row.rank_end; });
    return row == rows.end() ? rows.back() : *row;
}

JSONObject StandingBlock(const GhRSC& tables, int32_t rank, size_t players, int32_t score) {
    const int32_t rate = rank > 0 ? RateOf(rank, players) : 0;
    return JSONObject::Object({{"rank", rank},
                               {"rate", rate},
                               {"score", score},
                               {"group", rank > 0 ? RewardOf(tables, rank, rate).rsc_id : 0}});
}

// --- The player's record

// A new day brings new tries, and a new league new scores. Who has fought in the last one is owed its reward, by the
// ranking at its end.
WorldBoss& RecordOf(StandInExchange& exchange) {
    Player& player = exchange.player;
    WorldBoss& record = player.Of<WorldBoss>();
    if (record.day != DayOf(player.now)) record.day = DayOf(player.now), record.tries = 0;
    const League league = League::At(player.now);
    const League last = League::At(record.league);
    if (!league.IsRunning(player.now) || last.start == league.start) return record;
    if (const int32_t rank = OwnRank(exchange, RankingAt(exchange, record, last.end - 1)))
        record.owed_ranks.push_back(rank);
    record.league = player.now;
    for (auto& [index, boss] : record.bosses) boss.high = 0;
    return record;
}

void AnswerTries(StandInExchange& exchange, const WorldBoss& record) {
    exchange.Answer("try_count_max", exchange.tables.general->max_chance_boss_raid).Answer("try_count", record.tries);
}

void AnswerStanding(StandInExchange& exchange) {
    const WorldBoss& record = RecordOf(exchange);
    const auto ranking = RankingAt(exchange, record, exchange.player.now);
    exchange.Answer("rank_user_info",
                    StandingBlock(exchange.tables, OwnRank(exchange, ranking), ranking.size(), TotalOf(record)));
}

const RewardRankBossRaid& OwedReward(StandInExchange& exchange, int32_t rank) {
    return RewardOf(exchange.tables, rank, RateOf(rank, RivalsOf(exchange).size() + 1));
}

const StandInReply tellBossStanding("QFReqBossUserStateNoti", AnswerStanding);

const StandInReply tellBossState("QFReqBossUserState", [](StandInExchange& exchange) {
    const WorldBoss& record = RecordOf(exchange);
    const int64_t now = exchange.player.now;
    const League league = League::At(now);
    exchange
        .Answer("rank_reward_rsc_id",
                record.owed_ranks.empty() ? 0 : OwedReward(exchange, record.owed_ranks.front()).rsc_id)
        .Answer("refresh_remain_time", league.end - now)
        .Answer("refresh_block_time", league.end)
        .Answer("league_start_time", league.start)
        .Answer("account_finish_time", league.counted);
    AnswerStanding(exchange);
    AnswerTries(exchange, record);
});

const StandInReply listBosses("QFReqBossMatchBossList", [](StandInExchange& exchange) {
    WorldBoss& record = RecordOf(exchange);
    auto bosses = JSONObject::Object();
    for (int32_t index = 1; index <= kBosses; ++index) {
        const BossRecord& boss = record.bosses[index];
        bosses.AddField(std::to_string(index), JSONObject::Object({{"index", index},
                                                                   {"state", 0},
                                                                   {"high_score", boss.high},
                                                                   {"best_high_score", boss.best},
                                                                   {"wave_state", std::max(boss.wave, 1)}}));
    }
    exchange.Answer("boss_state", bosses);
    AnswerTries(exchange, record);
});

// --- The rankings

void AnswerRanking(StandInExchange& exchange, std::string_view key, const auto& isShown) {
    const auto ranking = RankingAt(exchange, RecordOf(exchange), exchange.player.now);
    auto list = JSONObject::Array();
    for (int32_t rank = 1; const Contender& one : ranking) {
        if (isShown(*one.player)) {
            JSONObject& entry = list.Add(StandingBlock(exchange.tables, rank, ranking.size(), one.score));
            entry.AddField("user_id", one.player->user_id);
            entry.AddField("nickname", one.player->nickname);
            entry.AddField("platform_uid", one.platformId);
            entry.AddField("experience", one.player->exp);
        }
        ++rank;
    }
    exchange.Answer(key, list);
}

const StandInReply rankAll("QFReqBossRankStateTop", [](StandInExchange& exchange) {
    AnswerRanking(exchange, "boss_rank_info_top", [](const Player&) { return true; });
});

const StandInReply rankFriends("QFReqBossRankStateFriend", [](StandInExchange& exchange) {
    const auto& friends = exchange.player.Of<Friends>().list;
    AnswerRanking(exchange, "boss_rank_info_friend",
                  [&](const Player& player) { return &player == &exchange.player || friends.Find(player.user_id); });
});

const StandInReply payBossRank("QFReqRankRewardBoss", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    std::vector<int32_t>& owed = RecordOf(exchange).owed_ranks;
    Require(!owed.empty(), Code::FAILURE_BOSS_REWARD_NOT_EXIST_PAST_REWARD);
    const int32_t rank = owed.front();
    owed.erase(owed.begin());
    const RewardRankBossRaid& reward = OwedReward(exchange, rank);
    player.Grant({GoodsType{reward.reward_type}, reward.reward_qty});
    player.TakeGains();
    if (reward.bonus_type != 0)
        player.Grant({GoodsType{reward.bonus_type}, reward.reward_bonus_qty, reward.bonus_rsc_id});
    exchange.Answer("rank_reward_type", reward.reward_type)
        .Answer("rank_reward_quantity", reward.reward_qty)
        .Answer("rank_group", reward.rsc_id)
        .Answer("rank", rank)
        .AnswerGains("rank_reward_bonus")
        .AnswerGoods();
});

// --- The battle

bool IsOpen(int32_t index, int64_t now) {
    const auto today = static_cast<int32_t>(TimeIn(dayZone, now).Weekday());
    return League::At(now).IsRunning(now) && (today == index || today == kAllOpenDay);
}

const StandInReply startBossBattle("QFReqBattleStartBoss", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    WorldBoss& record = RecordOf(exchange);
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    const int32_t index = exchange.Number("boss_index", 0, kBosses);
    Require(exchange.tables.boss_raid->GetStageID(index) == stage.stage_id, Code::FAILURE_STAGE_BOSS_WRONG_BOSS_INDEX);
    Require(IsOpen(index, player.now), Code::FAILURE_STAGE_BOSS_CLOSE_BOSS_RAID);
    Require(++record.tries <= exchange.tables.general->max_chance_boss_raid,
            Code::FAILURE_STAGE_BOSS_ALREADY_MAX_TRY_COUNT);
    if (exchange.Flag("auto_start")) player.Spend({AUTO_PLAY, 1});
    exchange.Answer("wave_state", std::max(record.bosses[index].wave, 1));
    AnswerEnemies(exchange, stage, {});
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

void PayWave(Player& player, int32_t wave) {
    player.Grant({GOLD, 3000 * wave});
    if (wave >= 3) player.Grant({POWERUP_STONE, 2 * wave});
    if (wave >= 5) player.Grant({BLESSED_POWERUP_STONE, wave - 3});
    if (wave >= 6) DrawEquipment(player, 4, wave >= 9 ? 6 : 5);
}

// Whoever gives up has lost the try, and nothing else.
const StandInReply endBossBattle("QFReqBattleFinishBoss", [](StandInExchange& exchange) {
    constexpr int32_t kMostPoints = 99'999'999;
    Player& player = exchange.player;
    WorldBoss& record = RecordOf(exchange);
    const Stage& stage = StageOf(exchange.tables, CloseBattle(exchange).stage_id);
    exchange.retdata.RemoveField("winner");  // Only the score counts here.
    const int32_t score = exchange.Number("score", 0, kMostPoints);
    const int32_t wave = exchange.Number("last_wave", 0, stage.wave_cnt + 1);
    if (!exchange.Flag("giveup")) {
        const auto& bosses = exchange.tables.boss_raid->list;
        const auto fought = std::ranges::find(bosses, stage.stage_id, &BossRaid::stage_id);
        Require(fought != bosses.end(), Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);
        BossRecord& boss = record.bosses[fought->index];
        boss.high = std::max(boss.high, score);
        boss.best = std::max(boss.best, score);
        boss.wave = std::max(boss.wave, wave);
        PayWave(player, std::max(wave, 1));
    }
    const auto ranking = RankingAt(exchange, record, player.now);
    exchange.Answer("rank", OwnRank(exchange, ranking))
        .Answer("reward", BattleRewardBlock(player, player.TakeGains()))
        .Answer("reward_bonus", BattleRewardBlock(player, {}))
        .AnswerGoods();
    AnswerTries(exchange, record);
});

}  // namespace

}  // namespace gh::StandIn
