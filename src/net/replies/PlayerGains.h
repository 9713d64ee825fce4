#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "engine/text/JSONObject.h"

namespace gh {

class QFCardInstance;
class QFEquipmentInstance;
class QFJewelInstance;
class QFRuneInstance;
class QFUnitInstance;

// The steps that lists of heroes, battle rewards and goods share: each reads one record into its store.
namespace CommonPacket {

struct GearSources;

// A list of heroes is read between these two, which hand the player's heroes in it to the collection.
void BeginUnitList();
void EndUnitList(int64_t userId, bool isSummonMission);
void ReportUncollectedUnits();
// The same for one who has come alone.
void CollectNewUnit(const std::shared_ptr<QFUnitInstance>& unit);

std::shared_ptr<QFUnitInstance> GainUnit(JSONRef json, int64_t userId, const GearSources& gear);

// --- For the player

std::shared_ptr<QFUnitInstance> GainUnit(JSONRef json);
std::shared_ptr<QFEquipmentInstance> GainEquipment(JSONRef json);
std::shared_ptr<QFJewelInstance> GainJewel(JSONRef json);
std::shared_ptr<QFRuneInstance> GainRune(JSONRef json);
std::shared_ptr<QFCardInstance> GainCard(JSONRef json);

struct GainedFragments {
    QFGoodsType::Type type;
    int32_t rscId;
    int32_t count;
};
GainedFragments GainFragments(JSONRef json);

inline constexpr int64_t kNoTicketId = -1;  // Of a ticket that is only shown, and is not the player's yet.

}  // namespace CommonPacket

}  // namespace gh
