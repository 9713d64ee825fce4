#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/QFGoodsType.h"

namespace gh {

struct Shop;

// The offer of the shop with that id; none when this client's data does not have it.
const Shop* FindOffer(int32_t id);

namespace Offers {

// Where an offer is sold: on a tab of the shop, within a package, or in the hero hall.
enum class Group : int32_t { Nowhere, Currency, Limited, Summon, Etc, Package, PackageInShop, Costume };

Group GroupOf(const Shop& offer);

// What a tab lists, from place to place until one is empty. At each place stands the first offer that is meant for the
// player's region and not sold out.
std::vector<const Shop*> ListOf(Group tab, int32_t firstPlace = 0, int32_t lastPlace = 99);

// Answers whether the player can pay for it, and else tells what is lacking and where to get it.
bool CanPay(const Shop& offer);

}  // namespace Offers

}  // namespace gh
