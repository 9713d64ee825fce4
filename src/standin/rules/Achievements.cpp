// Achievements. What the player's record tells is computed; all else is counted as the client reports it.

#include "standin/rules/Achievements.h"

#include <algorithm>
#include <set>

#include "core/SaturatingAdd.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/QuestRows.h"
#include "features/stages/StarCount.h"
#include "features/stages/StoryPlace.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Gear.h"
#include "standin/rules/HeroBook.h"
#include "standin/rules/Tower.h"

namespace gh::StandIn {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;
using enum Achievement::PURPOSE_TYPE;

using Progress = Achievements::Progress;

// When each client has last asked for all, by player.
struct AchievementsTold {
    std::map<int64_t, int64_t> at;
};

// --- Days and weeks

int64_t DayOrWeekOf(const Achievement& row, int64_t time) {
    constexpr int64_t kDaysBeforeFirstMonday = 4, kWeek = 7;
    switch (row.Category()) {
        case Achievement::CATEGORY::DAILY: return DayOf(time);
        case Achievement::CATEGORY::WEEKLY: return (DayOf(time) - kDaysBeforeFirstMonday + kWeek) / kWeek;
        default: return 0;
    }
}

// What was done in a former period no longer counts.
Progress ProgressOf(Player& player, const Achievement& row) {
    const auto& all = player.Of<Achievements>().of;
    const auto known = all.find(row.achievement_id);
    const bool isCurrent = known != all.end() && DayOrWeekOf(row, known->second.last) == DayOrWeekOf(row, player.now);
    return isCurrent ? known->second : Progress();
}

void Keep(Player& player, const Achievement& row, Progress progress) {
    progress.last = player.now;
    player.Of<Achievements>().of[row.achievement_id] = progress;
}

// --- What the record tells

int32_t StagesOf(const Player& player, StoryPlace place, int32_t leastStars) {
    for (; place.IsValid(); ++place.number) {
        for (const Stage& stage : player.tables.dungeon->dic.At(place.Id()).list) {
            const auto stars = player.stars.find(stage.stage_id);
            if (stars == player.stars.end() || stars->second < leastStars) return 0;
        }
    }
    return 1;
}

template <DungeonDifficult difficulty, int32_t leastStars>
int32_t HasArea(Player& player) {
    return StagesOf(player, {difficulty, 1}, leastStars);
}

// Of the dungeons of a category, the one at that place.
template <DUNGEON_CATEGORY category, int place = 0>
int32_t Floors(Player& player) {
    int passed = 0;
    for (const auto& [id, dungeon] : player.tables.dungeon->dic) {
        const bool isOne = !dungeon.list.empty() && dungeon.list.front().DungeonCategory() == category;
        if (isOne && passed++ == place) return MostFloors(player, id);
    }
    return 0;
}

template <Unit::AttributeType attribute>
int32_t Heroes(Player& player) {
    return static_cast<int32_t>(std::ranges::count_if(HeroBookOf(player).collected, [&](int32_t kind) {
        return player.tables.unit->dic.At(kind).Attribute() == attribute;
    }));
}

int32_t FullArtifacts(Player& player) {
    return static_cast<int32_t>(std::ranges::count_if(player.artifacts, [&](const auto& artifact) {
        const Artifact* row = player.tables.artifact->tDic.Find(Artifact::ArtifactType{artifact.first});
        return row && artifact.second >= row->GetLevelMax();
    }));
}

constexpr std::pair<Purpose, int32_t (*)(Player&)> kKnown[] = {
    {NORMAL_AREA_ALL_CLEAR, HasArea<DungeonDifficult::Normal, 1>},
    {HARD_AREA_ALL_CLEAR, HasArea<DungeonDifficult::Hard, 1>},
    {HELL_AREA_ALL_CLEAR, HasArea<DungeonDifficult::Hell, 1>},
    {NORMAL_AREA_ALL_PERFECT_CLEAR, HasArea<DungeonDifficult::Normal, StarCount::stageMaxStar>},
    {HARD_AREA_ALL_PERFECT_CLEAR, HasArea<DungeonDifficult::Hard, StarCount::stageMaxStar>},
    {HELL_AREA_ALL_PERFECT_CLEAR, HasArea<DungeonDifficult::Hell, StarCount::stageMaxStar>},
    {TREASURE_DUNGEON_CLEAR, Floors<DUNGEON_CATEGORY::TOWER_OF_TREASURE, 0>},
    {TREASURE_DUNGEON_HARD_CLEAR, Floors<DUNGEON_CATEGORY::TOWER_OF_TREASURE, 1>},
    {TREASURE_DUNGEON_HELL_CLEAR, Floors<DUNGEON_CATEGORY::TOWER_OF_TREASURE, 2>},
    {EQUIPMENT_DUNGEON_FIRST_CLEAR, Floors<DUNGEON_CATEGORY::EQUIPMENT>},
    {JEWEL_DUNGEON_WAVE_FIRST_CLEAR, Floors<DUNGEON_CATEGORY::JEWEL>},
    {COLLECT_FIRE_HERO, Heroes<Unit::AttributeType::FIRE>},
    {COLLECT_WATER_HERO, Heroes<Unit::AttributeType::WATER>},
    {COLLECT_WOOD_HERO, Heroes<Unit::AttributeType::WOOD>},
    {COLLECT_LIGHT_HERO, Heroes<Unit::AttributeType::LIGHT>},
    {COLLECT_DARK_HERO, Heroes<Unit::AttributeType::DARK>},
    {ACHIEVE_ACHIEVEMNTPOINT, [](Player& player) { return player.Of<Achievements>().points; }},
    {ACHIEVE_USER_LEVEL, [](Player& player) { return player.Level(); }},
    {COLLECT_PET, [](Player& player) { return static_cast<int32_t>(player.pets.size()); }},
    {MAX_ARTIFACT_COUNT, FullArtifacts},
};

int32_t CountOf(Player& player, const Achievement& row) {
    const auto* known = std::ranges::find(kKnown, row.PurposeType(), &std::pair<Purpose, int32_t (*)(Player&)>::first);
    const int32_t count = known == std::end(kKnown) ? ProgressOf(player, row).count : known->second(player);
    return std::min(count, row.count);
}

// --- Chains

// A later step opens once the one before it is claimed.
int32_t LockOf(Player& player, const Achievement& row) {
    constexpr int32_t kOpen = 1;
    if (row.initial_state <= kOpen) return row.initial_state;
    for (const auto& [id, before] : player.tables.achievement->dic) {
        if (before.next_id == row.achievement_id && ProgressOf(player, before).claimed) return kOpen;
    }
    return row.initial_state;
}

// --- The rules

const StandInReply listAchievements("QFReqAchievementState", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto progress = JSONObject::Array();
    for (const auto& [id, row] : exchange.tables.achievement->dic) {
        progress.Add(JSONObject::Object({{"achievement_rsc_id", id},
                                         {"action_count", CountOf(player, row)},
                                         {"rewarded", ProgressOf(player, row).claimed ? 1 : 0},
                                         {"lock_state", LockOf(player, row)}}));
    }
    exchange.state.Of<AchievementsTold>().at[player.user_id] = player.now;
    exchange.Answer("achievement_progress", progress).Answer("achievement_point", player.Of<Achievements>().points);
});

