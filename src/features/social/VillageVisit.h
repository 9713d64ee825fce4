#pragma once

#include <functional>
#include <memory>

#include "features/social/QFSocial.h"

// The way into another player's village, from any screen that lists players.
namespace gh::VillageVisit {

// The screens wait until the player comes home. A friendly match is offered to friends alone; the relation says which
// screen the player comes back to after it.
void Go(std::shared_ptr<User> host, QFSocial::FriendType relation = QFSocial::FriendType::None,
        std::function<void()> onArrival = {});

void SetUpMatchButton();  // After a change of what decides whether the two can fight.

}  // namespace gh::VillageVisit
