/*
 * Reads single records of heroes, gear and fragments and books them in the right store. Heroes
 * take an extra path: GainUnit notes those of the player in the collection manager's unitList,
 * which BeginUnitList clears and EndUnitList hands on. So the calls have to come in the order
 * begin, gain, end.
 */
#include "net/replies/PlayerGains.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "features/cards/CardManager.h"
#include "features/collection/CollectionManager.h"
#include "features/collection/requests/QFReqUnitCollectionSetting.h"
#include "features/equipment/EquipmentManager.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/runes/RuneManager.h"
#include "net/QFNetwork.h"
#include "net/replies/Gear.h"
#include "net/replies/Heroes.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh::CommonPacket {

namespace {

int64_t PlayerId() {
    return UserStat::MyStat().Userid;
}

}  // namespace

void BeginUnitList() {
    Game::collectionManager().unitList.clear();
}

void EndUnitList(int64_t userId, bool isSummonMission) {
    // The report takes its copy of the waiting heroes before AddUnitList runs.
    ReportUncollectedUnits();
    CollectionManager& collections = Game::collectionManager();
    collections.AddUnitList(collections.unitList, userId, isSummonMission);
}

void CollectNewUnit(const std::shared_ptr<QFUnitInstance>& unit) {
    ReportUncollectedUnits();
    Game::collectionManager().AddUnit(unit, PlayerId(), /*isSummonMission=*/false);
}

// After a failure those who are still there wait for the next report.
void ReportUncollectedUnits() {
    // A copy, which moves into the callback, so that the heroes of this report are still known
    // when the result arrives.
    auto reported = UnitDB::Instance().newUnitSetForCollection;
    if (reported.empty()) return;
    QFNetwork::RequestPacketByUnLock<QFReqUnitCollectionSetting>()->delSuccessCallback =
        [reported = std::move(reported)](QFNetResult& result) {
            // The callback is also prepared for a result that is no success, and only then has
            // work to do.
            if (result.isSucces) return;
            for (const auto& unit : reported) {
                // Looked up again by id, since the hero may have been removed or replaced in the
                // meantime. One who is gone is not queued again.
                if (const auto own = UnitManager::GetUnit(unit->id, PlayerId()))
                    UnitDB::Instance().newUnitSetForCollection.push_back(own);
            }
        };
}

std::shared_ptr<QFUnitInstance> GainUnit(JSONRef json, int64_t userId, const GearSources& gear) {
    auto unit = ReadNew(ParserSub__unit_instance, json, gear);
    UnitManager::SetUnit(unit, userId);
    // Outside a begin and end pair the hero just stays in this list until the next BeginUnitList
    // clears it.
    if (userId == PlayerId()) Game::collectionManager().unitList.push_back(unit);
    return unit;
}

std::shared_ptr<QFUnitInstance> GainUnit(JSONRef json) {
    return GainUnit(json, PlayerId(), GearSources::OfPlayer());
}

std::shared_ptr<QFEquipmentInstance> GainEquipment(JSONRef json) {
    auto equipment = ReadNew(ParserSub__equipment, json, JewelManager::GetJewelDic(PlayerId()));
    EquipmentManager::AddEquipment(equipment, PlayerId());
    return equipment;
}

std::shared_ptr<QFJewelInstance> GainJewel(JSONRef json) {
    auto jewel = ReadNew(ParserSub__jewel, json);
    JewelManager::AddJewel(jewel, PlayerId());
    return jewel;
}

std::shared_ptr<QFRuneInstance> GainRune(JSONRef json) {
    auto rune = ReadNew(ParserSub__Rune, *json);
    RuneManager::AddRune(rune, PlayerId());
    return rune;
}

std::shared_ptr<QFCardInstance> GainCard(JSONRef json) {
    auto card = ReadNew(ParserSub__Card, *json);
    CardManager::AddCard(card, PlayerId());
    return card;
}

// Stores the new total but answers with the gain alone: with 12 owned and 5 in the record, 17 is
// stored and the count returned is 5.
GainedFragments GainFragments(JSONRef json) {
    const GainedFragments gained{json["fragment_type"].Enum<QFGoodsType::Type>(), json["fragment_rsc_id"].Int32(),
                                 json["fragment_count"].Int32()};
    UserStat& stat = UserStat::MyStat();
    stat.SetFragment(gained.type, gained.rscId,
                     SaturatingAdd(stat.GetFragment(gained.type, gained.rscId), gained.count));
    return gained;
}

}  // namespace gh::CommonPacket
