#pragma once

#include <functional>
#include <memory>

namespace gh {

class QFElementSO;

// Tells all about a hero, a piece of gear or a rune that the player has just won. A piece of equipment can be sold or
// extracted there, and `onGone` runs if it was.
void OpenThingDetails(const std::shared_ptr<QFElementSO>& thing, std::function<void()> onGone = {});

}  // namespace gh
