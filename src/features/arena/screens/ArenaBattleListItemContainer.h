#pragma once

#include <memory>
#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class User;

// A player to fight in the arena, with the party that this one fields. The style `.arena-fighter` brings its parts.
class ArenaBattleListItemContainer : public ScreenComponent<> {
protected:
    void ShowFighter(User& fighter) const;
    void ShowButton(std::string_view key, bool canFight) const;
};

// One whom the player may fight.
struct ArenaOpponentRow : ArenaBattleListItemContainer {
    void Show(const std::shared_ptr<User>& opponent) const;
};

// One who has attacked the player's defence, and may be repaid.
struct ArenaAttackRow : ArenaBattleListItemContainer {
    void Show(const std::shared_ptr<User>& attacker) const;
};

}  // namespace gh
