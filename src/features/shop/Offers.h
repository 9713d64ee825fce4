#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"

namespace gh {

struct Shop;

// The offer of the shop with that id; none when this client's data does not have it.
const Shop* FindOffer(int32_t id);

namespace Offers {

// Where an offer is sold: on a tab of the shop, within a package, or in the hero hall.
enum class Group : int32_t { Nowhere, Currency, Limited, Summon, Etc, Package, PackageInShop, Costume };

Group GroupOf(const Shop& offer);
bool IsBooster(QFGoodsType::Type type);  // Boosters come by mail.

}  // namespace Offers

}  // namespace gh
