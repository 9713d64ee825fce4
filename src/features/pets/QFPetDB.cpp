/*
 * Holds pets by id and derives two things from them: option sums under a packed integer key, and
 * the combination candidates grouped by rarity. A list from the server is merged pet by pet, after
 * which both are rebuilt from scratch. They don't follow single changes by themselves, so whoever
 * merges one pet has to rebuild them before reading.
 */
#include "features/pets/QFPetDB.h"

#include <algorithm>

#include "engine/text/JSONObject.h"
#include "features/pets/QFPetInstance.h"

namespace gh {

void QFPetDB::Clear() {
    for (const auto& pet : m_dicPetInstance) pet.Value->Clear();
    m_dicPetInstance.Clear();
    m_ownPetAbility.clear();
    m_petCombineDic.clear();
}

void QFPetDB::SetJsonToData(JSONRef json, std::string_view key) {
    const JSONRef list = json[key];
    if (list.IsNull()) return;
    for (const JSONRef pet : list) SetJsonToQFPetInstance(pet);
    // Renewed once after the whole list, since both go through all the pets.
    SetOwnPetAbility();
    SetOwnPetCombineTarget();
}

void QFPetDB::SetJsonToQFPetInstance(JSONRef json) {
    if (json.IsNull()) return;
    const auto pet = std::make_shared<QFPetInstance>();
    pet->SetJsonData(json);
    if (pet->id <= 0 || pet->rsc_id <= 0) return;
    SetQFPetInstanceToQFPetInstance(pet);
    // The merge leaves a known pet's cool time alone, so the server's value is put in here. For a
    // pet that was just added this changes nothing.
    m_dicPetInstance[pet->id]->secretDungeonCooltime = pet->secretDungeonCooltime;
}

void QFPetDB::SetQFPetInstanceToQFPetInstance(const std::shared_ptr<QFPetInstance>& pet) {
    if (!pet || pet->id <= 0 || pet->rsc_id <= 0) return;
    // The known object stays and takes only level, experience and exceed count, so those who hold
    // a pointer to it see the new values.
    if (const auto& known = m_dicPetInstance[pet->id]) {
        known->SetLV(pet->LV());
        known->Exp = pet->Exp;
        known->SetExceedCount(pet->ExceedCount());
    } else {
        m_dicPetInstance.Add(pet->id, pet);
    }
}

std::shared_ptr<QFPetInstance> QFPetDB::GetQFPetInstanceByRscID(int32_t rscId) const {
    for (const auto& pet : m_dicPetInstance) {
        if (pet.Value->rsc_id == rscId) return pet.Value;
    }
    return nullptr;
}

QFPetDB::Pets QFPetDB::GetOwnPetInstanceArrayByRarity(QFPetEnum::PET_RARITY rarity) const {
    Pets pets = GetOwnPetInstanceArray();
    if (rarity != QFPetEnum::PET_RARITY::ALL)
        std::erase_if(pets, [rarity](const auto& pet) { return pet->Rarity() != rarity; });
    return pets;
}

void QFPetDB::SetOwnPetAbility() {
    m_ownPetAbility.clear();
    for (const auto& [id, pet] : m_dicPetInstance) {
        // Pets with the same attribute, class and option share one key, and their values add up.
        const int32_t key = GetPetAbilityKey(pet->TargetAttribute(), pet->TargetClass(), pet->TargetOptionType());
        m_ownPetAbility[key] += pet->TargetOptionValue();
    }
}

int32_t QFPetDB::GetOwnPetAbilityByUnit(QFPetEnum::PET_ATTRIBUTE attribute, QFPetEnum::PET_CLASS petClass,
                                        QFPetEnum::PET_OPTION_TYPE option) const {
    const auto sum = m_ownPetAbility.find(GetPetAbilityKey(attribute, petClass, option));
    return sum == m_ownPetAbility.end() ? 0 : sum->second;
}

int64_t QFPetDB::SumOfAbilities(QFPetEnum::PET_ATTRIBUTE attribute, std::span<const QFPetEnum::PET_CLASS> classes,
                                QFPetEnum::PET_OPTION_TYPE option) const {
    using Attribute = QFPetEnum::PET_ATTRIBUTE;
    // Bounds the keys of one option: for option 3 they run from 30000 to below 30807, so the loop
    // needn't visit other options.
    const int32_t first = GetPetAbilityKey(Attribute::NONE, QFPetEnum::PET_CLASS::NONE, option);
    const int32_t last = GetPetAbilityKey(Attribute::MAX, QFPetEnum::PET_CLASS::MAX, option);
    int64_t sum = 0;
    for (auto held = m_ownPetAbility.lower_bound(first); held != m_ownPetAbility.end() && held->first < last; ++held) {
        const auto& [key, value] = *held;
        for (const QFPetEnum::PET_CLASS petClass : classes) {
            // The two keys are joined by "or", so asking for ALL itself counts a value once. A
            // class that stands twice in the span counts twice.
            if (key == GetPetAbilityKey(attribute, petClass, option) ||
                key == GetPetAbilityKey(Attribute::ALL, petClass, option))
                sum += value;
        }
    }
    return sum;
}

int32_t QFPetDB::GetPetAbilityKey(QFPetEnum::PET_ATTRIBUTE attribute, QFPetEnum::PET_CLASS petClass,
                                  QFPetEnum::PET_OPTION_TYPE option) {
    // Attribute and class both stay below 100, so the parts can't overlap: FIRE (1), ATTACK (2)
    // and option 5 give 1 + 200 + 50000 = 50201.
    return static_cast<int32_t>(attribute) + static_cast<int32_t>(petClass) * 100 +
           static_cast<int32_t>(option) * 10000;
}

void QFPetDB::SetOwnPetCombineTarget() {
    m_petCombineDic.clear();
    for (const auto& [id, pet] : m_dicPetInstance) {
        if (pet->ExceedCount() >= 1 && pet->IsCombinePossible()) m_petCombineDic[pet->Rarity()].push_back(pet);
    }
    // The sort is stable, so pets of the same kind keep the order in which they were collected.
    for (auto& [rarity, pets] : m_petCombineDic) std::ranges::stable_sort(pets, {}, &QFPetInstance::rsc_id);
}

bool QFPetDB::IsExistCombineTargetPet() const {
    return std::ranges::any_of(m_dicPetInstance, [](const auto& pet) { return pet.Value->IsCombinePossible(); });
}

}  // namespace gh
