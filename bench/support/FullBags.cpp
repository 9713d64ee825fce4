#include "support/FullBags.h"

#include <span>

#include "features/social/PostMessage.h"

namespace gh {
namespace {

// Of each row as many as it takes.
template <class Rows>
void Fill(StandIn::Player& player, const auto& things, size_t count, StandIn::GoodsType type, const Rows& rows) {
    // The size of the bag ends the loop, not the number of grants, so things already there count
    // too. The rows repeat in turn: 300 grants of one hero give each of the ten rows 30.
    for (size_t row = 0; things.size() < count; ++row) player.Grant({type, 1, rows[row % std::size(rows)]});
}

}  // namespace

void FillTheBags(StandIn::Player& player) {
    using enum StandIn::GoodsType;
    constexpr int32_t kHeroes[] = {10001, 10002, 10003, 10004, 10005, 10006, 10007, 10008, 10009, 10010};
    constexpr int32_t kPieces[] = {1403, 1504, 1605, 2403, 2504, 2605, 3403, 3504, 3605};
    constexpr int32_t kJewels[] = {101, 102, 103, 201, 202, 203, 301, 302, 303, 401, 402, 403, 501, 502, 503};
    Fill(player, player.heroes, 300, UNIT_APPOINT, kHeroes);
    Fill(player, player.equipment, 400, EQUIPMENT_APPOINT, kPieces);
    Fill(player, player.jewels, 200, JEWEL_APPOINT, kJewels);
    player.slots.heroes = 300;
    player.slots.equipment = 400;
    player.slots.jewels = 200;
    for (int letter = 0; letter < 60; ++letter) player.Mail({.goods = {GOLD, 500}, .kind = PostMessage::Daily});
}

}  // namespace gh