void Count(Player& player, const Achievement& row, int32_t quantity) {
    Progress progress = ProgressOf(player, row);
    if (progress.claimed) return;
    progress.count = std::min(SaturatingAdd(progress.count, quantity), row.count);
    Keep(player, row, progress);
}

// A step of a chain stands for all achievements with its purpose, since the client reports none of the others beside
// it. The later steps count too, so that the player's earlier deeds are not lost for them.
const StandInReply countDeeds("QFReqAchievementAction", [](StandInExchange& exchange) {
    constexpr int32_t kAlone = 1, kStepOfChain = 2;
    Player& player = exchange.player;
    const JSONRef reports = exchange.reqdata["achieve_action_list"];
    const auto isNamed = [&](int32_t id) {
        return std::ranges::any_of(reports,
                                   [id](JSONRef report) { return report["achievement_rsc_id"].Int32() == id; });
    };
    std::set<int32_t> purposes;
    for (const JSONRef report : reports) {
        const Achievement* named = exchange.tables.achievement->dic.Find(report["achievement_rsc_id"].Int32());
        const int32_t quantity = report["action_count"].Int32(), type = report["action_type"].Int32();
        Require(named != nullptr, Code::FAILURE_NOT_EXIST_ACHIEVE_INFO);
        Require(named->type == report["achievement_type"].Int32(), Code::FAILURE_ACHIEVE_WRONG_TYPE);
        Require(quantity >= 0 && (type == kAlone || type == kStepOfChain));
        purposes.insert(named->type);
        for (const auto& [id, row] : exchange.tables.achievement->dic) {
            const bool isMeant = id == named->achievement_id || (type == kStepOfChain && !isNamed(id));
            if (row.type == named->type && isMeant) Count(player, row, quantity);
        }
    }
    auto counts = JSONObject::Array();
    for (const auto& [id, row] : exchange.tables.achievement->dic) {
        if (purposes.contains(row.type))
            counts.Add(JSONObject::Object({{"achievement_rsc_id", id}, {"action_count", CountOf(player, row)}}));
    }
    exchange.Answer("achievement_state_list", JSONObject::Array({JSONObject::Object({{"achievement_state", counts}})}));
});

