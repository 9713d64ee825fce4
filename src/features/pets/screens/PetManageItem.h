#pragma once

#include <cstdint>
#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class QFPetActor;
class QFPetInstance;
struct PetManageItemData;

// A kind of pet on its card. The front shows it with its level and the heroes it is fond of, the back what it gives.
class PetManageItem : public ScreenComponent<> {
public:
    enum class PET_ITEM_STATE { FRONT, BACK };
    using Data = std::shared_ptr<PetManageItemData>;

    void Show(const Data& data);
    void Clear();
    void Turn(PET_ITEM_STATE side);
    void OnBack() { Turn(PET_ITEM_STATE::BACK); }
    void OnFront() { Turn(PET_ITEM_STATE::FRONT); }
    void UpdateModel(int32_t rscId, int32_t imgId);  // Makes it now if the card shows that kind.

private:
    void ShowBack() const;
    void SetUI() const;
    void CreateModel();
    void SetModel(QFPetActor& actor);
    void DespawnModel();

    Data m_itemData;
    Ref<QFPetActor> m_petModel;
};

struct PetManageItemData {
    std::shared_ptr<QFPetInstance> petInfo;
    PetManageItem::PET_ITEM_STATE itemState = PetManageItem::PET_ITEM_STATE::FRONT;

    explicit PetManageItemData(std::shared_ptr<QFPetInstance> pet) : petInfo(std::move(pet)) {}
    bool IsOwn() const;
};

}  // namespace gh
