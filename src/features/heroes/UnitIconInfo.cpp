#include "features/heroes/UnitIconInfo.h"

#include <utility>

#include "battle/hero/QFUnitInstance.h"

namespace gh {

void UnitIconInfo::Init() {
    static_cast<UnitIconLook&>(*this) = {};
    m_unit = nullptr;
}

void UnitIconInfo::SetUnit(std::shared_ptr<QFUnitInstance> unit) {
    m_unit = std::move(unit);
    if (!m_unit) {
        lv = quality = powerup = imgId = 0;
        return;
    }
    bQuality = bPowerup = bLv = bCard = true;
    bAdvance = m_unit->IsAdvanced();
    bHologramCommon = m_unit->Bless_Cnt() > 0;
    lv = m_unit->lv;
    quality = m_unit->quality_now;
    powerup = m_unit->powerup_lv;
    imgId = m_unit->ImgId();
}

void UnitIconInfo::MarkUsing(bool paramParty, bool paramExplore, bool paramArenaDefense) {
    bUsing = paramParty && !paramArenaDefense;
    bArenaDefense = paramArenaDefense;
    bExplore = paramExplore;
}

void UnitIconInfo::SetEquip(bool paramEquip) {
    bEquip = paramEquip;
    if (paramEquip) MarkUsing(false, false, false);
}

bool UnitIconInfo::CompareTo(const UnitIconInfo& target) const {
    const bool isSameHero = m_unit && target.m_unit ? m_unit->id == target.m_unit->id : m_unit == target.m_unit;
    return isSameHero && UnitIconLook::operator==(target);
}

void UnitIconInfo::Dispose() {
    m_unit = nullptr;
    Icon = nullptr;
}

}  // namespace gh
