#include "standin/rules/Friends.h"

#include <array>

#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {

void AnswerHeroOf(StandInExchange& exchange, const Player& owner, int64_t heroId) {
    const JSONObject block = HeroesBlock(owner, std::array{heroId});
    for (const auto [list, things] : block.Members()) exchange.Answer(list, *things);
    exchange.Answer("unit", *block["unit_list"][0]);
}

namespace {

JSONObject FriendBlock(StandInExchange& exchange, const Friend& other) {
    JSONObject block = PersonBlock(exchange.people.At(other.id), exchange.player.now);
    block.AddField("last_help", DateText(other.lent));
    return block;
}

const StandInReply listFriends("QFReqFriendList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const Friend& other : exchange.player.Of<Friends>().list) list.Add(FriendBlock(exchange, other));
    exchange.Answer("friend_list", list);
});

const StandInReply showHero("QFReqFriendUnitInfo", [](StandInExchange& exchange) {
    AnswerHeroOf(exchange, exchange.people.At(exchange.Id("friend_user_id")).player, exchange.Id("friend_unit_id"));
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
