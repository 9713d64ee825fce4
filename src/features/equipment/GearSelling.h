#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace gh {

class QFElementSO;

// Sells equipment, jewels and runes, after all the questions that a player should be asked.
namespace GearSelling {

using Item = std::shared_ptr<QFElementSO>;
using Action = std::function<void()>;

// What is worn or sits in a socket is taken off first, for its price. The menu that has asked for it closes once the
// item is sold, or the player thinks better of it.
void SellOne(const Item& item, const Action& closeMenu);
void SellSeveral(const std::vector<Item>& items, const Action& closeMenu);  // None of them is worn.

int64_t PriceOf(const std::vector<Item>& items);

}  // namespace GearSelling
}  // namespace gh
