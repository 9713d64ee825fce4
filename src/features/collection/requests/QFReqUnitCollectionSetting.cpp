/*
 * Reports newly gained heroes and, from the reply, enters them in the collection and moves the
 * element achievements forward. MakePacket empties the waiting set into the request. ReceivePacket
 * counts each element before and after its insertions and gives both numbers to ReportRise.
 */
#include "features/collection/requests/QFReqUnitCollectionSetting.h"

#include <array>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/achievements/AchievementManager.h"
#include "features/heroes/UnitDB.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;

// By attribute, from fire on.
constexpr std::array kCollecting{Purpose::COLLECT_FIRE_HERO, Purpose::COLLECT_WATER_HERO, Purpose::COLLECT_WOOD_HERO,
                                 Purpose::COLLECT_LIGHT_HERO, Purpose::COLLECT_DARK_HERO};

std::array<int32_t, kCollecting.size()> CountByAttribute() {
    std::array<int32_t, kCollecting.size()> counts{};
    // Attributes count from 1 but the array from 0, so counts[0] belongs to attribute 1, as in
    // kCollecting.
    for (int attribute = 1; int32_t& count : counts)
        count = GeneralData::GetGeneralData().GetCollectionCountByAttribute(Unit::AttributeType{attribute++});
    return counts;
}

void ReportRise(Purpose purpose, int32_t before, int32_t after) {
    const AchievementInstance* open = AchievementManager::GetAchievementByType(purpose);
    // An achievement that already counts this many is left alone: a rise from 3 to 5 adds 2 if
    // do_cnt is 3, and nothing if it is 5.
    if (after > before && open && open->do_cnt < after) AchievementManager::DoAchievement(purpose, after - before);
}

}  // namespace

void QFReqUnitCollectionSetting::MakePacket(JSONObject& json) {
    JSONObject& kinds = json.AddField("unit_rsc_id", JSONObject::Array());
    for (const auto& unit : std::exchange(UnitDB::Instance().newUnitSetForCollection, {})) kinds.Add(unit->rsc_id);
}

void QFReqUnitCollectionSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    GeneralData& general = GeneralData::GetGeneralData();
    const auto before = CountByAttribute();
    for (const JSONRef kind : CommonPacket::Elements(json["unit_rsc_id"])) {
        // Only a first insertion counts as new, so a repeated id is not listed twice.
        if (general.CollectedRscIDs.insert(kind.Int32()).second) general.NewCollectedRscIDs.push_back(kind.Int32());
    }
    const auto after = CountByAttribute();
    for (size_t i = 0; i < kCollecting.size(); ++i) ReportRise(kCollecting[i], before[i], after[i]);
}

}  // namespace gh
