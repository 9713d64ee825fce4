#pragma once

#include <cstdint>
#include <map>
#include <string_view>

#include "data/schema/ShopRows.h"
#include "standin/player/Player.h"

namespace gh::StandIn {

// What the player has bought, by offer. It answers all questions about packages.
struct Purchases {
    static constexpr std::string_view kName = "purchases";

    struct Bought {
        int32_t count = 0;  // In the period of the last purchase.
        int64_t last = 0;
        int32_t level = 0;                 // The player's, at that time.
        std::map<int32_t, int32_t> given;  // Of goods that come bit by bit: how often, by their index.

        void Fields(auto&& f) { f("count", count), f("last", last), f("level", level), f("given", given); }
    };
    std::map<int32_t, Bought> of;

    void Fields(auto&& f) { f("of", of); }
};

const Shop& OfferOf(const GhRSC& tables, int64_t id);
Goods GoodsOf(const ShopItem& item);
void Pay(Player& player, const Shop& offer, int32_t times = 1);

// The goods of an offer. Without a row, heroes and gear are drawn as the ticket does that other regions get instead.
// Boosters come by mail, and a reply still lists them.
void Deliver(Player& player, const Shop& offer);
void Deliver(Player& player, const Shop& offer, const ShopItem& item);
void DeliverByMail(Player& player, const Shop& offer);
// What the player's packages have brought since: something every day, or for a new level.
void MailDueGoods(Player& player);

}  // namespace gh::StandIn
