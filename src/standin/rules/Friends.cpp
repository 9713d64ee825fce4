#include "standin/rules/Friends.h"

#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {

JSONObject LentHeroBlock(const Player& player, const Friend& other) {
    OwnedHero hero = other.hero;
    player.SetLevel(hero, hero.level);
    return Block(player, hero);
}

JSONObject FriendBlock(const Player& player, const Friend& other) {
    return JSONObject::Object({{"user_id", other.id},
                               {"platform_uid", 0},
                               {"nickname", other.nickname},
                               {"level", other.level},
                               {"last_login", DateText(player.created)},
                               {"last_help", DateText(other.lent_at_age ? player.created + *other.lent_at_age : 0)},
                               {"boss_unit", LentHeroBlock(player, other)}});
}

namespace {

const StandInReply listFriends("QFReqFriendList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const Friend& other : exchange.player.Of<Friends>().list) list.Add(FriendBlock(exchange.player, other));
    exchange.Answer("friend_list", list);
});

// Made-up friends own no gear.
const StandInReply showLentHero("QFReqFriendUnitInfo", [](StandInExchange& exchange) {
    const Friend& other = exchange.player.Of<Friends>().list.At(exchange.Id("friend_user_id"));
    Require(other.hero.id == exchange.Id("friend_unit_id"), Code::FAILURE_NOT_EXIST_UNIT);
    exchange.Answer("unit", LentHeroBlock(exchange.player, other));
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
