// The missions of a guild, on a board of five by five.

#include <algorithm>
#include <map>
#include <string>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "data/schema/ShopRows.h"
#include "features/guild/GuildMissionLineInfo.h"
#include "features/guild/GuildMissionTypes.h"
#include "standin/player/ArtifactEffects.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

constexpr int64_t kNever = INT64_MAX;
constexpr int32_t kBlocks = 25, kLines = 12;
constexpr auto kRewardOfLine = QFGuild::MISSION_TYPE::GUILD_MISSION_LINE_REWARD;

const GuildMissionInfo& RowOf(const Player& player, const GuildMission& mission) {
    return player.tables.guild_mission_info->tDic_mission.At(mission.id);
}

// --- The board as it is by now

int64_t WhenDone(const GuildMission& mission) {  // By enough members.
    std::vector<int64_t> times;
    for (const auto& [member, time] : mission.members) times.push_back(time);
    std::ranges::sort(times);
    return std::ssize(times) < mission.goal ? kNever : times[mission.goal - 1];
}

// When each line was full.
std::vector<int64_t> LinesOf(const GuildMissions& missions) {
    std::vector<int64_t> lines(kLines);
    for (int32_t line = 0; line < kLines; ++line) {
        for (const int32_t block : GuildMissionLineInfo::BlocksOf(line))
            lines[line] = std::max(lines[line], WhenDone(missions.board.at(block)));
    }
    return lines;
}

// When there were enough of them for the bingo.
int64_t WhenFinished(const Player& player, const GuildMissions& missions) {
    std::vector<int64_t> lines = LinesOf(missions);
    std::ranges::sort(lines);
    return lines.at(player.tables.general->guild_mission_bingo_count - 1);
}

// Each mission has its own order among the mates who were there when it began: some do it on the first day, and then
// one every few days. A small guild needs no more members than it has.
void CountMembers(StandInExchange& exchange, KnownGuild& guild, int64_t firstLine) {
    const Player& player = exchange.player;
    GuildMissions& missions = guild.missions;
    std::vector<int64_t> mates;
    for (const GuildMate& mate : guild.mates) {
        if (mate.joined <= missions.begun && !exchange.people.At(mate.id).isAway) mates.push_back(mate.id);
    }
    for (size_t place = 0; GuildMission & mission : missions.board) {
        const GuildMissionInfo& row = RowOf(player, mission);
        const bool isForLine = QFGuild::MISSION_TYPE{row.mission_type} == kRewardOfLine;
        mission.goal = std::min(row.require_count, static_cast<int32_t>(mates.size()) + 1);
        mission.members.clear();
        if (mission.completed != 0) mission.members[player.user_id] = mission.completed;
        for (size_t mate = 0; mate < mates.size(); ++mate) {
            const int64_t turn = (mate + place * 3) % mates.size(), later = turn - mission.done;
            const int64_t took = later < 0 ? (turn + 1) * kHour : (later + 1) * (2 + mission.id % 3) * kDay;
            const int64_t time = std::max(missions.begun + took, isForLine ? firstLine : 0);
            if (time <= std::min(player.now, missions.Ends())) mission.members[mates[mate]] = time;
        }
        ++place;
    }
}

// Whoever completes a mission brings the guild experience, the mates too.
void WorkOnMissions(StandInExchange& exchange, KnownGuild& guild) {
    CountMembers(exchange, guild, kNever);
    // Once a line is full its reward can be drawn, which is a mission too. The mates do so on the next full hour.
    if (const int64_t full = std::ranges::min(LinesOf(guild.missions)); full != kNever)
        CountMembers(exchange, guild, (full + kHour - 1) / kHour * kHour);
    for (const GuildMission& mission : guild.missions.board) {
        for (const auto& [member, time] : mission.members) {
            if (member != exchange.player.user_id && time > guild.seen)
                guild.experience += RowOf(exchange.player, mission).guild_experience;
        }
    }
}

GuildMission& MissionAt(GuildMissions& missions, int64_t number) {
    Require(number >= 1 && number <= std::ssize(missions.board), Code::FAILURE_NOT_EXIST_GUILD_MISSION_INFO);
    return missions.board[number - 1];
}

// --- Rewards

