#include "standin/rules/GuildMissions.h"

#include <algorithm>
#include <map>
#include <string>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "data/schema/ShopRows.h"
#include "features/guild/GuildMissionLineInfo.h"
#include "features/guild/GuildMissionTypes.h"
#include "standin/people/People.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

constexpr int64_t kDay = 86400, kWeek = 7 * kDay, kTimePerFirst = kDay / 8;
constexpr int32_t kBlocks = 25, kLineCount = 12;

const GuildMissionInfo& RowOf(const Player& player, const GuildMission& mission) {
    return player.tables.guild_mission_info->tDic_mission.At(mission.id);
}

std::vector<const Person*> ActiveMates(StandInExchange& exchange) {
    auto mates = MatesIn(exchange, exchange.player.Of<OwnGuild>().id);
    std::erase_if(mates, &Person::isAway);
    return mates;
}

// Those who were there when the missions began.
std::vector<const Person*> MatesAtStart(StandInExchange& exchange, const GuildMissions& missions) {
    const auto& joined = GuildAt(exchange, exchange.player.Of<OwnGuild>().id).mates;
    auto mates = ActiveMates(exchange);
    std::erase_if(mates,
                  [&](const Person* person) { return joined.At(person->player.user_id).joined > missions.begun; });
    return mates;
}

// Mates go on with a mission all week, one of them every few days.
int64_t TimePerMate(const GuildMission& mission) {
    return (2 + mission.id % 3) * kDay;
}

bool IsLineDone(StandInExchange& exchange, const GuildMissions& missions, int32_t line);

// The reward of a line can be drawn only once there is a full one.
bool CanBeDone(StandInExchange& exchange, const GuildMissions& missions, const GuildMission& mission) {
    const auto isForLine = [&](const GuildMission& one) {
        return QFGuild::MISSION_TYPE{RowOf(exchange.player, one).mission_type} ==
               QFGuild::MISSION_TYPE::GUILD_MISSION_LINE_REWARD;
    };
    if (!isForLine(mission)) return true;
    for (int32_t line = 0; line < kLineCount; ++line) {
        const auto blocks = GuildMissionLineInfo::BlocksOf(line);
        const bool hasOthers =
            std::ranges::none_of(blocks, [&](int32_t block) { return isForLine(missions.board.at(block)); });
        if (hasOthers && IsLineDone(exchange, missions, line)) return true;
    }
    return false;
}

int64_t MatesDone(StandInExchange& exchange, const GuildMissions& missions, const GuildMission& mission) {
    if (!CanBeDone(exchange, missions, mission)) return 0;
    const int64_t time = std::min(exchange.player.now, missions.ends) - missions.begun;
    const int64_t soon = missions.seen_growing ? std::min<int64_t>(mission.done, time / kTimePerFirst) : mission.done;
    return std::min<int64_t>(soon + time / TimePerMate(mission), MatesAtStart(exchange, missions).size());
}

int32_t DoneCount(StandInExchange& exchange, const GuildMissions& missions, const GuildMission& mission) {
    return static_cast<int32_t>(MatesDone(exchange, missions, mission)) + (mission.completed != 0 ? 1 : 0);
}

// A small guild needs no more members than it has.
int32_t GoalOf(StandInExchange& exchange, const GuildMissions& missions, const GuildMission& mission) {
    const auto members = static_cast<int32_t>(MatesAtStart(exchange, missions).size()) + 1;
    return std::min(RowOf(exchange.player, mission).require_count, members);
}

