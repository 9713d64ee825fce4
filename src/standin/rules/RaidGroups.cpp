// What the servers tell of the groups in the world raid, which are ranked by the sum of their members' best battles.

#include <algorithm>
#include <string>

#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/RaidRows.h"
#include "standin/StandInReply.h"
#include "standin/rules/Leagues.h"
#include "standin/rules/WorldRaid.h"

namespace gh::StandIn {

namespace {

constexpr size_t kGroupMembers = 10, kGroups = 4;

// --- The battles of the others: one on each of the week's first days, each a little better than the last

int32_t RaidBattlesBy(const Person& person, int64_t now) {
    return std::min(League::RaidAt(now).DaysFought(person, now), person.player.tables.general->max_chance_world_raid);
}

// Some weeks are better than others.
int32_t RaidScoreOf(const Person& person, int32_t battle, int64_t now) {
    if (battle == 0) return 0;
    const int32_t strength = person.Figure("strength in the world raid", 8, 65);
    const int32_t luck =
        person.Figure("luck in the world raid of " + std::to_string(League::RaidAt(now).start), 0, 999);
    return strength * strength * (20 + battle) * (950 + luck / 10) / 1000 + luck;
}

int32_t WavesFor(int32_t score) {
    constexpr int32_t kEnoughFor[] = {10000, 25000, 60000, 85000};
    return static_cast<int32_t>(std::ranges::count_if(kEnoughFor, [=](int32_t enough) { return score >= enough; }));
}

// With the party that defends in the arena. What the won waves asked for has been done.
std::vector<RaidBattle> RaidBattlesOf(const Person& person, int64_t now) {
    constexpr int32_t kParty = 8;
    const Stage& stage = RaidStage(person.player.tables);
    std::vector<RaidBattle> battles;
    for (int32_t number = 1; number <= RaidBattlesBy(person, now); ++number) {
        const int32_t score = RaidScoreOf(person, number, now);
        RaidBattle& battle = battles.emplace_back();
        battle = {.score = score, .waves = WavesFor(score), .party = RaidPartyLog(person.player, kParty)};
        const auto missions = RaidMissions(stage);
        for (const int32_t wave : stage.waveList | std::views::take(battle.waves)) {
            if (missions.contains(wave)) battle.missions.push_back(wave);
        }
    }
    return battles;
}

const StandInReply tellRaidBattles("QFReqOpenRaidMemberLogUnitInfo", [](StandInExchange& exchange) {
    const int64_t id = exchange.Id("target_user_id");
    const Person* person = id == exchange.player.user_id ? nullptr : &exchange.people.At(id);
    auto log = JSONObject::Array();
    for (const RaidBattle& battle : person ? RaidBattlesOf(*person, exchange.player.now) : RaidOf(exchange).battles) {
        auto missions = JSONObject::Object();
        for (const int32_t wave : battle.missions)
            missions.AddField(std::to_string(wave), JSONObject::Array({JSONObject(1)}));
        JSONObject& entry = log.Add(battle.party);
        entry.AddField("battle_count", log.Count());
        entry.AddField("score", battle.score);
        entry.AddField("wave", battle.waves);
        entry.AddField("mission_state", missions);
    }
    exchange.Answer("server_id", person ? exchange.ServerOf(*person) : exchange.server)
        .Answer("battle_raid_member_log", log);
});

// --- The groups

JSONObject GroupBlock(const GhRSC& tables, const std::vector<RaidGroup>& groups, int64_t id) {
    const int32_t rank = PlaceIn(groups, id);
    return JSONObject::Object({{"group_id", id},
                               {"group_rank", rank},
                               {"group_score", groups[rank - 1].score},
                               {"group_reward_grade", RaidGradeOf(tables, rank).rsc_id}});
}

JSONObject MemberBlock(const StandInExchange& exchange, const RaidMember& member, const WorldRaid& record) {
    const Person* person = member.person;
    const Player& player = person ? person->player : exchange.player;
    const bool isSecret = person ? person->Figure("hides raid parties", 0, 3) == 0 : record.hides_parties;
    return JSONObject::Object({{"server_id", person ? exchange.ServerOf(*person) : exchange.server},
                               {"user_id", player.user_id},
                               {"platform_id", person ? person->PlatformId() : 0},
                               {"nickname", player.nickname},
                               {"level_snapshot", player.Level()},
                               {"score", member.score},
                               {"open_state_log", isSecret ? 0 : 1}});
}

// Of the raid in which the player has fought last: a result tells of it although the next one has begun meanwhile.
const StandInReply tellGroup("QFReqCommonRaidGroupInfo", [](StandInExchange& exchange) {
    const WorldRaid& last = exchange.player.Of<WorldRaid>();
    const WorldRaid& record = last.battles.empty() ? RaidOf(exchange) : last;
    const auto groups = RaidGroupsAt(exchange, record, record.MomentAt(exchange.player.now));
    const int64_t id = exchange.Id("target_group_id");
    auto members = JSONObject::Array();
    for (const RaidMember& member : groups[PlaceIn(groups, id) - 1].members)
        members.Add(MemberBlock(exchange, member, record));
    exchange.Answer("raid_group_score_user", members)
        .Answer("raid_group_score", GroupBlock(exchange.tables, groups, id));
});

const StandInReply rankGroups("QFReqCommonRaidRankStateTop", [](StandInExchange& exchange) {
    const auto groups = RaidGroupsAt(exchange, RaidOf(exchange), exchange.player.now);
    auto list = JSONObject::Array();
    for (const RaidGroup& group : groups) {
        const Person* best = group.members.front().person;
        list.Add(JSONObject::Object({{"group_id", group.id},
                                     {"rank", list.Count() + 1},
                                     {"score", group.score},
                                     {"boss_nickname", best ? best->player.nickname : exchange.player.nickname},
                                     {"boss_platform_id", best ? best->PlatformId() : 0}}));
    }
    exchange.Answer("raid_rank_info_top", list)
        .Answer("raid_rank_info_user", GroupBlock(exchange.tables, groups, kPlayersGroup));
});

const StandInReply shareParties("QFReqCommonRaidMemberInfoUpdate", [](StandInExchange& exchange) {
    const bool isShared = exchange.Flag("open_log_state");
    RaidOf(exchange).hides_parties = !isShared;
    exchange.Answer("common_raid_member_info", JSONObject::Object({{"user_id", exchange.player.user_id},
                                                                   {"server_id", exchange.server},
                                                                   {"open_state_log", isShared ? 1 : 0}}));
});

}  // namespace

JSONObject RaidPartyLog(const Player& owner, int32_t partyId) {
    constexpr std::pair<std::string_view, std::string_view> kLists[] = {{"unit_list", "log_unit"},
                                                                        {"equipment_list", "log_equipment"},
                                                                        {"jewel_list", "log_jewel"},
                                                                        {"rune_list", "log_rune"},
                                                                        {"card_list", "log_card"}};
    const SavedParty& party = owner.parties.at(partyId);
    std::vector<int64_t> heroes(party.members.begin(), party.members.end());
    auto log = JSONObject::Object({{"log_party", heroes}});
    std::erase(heroes, 0);
    const JSONObject block = HeroesBlock(owner, heroes);
    for (const auto& [list, logged] : kLists) log.AddField(logged, *block[list]);
    if (const OwnedPet* pet = owner.pets.Find(party.pet)) log.AddField("log_pet", Block(owner, *pet));

    JSONObject& artifacts = log.AddField("log_artifact", JSONObject::Array());
    for (const auto& [type, level] : owner.artifacts)
        artifacts.Add(JSONObject::Object({{"artifact_rsc_id", type}, {"artifact_level", level}}));
    return log;
}

std::vector<RaidGroup> RaidGroupsAt(StandInExchange& exchange, const WorldRaid& record, int64_t now) {
    std::vector<const Person*> people = exchange.people.All();
    std::ranges::stable_sort(people, {}, [](const Person* one) { return one->Figure("raid group", 0, 1'000'000); });

    std::vector<RaidGroup> groups(kGroups);
    for (size_t index = 0; index < kGroups * kGroupMembers; ++index) {
        RaidGroup& group = groups[index / kGroupMembers];
        group.id = static_cast<int64_t>(index / kGroupMembers) + 1;
        const bool isPlayer = group.id == kPlayersGroup && group.members.empty();  // In somebody's place.
        const Person& person = *people.at(index);
        group.members.push_back(isPlayer ? RaidMember{nullptr, record.BestScore()}
                                         : RaidMember{&person, RaidScoreOf(person, RaidBattlesBy(person, now), now)});
        group.score += group.members.back().score;
    }
    for (RaidGroup& group : groups) std::ranges::stable_sort(group.members, std::greater(), &RaidMember::score);
    std::ranges::stable_sort(groups, std::greater(), &RaidGroup::score);
    return groups;
}

int32_t PlaceIn(const std::vector<RaidGroup>& groups, int64_t id) {
    const auto group = std::ranges::find(groups, id, &RaidGroup::id);
    Require(group != groups.end(), Code::FAILURE_BATTLE_RAID_BATTLE_GROUP_NOT_EXIST);
    return static_cast<int32_t>(group - groups.begin()) + 1;
}

const RewardWorldRaid& RaidGradeOf(const GhRSC& tables, int32_t groupRank) {
    constexpr int32_t kByRank = 1;
    const int32_t percentage = 100 * groupRank / static_cast<int32_t>(kGroups);
    static const RewardWorldRaid kNone;
    const auto& rows = tables.reward_world_raid->list;
    if (rows.empty()) return kNone;
    const auto row = std::ranges::find_if(rows, [=](const RewardWorldRaid& row) {
        return (row.rank_type == kByRank ? groupRank : percentage) <= row.rank_end;
    });
    return row == rows.end() ? rows.back() : *row;
}

}  // namespace gh::StandIn
