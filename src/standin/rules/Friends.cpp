#include "standin/rules/Friends.h"

#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {

JSONObject FriendBlock(const Player& player, const Friend& other) {
    OwnedHero hero = other.hero;
    player.SetLevel(hero, hero.level);
    return JSONObject::Object({{"user_id", other.id},
                               {"platform_uid", 0},
                               {"nickname", other.nickname},
                               {"level", other.level},
                               {"last_login", DateText(player.created)},
                               {"last_help", DateText(other.lent_at_age ? player.created + *other.lent_at_age : 0)},
                               {"boss_unit", Block(player, hero)}});
}

namespace {

const StandInReply listFriends("QFReqFriendList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const Friend& other : exchange.player.Of<Friends>().list) list.Add(FriendBlock(exchange.player, other));
    exchange.Answer("friend_list", list);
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
