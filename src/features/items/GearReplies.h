#pragma once

#include <any>
#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"

namespace gh {

class GearInstance;
class QFUnitInstance;

// The steps that the replies about equipment, jewels, runes and cards share.
namespace GearReplies {

std::shared_ptr<QFUnitInstance> OwnHero(int64_t unitId);  // None for one that the player does not have.

// --- Notices to the screens that observe ItemDB. The gear may be none.

void TellListChanged();
void TellMounted(bool isMounted, GearInstance* gear);
void TellChanged(GearInstance* gear);
void TellSlotsExpanded(QFGoodsType::Type inventory);

// Runs what a screen of the hero hall has left to be done after the reply, and forgets it. Not while the hall is
// closed. The result is what the two have agreed on.
void RunHallAction(const std::any& result = {});

}  // namespace GearReplies
}  // namespace gh