// If there are enough mates, they soon complete each of the new ones, or almost.
void DealMissions(StandInExchange& exchange, GuildMissions& missions) {
    constexpr int32_t kMostMissing = 3, kOneHiddenOf = 8;
    Player& player = exchange.player;
    const auto mates = static_cast<int32_t>(ActiveMates(exchange).size());
    // One board follows the other, whether the player looks or not.
    const int64_t begun = missions.begun == 0 ? player.now : player.now - (player.now - missions.ends) % kWeek;
    missions = {
        .begun = begun, .ends = begun + kWeek, .seen_growing = missions.begun != 0, .last_finished = missions.finished};
    std::vector<int32_t> ids;
    for (const auto& [id, row] : player.tables.guild_mission_info->tDic_mission) ids.push_back(id);
    while (missions.board.size() < kBlocks && !ids.empty()) {
        const auto drawn = ids.begin() + player.Roll(static_cast<int32_t>(ids.size()));
        GuildMission& mission = missions.board.emplace_back(GuildMission{.id = *drawn});
        mission.done = std::clamp(GoalOf(exchange, missions, mission) - player.Roll(kMostMissing), 0, mates);
        mission.hidden = player.Roll(kOneHiddenOf) == 0;
        ids.erase(drawn);
    }
}

// Whoever completes a mission brings the guild experience, the mates too.
void GrowByMates(StandInExchange& exchange, GuildMissions& missions) {
    KnownGuild& guild = GuildAt(exchange, exchange.player.Of<OwnGuild>().id);
    for (GuildMission& mission : missions.board) {
        const int32_t before = missions.seen_growing ? 0 : mission.done;
        const auto since = static_cast<int32_t>(MatesDone(exchange, missions, mission)) - before;
        guild.experience += std::max(since - mission.since, 0) * RowOf(exchange.player, mission).guild_experience;
        mission.since = std::max(since, mission.since);
    }
}

bool IsBoardFull(StandInExchange& exchange, const GuildMissions& missions);
void MailRewards(StandInExchange& exchange, GuildMissions& missions);

GuildMissions& MissionsOf(StandInExchange& exchange) {
    Player& player = exchange.player;
    RequireGuild(player);
    auto& missions = player.Of<GuildMissions>();
    GrowByMates(exchange, missions);
    if (missions.filled == 0 && !missions.board.empty() && IsBoardFull(exchange, missions))
        missions.filled = std::min(player.now, missions.ends);
    if (missions.ends <= player.now) {
        // A board that has ended while the player had left the guild was the others'.
        if (player.Of<OwnGuild>().joined >= missions.ends)
            missions.finished = std::max(missions.finished, missions.filled);
        else if (!missions.board.empty())
            MailRewards(exchange, missions);
        DealMissions(exchange, missions);
        GrowByMates(exchange, missions);  // They may have begun days ago.
    }
    return missions;
}

bool IsLineDone(StandInExchange& exchange, const GuildMissions& missions, int32_t line) {
    return std::ranges::all_of(GuildMissionLineInfo::BlocksOf(line), [&](int32_t block) {
        const GuildMission& mission = missions.board.at(block);
        return DoneCount(exchange, missions, mission) >= GoalOf(exchange, missions, mission);
    });
}

GuildMission& MissionAt(GuildMissions& missions, int64_t number) {
    Require(number >= 1 && number <= std::ssize(missions.board), Code::FAILURE_NOT_EXIST_GUILD_MISSION_INFO);
    return missions.board[number - 1];
}

// --- Rewards

// The guild gains its experience now.
int64_t TakePoints(StandInExchange& exchange, GuildMission& mission) {
    Player& player = exchange.player;
    mission.rewarded = true;
    const GuildMissionInfo& row = RowOf(player, mission);
    GuildAt(exchange, player.Of<OwnGuild>().id).experience += row.guild_experience;
    const int32_t bonus = mission.hidden ? player.tables.general->guild_mission_hidden_bonus : 1;
    const int64_t usual = row.guild_point_amount * bonus;
    return usual + ArtifactShare(player, Artifact::ArtifactType::GuildPointUp_Mission, usual);
}

void RewardMissions(StandInExchange& exchange, GuildMissions& missions) {
    Player& player = exchange.player;
    auto rewards = JSONObject::Array();
    for (const int64_t number : exchange.Ids("mission_index_list")) {
        GuildMission& mission = MissionAt(missions, number);
        Require(mission.completed != 0, Code::FAILURE_GUILD_MISSION_NOT_JOINED_UNIT);
        Require(!mission.rewarded, Code::FAILURE_GUILD_MISSION_ALREADY_UNIT_REWARDED);
        const int64_t points = TakePoints(exchange, mission);
        player.Grant({GUILD_POINT, points});
        rewards.Add(JSONObject::Object(
            {{"reward_guild_point", points}, {"reward_guild_experience", RowOf(player, mission).guild_experience}}));
    }
    exchange.Answer("mission_reward_unit", rewards);
}

