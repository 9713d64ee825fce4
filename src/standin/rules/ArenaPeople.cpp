// What the servers tell of the arena's players, in lists and one by one.

#include <algorithm>

#include "data/schema/ArenaRows.h"
#include "standin/StandInReply.h"
#include "standin/people/Ladder.h"
#include "standin/rules/Arena.h"
#include "standin/rules/Friends.h"
#include "standin/rules/WorldRaid.h"

namespace gh::StandIn {

ArenaStanding StandingWith(const GhRSC& tables, int32_t score) {
    const int32_t place = Ladder::PlaceOf(score);
    return {.score = score, .place = place, .grade = Ladder::GradeAt(tables, place)};
}

JSONObject StandingBlock(const ArenaStanding& standing) {
    return JSONObject::Object({{"rank", standing.place}, {"group", standing.grade}, {"score", standing.score}});
}

JSONObject DefendersBlock(const Player& owner) {
    return PartyLooksBlock(owner, kArenaDefence);
}

// Those whom the player has passed stand one place lower.
ArenaStanding StandingOf(const Person& person, int32_t playersScore) {
    const int32_t score = Ladder::ScoreAt(person.arena_place);
    const int32_t place = person.arena_place + (playersScore > score);
    return {.score = score, .place = place, .grade = Ladder::GradeAt(person.player.tables, place)};
}

namespace {

JSONObject RankedBlock(StandInExchange& exchange, const Person& person, const ArenaStanding& standing) {
    JSONObject block = StandingBlock(standing);
    block.AddField("server_id", exchange.ServerOf(person));
    block.AddField("user_id", person.player.user_id);
    block.AddField("raid_winner", person.RaidsWon());
    return block;
}

JSONObject MyRankedBlock(StandInExchange& exchange, const ArenaStanding& standing) {
    JSONObject block = StandingBlock(standing);
    block.AddField("server_id", exchange.server);
    block.AddField("user_id", exchange.player.user_id);
    block.AddField("raid_winner", RaidOf(exchange).won);
    return block;
}

const StandInReply tellRanks("QFReqCommonPVPRankInfo", [](StandInExchange& exchange) {
    const int32_t score = ArenaOf(exchange.player).score;
    auto list = JSONObject::Array();
    for (const JSONRef asked : exchange.reqdata["request_list"]) {
        if (const int64_t id = asked["user_id"].Int64(); id == exchange.player.user_id) {
            list.Add(MyRankedBlock(exchange, StandingWith(exchange.tables, score)));
        } else {
            const Person& person = exchange.people.At(id);
            list.Add(RankedBlock(exchange, person, StandingOf(person, score)));
        }
    }
    exchange.Answer("pvp_rank_info", list);
});

// Everybody, the player among them.
JSONObject RankingBlock(StandInExchange& exchange, const ArenaStanding& mine) {
    std::vector<const Person*> people = exchange.people.All();
    std::ranges::sort(people, {}, &Person::arena_place);
    auto list = JSONObject::Array();
    for (const Person* person : people) {
        if (list.Count() + 1 == mine.place) list.Add(MyRankedBlock(exchange, mine));
        list.Add(RankedBlock(exchange, *person, StandingOf(*person, mine.score)));
    }
    if (list.Count() + 1 == mine.place) list.Add(MyRankedBlock(exchange, mine));
    return list;
}

const StandInReply tellRankings("QFReqCommonPVPRankStateTop", [](StandInExchange& exchange) {
    const Arena& arena = ArenaOf(exchange.player);
    const ArenaStanding now = StandingWith(exchange.tables, arena.score);
    exchange.Answer("pvp_rank_info_top", RankingBlock(exchange, now))
        .Answer("pvp_rank_info_top_prev", RankingBlock(exchange, arena.last))
        .Answer("pvp_rank_info_me", StandingBlock(now))
        .Answer("pvp_rank_info_me_prev", StandingBlock(arena.last));
});

const StandInReply tellStanding("QFReqCommonPVPUserStateNoti", [](StandInExchange& exchange) {
    const Arena& arena = ArenaOf(exchange.player);
    JSONObject standing = StandingBlock(StandingWith(exchange.tables, arena.score));
    standing.AddField("past_group", arena.last.grade);
    exchange.Answer("rank_user_info", standing);
});

// The player among the friends.
const StandInReply listFriendsForArena("QFReqPVPRankStateFriend", [](StandInExchange& exchange) {
    auto list = JSONObject::Array({JSONObject::Object({{"user_id", exchange.player.user_id}})});
    for (const Friend& other : exchange.player.Of<Friends>().list)
        list.Add(JSONObject::Object({{"user_id", other.id}}));
    exchange.Answer("pvp_rank_info_friend", list);
});

// The request does not say which server is asked, but all who are asked for play there.
const StandInReply tellPlayers("QFReqOpenPVPUserInfo", [](StandInExchange& exchange) {
    const auto asksFor = [blocks = exchange.reqdata["request_list"]](std::string_view block) {
        return std::ranges::any_of(blocks, [&](JSONRef asked) { return asked.Str() == block; });
    };
    GS_SEVER_TYPE server = exchange.server;
    auto users = JSONObject::Object();
    for (const int64_t id : exchange.Ids("user_id_list")) {
        const Person* person = id == exchange.player.user_id ? nullptr : &exchange.people.At(id);
        const Player& owner = person ? person->player : exchange.player;
        if (person) server = exchange.ServerOf(*person);
        JSONObject& user = users.AddField(std::to_string(id), JSONObject::Object());
        user.AddField("user_info", JSONObject::Object({{"nickname", owner.nickname},
                                                       {"platform_uid", person ? person->PlatformId() : 0},
                                                       {"experience", owner.exp}}));
        if (asksFor("party_info")) user.AddField("party_info", DefendersBlock(owner));
        const OwnedPet* pet = owner.pets.Find(owner.parties.at(kArenaDefence).pet);
        if (pet && asksFor("party_pet_info")) user.AddField("party_pet_info", Block(owner, *pet));
    }
    exchange.Answer("server_id", server).Answer("pvp_user_info", users);
});

}  // namespace
}  // namespace gh::StandIn
