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
#include "standin/player/ArtifactEffects.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

constexpr int64_t kNever = INT64_MAX;
constexpr int32_t kBlocks = 25, kLines = 12;

const GuildMissionInfo& RowOf(const Player& player, const GuildMission& mission) {
    return player.tables.guild_mission_info->tDic_mission.At(mission.id);
}

// The board at this moment. It all follows from when each member completes each mission.
class MissionBoard {
public:
    explicit MissionBoard(StandInExchange& exchange)
        : player_(exchange.player), missions_(exchange.player.Of<OwnGuild>().Life().missions) {
        for (const GuildMate& mate : GuildAt(exchange, exchange.player.Of<OwnGuild>().id).mates) {
            if (mate.joined <= missions_.begun && !exchange.people.At(mate.id).isAway) mates_.push_back(mate.id);
        }
        for (int32_t line = 0; line < kLines; ++line) {
            const auto blocks = GuildMissionLineInfo::BlocksOf(line);
            if (std::ranges::none_of(blocks, [this](int32_t block) { return IsForLine(block); }))
                firstLine_ = std::min(firstLine_, WhenLineDone(line));
        }
    }

    // A small guild needs no more members than it has.
    int32_t GoalOf(int32_t block) const {
        return std::min(RowOf(player_, missions_.board.at(block)).require_count,
                        static_cast<int32_t>(mates_.size()) + 1);
    }

    // --- When it was done; kNever for not yet

    int64_t WhenDoneBy(int64_t userId, int32_t block) const {
        const GuildMission& mission = missions_.board.at(block);
        if (userId == player_.user_id) return mission.completed != 0 ? mission.completed : kNever;
        const auto mate = std::ranges::find(mates_, userId) - mates_.begin();
        if (mate == std::ssize(mates_)) return kNever;
        const int64_t turn = (mate + block * 3) % std::ssize(mates_), later = turn - mission.done;
        const int64_t took = later < 0 ? (turn + 1) * kGuildHour : (later + 1) * (2 + mission.id % 3) * kGuildDay;
        const int64_t time = std::max(missions_.begun + took, IsForLine(block) ? firstLine_ : 0);
        return time <= std::min(player_.now, missions_.Ends()) ? time : kNever;
    }

    // For each member who has done it, in their order.
    std::vector<int64_t> WhenDone(int32_t block) const {
        std::vector<int64_t> times{WhenDoneBy(player_.user_id, block)};
        for (const int64_t mate : mates_) times.push_back(WhenDoneBy(mate, block));
        std::erase(times, kNever);
        std::ranges::sort(times);
        return times;
    }

    int64_t WhenLineDone(int32_t line) const {
        int64_t last = 0;
        for (const int32_t block : GuildMissionLineInfo::BlocksOf(line)) {
            const auto times = WhenDone(block);
            const int32_t goal = GoalOf(block);
            last = std::max(last, std::ssize(times) < goal ? kNever : times[goal - 1]);
        }
        return last;
    }

    int64_t WhenFull() const {
        std::vector<int64_t> lines;
        for (int32_t line = 0; line < kLines; ++line) lines.push_back(WhenLineDone(line));
        std::ranges::sort(lines);
        return lines.at(player_.tables.general->guild_mission_bingo_count - 1);
    }

    // What the mates have gained for the guild since then.
    int32_t ExperienceSince(int64_t time) const {
        int32_t experience = 0;
        for (int32_t block = 0; block < kBlocks; ++block) {
            const auto done = std::ranges::count_if(mates_, [&](int64_t mate) {
                const int64_t when = WhenDoneBy(mate, block);
                return time < when && when != kNever;
            });
            experience += static_cast<int32_t>(done) * RowOf(player_, missions_.board.at(block)).guild_experience;
        }
        return experience;
    }

private:
    // A line's reward can be drawn only once one is full.
    bool IsForLine(int32_t block) const {
        const int32_t type = RowOf(player_, missions_.board.at(block)).mission_type;
        return QFGuild::MISSION_TYPE{type} == QFGuild::MISSION_TYPE::GUILD_MISSION_LINE_REWARD;
    }

    const Player& player_;
    const GuildMissions& missions_;
    std::vector<int64_t> mates_;  // Who were there when it began.
    int64_t firstLine_ = kNever;
};

GuildMission& MissionAt(GuildMissions& missions, int64_t number) {
    Require(number >= 1 && number <= std::ssize(missions.board), Code::FAILURE_NOT_EXIST_GUILD_MISSION_INFO);
    return missions.board[number - 1];
}

// --- Rewards

