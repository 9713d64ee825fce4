#pragma once

#include <cstdint>
#include <ranges>
#include <span>
#include <string_view>

#include "engine/text/JSONObject.h"
#include "standin/player/Player.h"

// The blocks that replies share, in the form in which the client's CommonPacket and UserStat read them.
namespace gh::StandIn {

// --- One thing, or all of a kind: Block(player, player.runes)

JSONObject Block(const Player& player, const OwnedHero& hero);
JSONObject Block(const Player& player, const OwnedEquipment& piece);
JSONObject Block(const Player& player, const OwnedJewel& jewel);
JSONObject Block(const Player& player, const OwnedRune& rune);
JSONObject Block(const Player& player, const OwnedCard& card);
JSONObject Block(const Player& player, const OwnedPet& pet);
JSONObject Block(const Player& player, const OwnedCostume& costume);
JSONObject Block(const Player& player, const OwnedTicket& ticket);

template <std::ranges::range Things>
JSONObject Block(const Player& player, const Things& things) {
    auto list = JSONObject::Array();
    for (const auto& thing : things) list.Add(Block(player, thing));
    return list;
}

// Heroes with all that they wear, as the client reads those of another player: "unit_list", "equipment_list",
// "jewel_list", "rune_list", "card_list" and "costume_list".
JSONObject HeroesBlock(const Player& owner, std::span<const int64_t> heroIds);

// [{key: id}, ...]
JSONObject IdListBlock(std::string_view key, std::span<const int64_t> ids);

// --- The account

JSONObject UserBlock(const Player& player);           // "user"
JSONObject GoodsStateBlock(const Player& player);     // "user_goods_state"
JSONObject ResourceStateBlock(const Player& player);  // "user_goods_resource_state"
JSONObject SoulsBlock(const Player& player);          // "unit_advances_soul_list"
JSONObject ArtifactsBlock(const Player& player);
JSONObject BoostersBlock(const Player& player);  // "booster_state"
JSONObject FragmentBlock(const Goods& fragments);
JSONObject PartyBlock(int32_t partyId, const SavedParty& party);
JSONObject PartyLooksBlock(const Player& owner, int32_t partyId);  // How its heroes look to others.

// --- What Player::TakeGains tells, in the three forms of a reward (GainBlocks.cpp). Goods for which a form has no list
// are left out of it.

JSONObject GoodsListsBlock(const Player& player, std::span<const Goods> gains);
JSONObject BattleRewardBlock(const Player& player, std::span<const Goods> gains);
JSONObject AchievementRewardBlock(const Player& player, std::span<const Goods> gains);

}  // namespace gh::StandIn
