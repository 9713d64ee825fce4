#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFPetInstance;

// Chooses the leader pets, which walk in the village. Unless they are confirmed, the former ones come back.
class PetRepresentPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_REPRESENT_POPUP_STATE;

    void Start() override;
    void End() override;

    void SetRepresentPet(const std::shared_ptr<QFPetInstance>& pet);  // Takes it in, or out.

private:
    void SetUI() const;
    void OnInit();
    void OnSave();

    bool m_bChanged = false;  // A changed list has been sent.
};

}  // namespace gh
