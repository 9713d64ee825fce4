#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "data/InstancesByOwner.h"
#include "features/pets/QFPetEnum.h"

namespace gh {

class JSONRef;
class QFPetInstance;

// The pets of the player, or those of others, with what they give to their owner's heroes.
class QFPetDB {
public:
    using Pets = std::vector<std::shared_ptr<QFPetInstance>>;
    using PetsByRarity = std::map<QFPetEnum::PET_RARITY, Pets>;

    void InitPetDB() { Clear(); }
    void Clear();  // A pet that somebody still holds becomes blank.

    // --- Filling. A known pet is updated in place; one without an id or a kind is dropped.

    void SetJsonToData(JSONRef json, std::string_view key);  // Merges the list under that key.
    // After these two, the caller renews the sums and the candidates.
    void SetJsonToQFPetInstance(JSONRef json);
    void SetQFPetInstanceToQFPetInstance(const std::shared_ptr<QFPetInstance>& pet);  // A known cool time stays.

    // --- Look-ups, in the order of arrival

    std::shared_ptr<QFPetInstance> GetQFPetInstanceById(int64_t id) const { return m_dicPetInstance[id]; }
    std::shared_ptr<QFPetInstance> GetQFPetInstanceByRscID(int32_t rscId) const;
    Pets GetOwnPetInstanceArray() const { return m_dicPetInstance.Values(); }
    Pets GetOwnPetInstanceArrayByRarity(QFPetEnum::PET_RARITY rarity) const;

    // --- The summed options. ALL is an attribute and a class of its own here.

    void SetOwnPetAbility();
    int32_t GetOwnPetAbilityByUnit(QFPetEnum::PET_ATTRIBUTE attribute, QFPetEnum::PET_CLASS petClass,
                                   QFPetEnum::PET_OPTION_TYPE option) const;
    // Of the pets for that attribute or for ALL, and for one of those classes.
    int64_t SumOfAbilities(QFPetEnum::PET_ATTRIBUTE attribute, std::span<const QFPetEnum::PET_CLASS> classes,
                           QFPetEnum::PET_OPTION_TYPE option) const;
    static int32_t GetPetAbilityKey(QFPetEnum::PET_ATTRIBUTE attribute, QFPetEnum::PET_CLASS petClass,
                                    QFPetEnum::PET_OPTION_TYPE option);

    // --- The candidates for combinations: fully grown pets with copies to spare, by kind

    void SetOwnPetCombineTarget();
    const PetsByRarity& GetOwnPetInstanceCombineTargetDic() const { return m_petCombineDic; }
    bool IsExistCombineTargetPet() const;  // Even one without a copy to spare.

private:
    InstanceDic<QFPetInstance> m_dicPetInstance;
    std::map<int32_t, int32_t> m_ownPetAbility;  // The keys of one option lie together.
    PetsByRarity m_petCombineDic;
};

}  // namespace gh
