/*
 * Fills, compares, copies and empties the record behind one pet cell, whose plain display values
 * sit in the PetIconLook base and are reset, compared and copied as one.
 */
#include "features/pets/PetIconInfo.h"

#include <utility>

#include "features/pets/QFPetInstance.h"

namespace gh {

void PetIconInfo::Init() {
    static_cast<PetIconLook&>(*this) = {};
    m_pet = nullptr;
    exceedCount = 0;
}

void PetIconInfo::SetPet(std::shared_ptr<QFPetInstance> pet) {
    m_pet = std::move(pet);
    lv = m_pet ? m_pet->LV_Uncypher() : 0;
    if (!m_pet) return;
    bLv = true;
    exceedCount = m_pet->ExceedCount();
}

bool PetIconInfo::CompareTo(const PetIconInfo& other) const {
    if (!PetIconLook::operator==(other)) return false;
    if (!m_pet || !other.m_pet) return m_pet == other.m_pet;
    // The live exceed count is held against the one the other cell took in SetPet, so even a pet
    // shared by both differs once its count has changed.
    return m_pet->id == other.m_pet->id && m_pet->ExceedCount() == other.exceedCount &&
           m_pet->Rarity() == other.m_pet->Rarity();
}

void PetIconInfo::CopyFrom(const PetIconInfo& other) {
    static_cast<PetIconLook&>(*this) = other;
    m_pet = other.m_pet;
    Icon = other.Icon;
}

void PetIconInfo::Dispose() {
    m_pet = nullptr;
    Icon = nullptr;
}

}  // namespace gh