// The guild gains its experience now.
int64_t TakePoints(StandInExchange& exchange, GuildMission& mission) {
    Player& player = exchange.player;
    const GuildMissionInfo& row = RowOf(player, mission);
    const int32_t bonus = mission.hidden ? player.tables.general->guild_mission_hidden_bonus : 1;
    const int64_t usual = row.guild_point_amount * bonus;
    mission.rewarded = true;
    GuildAt(exchange, player.Of<OwnGuild>().id).experience += row.guild_experience;
    return usual + ArtifactShare(player, Artifact::ArtifactType::GuildPointUp_Mission, usual);
}

void RewardMissions(StandInExchange& exchange, GuildMissions& missions) {
    auto rewards = JSONObject::Array();
    for (const int64_t number : exchange.Ids("mission_index_list")) {
        GuildMission& mission = MissionAt(missions, number);
        Require(mission.completed != 0, Code::FAILURE_GUILD_MISSION_NOT_JOINED_UNIT);
        Require(!mission.rewarded, Code::FAILURE_GUILD_MISSION_ALREADY_UNIT_REWARDED);
        const int64_t points = TakePoints(exchange, mission);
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
    const Goods goods{GoodsType{row.reward_type}, row.reward_amount, row.reward_rsc_id};
    player.Mail({.goods = goods, .kind = PostMessage::GuildMissionLine});
    return {drawn, goods};
}

void RewardLine(StandInExchange& exchange, GuildMissions& missions) {
    const auto lines = exchange.Ids("mission_index_list");
    Require(lines.size() == 1 && lines[0] >= 1 && lines[0] <= kLines);
    const auto line = static_cast<int32_t>(lines[0] - 1);
    Require(MissionBoard(exchange).WhenLineDone(line) != kNever, Code::FAILURE_GUILD_MISSION_LINE_NOT_CLEARED);
    Require(std::ranges::count(missions.rewarded_lines, line) == 0, Code::FAILURE_GUILD_MISSION_ALREADY_LINE_REWARDED);

    const auto [drawn, goods] = MailLineReward(exchange.player, missions, line);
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

void RewardTakingPart(StandInExchange& exchange, GuildMissions& missions) {
    Player& player = exchange.player;
    Require(HasTakenPart(player, missions), Code::FAILURE_GUILD_MISSION_NOT_STREAK_COUNT);
    Require(!missions.took_part, Code::FAILURE_GUILD_MISSION_ALREADY_STREAK_REWARDED);
    player.NoteGain(MailRewardForTakingPart(player, missions));
    exchange.AnswerGains("mission_reward_streak");
}

void MailRewardForBingo(Player& player, GuildMissions& missions) {
    missions.finished = true;
    player.Mail(
        {.goods = {GUILD_POINT, player.tables.general->guild_bingo_reward}, .kind = PostMessage::GuildMissionBingo});
}

// --- A new week

// What the player has earned and not taken.
void MailRewards(StandInExchange& exchange, GuildMissions& missions) {
    Player& player = exchange.player;
    const MissionBoard board(exchange);
    int64_t points = 0;
    for (GuildMission& mission : missions.board) {
        if (mission.completed != 0 && !mission.rewarded) points += TakePoints(exchange, mission);
    }
    if (points > 0) {
        player.Mail({.goods = {GUILD_POINT, points},
                     .kind = PostMessage::CustomMessage,
                     .text = "For the guild missions that you completed."});
    }
    for (int32_t line = 0; line < kLines; ++line) {
        if (board.WhenLineDone(line) != kNever && std::ranges::count(missions.rewarded_lines, line) == 0)
            MailLineReward(player, missions, line);
    }
    if (HasTakenPart(player, missions) && !missions.took_part) MailRewardForTakingPart(player, missions);
    if (board.WhenFull() != kNever && !missions.finished) MailRewardForBingo(player, missions);
}

// The mates soon complete each of the new ones, or almost.
void BeginMissions(Player& player, GuildMissions& missions, int64_t lastFinished) {
    constexpr int32_t kMostMissing = 3, kOneHiddenOf = 8;
    const int64_t age = (player.now - missions.begun) % kGuildWeek;
    missions = {.begun = player.now - age, .last_finished = lastFinished};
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

void GrowByMates(StandInExchange& exchange) {
    auto& own = exchange.player.Of<OwnGuild>();
    GuildAt(exchange, own.id).experience += MissionBoard(exchange).ExperienceSince(own.Life().seen);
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
    GuildMissions& missions = RequireGuild(exchange).missions;
    const int32_t wish = exchange.Number("mission_type", 1, 3);
    switch (QFGuild::MISSION_REWARD_TYPE{wish}) {
        case MISSION_UNIT_REWARD: RewardMissions(exchange, missions); break;
        case MISSION_LINE_REWARD: RewardLine(exchange, missions); break;
        default: RewardTakingPart(exchange, missions);
    }
    exchange.Answer("mission_type", wish).Answer("mission_index_list", *exchange.reqdata["mission_index_list"]);
    exchange.AnswerGoods();
});

const StandInReply finishBingo("QFReqGuildMemberMissionFinish", [](StandInExchange& exchange) {
    GuildMissions& missions = RequireGuild(exchange).missions;
    Require(MissionBoard(exchange).WhenFull() != kNever, Code::FAILURE_GUILD_MISSION_NOT_ACTIVE_FINISH);
    Require(!missions.finished, Code::FAILURE_GUILD_MISSION_ALREADY_FINISH);
    MailRewardForBingo(exchange.player, missions);
    exchange.Answer("guild_bingo_reward", exchange.tables.general->guild_bingo_reward);
});

// Those of the player's server. The others are done some days before the week ends.
const StandInReply showFastest("QFReqGuildMissionFinishList", [](StandInExchange& exchange) {
    const GuildMissions& missions = RequireGuild(exchange).missions;
    const int32_t own = exchange.player.Of<OwnGuild>().id;
    std::map<int64_t, int32_t> byTime;
    if (missions.last_finished != 0) byTime.emplace(missions.last_finished, own);
    for (int64_t days = 2; const Guild& guild : People::Guilds()) {
        if (guild.IsAbroad() || guild.id == own) continue;
        const int32_t earlier = Person::FigureOf(guild.name, "finishes missions", 0, kGuildDay - 1);
        byTime.emplace(missions.begun - days++ * kGuildDay - earlier, guild.id);
    }
    auto fastest = JSONObject::Array();
    for (const auto& [time, id] : byTime)
        fastest.Add(JSONObject::Object(
            {{"mission_finish_time", DateText(time)}, {"guild_guild_info", GuildBlock(GuildAt(exchange, id))}}));
    exchange.Answer("server_mission_state", JSONObject::Object({{"mission_past_finish_list", fastest}}));
});

}  // namespace

// Whoever completes a mission brings the guild experience, the mates too. One board follows the other, whether the
// player looks or not; one that ends while the player has left the guild pays only the others.
void FollowMissions(StandInExchange& exchange) {
    const auto& own = exchange.player.Of<OwnGuild>();
    GuildMissions& missions = exchange.player.Of<OwnGuild>().Life().missions;
    if (missions.board.empty()) BeginMissions(exchange.player, missions, 0);
    GrowByMates(exchange);
    if (exchange.player.now < missions.Ends()) return;
    const int64_t full = MissionBoard(exchange).WhenFull();
    if (own.joined < missions.Ends()) MailRewards(exchange, missions);
    BeginMissions(exchange.player, missions, full == kNever ? 0 : full);
    GrowByMates(exchange);
}

// --- What a member is told

void AnswerGuildMissions(StandInExchange& exchange) {
    const GuildMissions& missions = RequireGuild(exchange).missions;
    const auto& own = exchange.player.Of<OwnGuild>();
    const MissionBoard board(exchange);
    auto units = JSONObject::Array(), lines = JSONObject::Array();
    auto ownUnits = JSONObject::Object(), ownLines = JSONObject::Object();
    for (int32_t block = 0; const GuildMission& mission : missions.board) {
        const int32_t goal = board.GoalOf(block);
        const auto done = static_cast<int32_t>(board.WhenDone(block).size());
        const int32_t number = ++block;
        units.Add(JSONObject::Object({{"mission_unit_index", number},
                                      {"mission_rsc_id", mission.id},
                                      {"mission_goal_count", goal},
                                      {"mission_done_count", std::min(done, goal)},
                                      {"mission_hide_state", mission.hidden ? 1 : 0}}));
        ownUnits.AddField(std::to_string(number), JSONObject::Object({{"joined", mission.completed != 0 ? 1 : 0},
                                                                      {"reward", mission.rewarded ? 1 : 0}}));
    }
    for (int32_t line = 0; line < kLines; ++line) {
        const bool isDone = board.WhenLineDone(line) != kNever;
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
                    JSONObject::Object({{"mission_done", missions.finished ? 1 : 0},
                                        {"mission_update_time", DateText(missions.begun)},
                                        {"mission_next_update_time", DateText(missions.Ends())},
                                        {"mission_past_done", missions.last_finished != 0 ? 1 : 0},
                                        {"mission_past_done_time", DateText(missions.last_finished)}}));
}

JSONObject MissionsDoneBy(StandInExchange& exchange, int64_t userId) {
    const MissionBoard board(exchange);
    auto done = JSONObject::Object();
    for (int32_t block = 0; block < kBlocks; ++block) {
        const int64_t time = board.WhenDoneBy(userId, block);
        if (time != kNever) {
            done.AddField(std::to_string(block + 1),
                          JSONObject::Object({{"joined", 1}, {"join_over", 0}, {"join_time", DateText(time)}}));
        }
    }
    return done;
}

}  // namespace gh::StandIn