struct LineReward {
    int32_t block = 0;
    Goods goods;
};

// One of the five rewards of the line.
LineReward MailLineReward(Player& player, GuildMissions& missions, int32_t line) {
    missions.rewarded_lines.push_back(line);
    const auto blocks = GuildMissionLineInfo::BlocksOf(line);
    const int32_t drawn = blocks[player.Roll(static_cast<int32_t>(blocks.size()))];
    const GuildMissionInfo& row = RowOf(player, missions.board[drawn]);
    const Goods goods{GoodsType{row.reward_type}, row.reward_amount, row.reward_rsc_id};
    player.Mail({.goods = goods, .kind = PostMessage::GuildMissionLine});
    return {drawn, goods};
}

void RewardLine(StandInExchange& exchange, GuildMissions& missions) {
    const auto lines = exchange.Ids("mission_index_list");
    Require(lines.size() == 1 && lines[0] >= 1 && lines[0] <= kLineCount);
    const auto line = static_cast<int32_t>(lines[0] - 1);
    Require(IsLineDone(exchange, missions, line), Code::FAILURE_GUILD_MISSION_LINE_NOT_CLEARED);
    Require(std::ranges::count(missions.rewarded_lines, line) == 0, Code::FAILURE_GUILD_MISSION_ALREADY_LINE_REWARDED);

    const auto [drawn, goods] = MailLineReward(exchange.player, missions, line);
    const auto told =
        JSONObject::Object({{"goods_type", goods.type}, {"goods_quantity", goods.amount}, {"goods_id", goods.rsc_id}});
    exchange.Answer("mission_reward_line", JSONObject::Object({{"message_list", JSONObject::Array({told})}}));
    exchange.Answer("mission_reward_line_index",
                    JSONObject::Array({JSONObject::Object({{std::to_string(line + 1), drawn + 1}})}));
}

bool HasTakenPart(const Player& player, const GuildMissions& missions) {
    const auto joined =
        std::ranges::count_if(missions.board, [](const GuildMission& mission) { return mission.completed != 0; });
    return joined >= player.tables.general->guild_mission_reward_count;
}

Goods MailRewardForTakingPart(Player& player, GuildMissions& missions) {
    missions.took_part = true;
    const int32_t booster = player.tables.general->guild_mission_reward_boost_id;
    const Goods goods{GoodsType{player.tables.boost->tDic.At(booster).boost_type}, 1, booster};
    player.Mail({.goods = goods, .kind = PostMessage::GuildMissionStreak});
    return goods;
}

void RewardTakingPart(StandInExchange& exchange, GuildMissions& missions) {
    Player& player = exchange.player;
    Require(HasTakenPart(player, missions), Code::FAILURE_GUILD_MISSION_NOT_STREAK_COUNT);
    Require(!missions.took_part, Code::FAILURE_GUILD_MISSION_ALREADY_STREAK_REWARDED);
    player.NoteGain(MailRewardForTakingPart(player, missions));
    exchange.AnswerGains("mission_reward_streak");
}

bool IsBoardFull(StandInExchange& exchange, const GuildMissions& missions) {
    int32_t lines = 0;
    for (int32_t line = 0; line < kLineCount; ++line) lines += IsLineDone(exchange, missions, line) ? 1 : 0;
    return lines >= exchange.tables.general->guild_mission_bingo_count;
}

void FinishBoard(Player& player, GuildMissions& missions, int64_t time) {
    missions.finished = time;
    player.Mail(
        {.goods = {GUILD_POINT, player.tables.general->guild_bingo_reward}, .kind = PostMessage::GuildMissionBingo});
}

