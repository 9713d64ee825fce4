#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "ui/icons/IconParts.h"

namespace gh {

class PetIcon;
class QFPetInstance;

struct PetIconLook {
    Vector2 iconSize{IconParts::kBaseSize, IconParts::kBaseSize};
    int32_t lv = 0;
    bool bSelect = false, bLv = false, bRepresent = false, bBlind = false, bRelation = false, bAmount = false;

    bool operator==(const PetIconLook&) const = default;
};

// One cell of a list of pets.
struct PetIconInfo : PetIconLook {
    std::shared_ptr<QFPetInstance> m_pet;
    Ref<PetIcon> Icon;  // The one that has shown it last.
    int32_t exceedCount = 0;

    void Init();
    void SetPet(std::shared_ptr<QFPetInstance> pet);

    bool CompareTo(const PetIconInfo& other) const;  // True when both look the same.
    void CopyFrom(const PetIconInfo& other);         // All but the exceed count.
    void Dispose();
};

}  // namespace gh