int64_t WithArtifact(const Player& player, int64_t points) {
    return points + ArtifactShare(player, Artifact::ArtifactType::GuildPointUp_Mission, points);
}

// The guild gains its experience now.
int64_t TakePoints(const Player& player, KnownGuild& guild, GuildMission& mission) {
    const GuildMissionInfo& row = RowOf(player, mission);
    const int32_t bonus = mission.hidden ? player.tables.general->guild_mission_hidden_bonus : 1;
    mission.rewarded = true;
    guild.experience += row.guild_experience;
    return WithArtifact(player, row.guild_point_amount * bonus);
}

void RewardMissions(StandInExchange& exchange, KnownGuild& guild) {
    auto rewards = JSONObject::Array();
    for (const int64_t number : exchange.Ids("mission_index_list")) {
        GuildMission& mission = MissionAt(guild.missions, number);
        Require(mission.completed != 0, Code::FAILURE_GUILD_MISSION_NOT_JOINED_UNIT);
        Require(!mission.rewarded, Code::FAILURE_GUILD_MISSION_ALREADY_UNIT_REWARDED);
        const int64_t points = TakePoints(exchange.player, guild, mission);
        exchange.player.Grant({GUILD_POINT, points});
        rewards.Add(
            JSONObject::Object({{"reward_guild_point", points},
                                {"reward_guild_experience", RowOf(exchange.player, mission).guild_experience}}));
    }
    exchange.Answer("mission_reward_unit", rewards);
}

// Of the five rewards of the line, one is drawn.
std::pair<int32_t, Goods> MailLineReward(Player& player, GuildMissions& missions, int32_t line) {
    missions.rewarded_lines.push_back(line);
    const auto blocks = GuildMissionLineInfo::BlocksOf(line);
    const int32_t drawn = blocks[player.Roll(static_cast<int32_t>(blocks.size()))];
    const GuildMissionInfo& row = RowOf(player, missions.board.at(drawn));
    Goods goods{GoodsType{row.reward_type}, row.reward_amount, row.reward_rsc_id};
    if (goods.type == GUILD_POINT) goods.amount = WithArtifact(player, goods.amount);
    player.Mail({.goods = goods, .kind = PostMessage::GuildMissionLine});
    return {drawn, goods};
}

void RewardLine(StandInExchange& exchange, KnownGuild& guild) {
    const auto numbers = exchange.Ids("mission_index_list");
    Require(numbers.size() == 1 && numbers[0] >= 1 && numbers[0] <= kLines);
    const auto line = static_cast<int32_t>(numbers[0] - 1);
    Require(LinesOf(guild.missions)[line] != kNever, Code::FAILURE_GUILD_MISSION_LINE_NOT_CLEARED);
    Require(std::ranges::count(guild.missions.rewarded_lines, line) == 0,
            Code::FAILURE_GUILD_MISSION_ALREADY_LINE_REWARDED);

    const auto [drawn, goods] = MailLineReward(exchange.player, guild.missions, line);
    const auto told =
        JSONObject::Object({{"goods_type", goods.type}, {"goods_quantity", goods.amount}, {"goods_id", goods.rsc_id}});
    exchange.Answer("mission_reward_line", JSONObject::Object({{"message_list", JSONObject::Array({told})}}));
    exchange.Answer("mission_reward_line_index",
                    JSONObject::Array({JSONObject::Object({{std::to_string(line + 1), drawn + 1}})}));
}

bool HasTakenPart(const Player& player, const GuildMissions& missions) {
    const auto open = std::ranges::count(missions.board, 0, &GuildMission::completed);
    return std::ssize(missions.board) - open >= player.tables.general->guild_mission_reward_count;
}

Goods MailRewardForTakingPart(Player& player, GuildMissions& missions) {
    missions.took_part = true;
    const int32_t booster = player.tables.general->guild_mission_reward_boost_id;
    const Goods goods{GoodsType{player.tables.boost->tDic.At(booster).boost_type}, 1, booster};
    player.Mail({.goods = goods, .kind = PostMessage::GuildMissionStreak});
    return goods;
}