// A client that has slept through midnight must ask for the new goals first.
void RequireSamePeriod(StandInExchange& exchange, const Achievement& row) {
    const int64_t told = exchange.state.Of<AchievementsTold>().at[exchange.player.user_id];
    const bool isSame = DayOrWeekOf(row, told) == DayOrWeekOf(row, exchange.player.now);
    Require(isSame, row.Category() == Achievement::CATEGORY::DAILY ? Code::FAILURE_ACHIEVE_MUST_UPDATE_DAY
                                                                   : Code::FAILURE_ACHIEVE_MUST_UPDATE_WEEK);
}

void AnswerNextStep(StandInExchange& exchange, const Achievement& claimed) {
    const Achievement* next = exchange.tables.achievement->dic.Find(claimed.next_id);
    if (!next) return;
    exchange.Answer("achievement_next",
                    JSONObject::Object({{"next_achievement_rsc_id", next->achievement_id},
                                        {"next_achievement_done", CountOf(exchange.player, *next)},
                                        {"next_achievement_lock_state", LockOf(exchange.player, *next)}}));
}

const StandInReply claim("QFReqAchievementReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t id = exchange.Number("achievement_rsc_id", 1, INT32_MAX);
    const Achievement* row = exchange.tables.achievement->dic.Find(id);
    Require(row != nullptr, Code::FAILURE_NOT_EXIST_ACHIEVE_INFO);
    RequireSamePeriod(exchange, *row);
    Require(LockOf(player, *row) <= 1, Code::FAILURE_ACHIEVE_LOCKED_STATE);
    Require(CountOf(player, *row) >= row->count, Code::FAILURE_ACHIEVE_NOT_COMPLETED);
    Require(!ProgressOf(player, *row).claimed, Code::FAILURE_REWARD_ALREADY_REWARDED);
    Keep(player, *row, {.count = row->count, .claimed = true});
    player.Of<Achievements>().points += row->point;
    player.Grant({GoodsType{row->reward_type}, row->reward_amount, row->reward_rsc_id});

    const std::vector<Goods> gains = player.TakeGains();
    for (const Goods& gain : gains) RequireRoomFor(player, gain.type);
    JSONObject reward = AchievementRewardBlock(player, gains);
    reward.AddField("reward_point_list", JSONObject::Array({row->point}));
    exchange.Answer("achievement_now",
                    JSONObject::Array({JSONObject::Object({{"achievement_rsc_id", id}, {"rewarded", 1}})}));
    exchange.Answer("achievement_reward", reward).AnswerGoods();
    AnswerNextStep(exchange, *row);
});

}  // namespace
}  // namespace gh::StandIn