// What the player has earned and not taken, when the missions are over.
void MailRewards(StandInExchange& exchange, GuildMissions& missions) {
    Player& player = exchange.player;
    int64_t points = 0;
    for (GuildMission& mission : missions.board) {
        if (mission.completed != 0 && !mission.rewarded) points += TakePoints(exchange, mission);
    }
    if (points > 0) {
        player.Mail({.goods = {GUILD_POINT, points},
                     .kind = PostMessage::CustomMessage,
                     .text = "For the guild missions that you completed."});
    }
    for (int32_t line = 0; line < kLineCount; ++line) {
        if (IsLineDone(exchange, missions, line) && std::ranges::count(missions.rewarded_lines, line) == 0)
            MailLineReward(player, missions, line);
    }
    if (HasTakenPart(player, missions) && !missions.took_part) MailRewardForTakingPart(player, missions);
    if (missions.finished == 0 && missions.filled != 0) FinishBoard(player, missions, missions.filled);
}

// --- The rules

const StandInReply showMissions("QFReqGuildMissionState", AnswerGuildMissions);

const StandInReply completeMissions("QFReqGuildMemberMissionAction", [](StandInExchange& exchange) {
    GuildMissions& missions = MissionsOf(exchange);
    for (const int64_t number : exchange.Ids("mission_index_list")) {
        GuildMission& mission = MissionAt(missions, number);
        Require(mission.completed == 0, Code::FAILURE_GUILD_MISSION_UNIT_ALREADY_JOINED);
        mission.completed = exchange.player.now;
    }
    AnswerGuildMissions(exchange);
    exchange.Answer("mission_index_list", *exchange.reqdata["mission_index_list"]);
});

const StandInReply takeReward("QFReqGuildMemberMissionReward", [](StandInExchange& exchange) {
    using enum QFGuild::MISSION_REWARD_TYPE;
    constexpr std::pair<QFGuild::MISSION_REWARD_TYPE, void (*)(StandInExchange&, GuildMissions&)> kRewards[] = {
        {MISSION_UNIT_REWARD, RewardMissions}, {MISSION_LINE_REWARD, RewardLine}, {MISSION_STREAK, RewardTakingPart}};
    const int32_t wish = exchange.Number("mission_type", 1, 3);
    for (const auto& [type, reward] : kRewards) {
        if (static_cast<int32_t>(type) == wish) reward(exchange, MissionsOf(exchange));
    }
    exchange.Answer("mission_type", wish).Answer("mission_index_list", *exchange.reqdata["mission_index_list"]);
    exchange.AnswerGoods();
});

const StandInReply finishBingo("QFReqGuildMemberMissionFinish", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    GuildMissions& missions = MissionsOf(exchange);
    Require(IsBoardFull(exchange, missions), Code::FAILURE_GUILD_MISSION_NOT_ACTIVE_FINISH);
    Require(missions.finished == 0, Code::FAILURE_GUILD_MISSION_ALREADY_FINISH);
    FinishBoard(player, missions, player.now);
    exchange.Answer("guild_bingo_reward", player.tables.general->guild_bingo_reward);
});

// Those of the player's server. The others are done some days before the week ends.
const StandInReply showFastest("QFReqGuildMissionFinishList", [](StandInExchange& exchange) {
    const GuildMissions& missions = MissionsOf(exchange);
    const int32_t own = exchange.player.Of<OwnGuild>().id;
    std::map<int64_t, int32_t> byTime;
    if (missions.last_finished != 0) byTime.emplace(missions.last_finished, own);
    for (int64_t days = 2; const Guild& guild : People::Guilds()) {
        if (guild.IsAbroad() || guild.id == own) continue;
        const int32_t earlier = Person::FigureOf(guild.name, "finishes missions", 0, kDay - 1);
        byTime.emplace(missions.begun - days++ * kDay - earlier, guild.id);
    }
    auto fastest = JSONObject::Array();
    for (const auto& [time, id] : byTime)
        fastest.Add(JSONObject::Object(
            {{"mission_finish_time", DateText(time)}, {"guild_guild_info", GuildBlock(GuildAt(exchange, id))}}));
    exchange.Answer("server_mission_state", JSONObject::Object({{"mission_past_finish_list", fastest}}));
});

}  // namespace

