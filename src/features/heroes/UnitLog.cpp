#include "features/heroes/UnitLog.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/requests/QFReqWriteAttributeLog.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {

UnitLog::Awakenings UnitLog::Awakenings::Of(const QFUnitInstance& unit) {
    using enum QFUnitInstance::EQUIPMENT_TYPE;
    return {unit.IsAwakening(WEAPON), unit.IsAwakening(ARMOR), unit.IsAwakening(ACCESSORY)};
}

void UnitLog::Init(const QFUnitInstance& unit) {
    unit_id = unit.id;
    rsc_id = unit.rsc_id;
    qty_init = unit.RSC() ? unit.quality_init() : 0;
    reported_ = Awakenings::Of(unit);
}

Routine UnitLog::UpdateLog() {
    const auto self = shared_from_this();
    const auto hero = UnitManager::GetUnit(unit_id, UserStat::MyStat().Userid);
    if (!hero) co_return;
    const Awakenings now = Awakenings::Of(*hero);
    if (now == reported_) co_return;
    co_await Report(now)->Finished();
    reported_ = now;  // A refused report is not repeated.
}

Routine UnitLog::DeleteLog() {
    const auto self = shared_from_this();
    if (reported_ != Awakenings{}) co_await Report({})->Finished();
    reported_ = {};
    UnitManager::RemoveUnitLog(unit_id);
}

QFNetResultPtr UnitLog::Report(Awakenings now) const {
    const auto changeOf = [&](bool Awakenings::* slot) {
        using enum QFReqWriteAttributeLog::Change;
        if (now.*slot == reported_.*slot) return None;
        return now.*slot ? Awakened : Lost;
    };
    return QFNetwork::RequestPacket<QFReqWriteAttributeLog>(rsc_id, qty_init, changeOf(&Awakenings::bAwakendWeapon),
                                                            changeOf(&Awakenings::bAwakendAmor),
                                                            changeOf(&Awakenings::bAwakendAccessory));
}

}  // namespace gh
