#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace gh {

class QFUnitInstance;

// What a unit can call into a battle. Models and effects are loaded for all of it before the first wave.
namespace SummonWalk {

enum class Source { Skill, AwakenedSkill, Buff };  // A buff's creature stands in for a unit of the other side.

// Which of the unit's awakened skills count.
enum class Awakened { OnlyAwake, All, AllAndHidden };

// Called once for each creature, with the id of its row.
using Visitor = std::function<void(int32_t unitRscId, Source source)>;

void OfUnit(const QFUnitInstance& unit, Awakened awakened, const Visitor& visit);
void OfEntry(int32_t summonKey, Source source, const Visitor& visit);  // Of one entry of the summon table.

// A hero of that row that stands for a creature while it is loaded.
std::shared_ptr<QFUnitInstance> StandIn(int32_t unitRscId);

}  // namespace SummonWalk
}  // namespace gh