// --- What a member is told

void AnswerGuildMissions(StandInExchange& exchange) {
    Player& player = exchange.player;
    const GuildMissions& missions = MissionsOf(exchange);
    const auto& own = player.Of<OwnGuild>();
    auto units = JSONObject::Array(), lines = JSONObject::Array();
    auto ownUnits = JSONObject::Object(), ownLines = JSONObject::Object();
    for (int32_t number = 1; const GuildMission& mission : missions.board) {
        const int32_t goal = GoalOf(exchange, missions, mission);
        units.Add(JSONObject::Object({{"mission_unit_index", number},
                                      {"mission_rsc_id", mission.id},
                                      {"mission_goal_count", goal},
                                      {"mission_done_count", std::min(DoneCount(exchange, missions, mission), goal)},
                                      {"mission_hide_state", mission.hidden ? 1 : 0}}));
        ownUnits.AddField(std::to_string(number++), JSONObject::Object({{"joined", mission.completed != 0 ? 1 : 0},
                                                                        {"reward", mission.rewarded ? 1 : 0}}));
    }
    for (int32_t line = 0; line < kLineCount; ++line) {
        const bool isDone = IsLineDone(exchange, missions, line);
        const bool isRewarded = std::ranges::count(missions.rewarded_lines, line) > 0;
        lines.Add(JSONObject::Object({{"mission_unit_index", line + 1}, {"mission_done_count", isDone ? 1 : 0}}));
        ownLines.AddField(std::to_string(line + 1), JSONObject::Object({{"reward", isRewarded ? 1 : 0}}));
    }
    exchange.Answer("guild_mission_unit", units).Answer("guild_mission_line", lines);
    exchange.Answer("guild_user_info", JSONObject::Object({{"guild_id", own.id},
                                                           {"join_state", own.rank},
                                                           {"mission_streak", missions.took_part ? 1 : 0},
                                                           {"mission_unit", ownUnits},
                                                           {"mission_line", ownLines}}));
    exchange.Answer("guild_mission_info",
                    JSONObject::Object({{"mission_done", missions.finished != 0 ? 1 : 0},
                                        {"mission_update_time", DateText(missions.begun)},
                                        {"mission_next_update_time", DateText(missions.ends)},
                                        {"mission_past_done", missions.last_finished != 0 ? 1 : 0},
                                        {"mission_past_done_time", DateText(missions.last_finished)}}));
}

// Each mission has its own order among the mates who were there when it began, and as many of them as are told have
// completed it.
JSONObject MissionsDoneBy(StandInExchange& exchange, int64_t userId) {
    constexpr int64_t kMinute = 60;
    const GuildMissions& missions = MissionsOf(exchange);
    const bool isOwn = userId == exchange.player.user_id;
    const auto mates = MatesAtStart(exchange, missions);
    const auto mate =
        std::ranges::find(mates, userId, [](const Person* person) { return person->player.user_id; }) - mates.begin();
    auto done = JSONObject::Object();
    if (!isOwn && mate == std::ssize(mates)) return done;
    for (int32_t block = 0; const GuildMission& mission : missions.board) {
        const int64_t turn = (mate + block * 3) % std::max<int64_t>(std::ssize(mates), 1);
        const int64_t later = turn - mission.done;
        const int64_t soon = missions.seen_growing ? (turn + 1) * kTimePerFirst : turn * kMinute;
        const int64_t took = later < 0 ? soon : (later + 1) * TimePerMate(mission);
        const bool isDone = turn < MatesDone(exchange, missions, mission);
        const int64_t completed = isOwn ? mission.completed : isDone ? missions.begun + took : 0;
        ++block;
        if (completed != 0) {
            done.AddField(std::to_string(block),
                          JSONObject::Object({{"joined", 1}, {"join_over", 0}, {"join_time", DateText(completed)}}));
        }
    }
    return done;
}

}  // namespace gh::StandIn
