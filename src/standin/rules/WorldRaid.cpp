// The world raid: a few battles a week, and what they pay. RaidGroups.cpp tells of the players' groups.

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/RaidRows.h"
#include "features/worldraid/WorldRaidUserInfo.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Leagues.h"
#include "standin/rules/WorldRaid.h"

namespace gh::StandIn {

namespace {

constexpr int32_t kRaidStage = 270101, kRaidParty = 29, kBattlesADay = 2;

// --- The player's record

int32_t BattlesToday(const WorldRaid& record, int64_t now) {
    return static_cast<int32_t>(std::ranges::count(record.battles, DayOf(now), &RaidBattle::day));
}

JSONObject PlayersRaidBlock(const WorldRaid& record, int64_t now) {
    auto cleared = JSONObject::Object();
    for (const int32_t wave : record.ClearedMissions())
        cleared.AddField(std::to_string(wave), JSONObject::Array({JSONObject(1)}));
    return JSONObject::Object({{"group_id", kPlayersGroup},
                               {"reward_type", record.reward_type},
                               {"battle_count_sum", record.battles.size()},
                               {"battle_count", BattlesToday(record, now)},
                               {"best_score", record.BestScore()},
                               {"mission_state", cleared}});
}

void AnswerRaidRecord(StandInExchange& exchange, const WorldRaid& record) {
    const int64_t now = record.MomentAt(exchange.player.now);
    exchange.Answer("is_reward", record.owed ? 1 : 0)
        .Answer("is_attend", 1)
        .Answer("raid_battle_count_max_today", kBattlesADay)
        .Answer("raid_week_today", DayOf(now) - DayOf(League::RaidAt(now).start) + 1)
        .Answer("raid_member_info", PlayersRaidBlock(record, now));
}

// --- The schedule. While a reward waits, the last raid is over and its rewards are being paid. Clients come half a
// minute late to everything.

void AnswerSchedule(StandInExchange& exchange, bool isPaying) {
    constexpr int32_t kBattle = 3, kReward = 6;
    const int64_t now = exchange.player.now;
    const League week = League::RaidAt(now);
    const League shown = isPaying ? League::RaidAt(week.start - 1) : week;
    const int64_t counted = shown.end - kMinute, nextDay = UtcOf(dayZone, TimeIn(dayZone, now).Date().AddDays(1)),
                  soon = now + kMinute;
    const std::pair<std::string_view, int64_t> times[] = {
        {"raid_battle_start", shown.start - kMinute},
        {"raid_battle_finish", shown.end},
        {"raid_block_start", counted},
        {"raid_block_finish", counted},
        {"raid_account_start", counted},
        {"raid_account_finish", counted},
        {"raid_reward_start", counted},
        {"raid_reward_finish", week.end},
        {"raid_init_start", week.end},
        {"raid_init_finish", isPaying ? soon : week.end},
        {"server_time_raid_next_init", isPaying ? soon : nextDay},
    };
    for (const auto& [key, time] : times) exchange.Answer(key, DateText(time));
    exchange.Answer("raid_schedule_state", isPaying ? kReward : kBattle);
}

// --- The dungeon

const StandInReply tellRaid("QFReqRaidUserState", [](StandInExchange& exchange) {
    const WorldRaid& record = RaidOf(exchange);
    const Stage& stage = RaidStage(exchange.tables);
    auto missions = JSONObject::Object();
    for (const auto& [wave, mission] : RaidMissions(stage))
        missions.AddField(std::to_string(wave), JSONObject::Array({JSONObject(mission)}));
    AnswerSchedule(exchange, record.owed.has_value());
    AnswerRaidRecord(exchange, record);
    exchange.Answer("mission_state_server", missions)
        .Answer("stage_enemy_data_list", WavesBlock(exchange.player, stage));
});

const StandInReply chooseReward("QFReqRaidMemberRewardType", [](StandInExchange& exchange) {
    WorldRaid& record = RaidOf(exchange);
    Require(record.reward_type == WorldRaidUserInfo::kNotChosen, Code::FAILURE_BATTLE_RAID_REWARD_TYPE_IS_WRONG);
    record.reward_type = exchange.Number("reward_type", WorldRaidUserInfo::kRival, WorldRaidUserInfo::kFixed);
    exchange.Answer("reward_type", record.reward_type);
});

// --- The battle

const StandInReply startRaid("QFReqBattleStartRaid", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    WorldRaid& record = RaidOf(exchange);
    const Stage& stage = StageOf(exchange.tables, exchange.Id("stage_id"));
    Require(stage.stage_id == kRaidStage, Code::FAILURE_BATTLE_START_WRONG_BATTLE_TYPE);
    // Whoever has not chosen yet comes from the last raid's screen.
    Require(!record.owed && record.reward_type != WorldRaidUserInfo::kNotChosen, Code::FAILURE_BATTLE_RAID_CLOSE_STATE);
    Require(std::ssize(record.battles) < exchange.tables.general->max_chance_world_raid &&
                BattlesToday(record, player.now) < kBattlesADay,
            Code::FAILURE_BATTLE_RAID_COUNT_MAX);
    record.battles.push_back({.day = DayOf(player.now), .party = RaidPartyLog(player, kRaidParty)});
    exchange.Answer("raid_member_info", PlayersRaidBlock(record, player.now));
    AnswerEnemies(exchange, stage, {});
    OpenBattleOf(exchange, {.stage_id = stage.stage_id});
});

// What a battle pays, by its waves.
void PayWaves(Player& player, int32_t waves) {
    constexpr int32_t kTranscendStone = 68001;
    player.Grant({GOLD, 10000 * (waves + 1)});
    if (waves >= 1) player.Grant({POWERUP_STONE, 5 * waves});
    if (waves >= 2) player.Grant({POWERUP_STONE_BREAKOUT, waves - 1, kTranscendStone});
    if (waves >= 3) DrawEquipment(player, 5, waves >= 4 ? 6 : 5);
}

// Each mission pays once in a raid.
void PayMissions(StandInExchange& exchange, RaidBattle& battle, std::set<int32_t> paid) {
    const auto& rows = exchange.tables.world_raid_mission_info->tDic;
    const Stage& stage = RaidStage(exchange.tables);
    const auto missions = RaidMissions(stage);
    for (const JSONRef cleared : exchange.reqdata["mission_state"]) {
        for (const auto [key, mission] : cleared.Members()) {
            const int32_t wave = TryParseNumber<int32_t>(key).value_or(0);
            const auto asked = missions.find(wave);
            Require(asked != missions.end() && asked->second == mission.Int32() &&
                        std::ranges::find(stage.waveList, wave) - stage.waveList.begin() < battle.waves,
                    Code::FAILURE_BATTLE_RAID_MISSION_STATE_IS_WRONG);
            battle.missions.push_back(wave);
            const GhRSCProtoBuff::WorldRaidMissionInfo& reward = rows.At(asked->second);
            if (paid.insert(wave).second)
                exchange.player.Grant({GoodsType{reward.reward_type}, reward.reward_qty, reward.reward_rsc_id});
        }
    }
}

// Whoever gives up has lost the try, and nothing else.
const StandInReply endRaid("QFReqBattleFinishRaid", [](StandInExchange& exchange) {
    constexpr int32_t kMostPoints = 99'999'999;
    Player& player = exchange.player;
    WorldRaid& record = player.Of<WorldRaid>();
    const Stage& stage = StageOf(exchange.tables, CloseBattle(exchange).stage_id);
    exchange.retdata.RemoveField("winner");  // Only the score counts here.
    const int32_t score = exchange.Number("score", 0, kMostPoints);
    const int32_t waves = exchange.Number("cleared_wave", 0, stage.wave_cnt);
    if (!exchange.Flag("giveup")) {
        Require(!record.battles.empty(), Code::FAILURE_BATTLE_RAID_CLOSE_STATE);  // Its raid has been settled.
        const std::set<int32_t> paid = record.ClearedMissions();
        RaidBattle& battle = record.battles.back();
        battle.score = score;
        battle.waves = waves;
        PayWaves(player, waves);
        exchange.Answer("reward", BattleRewardBlock(player, player.TakeGains()));
        PayMissions(exchange, battle, paid);
    }
    exchange.AnswerGains("reward_mission").Answer("reward_bonus", BattleRewardBlock(player, {})).AnswerGoods();
    AnswerRaidRecord(exchange, record);  // A battle that outlasts its week still counts for it.
});

// --- The reward

// In percent. Who has chosen the fixed kind gets the same in every place.
int32_t BonusShareOf(const GhRSC& tables, const RaidResult& result) {
    const RewardWorldRaidGroupProtocol& table = *tables.reward_world_raid_group;
    if (result.reward_type != WorldRaidUserInfo::kRival) return table.fixed_group.front().bonus_scale;
    return std::ranges::find(table.rival_group, result.rank, &RewardWorldRaidGroup::rank)->bonus_scale;
}

std::vector<Goods> RankRewards(const RewardWorldRaid& grade) {
    std::vector<Goods> rewards{{GoodsType{grade.reward_type_1}, grade.reward_qty_1, grade.reward_rsc_id_1},
                               {GoodsType{grade.reward_type_2}, grade.reward_qty_2, grade.reward_rsc_id_2}};
    std::erase_if(rewards, [](const Goods& reward) { return reward.type == NONE; });
    return rewards;
}

// Each box holds one of the grade's bonuses.
std::vector<Goods> OpenBoxes(Player& player, const RewardWorldRaid& grade, int32_t share) {
    const Goods bonuses[] = {{GoodsType{grade.bonus_type_1}, grade.reward_bonus_qty_1, grade.bonus_rsc_id_1},
                             {GoodsType{grade.bonus_type_2}, grade.reward_bonus_qty_2, grade.bonus_rsc_id_2},
                             {GoodsType{grade.bonus_type_3}, grade.reward_bonus_qty_3, grade.bonus_rsc_id_3},
                             {GoodsType{grade.bonus_type_4}, grade.reward_bonus_qty_4, grade.bonus_rsc_id_4},
                             {GoodsType{grade.bonus_type_5}, grade.reward_bonus_qty_5, grade.bonus_rsc_id_5}};
    const auto kinds = static_cast<int32_t>(std::ranges::find(bonuses, NONE, &Goods::type) - std::begin(bonuses));
    std::vector<Goods> found;
    for (int32_t box = 0; box < grade.bonus_qty; ++box) {
        Goods& bonus = found.emplace_back(bonuses[player.Roll(kinds)]);
        bonus.amount = std::max<int64_t>(bonus.amount * share / 100, 1);
    }
    return found;
}

// Nobody has fetched it until the next raid was over.
void MailReward(StandInExchange& exchange, const RaidResult& result) {
    Player& player = exchange.player;
    const RewardWorldRaid& grade = RaidGradeOf(exchange.tables, result.group_rank);
    std::vector<Goods> rewards = RankRewards(grade);
    std::ranges::copy(OpenBoxes(player, grade, BonusShareOf(exchange.tables, result)), std::back_inserter(rewards));
    for (const Goods& goods : rewards)
        player.Mail({.goods = goods, .kind = PostMessage::CustomMessage, .text = "For an earlier world raid."});
}

const StandInReply payRaid("QFReqRaidUserReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    WorldRaid& record = RaidOf(exchange);
    Require(record.owed.has_value(), Code::FAILURE_NOT_EXIST_RAID_MEMBER_PAST_RECORD);
    const RaidResult result = *std::exchange(record.owed, {});
    const RewardWorldRaid& row = RaidGradeOf(exchange.tables, result.group_rank);

    for (const Goods& goods : RankRewards(row)) player.Grant(goods);
    exchange.AnswerGains("rank_reward_info");
    for (const Goods& goods : OpenBoxes(player, row, BonusShareOf(exchange.tables, result))) player.Grant(goods);
    exchange.AnswerGains("rank_reward_bonus")
        .Answer("group_rank", result.group_rank)
        .Answer("group_reward_grade", row.rsc_id)
        .Answer("rank", result.rank)
        .Answer("reward_type", result.reward_type)
        .AnswerGoods();
});

}  // namespace

