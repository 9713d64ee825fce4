#include "standin/rules/Friends.h"

#include <algorithm>
#include <array>
#include <vector>

#include "data/schema/GeneralRows.h"
#include "data/schema/RewardRows.h"
#include "features/social/requests/FriendRequests.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Guild.h"
#include "standin/rules/SecretDungeons.h"

namespace gh::StandIn {

void AnswerHeroOf(StandInExchange& exchange, const Player& owner, int64_t heroId) {
    const JSONObject block = HeroesBlock(owner, std::array{heroId});
    exchange.AnswerAll(block).Answer("unit", *block["unit_list"][0]);
}

bool HasFewHelpers(Player& player) {
    constexpr int kEnough = 3;
    const int64_t rested = player.now - player.tables.general->refresh_term_use_friend_unit;
    const auto& friends = player.Of<Friends>().list;
    return std::ranges::count_if(friends, [=](const Friend& other) { return other.lent <= rested; }) < kEnough;
}

namespace {

bool IsBeginner(const StandInExchange& exchange, int64_t id) {
    return exchange.people.At(id).player.Level() <= exchange.tables.general->friend_beginner_condition_level;
}

// Strong friends have only some of the places.
bool HasPlaceFor(const StandInExchange& exchange, int64_t id) {
    const auto& friends = exchange.player.Of<Friends>().list;
    if (std::ssize(friends) >= exchange.player.slots.friends) return false;
    const auto strong =
        std::ranges::count_if(friends, [&](const Friend& other) { return !IsBeginner(exchange, other.id); });
    return IsBeginner(exchange, id) || strong < exchange.tables.general->friend_common_max_limit;
}

// Whom the player has asked says yes within a day, once there is a place.
void FollowAnswers(StandInExchange& exchange) {
    auto& friends = exchange.player.Of<Friends>();
    for (const auto& [id, sent] : std::vector(friends.sent.begin(), friends.sent.end())) {
        const Person& person = exchange.people.At(id);
        const int32_t hours = HasFewHelpers(exchange.player) ? 0 : person.Figure("hours until a friend answers", 1, 20);
        const int64_t answers = sent + hours * kHour;
        if (person.isAway || answers > exchange.player.now || !HasPlaceFor(exchange, id)) continue;
        friends.sent.remove_if([id](const auto& asked) { return asked.id == id; });
        friends.list.push_back({.id = id});
    }
}

// Others meet a new player by and by, and would like to be friends.
void FollowAskers(StandInExchange& exchange) {
    const Player& player = exchange.player;
    auto& friends = exchange.player.Of<Friends>();
    const int64_t since = friends.noticed;
    for (const Person* person : exchange.people.All()) {
        const int64_t id = person->player.user_id;
        const int64_t asks = player.created + person->Figure("hours until a player is met", 10, 500) * kHour;
        if (asks <= since || asks > player.now || person->isAway || person->IsAbroad()) continue;
        friends.noticed = std::max(friends.noticed, asks);
        if (!friends.list.Find(id) && !friends.sent.Find(id) && !friends.received.Find(id))
            friends.received.push_back({.id = id, .sent = asks});
    }
}

JSONObject FriendBlock(StandInExchange& exchange, const Friend& other) {
    JSONObject block = PersonBlock(exchange.player, exchange.people.At(other.id));
    block.AddField("last_help", DateText(other.lent));
    if (other.gifted != 0) block.AddField("last_gift", DateText(other.gifted));
    return block;
}

void AnswerFriends(StandInExchange& exchange) {
    FollowAnswers(exchange);
    auto list = JSONObject::Array();
    for (const Friend& other : exchange.player.Of<Friends>().list) list.Add(FriendBlock(exchange, other));
    exchange.Answer("friend_list", list);
}

const StandInReply listFriends("QFReqFriendList", AnswerFriends);

// --- Requests, both ways

void AnswerPeople(StandInExchange& exchange, std::string_view key, const auto& asked) {
    auto list = JSONObject::Array();
    for (const auto& other : asked) list.Add(PersonBlock(exchange.player, exchange.people.At(other.id)));
    exchange.Answer(key, list);
}

const StandInReply listReceived("QFReqFriendRequestRecvList", [](StandInExchange& exchange) {
    FollowAskers(exchange);
    AnswerPeople(exchange, "friend_recv_request_list", exchange.player.Of<Friends>().received);
});

const StandInReply listSent("QFReqFriendRequestSendList", [](StandInExchange& exchange) {
    AnswerPeople(exchange, "friend_send_request_list", exchange.player.Of<Friends>().sent);
});

const StandInReply askPerson("QFReqFriendRequest", [](StandInExchange& exchange) {
    const int64_t id = exchange.Id("frd_userid");
    auto& friends = exchange.player.Of<Friends>();
    Require(id != exchange.player.user_id, Code::FAILURE_FRIEND_USER_MYSELF);
    Require(!exchange.people.At(id).IsAbroad(), Code::FAILURE_NOT_EXIST_USER_GAME);
    Require(!friends.list.Find(id), Code::FAILURE_FRIEND_ALREADY_FRIEND);
    Require(!friends.sent.Find(id), Code::FAILURE_FRIEND_ALREADY_EXIST_REQUEST_SEND);
    Require(!friends.received.Find(id), Code::FAILURE_FRIEND_ALREADY_EXIST_REQUEST_RECV);
    Require(HasPlaceFor(exchange, id), Code::FAILURE_FRIEND_SLOT_ALREADY_FULL);
    friends.sent.push_back({.id = id, .sent = exchange.player.now});
});

void Forget(auto& asked, int64_t id) {
    if (id != kEveryRequest) asked.At(id);
    asked.remove_if([id](const auto& other) { return id == kEveryRequest || other.id == id; });
}

const StandInReply accept("QFReqFriendAccept", [](StandInExchange& exchange) {
    const int64_t id = exchange.Id("frd_userid");
    auto& friends = exchange.player.Of<Friends>();
    friends.received.At(id);
    Require(HasPlaceFor(exchange, id), Code::FAILURE_FRIEND_SLOT_ALREADY_FULL);
    Forget(friends.received, id);
    friends.list.push_back({.id = id});
});

const StandInReply refuse("QFReqFriendRequestRecvDelete", [](StandInExchange& exchange) {
    Forget(exchange.player.Of<Friends>().received, exchange.reqdata["req_userid"].Int64());
});

const StandInReply takeBack("QFReqFriendRequestSendDelete", [](StandInExchange& exchange) {
    Forget(exchange.player.Of<Friends>().sent, exchange.reqdata["req_userid"].Int64());
});

// Of the secret dungeons that the friend has shared, those stay in which the player has fought.
const StandInReply part("QFReqFriendDelete", [](StandInExchange& exchange) {
    auto& friends = exchange.player.Of<Friends>().list;
    const int64_t id = friends.At(exchange.Id("frd_userid")).id;
    friends.remove_if([id](const Friend& other) { return other.id == id; });
    std::erase_if(exchange.player.Of<SecretDungeons>().stages,
                  [id](const SecretStage& stage) { return stage.owner == id && stage.attacks.empty(); });
});

// --- Finding somebody

const StandInReply search("QFReqFriendSearch", [](StandInExchange& exchange) {
    const Person* person = exchange.people.Find(exchange.Text("frd_nickname"));
    const bool isFound = person && !person->IsAbroad();
    exchange.Answer("friend_search_result", isFound ? PersonBlock(exchange.player, *person) : JSONObject::Object());
});

const StandInReply recommend("QFReqFriendRecommendListNormal", [](StandInExchange& exchange) {
    constexpr int kMost = 8;
    const auto& friends = exchange.player.Of<Friends>();
    std::vector<const Person*> strangers = exchange.people.All();
    std::erase_if(strangers, [&](const Person* person) {
        const int64_t id = person->player.user_id;
        return person->isAway || person->IsAbroad() || friends.list.Find(id) || friends.sent.Find(id) ||
               friends.received.Find(id);
    });
    auto list = JSONObject::Array();
    while (!strangers.empty() && list.Count() < kMost) {
        const auto drawn = strangers.begin() + exchange.player.Roll(static_cast<int32_t>(strangers.size()));
        list.Add(PersonBlock(exchange.player, **drawn));
        strangers.erase(drawn);
    }
    exchange.Answer("friend_recommend_list_normal", list);
});

// --- Being a friend

const StandInReply sendGifts("QFReqFriendGiftSend", [](StandInExchange& exchange) {
    int32_t gifts = 0;
    for (Friend& other : exchange.player.Of<Friends>().list) {
        if (!IsBeginner(exchange, other.id) || DayOf(other.gifted) == DayOf(exchange.player.now)) continue;
        other.gifted = exchange.player.now;
        ++gifts;
    }
    exchange.Answer("count_friend_gift_send", gifts);
    AnswerFriends(exchange);
});

// --- The end of being a beginner

const StandInReply tellGraduation("QFReqCombineUserState", [](StandInExchange& exchange) {
    const int64_t graduated = exchange.player.Of<Friends>().graduated;
    exchange.Answer("req_friend_beginner_gift",
                    JSONObject::Object({{"s_date_transition", graduated > 0 ? DateText(graduated) : ""}}));
});

const StandInReply graduate("QFReqFriendTransition", [](StandInExchange& exchange) {
    constexpr int32_t kGraduation = 3;
    Player& player = exchange.player;
    Friends& friends = player.Of<Friends>();
    Require(player.Level() >= exchange.tables.general->friend_common_condition_level && friends.graduated == 0);
    friends.graduated = player.now;
    for (const FriendGiftInfo& gift : exchange.tables.friend_gift->dic.At(kGraduation))
        player.Mail({.goods = {GoodsType{gift.type}, gift.amount, gift.rsc_id},
                     .kind = PostMessage::CustomMessage,
                     .text = "You are no longer a beginner. Well done!"});
});

const StandInReply showHero("QFReqFriendUnitInfo", [](StandInExchange& exchange) {
    AnswerHeroOf(exchange, exchange.people.At(exchange.Id("friend_user_id")).player, exchange.Id("friend_unit_id"));
});

// Everything that walks through a village, or fights for it.
const StandInReply visit("QFReqFriendVisit", [](StandInExchange& exchange) {
    constexpr int32_t kAccepting = 7;  // Of ten hosts.
    const Person& host = exchange.people.At(exchange.Id("visit_user_id"));
    const Player& owner = host.player;
    std::vector<int64_t> heroes;
    for (const OwnedHero& hero : owner.heroes) heroes.push_back(hero.id);
    exchange.AnswerAll(HeroesBlock(owner, heroes));

    auto parties = JSONObject::Array();
    for (const auto& [id, party] : owner.parties) parties.Add(PartyBlock(id, party));
    exchange.Answer("party", parties).Answer("friend_exp", owner.exp).Answer("boss_unit_id", owner.representative);
    exchange.Answer("pet_list", Block(owner, owner.pets))
        .Answer("pet_boss_list", IdListBlock("pet_id", owner.village_pets));
    exchange.Answer("unit_boss_list", IdListBlock("unit_id", owner.village_heroes));
    const bool accepts = host.Figure("accepts friendly matches", 1, 10) <= kAccepting;
    exchange.Answer("virtual_battle",
                    JSONObject::Object({{"user_id", owner.user_id}, {"flag_virtual_battle", accepts ? 1 : 0}}));
});

// A match for sport: nothing is paid, and nobody asks how it ended.
const StandInReply startFriendlyMatch("QFReqBattleStartVirtualPVP", [](StandInExchange& exchange) {
    constexpr int32_t kDefence = 8;
    const int64_t rival = exchange.player.Of<Friends>().list.At(exchange.Id("pvp_user_id")).id;
    exchange.AnswerAll(OpponentBlock(exchange.people.At(rival).player, {kDefence}));
});

void AnswerMatchSetting(StandInExchange& exchange) {
    const bool accepts = exchange.player.Of<Friends>().accepts_matches;
    exchange.Answer("virtual_battle", JSONObject::Object({{"flag_virtual_battle", accepts ? 1 : 0}}));
}

const StandInReply readMatchSetting("QFReqVirtualBattleState", AnswerMatchSetting);

const StandInReply storeMatchSetting("QFReqVirtualBattleUpdate", [](StandInExchange& exchange) {
    exchange.player.Of<Friends>().accepts_matches = exchange.Flag("flag_virtual_battle");
    AnswerMatchSetting(exchange);
});

}  // namespace
}  // namespace gh::StandIn