void RewardTakingPart(StandInExchange& exchange, KnownGuild& guild) {
    Player& player = exchange.player;
    Require(HasTakenPart(player, guild.missions), Code::FAILURE_GUILD_MISSION_NOT_STREAK_COUNT);
    Require(!guild.missions.took_part, Code::FAILURE_GUILD_MISSION_ALREADY_STREAK_REWARDED);
    player.NoteGain(MailRewardForTakingPart(player, guild.missions));
    exchange.AnswerGains("mission_reward_streak");
}

int64_t MailRewardForBingo(Player& player, GuildMissions& missions) {
    const int64_t points = WithArtifact(player, player.tables.general->guild_bingo_reward);
    missions.finished = true;
    player.Mail({.goods = {GUILD_POINT, points}, .kind = PostMessage::GuildMissionBingo});
    return points;
}

// --- A new week

// What the player has earned and not taken.
void MailRewards(Player& player, KnownGuild& guild) {
    GuildMissions& missions = guild.missions;
    const std::vector<int64_t> lines = LinesOf(missions);
    int64_t points = 0;
    for (GuildMission& mission : missions.board) {
        if (mission.completed != 0 && !mission.rewarded) points += TakePoints(player, guild, mission);
    }
    if (points > 0) {
        player.Mail({.goods = {GUILD_POINT, points},
                     .kind = PostMessage::CustomMessage,
                     .text = "For the guild missions that you completed."});
    }
    for (int32_t line = 0; line < kLines; ++line) {
        if (lines[line] != kNever && std::ranges::count(missions.rewarded_lines, line) == 0)
            MailLineReward(player, missions, line);
    }
    if (HasTakenPart(player, missions) && !missions.took_part) MailRewardForTakingPart(player, missions);
    if (WhenFinished(player, missions) != kNever && !missions.finished) MailRewardForBingo(player, missions);
}

// One board follows the other, whether the player looks or not. The mates soon complete each mission, or almost.
void BeginMissions(Player& player, GuildMissions& missions, int64_t lastFinished) {
    constexpr int32_t kMostMissing = 3, kOneHiddenOf = 8;
    const int64_t age = (player.now - missions.begun) % GuildMissions::kWeek;
    missions = {.begun = player.now - age, .last_finished = lastFinished == kNever ? 0 : lastFinished};
    std::vector<int32_t> ids;
    for (const auto& [id, row] : player.tables.guild_mission_info->tDic_mission) ids.push_back(id);
    while (missions.board.size() < kBlocks && !ids.empty()) {
        const auto drawn = ids.begin() + player.Roll(static_cast<int32_t>(ids.size()));
        GuildMission& mission = missions.board.emplace_back(GuildMission{.id = *drawn});
        mission.done = RowOf(player, mission).require_count - player.Roll(kMostMissing);
        mission.hidden = player.Roll(kOneHiddenOf) == 0;
        ids.erase(drawn);
    }
}

// --- The rules

const StandInReply showMissions("QFReqGuildMissionState", AnswerGuildMissions);

const StandInReply completeMissions("QFReqGuildMemberMissionAction", [](StandInExchange& exchange) {
    GuildMissions& missions = RequireGuild(exchange).missions;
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
    KnownGuild& guild = RequireGuild(exchange);
    const int32_t wish = exchange.Number("mission_type", 1, 3);
    switch (QFGuild::MISSION_REWARD_TYPE{wish}) {
        case MISSION_UNIT_REWARD: RewardMissions(exchange, guild); break;
        case MISSION_LINE_REWARD: RewardLine(exchange, guild); break;
        default: RewardTakingPart(exchange, guild);
    }
    exchange.Answer("mission_type", wish).Answer("mission_index_list", *exchange.reqdata["mission_index_list"]);
    exchange.AnswerGoods();
});

const StandInReply finishBingo("QFReqGuildMemberMissionFinish", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireGuild(exchange);
    Require(WhenFinished(exchange.player, guild.missions) != kNever, Code::FAILURE_GUILD_MISSION_NOT_ACTIVE_FINISH);
    Require(!guild.missions.finished, Code::FAILURE_GUILD_MISSION_ALREADY_FINISH);
    exchange.Answer("guild_bingo_reward", MailRewardForBingo(exchange.player, guild.missions));
});