int64_t WorldRaid::MomentAt(int64_t now) const {
    return std::min(now, League::RaidAt(week).end - 1);
}

int32_t WorldRaid::BestScore() const {
    int32_t best = 0;
    for (const RaidBattle& battle : battles) best = std::max(best, battle.score);
    return best;
}

std::set<int32_t> WorldRaid::ClearedMissions() const {
    std::set<int32_t> waves;
    for (const RaidBattle& battle : battles) waves.insert(battle.missions.begin(), battle.missions.end());
    return waves;
}

// Whoever has fought in the last raid is owed its reward, by the ranks at its end.
WorldRaid& RaidOf(StandInExchange& exchange) {
    Player& player = exchange.player;
    WorldRaid& record = player.Of<WorldRaid>();
    const League last = League::RaidAt(record.week);
    if (last.start == League::RaidAt(player.now).start) return record;
    if (IsFoughtOver(player, last.end, DUNGEON_CATEGORY::WORLD_RAID)) return record;
    if (record.owed) MailReward(exchange, *std::exchange(record.owed, {}));
    if (!record.battles.empty()) {
        const auto groups = RaidGroupsAt(exchange, record, last.end - 1);
        const int32_t groupRank = PlaceIn(groups, kPlayersGroup);
        if (groupRank == 1) ++record.won;
        const auto& members = groups[groupRank - 1].members;
        const auto me = std::ranges::find(members, nullptr, &RaidMember::person);
        record.owed = {.group_rank = groupRank,
                       .rank = static_cast<int32_t>(me - members.begin()) + 1,
                       .reward_type = record.reward_type};
    }
    record.week = player.now;
    record.battles.clear();
    record.reward_type = WorldRaidUserInfo::kNotChosen;
    return record;
}

const Stage& RaidStage(const GhRSC& tables) {
    return StageOf(tables, kRaidStage);
}

// The first wave asks for nothing.
std::map<int32_t, int32_t> RaidMissions(const Stage& stage) {
    constexpr int32_t kMissions[] = {1004, 1006, 1001};
    std::map<int32_t, int32_t> missions;
    for (size_t wave = 1; wave < stage.waveList.size() && wave <= std::size(kMissions); ++wave)
        missions[stage.waveList[wave]] = kMissions[wave - 1];
    return missions;
}

}  // namespace gh::StandIn
