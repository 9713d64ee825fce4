#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <vector>

#include "engine/scene/Routine.h"
#include "features/pets/QFPetEnum.h"
#include "features/pets/screens/PetTabPanel.h"

namespace gh {

class QFPetInstance;

// The tab that lists all kinds of pets of one rarity, with those that the player has in colour.
class PetManagePanel : public PetTabPanel {
public:
    using PET_RARITY = QFPetEnum::PET_RARITY;

    void Init() override;
    void Open() override;
    void Clear() override;
    void OnTop() override { SetScrollRect(true); }
    void OnNoTop() override { SetScrollRect(false); }
    void UpdateUI() override;
    void UpdateSortUI() const;

    void OnSort(PET_RARITY rarity);
    GameObject* FirstCard() const;                      // None while no card is listed.
    void CreatePetModel(int32_t rscId, int32_t imgId);  // Soon: one comes after another.

private:
    struct CreatePetInfo {
        int32_t rsc_id, img_id;
    };

    void SetPetList();
    void UpdatePetList();
    void SetPetCount() const;
    void ShowIconState() const;
    void SetScrollRect(bool isScrollable) const;
    void OnToggle();
    void OnIconState(bool isIcon);
    Routine CreateModels();

    PET_RARITY m_currentRarity = PET_RARITY::GOD;
    std::vector<std::shared_ptr<QFPetInstance>> m_petInstanceList;  // One for each kind.
    std::deque<CreatePetInfo> m_petModelCreateList;
    RoutineHandle m_petCreateEnumerator;
};

}  // namespace gh