// Those of the player's server. The others are done some days before the week ends.
const StandInReply showFastest("QFReqGuildMissionFinishList", [](StandInExchange& exchange) {
    const KnownGuild& own = RequireGuild(exchange);
    std::map<int64_t, int32_t> byTime;
    if (own.missions.last_finished != 0) byTime.emplace(own.missions.last_finished, own.id);
    for (int64_t days = 2; const Guild& guild : People::Guilds()) {
        if (guild.IsAbroad() || guild.id == own.id) continue;
        const int32_t earlier = Person::FigureOf(guild.name, "finishes missions", 0, kDay - 1);
        byTime.emplace(own.missions.begun - days++ * kDay - earlier, guild.id);
    }
    auto fastest = JSONObject::Array();
    for (const auto& [time, id] : byTime)
        fastest.Add(JSONObject::Object(
            {{"mission_finish_time", DateText(time)}, {"guild_guild_info", GuildBlock(GuildAt(exchange, id))}}));
    exchange.Answer("server_mission_state", JSONObject::Object({{"mission_past_finish_list", fastest}}));
});

}  // namespace

// A board that ends while the player has left the guild pays only the others.
void FollowMissions(StandInExchange& exchange, KnownGuild& guild) {
    Player& player = exchange.player;
    GuildMissions& missions = guild.missions;
    if (missions.board.empty()) BeginMissions(player, missions, kNever);
    WorkOnMissions(exchange, guild);
    if (player.now < missions.Ends()) return;
    if (player.Of<OwnGuild>().joined < missions.Ends()) MailRewards(player, guild);
    BeginMissions(player, missions, WhenFinished(player, missions));
    WorkOnMissions(exchange, guild);
}

// --- What a member is told

void AnswerGuildMissions(StandInExchange& exchange) {
    const KnownGuild& guild = RequireGuild(exchange);
    const GuildMissions& missions = guild.missions;
    auto units = JSONObject::Array(), lines = JSONObject::Array();
    auto ownUnits = JSONObject::Object(), ownLines = JSONObject::Object();
    for (int32_t number = 1; const GuildMission& mission : missions.board) {
        const auto done = static_cast<int32_t>(mission.members.size());
        units.Add(JSONObject::Object({{"mission_unit_index", number},
                                      {"mission_rsc_id", mission.id},
                                      {"mission_goal_count", mission.goal},
                                      {"mission_done_count", std::min(done, mission.goal)},
                                      {"mission_hide_state", mission.hidden ? 1 : 0}}));
        ownUnits.AddField(std::to_string(number++), JSONObject::Object({{"joined", mission.completed != 0 ? 1 : 0},
                                                                        {"reward", mission.rewarded ? 1 : 0}}));
    }
    for (int32_t number = 1; const int64_t full : LinesOf(missions)) {
        const bool isRewarded = std::ranges::count(missions.rewarded_lines, number - 1) > 0;
        lines.Add(JSONObject::Object({{"mission_unit_index", number}, {"mission_done_count", full != kNever ? 1 : 0}}));
        ownLines.AddField(std::to_string(number++), JSONObject::Object({{"reward", isRewarded ? 1 : 0}}));
    }
    exchange.Answer("guild_mission_unit", units).Answer("guild_mission_line", lines);
    exchange.Answer("guild_user_info", JSONObject::Object({{"guild_id", guild.id},
                                                           {"join_state", exchange.player.Of<OwnGuild>().rank},
                                                           {"mission_streak", missions.took_part ? 1 : 0},
                                                           {"mission_unit", ownUnits},
                                                           {"mission_line", ownLines}}));
    exchange.Answer("guild_mission_info",
                    JSONObject::Object({{"mission_done", missions.finished ? 1 : 0},
                                        {"mission_update_time", DateText(missions.begun)},
                                        {"mission_next_update_time", DateText(missions.Ends())},
                                        {"mission_past_done", missions.last_finished != 0 ? 1 : 0},
                                        {"mission_past_done_time", DateText(missions.last_finished)}}));
}

JSONObject MissionsDoneBy(const KnownGuild& guild, int64_t userId) {
    auto told = JSONObject::Object();
    for (int32_t number = 1; const GuildMission& mission : guild.missions.board) {
        const auto done = mission.members.find(userId);
        const std::string key = std::to_string(number++);
        if (done != mission.members.end())
            told.AddField(key, JSONObject::Object({{"joined", 1}, {"join_time", DateText(done->second)}}));
    }
    return told;
}

}  // namespace gh::StandIn
