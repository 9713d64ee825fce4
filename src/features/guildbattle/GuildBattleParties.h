#pragma once

#include <functional>
#include <span>
#include <vector>

namespace gh {

class Party;

// What the parties of a guild battle have in common: of each kind of hero they hold one at most.
namespace GuildBattleParties {

using Parties = std::vector<Party*>;

Parties OfAttack();
Parties OfDefence();  // For the next day.
Party& ToLend();

// Takes out whoever stands there twice, or is also among those to lend. Across parties the first stays; within one,
// both go. Answers whether somebody left.
bool DropTwins(std::span<Party* const> parties, const Party* lent = nullptr);

// Runs the action on sound parties. What had to be mended is stored first; if that fails, nothing happens.
void Mend(std::span<Party* const> parties, const Party* lent, std::function<void()> then);

}  // namespace GuildBattleParties
}  // namespace gh
