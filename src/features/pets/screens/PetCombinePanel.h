#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/pets/QFPetEnum.h"
#include "features/pets/screens/PetTabPanel.h"

namespace gh {

class QFPetInstance;

// The tab on which spare copies of fully grown pets become a new pet.
class PetCombinePanel : public PetTabPanel {
public:
    using Pet = std::shared_ptr<QFPetInstance>;

    void Init() override;
    void Open() override;
    void UpdateUI() override;  // The candidates.
    void CombineUpdate() { MaterialClear(); }

    void AddPet(int64_t petId);  // Tells why not. With the automatic choice, others follow until the slots are full.
    void OnRemove(size_t slot);  // Those after it move up.
    void MaterialClear();
    std::vector<int64_t> GetMaterialPetIds() const { return m_materials; }

private:
    static int32_t SlotCount();
    int32_t UsedCopies(int64_t petId) const;
    QFPetEnum::PET_RARITY GetCurrentRarity() const;  // Of the first material; ALL without one.
    bool IsCombinable(QFPetEnum::PET_RARITY rarity) const;
    int64_t GetAutoMaterialPetId(QFPetEnum::PET_RARITY rarity) const;
    std::string_view WhyNot(const QFPetInstance* pet) const;  // The key of the reason; empty when it can be added.

    void UpdateState();
    void ShowSlots() const;
    void ShowChance() const;
    void ShowAuto() const;
    void OnAuto(bool isAuto);
    void OnCombine();
    Routine Combine(std::vector<int64_t> materials);

    std::vector<int64_t> m_materials;  // One id for each filled slot.
    RoutineHandle combining_;
};

}  // namespace gh
