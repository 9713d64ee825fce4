#pragma once

#include <cstdint>
#include <optional>

#include "features/pets/QFPetHatch.h"
#include "ui/ScreenPart.h"

namespace gh {

// A hatching slot on its card.
class PetHatchItem : public ScreenComponent<> {
public:
    void Show(int32_t index);
    void UpdateItem();     // Once a second.
    void OnHatch() const;  // By the state that the player sees.

private:
    const QFPetHatch* Slot() const;
    void SetUI();
    void ShowEventFlag() const;
    void ShowEgg(std::string_view state, const QFPetHatch& slot) const;

    int32_t m_hatchIndex = 0;
    std::optional<QFPetHatch::HATCH_STATE> m_currentHatchState;
};

}  // namespace gh
